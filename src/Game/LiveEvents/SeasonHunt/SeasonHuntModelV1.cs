/*
 * Holds season hunt progress in its older stored shape, read by the serialized names given here,
 * with one status for a whole tier where SeasonHuntModel keeps a list. It shares that model's
 * identifier.
 */
using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>How the season hunt was stored before. Only read.</summary>
public sealed class SeasonHuntModelV1 : ModelBase
{
    [SerializedAs("collectedTokens")] public int CollectedTokens;
    [SerializedAs("currentTimeSlotId")] public string? CurrentTimeSlotId;
    [SerializedAs("rewardsThisSeason")] public List<SeasonHuntRewardStateV1>? Rewards = [];
    [SerializedAs("shownNewSeasonPopup")] public bool ShownNewSeasonPopup;
    [SerializedAs("lastUnlockedTierSeen")] public int LastUnlockedTierSeen;
    [SerializedAs("hasClaimedSeasonHuntReward")] public bool HasClaimedFirstSeasonHuntReward;

    public override string Identifier => SeasonHuntModel.StaticIdentifier;
    public override string FileName => "";
}

public sealed class SeasonHuntRewardStateV1
{
    [SerializedAs("tierIndex")] public int TierIndex;
    /// <summary>
    /// Read as the same enum that the present model stores, so renumbering its members would change
    /// the meaning of old progress too.
    /// </summary>
    [SerializedAs("mainRewardStatus")] public SeasonRewardStatus MainRewardsStatus;
}
