using MAVRO.Events.Variables;
using MAVRO.Run.TimeScales;
using MAVRO.UI.Navigation;

namespace MAVRO.App.State;

/// <summary>Time stands still while something is offered.</summary>
public class RunnerStatePaused : RunnerStateMachineState
{
    protected override void OnEnterState()
    {
        Variable(BoolVariableId.RunPaused).Value = true;
        AppManagers.CoreRunner.Pause();
        TimeScaleController.ChangeTimeScale(TimeScaleKey.Pause, 0, 0);
    }
}

/// <summary>The same with a screen that asks whether to go on.</summary>
public sealed class RunnerStatePauseScreen : RunnerStatePaused
{
    protected override void OnEnterState()
    {
        base.OnEnterState();
        Navigation.QueueNavigation(ViewConfigIds.UiPauseView, null);
    }
}
