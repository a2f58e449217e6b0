using MAVRO.App.State;
using MAVRO.Events;

namespace MAVRO.Run.TimeLimits;

/// <summary>Teaches the states of a run that there is a clock.</summary>
public static class TimeLimitedStateMachine
{
    private static readonly RunnerStates[] _showingTheClock = [RunnerStates.EnterRun, RunnerStates.Revive, RunnerStates.ReviveCountdown, RunnerStates.ExtraTimeCountdown, RunnerStates.PauseCountdown];

    public static void Extend(BaseRunnerStateMachine machine)
    {
        machine.AddState<TimeLimitedStateTimeOut>(RunnerStates.OutOfTime);
        machine.AddState<TimeLimitedStateCountdown>(RunnerStates.ExtraTimeCountdown);
        machine.AddConnection(EventId.State_TLR_TimeRanOut, RunnerStates.Playing, RunnerStates.OutOfTime);
        machine.AddConnection(EventId.State_GameReviveAdWatchSuccess, RunnerStates.OutOfTime, RunnerStates.ExtraTimeCountdown);
        machine.AddConnection(EventId.State_GameReviveAdWatchFailure, RunnerStates.OutOfTime, RunnerStates.EndRun);
        machine.AddConnection(EventId.State_PlayerQuitRun, RunnerStates.OutOfTime, RunnerStates.EndRun);
        machine.AddConnection(EventId.State_TLR_RunEndedDueToTime, RunnerStates.OutOfTime, RunnerStates.EndRun);
        machine.AddConnection(EventId.State_GameUnpaused, RunnerStates.ExtraTimeCountdown, RunnerStates.Playing);
        machine.AddStateExtension(RunnerStates.Playing, new TimeLimitedRunStateExtension());
        machine.AddStateExtension(RunnerStates.Dead, new TimeLimitedDeadStateExtension());
        foreach (var state in _showingTheClock) machine.AddStateExtension(state, new TimeLimitedShowUIExtension());
    }
}
