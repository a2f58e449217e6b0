/*
 * Lays out the game's flow as states joined by events; a connection reads as event, state to
 * leave, state to enter. A plain run goes from MainMenu through EnterRun, Playing, Dead, EndRun
 * and RoutePreparing back to MainMenu. Pauses and the tutorial's rewind branch off Playing,
 * revives branch off Dead, and both lead back to Playing.
 */
using MAVRO.Events;
using MAVRO.Run;

namespace MAVRO.App.State;

public abstract class BaseRunnerStateMachine : StateMachine<RunnerStates, RunnerStateMachineState, RunnerStateMachineVariablesContainer, RunnerStatesComparer>
{
    /// <summary>
    /// Has to be called before the first run starts, since EnterRun uses the controller as soon as
    /// it is entered, and EndRun needs it to bring the result home.
    /// </summary>
    public void SetRunController(RunController runController) => _variablesContainer.RunController = runController;
}

/// <summary>The main loop of menus and runs. Where several events lead out of a state, the one that stands first wins.</summary>
public sealed class RunnerStateMachine : BaseRunnerStateMachine
{
    /// <summary>A pause or an end asked for too late would meet the next run, or the one that goes on after an offer.</summary>
    protected override bool IsFreshStart(RunnerStates state) =>
        state is RunnerStates.EnterRun or RunnerStates.Revive or RunnerStates.ReviveCountdown or RunnerStates.ExtraTimeCountdown;

    protected override void AddStates()
    {
        AddState<RunnerStateDead>(RunnerStates.Dead);
        AddState<RunnerStatePauseScreen>(RunnerStates.PauseScreen);
        AddState<RunnerStatePaused>(RunnerStates.Paused);
        AddState<RunnerStatePlaying>(RunnerStates.Playing);
        AddState<RunnerStateRevive>(RunnerStates.Revive);
        AddState<RunnerStateBeingMoved>(RunnerStates.BeingMoved);
        AddState<RunnerStateEndRun>(RunnerStates.EndRun);
        AddState<RunnerStateEnterRun>(RunnerStates.EnterRun);
        AddState<RunnerStateMainMenu>(RunnerStates.MainMenu);
        AddState<RunnerStatePauseCountdown>(RunnerStates.PauseCountdown);
        // The same class as for PauseScreen under a second key: from here going on leads back to
        // ReviveCountdown, which counts from 5 again, and not to PauseCountdown.
        AddState<RunnerStatePauseScreen>(RunnerStates.PausedRevive);
        // There is nothing to update during the advert; the way out is its success, its failure or
        // a quit.
        AddState<RunnerStateEmpty>(RunnerStates.ReviveAd);
        AddState<RunnerStateReviveCountdown>(RunnerStates.ReviveCountdown);
        AddState<RunnerStateRouteGenerate>(RunnerStates.RoutePreparing);

        AddConnection(EventId.State_PlayerStartedRun, RunnerStates.MainMenu, RunnerStates.EnterRun);
        AddConnection(EventId.State_GameStartedRun, RunnerStates.EnterRun, RunnerStates.Playing);
        AddConnection(EventId.State_PlayerMovedStart, RunnerStates.Playing, RunnerStates.BeingMoved);
        AddConnection(EventId.State_CharacterDied, RunnerStates.Playing, RunnerStates.Dead);
        AddConnection(EventId.State_PlayerPausedRun, RunnerStates.Playing, RunnerStates.PauseScreen);
        AddConnection(EventId.State_PlayerGetCurrencyPause, RunnerStates.Playing, RunnerStates.Paused);
        AddConnection(EventId.State_PlayerMovedEnd, RunnerStates.BeingMoved, RunnerStates.Playing);
        // A revive without an advert goes ahead with no count. After an advert, ReviveCountdown
        // dispatches this same event when it reaches zero, and the connection from that state
        // answers it.
        AddConnection(EventId.State_PlayerStartedRevive, RunnerStates.Dead, RunnerStates.Revive);
        AddConnection(EventId.State_PlayerQuitRun, RunnerStates.Dead, RunnerStates.EndRun);
        AddConnection(EventId.State_PlayerStartedReviveAd, RunnerStates.Dead, RunnerStates.ReviveAd);
        // A failed advert puts the run back in Dead, where a revive or a quit is still possible.
        AddConnection(EventId.State_GameReviveAdWatchFailure, RunnerStates.ReviveAd, RunnerStates.Dead);
        AddConnection(EventId.State_GameReviveAdWatchSuccess, RunnerStates.ReviveAd, RunnerStates.ReviveCountdown);
        AddConnection(EventId.State_PlayerQuitRun, RunnerStates.ReviveAd, RunnerStates.EndRun);
        AddConnection(EventId.State_PlayerStartedRevive, RunnerStates.ReviveCountdown, RunnerStates.Revive);
        AddConnection(EventId.State_PlayerPausedRun, RunnerStates.ReviveCountdown, RunnerStates.PausedRevive);
        AddConnection(EventId.State_PlayerUnpausedRun, RunnerStates.PausedRevive, RunnerStates.ReviveCountdown);
        AddConnection(EventId.State_PlayerQuitRun, RunnerStates.PausedRevive, RunnerStates.EndRun);
        // PauseScreen and Paused don't lead straight back to Playing: both pass through
        // PauseCountdown, whose State_GameUnpaused resumes the run.
        AddConnection(EventId.State_PlayerUnpausedRun, RunnerStates.PauseScreen, RunnerStates.PauseCountdown);
        AddConnection(EventId.State_PlayerQuitRun, RunnerStates.PauseScreen, RunnerStates.EndRun);
        AddConnection(EventId.State_PlayerGetCurrencyUnpause, RunnerStates.Paused, RunnerStates.PauseCountdown);
        AddConnection(EventId.State_GameUnpaused, RunnerStates.PauseCountdown, RunnerStates.Playing);
        AddConnection(EventId.State_PlayerRevived, RunnerStates.Revive, RunnerStates.Playing);
        // RunnerStateEndRun dispatches this once its result view is up, so the change to
        // RoutePreparing happens behind that screen.
        AddConnection(EventId.State_GameEndedRun, RunnerStates.EndRun, RunnerStates.RoutePreparing);
        AddConnection(EventId.State_RoutePrepareStarted, RunnerStates.RoutePreparing, RunnerStates.MainMenu);
    }
}
