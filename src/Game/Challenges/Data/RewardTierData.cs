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
}
