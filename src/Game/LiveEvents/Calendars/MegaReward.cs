using MAVRO.Economy.Rewards;

namespace MAVRO.LiveEvents.Calendars;

/// <summary>The large gift of a calendar, for those who have taken enough of the small ones.</summary>
public sealed class MegaReward
{
    public int TotalClaimsToUnlock;

    /// <summary>Also when the calendar ends.</summary>
    public bool ExpirationUnlock;
    public RewardItemData[] MainRewardPool = [];
    public RewardItemData? FallbackReward;
}
