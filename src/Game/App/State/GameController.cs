/*
 * Turns three signals into one pause request: the app being paused, its loss of focus, and a
 * gamepad that has gone. All of them end in OnAppPause, which dispatches State_PlayerPausedRun
 * only while IsRunning holds and no advert is playing. IsRunning reads three global variables that
 * OnCreated fetches, so that has to run before the first update.
 */
using MAVRO.App.Core;
using MAVRO.Base.Ads;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Events.Variables;

namespace MAVRO.App.State;

/// <summary>Pauses the run for whoever looks away, or has lost what they steer with.</summary>
public sealed class GameController : Component
{
    private GlobalBool _isInPlaystate = null!, _isAlive = null!, _runPaused = null!;
    private InputEvents _input = null!;
    /// <summary>
    /// Set once a lost pad has been dealt with and cleared when a pad is there again, so one loss
    /// asks for one pause and not for one in every frame.
    /// </summary>
    private bool _hasTakenLoss;

    private bool IsRunning => _isInPlaystate && _isAlive && !_runPaused;

    protected override void OnCreated()
    {
        var variables = VariableProvider.Instance;
        _isInPlaystate = variables.GetBool(BoolVariableId.IsInPlayState)!;
        _isAlive = variables.GetBool(BoolVariableId.IsAlive)!;
        _runPaused = variables.GetBool(BoolVariableId.RunPaused)!;
        _isInPlaystate.Value = false;
        _input = Stage.Current.Part<InputEvents>();
        // Without a life cycle only the gamepad check is left.
        if (AppCore.Instance.LifeCycle is not { } lifeCycle) return;
        Listen(lifeCycle.OnApplicationPauseEvent, OnAppPause);
        Listen(lifeCycle.OnApplicationFocusEvent, OnAppFocus);
    }

    /// <summary>A gamepad may also go while the run is being counted in.</summary>
    protected override void OnUpdate()
    {
        _input.HidesRestingMouse = IsRunning;
        if (!_input.HasLostPad) _hasTakenLoss = false;
        else if (IsRunning && !_hasTakenLoss)
        {
            _hasTakenLoss = true;
            OnAppPause(true);
        }
    }

    private void OnAppFocus(bool hasFocus) => OnAppPause(!hasFocus);

    private void OnAppPause(bool isAway)
    {
        if (isAway && IsRunning && !AdManager.Instance.IsAdPlaying) EventProvider.State_PlayerPausedRun.DispatchEvent();
    }
}
