using MAVRO.Profile;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>How the season hunt was stored before. Only read.</summary>
public sealed class SeasonHuntModelV1 : ModelBase
{
    public int CollectedTokens;
    public string? CurrentTimeSlotId;
    public List<SeasonHuntRewardStateV1>? Rewards = [];
    public bool ShownNewSeasonPopup;
    public int LastUnlockedTierSeen;
    public bool HasClaimedFirstSeasonHuntReward;

    public override string Identifier => SeasonHuntModel.StaticIdentifier;
    public override string FileName => "";
}

public sealed class SeasonHuntRewardStateV1
{
    public int TierIndex;
    public SeasonRewardStatus MainRewardsStatus;
}
