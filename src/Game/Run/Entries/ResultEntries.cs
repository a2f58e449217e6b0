/*
 * Lets scores, top run, season and challenges take part in a run through the hooks of
 * RunControllerEntry. Season and challenges take a snapshot of their progress at the start, and
 * the results are stored or submitted at the end from the shared RunSessionData.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Challenges;

namespace MAVRO.Run.Entries;

/// <summary>The player's own best, and how it stands among friends.</summary>
public sealed class RunControllerLeaderboardsEntry : RunControllerEntry
{
    public override void RunEnded()
    {
        var (stats, score) = (AppManagers.Profiles.Current.Stats, AppManagers.CoreRunner.RunSessionData.EndGamePoints.Current.Value);
        // Must come before SetHighscore, since a stored highscore of 0 is what marks the first
        // one. A run with 0 points doesn't count.
        if (score > 0 && stats.Highscore == 0) AppManagers.Analytics.LogEvent(new FTUEStepEvent().Configure(FTUEStep.FirstHighScore));
        stats.SetHighscore(score);
    }

    public override async Task AsyncRunEnded()
    {
        await AppManagers.Leaderboards.RefreshLeaderboards();
        await AppManagers.Friends.UpdateMetrics();
    }
}

public sealed class RunControllerTopRunEntry : RunControllerEntry
{
    public override Task AsyncRunEnded() => ProgressTracker.SubmitProgress("TopRunManagerProvider", AppManagers.CoreRunner.RunSessionData);
}

public sealed class RunControllerSeasonHuntEntry : RunControllerEntry
{
    public override void RunStarted() => AppManagers.SeasonHunt.TakeProgressSnapshot();
}

public sealed class RunControllerChallengesEntry : RunControllerEntry
{
    public override void RunStarted() => AppManagers.Challenges.TakeProgressSnapshot();

    public override Task AsyncRunEnded()
    {
        // The challenge is marked as finished before its progress is submitted.
        AppManagers.Challenges.SetCurrentChallengeFinish();
        return ProgressTracker.SubmitProgress("ChallengeManagerProvider", AppManagers.CoreRunner.RunSessionData);
    }
}
