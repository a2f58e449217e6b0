using MAVRO.App.Core;
using MAVRO.Base.Json;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;

namespace MAVRO.LiveEvents.Calendars;

// Files keep the numbers.

public enum CalendarType { Static, Rolling }
public enum CalendarClaimBehaviour { FreeClaim, StreakClaim }
public enum CalendarRewardStatus { Locked = 0, Unclaimed = 1, Claimed = 10 }

/// <summary>How a day was taken: on that day, or later for currency or a film.</summary>
public enum CalendarClaimMethod { Regular, LateCurrency, LateAds }

/// <summary>One calendar as it was when the player got it, and what has been taken from it.</summary>
public sealed class CalendarInstanceData : IMembersFit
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

    /// <summary>The last gift waits a little longer.</summary>
    public DateTime DeactivationDate => HasUnclaimedMegaReward ? EndTime.AddSeconds(SunsetPeriodInSeconds) : EndTime;
    public bool HasUnclaimedMegaReward => MegaRewardStatus == CalendarRewardStatus.Unclaimed;
    public bool HasUnclaimedRegularRewards => DailyRewardStates.Exists(day => day.Status == CalendarRewardStatus.Unclaimed);
    public bool HasUnclaimedRewards => HasUnclaimedMegaReward || HasUnclaimedRegularRewards;
    public int TotalRegularRewardsClaimed => GetClaimedRegularRewards().Count;
    public bool CanCollectMegaReward => HasUnclaimedMegaReward && IsMegaRewardUnlocked(AppCore.Time.ClientTime);
    public bool IsCompleted => TotalRegularRewardsClaimed >= DailyRewardStates.Count && (MegaReward == null || MegaRewardStatus == CalendarRewardStatus.Claimed);

    public bool IsActive(DateTime time) => StartTime <= time && time <= DeactivationDate;
    public bool ShouldDeactivate(DateTime time) => DeactivationDate < time;

    /// <summary>The clock was set back to a day before it began.</summary>
    public bool StartedInThePast(DateTime time) => StartTime.Date > time.Date;
    public List<CalendarRewardStateData> GetClaimedRegularRewards() => DailyRewardStates.FindAll(day => day.Status == CalendarRewardStatus.Claimed);
    public bool IsMegaRewardUnlocked(DateTime time) => (!ExpirationUnlockMegaReward || IsActive(time)) && TotalRegularRewardsClaimed >= TotalClaimsToUnlockMegaReward;

    public void FitMembers()
    {
        (StartTime, EndTime) = (DayOf(StartTime), DayOf(EndTime));
        for (var i = 0; i < DailyRewardStates.Count; i++) (DailyRewardStates[i].Index, DailyRewardStates[i].ClaimDate) = (i, DayOf(DailyRewardStates[i].ClaimDate));
    }

    /// <summary>Days are written as moments: the midnight in which each began where the player was. Here it may have been another hour, even of another day.</summary>
    private static DateTime DayOf(DateTime midnight) =>
        midnight.TimeOfDay == TimeSpan.Zero ? midnight : DateTime.SpecifyKind(midnight.ToUniversalTime().AddHours(13).Date, DateTimeKind.Local);

    public void MoveTo(DateTime day)
    {
        var gap = day - StartTime.Date;
        (StartTime, EndTime) = (StartTime + gap, EndTime + gap);
        foreach (var gift in DailyRewardStates) gift.ClaimDate += gap;
    }

    /// <returns>Whether it was another.</returns>
    public bool SetRegularRewardStatus(int dayIndex, CalendarRewardStatus status)
    {
        var day = DailyRewardStates[dayIndex];
        if (day.Status == status) return false;
        day.Status = status;
        return true;
    }

    /// <inheritdoc cref="SetRegularRewardStatus"/>
    public bool SetMegaRewardStatus(CalendarRewardStatus status)
    {
        if (MegaRewardStatus == status) return false;
        MegaRewardStatus = status;
        return true;
    }
}

/// <summary>A day of a calendar: what it brings, and whether that was taken.</summary>
public sealed class CalendarRewardStateData
{
    /// <summary>From 0, which is also its place in the list.</summary>
    public int Index;
    public DateTime ClaimDate;
    public CalendarRewardStatus Status;
    public List<RewardWithFallback> Rewards = [];
    public bool IsSpecial;

    /// <summary>It is the gift of that day.</summary>
    public bool IsDailyGift(DateTime time) => ClaimDate.Date == time.Date;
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
