using MAVRO.Base.Json;
using MAVRO.Run.Milestones;

namespace MAVRO.Challenges.Data;

/// <summary>The second ladder of a challenge, for those who have done well on the first.</summary>
public sealed class EliteChallengeInstanceData
{
    [SerializedAs("id")] public string? Id;
    [SerializedAs("reviveHint")] public string? ReviveHint;
    [SerializedAs("rewardTiers")] public List<EliteRewardTierData> RewardTiers = [];

    /// <summary>The score from which on one may join.</summary>
    [SerializedAs("unlockingValue")] public int UnlockingValue;
    [SerializedAs("unlocked")] public bool Unlocked;
    [SerializedAs("participating")] public bool Participating;
    [SerializedAs("milestoneDisplayData")] public MilestoneDisplayData? MilestoneDisplayData;

    /// <summary>Of all tiers reached, the highest is the reward.</summary>
    public void UpdateEliteChallengeRewards(long score)
    {
        if (GetReachedTierIndex(score) is >= 0 and var reached) UnlockEliteReward(reached);
    }

    /// <summary>-1 for who hasn't joined, or reached any.</summary>
    public int GetReachedTierIndex(long score) => Participating ? RewardTiers.FindLastIndex(tier => tier.RequiredScore <= score) : -1;

    /// <summary>The tiers below go back to being locked. What was claimed stays.</summary>
    /// <returns>Something changed.</returns>
    public bool UnlockEliteReward(int index)
    {
        if (RewardTiers[index].State != RewardState.Locked || RewardTiers.Exists(tier => tier.IsClaimed())) return false;
        for (var i = 0; i < RewardTiers.Count; i++) RewardTiers[i].State = i == index ? RewardState.Unclaimed : RewardState.Locked;
        return true;
    }

    public EliteRewardTierData? GetUnlockedTier() => RewardTiers.Find(tier => tier.IsUnclaimedExclusive());
    public int GetUnlockedTierIndex() => RewardTiers.FindIndex(tier => tier.IsUnclaimedExclusive());
    public int GetClaimedTierIndex() => RewardTiers.FindIndex(tier => tier.IsClaimed());
}

public sealed class EliteRewardTierData : RewardTierData
{
    [IgnoreIfDefault] public string? Label;
}
