/*
 * Adds the states OutOfTime and ExtraTimeCountdown to a runner's state machine, with the
 * connections between them and the existing states, and hangs extensions on the states of a normal
 * run. From Playing an empty clock leads to OutOfTime, and from there either to EndRun or, after a
 * watched advert, through ExtraTimeCountdown back to Playing. Forget removes the extensions again.
 */
using MAVRO.App.State;
using MAVRO.Events;

namespace MAVRO.Run.TimeLimits;

/// <summary>Teaches the states of a run that there is a clock, until it is told to forget it.</summary>
public sealed class TimeLimitedStateMachine
{
    private static readonly RunnerStates[] _showingTheClock =
    [
        RunnerStates.EnterRun, RunnerStates.Revive, RunnerStates.ReviveCountdown, RunnerStates.ExtraTimeCountdown, RunnerStates.PauseCountdown
    ];

    private readonly BaseRunnerStateMachine _machine;
    /// <summary>
    /// Keeps the very instances that were added, because Forget has to hand the same ones back.
    /// </summary>
    private readonly List<(RunnerStates State, StateExtension Extension)> _extensions;

    public TimeLimitedStateMachine(BaseRunnerStateMachine machine)
    {
        _machine = machine;
        machine.AddState<TimeLimitedStateTimeOut>(RunnerStates.OutOfTime);
        machine.AddState<TimeLimitedStateCountdown>(RunnerStates.ExtraTimeCountdown);
        machine.AddConnection(EventId.State_TLR_TimeRanOut, RunnerStates.Playing, RunnerStates.OutOfTime);
        machine.AddConnection(EventId.State_PlayerQuitRun, RunnerStates.OutOfTime, RunnerStates.EndRun);
        // Raised by the time-out state when it makes no offer, and used by the revive screen as
        // its dismiss event.
        machine.AddConnection(EventId.State_TLR_RunEndedDueToTime, RunnerStates.OutOfTime, RunnerStates.EndRun);
        machine.AddConnection(EventId.State_GameReviveAdWatchFailure, RunnerStates.OutOfTime, RunnerStates.EndRun);
        machine.AddConnection(EventId.State_GameReviveAdWatchSuccess, RunnerStates.OutOfTime, RunnerStates.ExtraTimeCountdown);
        // TimeLimitedStateCountdown dispatches this event itself when its countdown ends.
        machine.AddConnection(EventId.State_GameUnpaused, RunnerStates.ExtraTimeCountdown, RunnerStates.Playing);
        _extensions =
        [
            .. _showingTheClock.Select(state => (state, (StateExtension)new TimeLimitedShowUIExtension())),
            (RunnerStates.Dead, new TimeLimitedDeadStateExtension()),
            (RunnerStates.EndRun, new TimeLimitedDeadStateExtension()),
            (RunnerStates.Revive, new TimeLimitedReviveExtension()),
            (RunnerStates.ReviveCountdown, new TimeLimitedReviveExtension()),
            (RunnerStates.Playing, new TimeLimitedRunStateExtension())
        ];
        foreach (var (state, extension) in _extensions) machine.AddStateExtension(state, extension);
    }

    /// <summary>The states stay, but nothing leads there any more.</summary>
    public void Forget()
    {
        // With the extension of Playing gone, its clock no longer dispatches State_TLR_TimeRanOut,
        // the only event that leads into OutOfTime here.
        foreach (var (state, extension) in _extensions) _machine.RemoveStateExtension(state, extension, destroy: true);
    }
}
