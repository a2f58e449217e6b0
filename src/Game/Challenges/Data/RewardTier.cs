using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;
using MAVRO.Run.Milestones;

namespace MAVRO.Challenges.Data;

/// <summary>A goal and what it brings, as the game data has it.</summary>
public class RewardTier
{
    /// <summary>For a player without a multiplier.</summary>
    [SerializedAs("requiredScore"), Required, MinimumValue(1)] public int RequiredScore;
    [SerializedAs("adRequired")] public bool AdRequired;

    /// <summary>What an advert makes of the reward. 0: without the advert there is none.</summary>
    [SerializedAs("optionalMultiplier")] public int OptionalMultiplier;

    /// <summary>The stage it belongs to.</summary>
    [SerializedAs("groupId")] public int GroupId;
    [SerializedAs("isUnique")] public bool IsUnique;
    [SerializedAs("rewards"), Required, ArrayMinItems(1)] public RewardWithFallback[] Rewards = [];
}

public sealed class EliteRewardTier : RewardTier
{
    [SerializedAs("label"), Required] public string Label = "";
}

/// <summary>How the score is found from which on one may join.</summary>
public enum EliteChallengeUnlockType { Tier, Score, MultipliedScore }

/// <summary>A second ladder, for those who have done well on the first.</summary>
public sealed class EliteChallenge
{
    [JsonKey, SerializedAs("id"), Required] public string Id = "";
    [SerializedAs("reviveHint"), Required] public string ReviveHint = "";
    [SerializedAs("milestone")] public MilestoneDisplayData? MilestoneDisplayData;
    [SerializedAs("unlockingType"), EnumAsString, Required] public EliteChallengeUnlockType UnlockingType;
    [SerializedAs("unlockingValue"), Required] public int UnlockingValue;
    [SerializedAs("requiredScoreRounding"), Required] public int RequiredScoreRounding;

    // Goals differ a little from day to day.
    [SerializedAs("requiredScoreMultiplierMin"), Required] public float RequiredScoreMultiplierMin;
    [SerializedAs("requiredScoreMultiplierMax"), Required] public float RequiredScoreMultiplierMax;
    [SerializedAs("tiers"), Required] public EliteRewardTier[] Tiers = [];
}
