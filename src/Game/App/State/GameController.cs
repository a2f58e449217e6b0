using MAVRO.App.Core;
using MAVRO.Base.Ads;
using MAVRO.Events;
using MAVRO.Events.Variables;

namespace MAVRO.App.State;

/// <summary>Pauses the run for whoever looks away.</summary>
public sealed class GameController : Component
{
    private GlobalBool _isInPlaystate = null!, _isAlive = null!, _runPaused = null!;

    protected override void OnCreated()
    {
        var variables = VariableProvider.Instance;
        (_isInPlaystate, _isAlive, _runPaused) = (variables.GetBool(BoolVariableId.IsInPlayState)!, variables.GetBool(BoolVariableId.IsAlive)!, variables.GetBool(BoolVariableId.RunPaused)!);
        _isInPlaystate.Value = false;
        if (AppCore.Instance.LifeCycle is not { } lifeCycle) return;
        Listen(lifeCycle.OnApplicationPauseEvent, OnAppPause);
        Listen(lifeCycle.OnApplicationFocusEvent, OnAppFocus);
    }

    private void OnAppFocus(bool hasFocus) => OnAppPause(!hasFocus);

    private void OnAppPause(bool isAway)
    {
        if (isAway && _isInPlaystate && _isAlive && !_runPaused && !AdManager.Instance.IsAdPlaying) EventProvider.State_PlayerPausedRun.DispatchEvent();
    }
}
