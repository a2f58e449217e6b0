using MAVRO.Economy.Rewards;

namespace MAVRO.LiveEvents.Calendars;

/// <summary>For who came often enough.</summary>
public sealed class MegaReward
{
    public int TotalClaimsToUnlock;

    /// <summary>Also when the calendar ends.</summary>
    public bool ExpirationUnlock;
    public RewardItemData[] MainRewardPool = [];
    public RewardItemData? FallbackReward;
}
