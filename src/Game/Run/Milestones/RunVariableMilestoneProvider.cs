/*
 * Links a milestone to one counter of the run and announces its completion. The counter calls
 * Check on a change of its value and Toggle when it starts or stops counting, and both pass the
 * news on to whoever shows the milestone. The factory chooses the counter: coins or points first,
 * then which part of them the success parameter asks for.
 */
using MAVRO.Challenges.Data;
using MAVRO.Events;

namespace MAVRO.Run.Milestones;

/// <summary>Follows one of the amounts that the run is counted in.</summary>
public sealed class RunVariableMilestoneProvider(Milestone milestone, RunSessionVariable variable) : MilestoneProvider(milestone)
{
    private Action? _check;
    private Action<bool>? _toggle;

    /// <summary>Whether the run gets any closer now: some milestones count only on a board, or only without.</summary>
    public event Action<bool>? OnToggle;

    public int GetPointsEarned() => variable.Value;
    public bool ShouldShowScore() => Data.ShowScore;

    /// <summary>Tells those who listen how it stands.</summary>
    public void Initialize() => variable.Activate();

    public override void StartListening()
    {
        // The delegate is kept, so that Remove later gets the same one that was added.
        variable.OnChanged.Add(_check ??= Check);
        variable.OnToggle.Add(_toggle ??= Toggle);
    }

    public override void StopListening()
    {
        variable.OnChanged.Remove(_check);
        variable.OnToggle.Remove(_toggle);
    }

    public void Check()
    {
        var isReached = IsReached;
        // Off the counter before the news goes out, so that further changes can't complete the
        // milestone twice.
        if (isReached) StopListening();
        NotifyUpdated();
        if (isReached) EventProvider.MilestoneCompleted.DispatchEvent(Data);
    }

    public void Toggle(bool active) => OnToggle.Raise(active);

    /// <summary>
    /// For a target of 1000 with 300 from before and 250 now, Sum leaves 450 missing; otherwise
    /// this run counts alone and 750 are missing.
    /// </summary>
    protected override long GetCurrent() => GetPointsEarned() + (Data.SuccessBehaviour == ChallengeSuccessBehaviour.Sum ? Data.Base : 0);
}

public static class MilestoneProviderFactory
{
    public static MilestoneProvider GetProvider(Milestone milestone, RunSessionData run)
    {
        var group = milestone.MilestoneType == MilestoneType.CoinsMilestone ? run.Coins : run.Points;
        return new RunVariableMilestoneProvider(milestone, milestone.SuccessParameter switch
        {
            ChallengeSuccessParameter.ScoreOnBoard or ChallengeSuccessParameter.CoinsOnBoard => group.OnBoard,
            ChallengeSuccessParameter.ScoreRunning or ChallengeSuccessParameter.CoinsRunning => group.OnRunning,
            _ => group.Current
        });
    }
}
