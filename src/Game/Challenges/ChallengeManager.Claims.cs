using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Rewards;
using RewardState = MAVRO.Challenges.Data.RewardState;

namespace MAVRO.Challenges;

/// <summary>Pays what was reached, each tier once.</summary>
public partial class ChallengeManager
{
    /// <param name="groupId">-1 for any stage.</param>
    /// <returns>What was given.</returns>
    public List<RewardItemData> ClaimReward(ChallengeInstanceData challenge, RewardTierData tier, int index, bool eliteTiers, int groupId = -1)
    {
        if (!tier.IsUnclaimed() || !tier.IsGroup(groupId) || GetChallenge(challenge.ChallengeID) != challenge) return []; // a merge may have put another one in its place
        var items = AppManagers.Rewards.GetClaimableRewardsForTier(tier, groupId);
        Model.SetClaimedReward(challenge, tier, items);
        OnChallengeUpdated.Raise(challenge.ChallengeID!, RewardState.Claimed);
        if (eliteTiers) OnEliteChallengeRewardCollected.Raise(new(challenge, tier as EliteRewardTierData, index));
        else OnChallengeRewardCollected.Raise(new(challenge, tier, index));
        AppManagers.Rewards.AddRewardsToWallet(items, RewardOrigin.DailyChallenge);
        OnUpdateChallengeNotifications.Raise();
        return items;
    }

    /// <summary>Claims whatever needs no advert, the elite tier first.</summary>
    public List<RewardItemData> GetFreeClaimableRewards(ChallengeInstanceData challenge) =>
        [.. GetFreeClaimableRewards(challenge, eliteTiers: true), .. GetFreeClaimableRewards(challenge, eliteTiers: false)];

    /// <inheritdoc cref="GetFreeClaimableRewards(ChallengeInstanceData)"/>
    public List<RewardItemData> GetFreeClaimableRewards(ChallengeInstanceData challenge, bool eliteTiers) => eliteTiers
        ? GetFreeClaimableRewards(challenge, challenge.EliteChallenge?.RewardTiers ?? [], eliteTiers)
        : GetFreeClaimableRewards(challenge, challenge.RewardTiers, eliteTiers);

    /// <summary>Also of the related challenge.</summary>
    /// <returns>Equal things added up, to be shown.</returns>
    public List<RewardItemData> GetClaimAllRewards(ChallengeInstanceData challenge)
    {
        var all = GetFreeClaimableRewards(challenge);
        if (GetChallenge(challenge.RelatedChallenge) is { } related) all.AddRange(GetFreeClaimableRewards(related));
        return AppManagers.Rewards.MergeAllRewards(all);
    }

    /// <summary>What waits at the end of the last stage, or what it was. None without stages.</summary>
    public RewardItemData? GetFinalStageReward(ChallengeInstanceData challenge, out bool wasAvailable)
    {
        wasAvailable = false;
        if (!challenge.IsStagedChallenge()) return null;
        if (challenge.GetRewardTiersByGroup(challenge.GetHighestGroupId()).LastOrDefault() is not { Rewards: [var reward, ..] } tier) return null;
        return tier.IsClaimed() ? AppManagers.Rewards.GetClaimedReward(reward, out wasAvailable) : AppManagers.Rewards.GetAvailableReward(reward, out wasAvailable);
    }

    public RewardTierData? GetTierFromInstance(ChallengeInstanceData challenge, RewardTierData tier) => challenge.RewardTiers.Find(own => own.Equals(tier));

    /// <summary>The advert was watched. To call before the tier is claimed.</summary>
    public void TestForOptionalMultiplier(RewardTierData tier)
    {
        if (!tier.ClaimedWithOptionalMultiplier) return;
        tier.ApplyOptionalMultiplier();
        Model.NotifyChanges();
    }

    public void MarkAdTierAsSeen(ChallengeInstanceData challenge)
    {
        if (Model.MarkAdTiersAsSeen(challenge)) OnUpdateChallengeNotifications.Raise();
    }

    /// <summary>What a button for a film notes down, in case that the game ends before the tier can be claimed.</summary>
    public static string DescribeFilm(ChallengeInstanceData challenge, RewardTierData tier) => $"{challenge.RewardTiers.IndexOf(tier)} {challenge.ChallengeID}";

    /// <param name="film">As <see cref="DescribeFilm"/> has put it.</param>
    private void ClaimForFilm(string film)
    {
        if (film.Split(' ', 2) is not [var place, var id] || GetChallenge(id) is not { } challenge) return;
        var index = int.Parse(place, CultureInfo.InvariantCulture);
        if (challenge.RewardTiers.ElementAtOrDefault(index) is not { } tier || !tier.IsUnclaimed()) return;
        tier.ClaimedWithOptionalMultiplier = tier.HasOptionalAd;
        TestForOptionalMultiplier(tier);
        var rewards = ClaimReward(challenge, tier, index, eliteTiers: false);
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowMultipleRewardViews(rewards, RewardPlacement.ChallengeRewards);
    }

    private List<RewardItemData> GetFreeClaimableRewards<T>(ChallengeInstanceData challenge, IReadOnlyList<T> tiers, bool eliteTiers) where T : RewardTierData
    {
        var all = new List<RewardItemData>();
        for (var i = 0; i < tiers.Count; i++)
            if (tiers[i].IsNonAdsUnclaimed()) all.AddRange(ClaimReward(challenge, tiers[i], i, eliteTiers));
        return all;
    }
}
