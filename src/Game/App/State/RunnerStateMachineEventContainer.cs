/*
 * Hands its base class the events of the run's flow. Each event that RunnerStateMachine connects
 * stands in this list, so a connection on a new event needs an entry here to keep the two in step;
 * the three TLR events have no connection there.
 */
using MAVRO.Events;

namespace MAVRO.App.State;

public sealed class RunnerStateMachineEventContainer : StateMachineEventContainer
{
    protected override EventId[] GetEvents() =>
    [
        EventId.State_PlayerStartedRun, EventId.State_GameStartedRun, EventId.State_CharacterDied, EventId.State_PlayerStartedRevive,
        EventId.State_PlayerStartedReviveAd, EventId.State_GameReviveAdWatchSuccess, EventId.State_GameReviveAdWatchFailure, EventId.State_PlayerRevived,
        EventId.State_GameUnpaused, EventId.State_PlayerPausedRun, EventId.State_PlayerUnpausedRun, EventId.State_GameEndedRun, EventId.State_PlayerQuitRun,
        EventId.State_PlayerMovedStart, EventId.State_PlayerMovedEnd, EventId.State_PlayerGetCurrencyPause, EventId.State_PlayerGetCurrencyUnpause,
        EventId.State_RoutePrepareStarted, EventId.State_TLR_TimeRanOut, EventId.State_TLR_LimboDone, EventId.State_TLR_RunEndedDueToTime,
    ];
}
