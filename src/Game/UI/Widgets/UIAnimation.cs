/*
 * Drives a clip by hand: Play picks a state and sets its speed to 0, and OnUpdate then writes the
 * state's time from the unscaled clock. When a clip that does not loop reaches its length, it is
 * stopped, OnPlayStopped is raised and the completion handler runs. Initialize does its work once,
 * for whichever of OnEnabled, Play and Rewind comes first.
 */
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Engine.Animation;

namespace MAVRO.UI.Widgets;

/// <summary>Plays the clips of the player on its object in real time, also while the game stands still, and says when one is through.</summary>
public sealed class UIAnimation : Component
{
    private ClipPlayer? _animation;
    private ClipState? _currentState;
    private Action? _currentCompletionHandler;
    private float _elapsedTime;
    private bool _initialized;

    public event Action? OnPlayStarted, OnPlayStopped;

    public bool Paused { get; private set; }
    public bool Playing { get; private set; }

    /// <param name="name">None: the default clip.</param>
    public void Play(string? name = null, Action? completed = null)
    {
        // With true, Initialize could call Play for the default clip in the middle of this call.
        Initialize(fromStart: false);
        _elapsedTime = 0;
        if (string.IsNullOrEmpty(name)) name = _animation?.Clip?.Name;
        if (string.IsNullOrEmpty(name) || _animation?[name] is not { } state)
        {
            // Without a clip no event is raised and the completion handler is not kept.
            AppLegacyLoggers.Instance.UI.Error("Missing animation");
            return;
        }
        state.Time = 0;
        state.Weight = 1;
        state.Enabled = true;
        state.Speed = 0; // its time is set here
        (_currentState, _currentCompletionHandler, Playing) = (state, completed, true);
        OnPlayStarted.Raise();
    }

    public void Stop()
    {
        // The completion handler is not run from here, so stopping early does not count as being
        // through. The state is kept, which lets GetAnimationLength still answer afterwards.
        Playing = false;
        if (_currentState is not { } state) return;
        state.Time = 0;
        state.Weight = 0;
        state.Enabled = false;
        state.Speed = 0;
        OnPlayStopped.Raise();
    }

    public void Rewind()
    {
        Initialize(fromStart: false);
        _animation?.Rewind();
        if (_currentState != null) _currentState.Time = 0;
    }

    public void SetPause(bool paused)
    {
        // OnUpdate adds no time during a pause, so the clip goes on from where it stood.
        Paused = paused;
        if (_currentState != null) _currentState.Enabled = !paused;
    }

    public float GetAnimationLength() => _currentState?.Length ?? 0;

    protected override void OnEnabled()
    {
        if (!_initialized) Initialize(fromStart: true);
        else if (_animation is { PlaysAtOnce: true }) Play();
    }

    protected override void OnUpdate()
    {
        if (!Playing || Paused || _currentState is not { } state) return;
        _elapsedTime += VantorTime.unscaledDeltaTime;
        state.Time = Math.Min(_elapsedTime, state.Length);
        if (_elapsedTime < state.Length) return;
        Playing = false;
        if (state.Loops)
        {
            Play();
            return;
        }
        // The handler is taken before Stop, as a listener of OnPlayStopped may call Play and
        // replace it. It runs after Stop, so that a clip it starts is not stopped again.
        var completed = _currentCompletionHandler;
        Stop();
        completed?.Invoke();
    }

    private void Initialize(bool fromStart)
    {
        if (_initialized) return;
        (_initialized, _animation, Paused) = (true, SceneObject.Get<ClipPlayer>(), false);
        if (fromStart && _animation is { PlaysAtOnce: true }) Play();
    }
}
