using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Run.Milestones;

namespace MAVRO.Challenges.Data;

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
