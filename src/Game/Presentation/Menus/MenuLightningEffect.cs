/*
 * Switches its children between lit and dark by a timer, starting dark. Switch sets the timer back
 * to zero, and Disable also draws a new random length for the dark time that begins.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Clocks;

namespace MAVRO.Presentation.Menus;

/// <summary>Lets its children flash up now and then.</summary>
public sealed class MenuLightningEffect : Component
{
    private enum State { None, Disabled, Enabled }

    /// <summary>Seconds alight.</summary>
    [Authored] private float _duration;

    /// <summary>Seconds in the dark.</summary>
    [Authored] private float _minDelay, _maxDelay;
    private State _currentState;
    private float _stateTime, _enableDelay;

    protected override void OnCreated() => Disable();

    protected override void OnUpdate()
    {
        _stateTime += VantorTime.deltaTime;
        // At most one switch happens in a frame, and time left over is dropped. With a duration of
        // 0.1 and frames of 0.04 seconds, the light goes out at the third frame, after 0.12.
        if (_currentState == State.Enabled && _stateTime >= _duration) Disable();
        else if (_currentState == State.Disabled && _stateTime >= _enableDelay) Switch(State.Enabled);
    }

    private void Disable()
    {
        Switch(State.Disabled);
        _enableDelay = EngineRandomGen.DefaultRandom.Range(_minDelay, _maxDelay);
    }

    private void Switch(State state)
    {
        (_currentState, _stateTime) = (state, 0);
        foreach (var child in SceneObject.Children) child.Active = state == State.Enabled;
    }
}
