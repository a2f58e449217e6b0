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
        if (!Participating) return;
        var reached = RewardTiers.FindLastIndex(tier => tier.RequiredScore <= score);
        if (reached >= 0) UnlockEliteReward(reached);
    }

    /// <summary>The tiers below go back to being locked.</summary>
    private void UnlockEliteReward(int index)
    {
        for (var i = 0; i < RewardTiers.Count; i++)
            if (RewardTiers[i].State != RewardState.Claimed) RewardTiers[i].State = i == index ? RewardState.Unclaimed : RewardState.Locked;
    }
}

public sealed class EliteRewardTierData : RewardTierData
{
    [IgnoreIfDefault] public string? Label;
}
