/*
 * Adds each frame's unscaled time to the profile, the session, the analytics and the performance
 * tracker. All four get the same reading, so slow motion doesn't shorten the time counted.
 */
using MAVRO.Analytics.Runs;
using MAVRO.App;
using MAVRO.Base.Clocks;

namespace MAVRO.Run.Entries;

/// <summary>Counts real seconds of play.</summary>
public sealed class RunControllerRunTimeEntry : RunControllerEntry
{
    public override void RunUpdate()
    {
        var seconds = VantorTime.unscaledDeltaTime;
        var stats = AppManagers.Profiles.Current.Stats;
        stats.TotalTimeInRuns += seconds;
        stats.MarkAsDirty();
        AppManagers.CoreRunner.RunSessionData.PlayTime += seconds;
        AnalyticsHelper.Instance.AddRunTime(seconds);
        RunPerformanceTracker.Instance.Update(seconds);
    }
}
