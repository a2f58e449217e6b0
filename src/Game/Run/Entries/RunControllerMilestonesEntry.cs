/*
 * Collects the milestones of a run from the top run, the leaderboards and the challenges, sorts
 * them and hands a provider for each to the shared dictionary. Clearing comes first, before the
 * tutorial check, so a tutorial run has none left over either.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Missions.Tutorial;
using MAVRO.Run.GameModes;
using MAVRO.Run.Milestones;

namespace MAVRO.Run.Entries;

/// <summary>Puts rivals, friends and goals on the way, the nearest first.</summary>
public sealed class RunControllerMilestonesEntry(MilestoneDictionary dictionary) : RunControllerEntry
{
    public override void RunStarted()
    {
        dictionary.CleanupMilestones();
        if (SystemProvider.Instance.GetSystem<TutorialSystem>() is { IsRunTutorialActive: true }) return; // who learns to run has heard of no goals yet
        var run = AppManagers.CoreRunner.RunSessionData;
        var score = run.Points.Current.Value;
        var (mode, milestones) = (AppManagers.Scenes.GetInfo<GameModeInfo>(), new List<Milestone>());
        if (mode is { TopRunEnabled: true }) AppManagers.TopRun.GetRunMilestone(milestones, score);
        if (mode is { LeaderboardsEnabled: true }) AppManagers.Leaderboards.GetRunMilestones(milestones, score);
        AppManagers.Challenges.GetRunMilestones(milestones);
        // Sorted before adding, so the dictionary receives them in the order of SortByScore.
        milestones.Sort(SortByScore);
        foreach (var milestone in milestones) dictionary.AddMilestone(MilestoneProviderFactory.GetProvider(milestone, run));
    }

    public override void RunEnded() => dictionary.CleanupMilestones();

    /// <summary>Goals in points come before all others.</summary>
    public static int SortByScore(Milestone a, Milestone b)
    {
        var (isInPoints, isOtherInPoints) = (a.MilestoneType == MilestoneType.ScoreMilestone, b.MilestoneType == MilestoneType.ScoreMilestone);
        if (isInPoints != isOtherInPoints) return isInPoints ? -1 : 1;
        var order = a.ConvertedTarget.CompareTo(b.ConvertedTarget);
        // Priority decides only between equal targets of one type. Score goals at 500 and 900 come
        // in that order, and both precede a goal of another type at 100.
        return order != 0 || a.MilestoneType != b.MilestoneType ? order : a.Priority.CompareTo(b.Priority);
    }
}
