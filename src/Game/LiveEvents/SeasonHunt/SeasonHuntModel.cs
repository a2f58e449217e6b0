using MAVRO.Base.Numbers;
using MAVRO.Profile;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>The player's progress in the season hunt.</summary>
public sealed class SeasonHuntModel : ModelBase
{
    public const string StaticIdentifier = "seasonHunt", FilePath = "season_hunt.json";

    public SafeInt CollectedTokens;

    /// <summary>The season that all of this belongs to.</summary>
    public string? CurrentTimeSlotId;

    /// <summary>One for each tier that has been unlocked, in their order.</summary>
    public List<SeasonHuntRewardState>? Rewards = [];
    public bool ShownNewSeasonPopup;
    public int LastUnlockedTierSeen;
    public bool HasClaimedFirstSeasonHuntReward;

    /// <summary>Since when a reward has been waiting. Unset when none is.</summary>
    public DateTime UnlockedRewardTime;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>-1 without a list, the smallest int where none is like this.</summary>
    public int GetLastRewardIndexWith(SeasonRewardStatus status) =>
        Rewards == null ? -1 : Rewards.FindLastIndex(reward => reward.StatusEqual(status)) is >= 0 and var index ? index : int.MinValue;
}

/// <summary>Files keep the numbers.</summary>
public enum SeasonRewardStatus { None, Unlocked, Claimed, ClaimedAsFallback }

public sealed class SeasonHuntRewardState
{
    public int TierIndex;

    /// <summary>One for each reward of the tier.</summary>
    public List<SeasonRewardStatus>? MainRewardsStatus = [];

    public bool StatusEqual(SeasonRewardStatus status) => MainRewardsStatus?.TrueForAll(one => one == status) ?? true;
}
