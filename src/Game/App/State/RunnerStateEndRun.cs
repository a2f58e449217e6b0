using MAVRO.Engine.Device;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Run.TimeScales;
using MAVRO.Runner.Character;
using MAVRO.Track.Routes;
using MAVRO.UI.Navigation;

namespace MAVRO.App.State;

/// <summary>Brings the result home and shows it. Behind that screen the runner goes back to the start.</summary>
public sealed class RunnerStateEndRun : RunnerStateMachineState
{
    private RouteGenerationSystem _routeGenerationSystem = null!;

    protected override void OnInitSystems() => _routeGenerationSystem = GetSystem<RouteGenerationSystem>();

    protected override void OnEnterState()
    {
        AppManagers.CoreRunner.BringHome(_variables.RunController);
        Variable(BoolVariableId.RunPaused).Value = false;
        Variable(BoolVariableId.IsInPlayState).Value = false;
        TimeScaleController.ChangeTimeScale(TimeScaleKey.Pause, 1, 0);
        AppManagers.Profiles.ExecuteRemoteSavePoint();
        _routeGenerationSystem.ResetStartPos();
        Navigation.OnNavigationDone.Add(ResetCharacter);
        Navigation.QueueNavigation(ViewConfigIds.UiEndRunView, null);
    }

    public override void Destroy()
    {
        if (UI.Root.UIManager.Instance is { } ui) ui.NavigationManager.OnNavigationDone.Remove(ResetCharacter);
        base.Destroy();
    }

    /// <summary>Only once the result covers the scene: another view may be done before.</summary>
    private void ResetCharacter(NavigationContext shown)
    {
        if (shown.ViewConfigId != ViewConfigIds.UiEndRunView) return;
        EventProvider.State_GameEndedRun.DispatchEvent();
        Navigation.OnNavigationDone.Remove(ResetCharacter);
        var character = GetSystem<MainCharacterSystem>().MainCharacter!;
        character.Motor.Teleport(_routeGenerationSystem.StartPos);
        character.Motor.ResetMotor(soft: false);
        character.Graphics.OnReset();
        MemoryWatch.GiveBack(); // the calmest moment between two runs
    }
}
