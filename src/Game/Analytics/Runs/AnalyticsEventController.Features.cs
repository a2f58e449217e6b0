/*
 * Reports progress in missions, the season hunt and challenges as unlock, claim and opt-in events.
 * FollowFeatures, called once from Initialize, ties each manager signal to a handler, which builds
 * an event through a static factory and logs it. Most of these events carry the run number from
 * the helper's statistics, read when the signal arrives. Skips that cost currency also go through
 * ReportSpent in the economy part of the class, so that the payment is told as well as the
 * progress.
 */
using MAVRO.Analytics.Features;
using MAVRO.App;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Missions.Sets;

namespace MAVRO.Analytics.Runs;

/// <summary>What players reach and take in missions, seasons and challenges. The calendar tells it itself.</summary>
public sealed partial class AnalyticsEventController
{
    /// <summary>
    /// Read afresh on each use, because a revive starts a new run in the statistics while the same
    /// game goes on.
    /// </summary>
    private int RunNumber => _analyticsHelper.Stats.RunNumber;

    /// <summary>
    /// Takes it for granted that a season is running, which holds only while season signals are
    /// being handled. Do not use it elsewhere without a null check.
    /// </summary>
    private static SeasonHunt Season => AppManagers.SeasonHunt.CurrentSeasonHunt!;
    private static MissionsModel Missions => AppManagers.Profiles.Current.Missions;

    private void FollowFeatures()
    {
        AppManagers.Missions.OnMissionCompleted.Add(HandleMissionUnlocked);
        AppManagers.Missions.OnMissionCompletedClaimed.Add(HandleMissionClaimed);
        // This signal covers tiers reached without paying; bought ones come through
        // OnCurrentTierSkipped, and the two differ in isKeyUnlocked.
        AppManagers.SeasonHunt.OnSeasonHuntRewardNonPurchasedUnlocked.Add(HandleSeasonHuntRewardUnlocked);
        AppManagers.SeasonHunt.OnSeasonHuntRewardClaimed.Add(HandleSeasonHuntRewardClaimed);
        AppManagers.SeasonHunt.OnCurrentTierSkipped.Add(HandleSeasonHuntTierSkipped);
        AppManagers.Challenges.OnChallengeRewardUnlocked.Add(HandleChallengeRewardUnlocked);
        AppManagers.Challenges.OnChallengeRewardCollected.Add(HandleChallengeRewardClaimed);
        AppManagers.Challenges.OnEliteChallengeJoined.Add(HandleEliteChallengeRewardUnlocked);
        AppManagers.Challenges.OnEliteChallengeRewardCollected.Add(HandleEliteChallengeRewardClaimed);
        AppManagers.Challenges.OnSkipCooldown.Add(HandleCooldownSkipped);
        AppManagers.Challenges.OnChallengeStartedFirstTime.Add(HandleChallengeStartedFirstTime);
    }

    /// <summary>
    /// The set is reported one higher than it is stored, so stored set 0 goes out as 1.
    /// HandleMissionClaimed does the same, which keeps an unlock and its claim comparable.
    /// </summary>
    private void HandleMissionUnlocked(MissionEntry mission) =>
        AppManagers.Analytics.LogEvent(MissionsSharedEvent.AsUnlock(mission, Missions.CurrentMissionSet + 1, Missions.ActiveMissions.Count, RunNumber));

    private void HandleMissionClaimed(MissionEntry mission, SharedFeaturePlacementType placement) =>
        AppManagers.Analytics.LogEvent(MissionsSharedEvent.AsClaim(mission, Missions.CurrentMissionSet + 1, Missions.ActiveMissions.Count, placement, RunNumber));

    private void HandleSeasonHuntRewardUnlocked(SeasonHuntTier tier) =>
        AppManagers.Analytics.LogEvent(SeasonHuntSharedEvent.AsUnlock(Season, tier.TierIndex, RunNumber, isKeyUnlocked: false));

    private void HandleSeasonHuntRewardClaimed(SeasonHuntTier tier) =>
        AppManagers.Analytics.LogEvent(SeasonHuntSharedEvent.AsClaim(Season, tier.TierIndex, RunNumber));

    private void HandleSeasonHuntTierSkipped((SeasonHuntTier Tier, Currency Price) skipped)
    {
        // One skip gives two events: first the payment, then the unlock with isKeyUnlocked set to
        // true.
        var tier = skipped.Tier.TierIndex;
        ReportSpent(skipped.Price.CurrencyType, skipped.Price.Value, AnalyticsProgressActionType.SeasonHuntSkip, $"{Season.ID} + Tier {tier}");
        AppManagers.Analytics.LogEvent(SeasonHuntSharedEvent.AsUnlock(Season, tier, RunNumber, isKeyUnlocked: true));
    }

    private void HandleChallengeStartedFirstTime(ChallengeInstanceData challenge) =>
        AppManagers.Analytics.LogEvent(ChallengesSharedEvent.AsOptin(challenge));

    private void HandleChallengeRewardUnlocked(ChallengeAnalyticsEvent reached) =>
        AppManagers.Analytics.LogEvent(ChallengesSharedEvent.AsUnlock(reached.Instance, reached.Tier, reached.Index, RunNumber));

    private void HandleChallengeRewardClaimed(ChallengeAnalyticsEvent taken) =>
        AppManagers.Analytics.LogEvent(ChallengesSharedEvent.AsClaim(taken.Instance, taken.Tier, taken.Index, RunNumber));

    private void HandleEliteChallengeRewardUnlocked(EliteChallengeJoinedAnalyticsEvent joined)
    {
        // Joining is reported as the unlock of the first reward tier. With a missing or empty tier
        // list the pattern fails and nothing is sent.
        if (joined.Instance.RewardTiers is not [var first, ..]) return;
        AppManagers.Analytics.LogEvent(EliteChallengesSharedEvent.AsUnlock(joined.Instance, first, RunNumber));
    }

    private void HandleEliteChallengeRewardClaimed(EliteChallengeClaimedAnalyticsEvent taken)
    {
        // A claim that names no tier is not reported.
        if (taken.Tier is { } tier) AppManagers.Analytics.LogEvent(EliteChallengesSharedEvent.AsClaim(taken.Instance, tier, taken.Index, RunNumber));
    }

    private void HandleCooldownSkipped(string item, Currency? price)
    {
        // Without a price nothing was spent, so no event goes out.
        if (price != null) ReportSpent(price.CurrencyType, price.Value, AnalyticsProgressActionType.CooldownSkip, item);
    }
}
