/*
 * Shows one child at a time in a loop. OnEnabled resets the state, and the loop runs from then on
 * or, with a trigger assigned, from Begin; OnUpdate turns the time passed into a child's index.
 */
using MAVRO.Base.Clocks;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Triggers;

namespace MAVRO.Track.Activators;

/// <summary>Shows its children one after the other: always, or once the character has come.</summary>
public sealed class SequenceActivator : Component
{
    [Authored] private CharacterTrigger? _triggerOrNull;

    /// <summary>How many seconds each child is shown.</summary>
    [Authored] private float _interval = 1;
    [Authored] private bool _hideAllByDefault;
    private float _timer;
    private bool _running;
    private int _activeIndex;

    protected override void OnCreated()
    {
        if (_triggerOrNull != null) _triggerOrNull.OnCharacterEnter += Begin;
    }

    protected override void OnEnabled()
    {
        (_timer, _running, _activeIndex) = (0, _triggerOrNull == null, -1);
        // Without children the remainder in OnUpdate would divide by zero.
        if (SceneObject.Children.Count == 0) Enabled = false;
        // No child has the index -1, so this hides them all until the loop shows the first.
        if (_hideAllByDefault) Show(-1);
    }

    protected override void OnDisabled() => _running = false;

    protected override void OnUpdate()
    {
        if (!_running) return;
        _timer += VantorTime.deltaTime / _interval;
        // The timer counts intervals, not seconds: at 2 seconds each, 7 seconds make 3.5, and with
        // three children 3 % 3 is the first again.
        var index = (int)MathF.Floor(_timer) % SceneObject.Children.Count;
        if (index == _activeIndex) return;
        _activeIndex = index;
        Show(index);
    }

    private void Begin(CharacterMotor _) => (_timer, _running) = (0, true);

    private void Show(int index)
    {
        for (var i = 0; i < SceneObject.Children.Count; i++) SceneObject.Children[i].Active = i == index;
    }
}
