/*
 * Keeps the player's best score of the week, ranks it among the rivals and hands out the bracket's
 * reward. A finished run enters through UpdateLocalProgress, and if it improves the score,
 * ProgressTracker asks ShouldSubmitProgress, sends the packed score and reports back through one
 * of the two submit callbacks. Runs without a live tournament wait in the model until
 * CheckUnsubmittedScore applies or discards them. CollectTopRunReward pays first and only then
 * asks for the next group, which replaces the active one.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.Services;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Notices.Badges;
using MAVRO.Run;
using MAVRO.Run.Milestones;

namespace MAVRO.Challenges.TopRun;

/// <summary>Counts runs, puts rivals on the way, and pays for a week.</summary>
public partial class TopRunManager : IProgressProvider
{
    /// <summary>The reward of a week was taken. Hears the bracket that it was for.</summary>
    public ListenerList<Action<string>> OnCollectTopRunReward { get; } = new();

    public string ProviderKey => ProgressProviderKey;

    /// <summary>Only who has linked an account shares scores with others.</summary>
    public bool IsScoreShared => AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook);

    /// <summary>The places that the last run has won. 0: none.</summary>
    public int PlacesClimbed { get; private set; }

    /// <summary>What is run between two tournaments is kept for the next one.</summary>
    public bool UpdateLocalProgress(RunSessionData run)
    {
        // Reset ahead of the early returns, so a run that improves nothing shows no climb from an
        // earlier one.
        PlacesClimbed = 0;
        long score = run.EndGamePoints.Current.Value;
        var metadata = CurrentScoreMetadata with { Multiplier = run.MultiplierUsed };
        if (ActiveTopRun is not { HasExpired: false, Me: { } me } group)
        {
            Model.TrySetUnsubmittedScore(score, AppCore.Time.ClientTime, TournamentMetaPlayer.ConvertToMetadataArray(metadata));
            // False makes ProgressTracker stop here, before anything is packed or sent.
            return false;
        }
        // An equal score changes nothing either, and causes no new submission.
        if (score <= me.scores.current) return false;
        // Has to be read before the score changes and the list is sorted again, because MyRank is
        // the position in that list. Going from rank 8 to rank 5 gives 3 places climbed.
        var rank = group.MyRank;
        (me.scores.current, group.ShouldUpdateRemoteScore) = (score, true);
        group.ReevaluateBrackets();
        PlacesClimbed = rank - group.MyRank;
        me.SetScoreMetadata(metadata);
        Model.SetScore(score);
        Model.SetCurrentTopScoreMetadata(me.Metadata);
        return true;
    }

    /// <summary>
    /// While one of these conditions fails the flag stays up, so the score waits for a later call.
    /// </summary>
    public bool ShouldSubmitProgress() => AppManagers.Scenes.Current != null && IsScoreShared && ActiveTopRun is { ShouldUpdateRemoteScore: true };
    public ChallengeScore[] PackProgressForSubmission() => [new() { TournamentId = CurrentCountry, MatchmakingValue = Model.CurrentScore.Value, Metadata = ActiveTopRun?.Me?.Metadata ?? [] }];
    public void OnProgressSubmitSuccess() => ActiveTopRun?.ShouldUpdateRemoteScore = false;

    /// <summary>
    /// ShouldUpdateRemoteScore is left true, so the next submission tries again with this group.
    /// The model is also offered the score with the present time. If sending throws,
    /// ProgressTracker catches it and neither callback runs.
    /// </summary>
    public void OnProgressSubmitFailed()
    {
        var metadata = CurrentScoreMetadata with { Multiplier = AppManagers.CoreRunner.RunSessionData.MultiplierUsed };
        Model.TrySetUnsubmittedScore(Model.CurrentScore.Value, AppCore.Time.ClientTime, TournamentMetaPlayer.ConvertToMetadataArray(metadata));
    }

    /// <summary>The rivals who are still ahead.</summary>
    public void GetRunMilestone(List<Milestone> milestones, int currentScore)
    {
        if (ActiveTopRun is not { HasExpired: false, Me: { } me } group) return;
        // The running score counts as soon as it passes the stored best: with 900 stored and 1200
        // run so far, only rivals above 1200 remain.
        var best = Math.Max(me.scores.current, currentScore);
        foreach (var rival in group.players)
        {
            if (rival.scores.current <= best) continue;
            milestones.Add(new()
            {
                Player = rival,
                Target = rival.scores.current,
                MilestoneType = MilestoneType.TopRun,
                DisplayData = new() { TitleTextKey = LocalizationHelper.GetMilestoneTopRunKey() }
            });
        }
    }

    /// <summary>Pays for the week that is over, and begins the next one.</summary>
    /// <returns>None if there is nothing to pay for.</returns>
    public async Task<TopRunResult?> CollectTopRunReward()
    {
        while (IsFetching) await _fetch!; // it may bring another week
        // Both start dates must agree, so that bracket, rank and score below belong to the week
        // the model holds.
        if (!Model.HasUnclaimedReward || ActiveTopRun is not { Me: { } me } group || group.start != Model.StartDate)
        {
            await Task.Yield();
            return null;
        }
        // A player without a bracket is looked up under an empty key. On failure the unclaimed
        // flag stays set, so the claim can be tried again.
        if (!group.TryGetBracketRewards(me.CurrentBracket, out var rewards))
        {
            AppLegacyLoggers.Instance.Meta.Error("TopRun: Trying to claim reward for a bracket which isn't defined.");
            await Task.Yield();
            return null;
        }
        // Everything is copied out now, since BeginNextTournament replaces the active group before
        // the result is returned.
        var result = new TopRunResult
        {
            Week = group.week,
            CountryID = CurrentCountry,
            Score = me.scores.current,
            Rank = group.MyRank,
            BracketId = me.CurrentBracket!,
            Rewards = [.. rewards]
        };
        // Cleared before the wallet is filled and before the await below, so a second call made
        // meanwhile doesn't find the same reward open.
        Model.SetHasUnclaimedReward(false);
        Model.SetLastClaimedTournamentStartDate(group.start);
        Model.SetPreviousBracket(result.BracketId);
        AppManagers.Rewards.AddRewardsToWallet(result.Rewards, RewardOrigin.TopRun);
        OnCollectTopRunReward.Raise(result.BracketId);
        AppManagers.InGameNotifications.RemoveNotification(InGameNotificationsHelper.TopRunUnclaimedReward, UINotificationType.Generic);
        AppManagers.Analytics.LogEvent(_claimed.Configure(result, me));
        // The reward is already paid, so the result is returned even if BeginNextTournament gives
        // false.
        await Share(BeginNextTournament);
        return result;
    }

    /// <summary>
    /// Without a saved profile it gives up before asking for a group, and the old one stays active.
    /// A null group is still passed on to both calls, and shows in the return value.
    /// </summary>
    private async Task<bool> BeginNextTournament()
    {
        if (!await AppManagers.Profiles.WhenSaved()) return false;
        var group = await CreateTournamentAsync();
        ProcessTopRunGroup(group);
        SetActiveTopRunGroup(group);
        return group != null;
    }

    /// <summary>A score that found no tournament counts in the one that its day belongs to.</summary>
    private void CheckUnsubmittedScore(TopRunGroup group)
    {
        var kept = Model.UnsubmittedScore;
        if (kept.Score.Value == 0) return;
        // Decided before the model is touched, because Counts reads the very score that the calls
        // below apply or discard.
        var counts = Counts(group);
        _logger.InfoFormat(
            (counts ? "Applying" : "Discarding") + " unsubmitted score. Value: {0}. Date: {1}. Group from: {2} to {3}",
            [kept.Score.Value, kept.ScoreDate, group.start, group.end]);
        if (!counts)
        {
            Model.DiscardUnsubmittedScore();
            return;
        }
        Model.ApplyUnsubmittedScore();
        // Lets ShouldSubmitProgress pass, as the score was taken over without going through
        // UpdateLocalProgress.
        group.ShouldUpdateRemoteScore = true;
    }

    /// <summary>
    /// A tie with the current score doesn't count, and neither does a date exactly at the group's
    /// end.
    /// </summary>
    private static bool Counts(TopRunGroup group) => Model.UnsubmittedScore.Score.Value > Model.CurrentScore.Value && group.IsDateWithinTournament(Model.UnsubmittedScore.ScoreDate);
}
