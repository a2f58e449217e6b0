using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;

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
