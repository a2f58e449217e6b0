using MAVRO.Base.Json;
using MAVRO.Economy.Rewards;

namespace MAVRO.Challenges.Data;

/// <summary>Files keep the numbers.</summary>
public enum RewardState { Locked = 0, Unclaimed = 1, Unclaimed_AdSeen = 2, Claimed = 10 }

/// <summary>A score to reach in a challenge, and what it brings.</summary>
public class RewardTierData
{
    [IgnoreIfDefault] public RewardState State;
    [IgnoreIfDefault] public int RequiredScore;

    /// <summary>Before it was fitted to the player.</summary>
    [IgnoreIfDefault] public int OriginalRequiredScore;
    [IgnoreIfDefault] public bool AdRequired;
    [SerializedAs("optionalMultiplier"), IgnoreIfDefault] public int OptionalMultiplier;
    [SerializedAs("claimedWithOptionalMultiplier"), IgnoreIfDefault] public bool ClaimedWithOptionalMultiplier;

    /// <summary>The stage it belongs to.</summary>
    [IgnoreIfDefault] public int GroupId;
    public List<RewardWithFallback> Rewards = [];
    [SerializedAs("isUnique")] public bool IsUnique;

    /// <summary>The advert is the price.</summary>
    public bool MustWatchAdToClaim => AdRequired && OptionalMultiplier == 0;

    /// <summary>The advert makes more of it.</summary>
    public bool HasOptionalAd => AdRequired && OptionalMultiplier > 0;

    public bool IsUnclaimed() => State is RewardState.Unclaimed or RewardState.Unclaimed_AdSeen;
    public bool IsUnclaimedExclusive() => State == RewardState.Unclaimed;
    public bool IsNonAdsUnclaimed() => State == RewardState.Unclaimed && !MustWatchAdToClaim;
    public bool IsClaimed() => State == RewardState.Claimed;

    /// <param name="groupId">-1 for any.</param>
    public bool IsGroup(int groupId) => groupId == -1 || groupId == GroupId;

    /// <summary>The same tier, however far it is.</summary>
    public bool Equals(RewardTierData? other) => other != null
        && (RequiredScore, AdRequired, OptionalMultiplier, GroupId, IsUnique) == (other.RequiredScore, other.AdRequired, other.OptionalMultiplier, other.GroupId, other.IsUnique)
        && !other.Rewards.Where((reward, i) => Rewards.ElementAtOrDefault(i) is { } own && own != reward).Any();

    /// <summary>The advert was watched: the rewards of this tier are more from now on.</summary>
    public void ApplyOptionalMultiplier()
    {
        if (!ClaimedWithOptionalMultiplier || OptionalMultiplier <= 0) return;
        foreach (var reward in Rewards)
        {
            reward.Reward?.Value *= OptionalMultiplier;
            reward.FallbackReward?.Value *= OptionalMultiplier;
        }
    }

    public static bool SetClaimedRewards(List<RewardItemData> granted)
    {
        granted.ForEach(reward => reward.Claimed = true);
        return granted.Count > 0;
    }
}
