using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;

namespace MAVRO.LiveEvents.Calendars;

// Files keep the numbers.

public enum CalendarType { Static, Rolling }
public enum CalendarClaimBehaviour { FreeClaim, StreakClaim }
public enum CalendarRewardStatus { Locked = 0, Unclaimed = 1, Claimed = 10 }

/// <summary>One calendar as it was when the player got it, and what has been taken from it.</summary>
public sealed class CalendarInstanceData
{
    public string? CalendarID;
    public DateTime StartTime;
    public DateTime EndTime;
    public int SunsetPeriodInSeconds;
    public CalendarType Type;
    public CalendarClaimBehaviour ClaimBehaviour;
    public bool ShowRealDate;
    public RequirementsCollection? VisibilityRequirement;
    public CalendarUI? UIData;
    public int WatchedAdsCount;
    public bool MarkAsSeen;
    public List<CalendarRewardStateData> DailyRewardStates = [];
    public PoolRewardWithFallback? MegaReward;
    public CalendarRewardStatus MegaRewardStatus;
    public int TotalClaimsToUnlockMegaReward;
    public bool ExpirationUnlockMegaReward;
}

/// <summary>One day.</summary>
public sealed class CalendarRewardStateData
{
    /// <summary>From 0, which is also its place in the list.</summary>
    public int Index;
    public DateTime ClaimDate;
    public CalendarRewardStatus Status;
    public List<RewardWithFallback> Rewards = [];
    public bool IsSpecial;
}

/// <summary>Texts and pictures of a calendar, by their keys.</summary>
public sealed class CalendarUI
{
    public string? AccesPointIcon;
    public string? HeaderImage;
    public string? HeaderTitleKey;
    public string? SubtitleKey;
    public string? MegaRewardKey;
    public string? DailyGiftTitleKey;
    public string? ColorSchemaId;
}
