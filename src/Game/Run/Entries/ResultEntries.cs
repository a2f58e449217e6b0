using MAVRO.App;
using MAVRO.Challenges;

namespace MAVRO.Run.Entries;

/// <summary>The player's own best, and how it stands among friends.</summary>
public sealed class RunControllerLeaderboardsEntry : RunControllerEntry
{
    public override void RunEnded() => AppManagers.Profiles.Current.Stats.SetHighscore(AppManagers.CoreRunner.RunSessionData.EndGamePoints.Current.Value);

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
        AppManagers.Challenges.SetCurrentChallengeFinish();
        return ProgressTracker.SubmitProgress("ChallengeManagerProvider", AppManagers.CoreRunner.RunSessionData);
    }
}
