/*
 * Moves the active missions forward when a target is reported, and empties them when a target or
 * condition is reset or a run is over. OnTargetUpdate, OnPlayerDied and
 * CalculateMissionsStateAfterRun first collect what is done in _toCompleteMissions, then
 * CompleteCollected finishes it. Purchases and adverts come in by index through Complete. All
 * these ways meet in SetMissionAsCompleted, which marks the entry and tells the listeners.
 */
using MAVRO.Base.Clocks;

namespace MAVRO.Missions.Sets;

/// <summary>How missions grow, fall back and are completed.</summary>
public partial class MissionsManager
{
    /// <summary>Missions are completed only after all have counted: others may listen, and change them.</summary>
    private readonly List<MissionEntry> _toCompleteMissions = [];
    /// <summary>
    /// Set when a run starts and read when the character dies, to know how long the run lasted.
    /// </summary>
    private float _runStartTime;

    /// <summary>
    /// The entry is marked before anyone is told, so listeners and the check of the whole set
    /// already see it as done. Progress is set to the goal, so 12 of 10 becomes 10.
    /// </summary>
    public void SetMissionAsCompleted(MissionEntry mission, MissionCompletion completion)
    {
        var model = Model;
        (mission.Completed, mission.Progress, mission.CompletionType) = (true, mission.Goal, completion);
        // An advert must not stay pointed at a finished mission. For an entry outside the list
        // IndexOf gives -1, which at most replaces -1 with itself.
        if (model.ActiveMissions.IndexOf(mission) == model.CurrentSkipWithAdsMission) model.CurrentSkipWithAdsMission = -1;
        OnMissionCompleted.Raise(mission);
        if (completion == MissionCompletion.Purchase) OnMissionPurchased.Raise(mission);
        NotifyIfSetStateUpdated();
        model.NotifyChanges();
        OnProgressUpdated.Raise();
    }

    /// <summary>The coins have been taken.</summary>
    public void SetMissionAsPurchased(int index) => Complete(index, MissionCompletion.Purchase);

    /// <summary>The advert has been watched. The next one has to wait.</summary>
    public void SetMissionAsCompletedByAds(int index)
    {
        // The choice is dropped even if the advert completed another index than the chosen one. A
        // refused index, such as the -1 for unreadable text, leaves it alone.
        if (Complete(index, MissionCompletion.Video)) Model.CurrentSkipWithAdsMission = -1;
    }

    /// <summary>
    /// Returns false and changes nothing when the index is out of range or the mission is already
    /// done, so nothing is completed twice this way.
    /// </summary>
    private bool Complete(int index, MissionCompletion completion)
    {
        if (index < 0 || index >= Model.ActiveMissions.Count || Model.ActiveMissions[index].Completed) return false;
        SetMissionAsCompleted(Model.ActiveMissions[index], completion);
        return true;
    }

    private void OnTargetUpdate(MissionTarget target, int amount)
    {
        var model = Model;
        _toCompleteMissions.Clear();
        foreach (var mission in model.ActiveMissions)
        {
            if (mission.Completed || mission.Target != target || !MissionConditionHelper.Instance.ConditionCheck(mission.Condition)) continue;
            mission.Progress += amount;
            model.MarkAsDirty();
            // Exactly can't be decided yet: with a goal of 10, an eleventh jump may still follow.
            // CalculateMissionsStateAfterRun decides it.
            if (mission.Progress >= mission.Goal && mission.Condition != MissionCondition.Exactly) _toCompleteMissions.Add(mission);
        }
        CompleteCollected();
    }

    private void OnTargetReset(MissionTarget target)
    {
        foreach (var mission in Model.ActiveMissions)
            if (mission.Target == target) Reset(mission);
    }

    private void OnConditionReset(MissionCondition condition)
    {
        foreach (var mission in Model.ActiveMissions)
            if (mission.Condition == condition) Reset(mission);
    }

    /// <summary>Many a lane change and jump of a run comes here, so nobody hears of what was nothing before.</summary>
    private void Reset(MissionEntry mission)
    {
        if (mission.Completed || (mission.Progress, mission.ClaimedProgress) == (0, 0)) return;
        Empty(mission);
        Model.NotifyChanges();
        OnProgressUpdated.Raise();
    }

    private void ClearMissionsBeforeRun()
    {
        _runStartTime = VantorTime.time;
        MissionConditionHelper.Instance.ResetConditions();
        ForgetLastRun();
    }

    /// <summary>
    /// Clears what only counts within one run. It runs before each run and when a profile is
    /// loaded; finished missions keep their progress.
    /// </summary>
    private void ForgetLastRun()
    {
        foreach (var mission in Model.ActiveMissions)
            if (!mission.Completed && IsOfOneRun(mission)) Empty(mission);
        Model.NotifyChanges();
    }

    private void OnPlayerDied() => CalculateMissionsAfterDied(VantorTime.time - _runStartTime);

    /// <summary>
    /// LoseBefore has its goal in seconds and needs a shorter run: with a goal of 30, dying after
    /// 20 completes it, dying after 30 does not.
    /// </summary>
    private void CalculateMissionsAfterDied(float runTime)
    {
        _toCompleteMissions.Clear();
        foreach (var mission in Model.ActiveMissions)
            if (mission is { Completed: false, Target: MissionTarget.LoseBefore } && mission.Goal > runTime) _toCompleteMissions.Add(mission);
        CompleteCollected();
    }

    private void CalculateMissionsStateAfterRun()
    {
        _toCompleteMissions.Clear();
        foreach (var mission in Model.ActiveMissions)
        {
            if (mission.Completed) continue;
            // The match is tested before the emptying, because Exactly also belongs to one run: 10
            // of 10 is completed, 9 or 11 goes back to zero.
            if (mission.Condition == MissionCondition.Exactly && mission.Progress == mission.Goal) _toCompleteMissions.Add(mission);
            else if (IsOfOneRun(mission)) Empty(mission);
        }
        CompleteCollected();
        Model.NotifyChanges();
    }

    private void CompleteCollected()
    {
        if (_toCompleteMissions.Count == 0) return;
        MissionEntry[] done = [.. _toCompleteMissions]; // a reward for one may count for another, and end here again
        foreach (var mission in done) SetMissionAsCompleted(mission, MissionCompletion.Objective);
    }

    /// <summary>
    /// StayInLane counts as one run whatever its condition is.
    /// </summary>
    private static bool IsOfOneRun(MissionEntry mission) =>
        mission.Target == MissionTarget.StayInLane || mission.Condition is MissionCondition.SingleRun or MissionCondition.Exactly;

    /// <summary>
    /// Both go together, or the claimed part would be larger than the progress it was taken from.
    /// </summary>
    private static void Empty(MissionEntry mission) => (mission.Progress, mission.ClaimedProgress) = (0, 0);
}
