using MAVRO.App.Scenes;
using MAVRO.Events.Variables;
using MAVRO.Missions.Tutorial;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.App.State;

/// <summary>The base of all states of menu and run.</summary>
public abstract class RunnerStateMachineState : StateMachineState<RunnerStateMachineVariablesContainer>
{
    protected static SharedSceneContext SharedScene => SharedSceneContext.Current!;
    protected static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    protected static GlobalBool Variable(BoolVariableId id) => VariableProvider.Instance.GetBool(id)!;

    /// <summary>What a player sees while running.</summary>
    protected static void ShowRunViews()
    {
        Navigation.ClearNavigationHistory();
        Navigation.QueueNavigation(ViewConfigIds.UiRunView, null);
        Navigation.QueueNavigation(ViewConfigIds.UiRunViewHints, null);
        if (SystemProvider.Instance.GetSystem<TutorialSystem>() is { ShowTutorialUI: true }) Navigation.QueueNavigation(ViewConfigIds.UiTutorialView, null);
    }
}

/// <summary>Does nothing but wait for an event.</summary>
public sealed class RunnerStateEmpty : RunnerStateMachineState;
