using MAVRO.Base.Clocks;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;

namespace MAVRO.LiveEvents.Calendars;

/// <summary>What players get for coming back day after day.</summary>
public sealed class CalendarDataCollection : IAfterDeserializeCallback
{
    public CalendarData[] Calendars = [];
    public Dictionary<string, CalendarData> Themes = [];

    public CalendarData? GetById(string id) => Array.Find(Calendars, calendar => id.Equals(calendar.ID, StringComparison.OrdinalIgnoreCase));
    public void AfterDeserialize() => LiveEvents.Themes.Complete(Calendars, Themes);
}

public sealed class CalendarData : IThemed
{
    /// <summary>No player gets a calendar of the same id twice.</summary>
    public string ID = "";
    [SerializedAs("theme")] public string? ThemeId;
    public bool Enabled = true;
    public DateTime StartTime;
    public int DurationDays;

    /// <summary>How long the last gift waits after the end.</summary>
    public int SunsetPeriodInSeconds;

    /// <summary>The last day on which a rolling calendar begins.</summary>
    public DateTime CutoffDate = DateTime.MinValue;
    public CalendarType Type;
    public CalendarClaimBehaviour ClaimBehaviour;

    /// <summary>Missed days that adverts bring back. -1: none.</summary>
    public int AdsClaimCap = -1;
    public bool ShowRealDate;
    public RequirementsCollection? VisibilityRequirement;

    /// <summary>The gifts are drawn from here instead of being listed.</summary>
    [TypedKeyReference(typeof(LootTableData))] public string? LootTableId;
    public CalendarRewardDayData[] RewardDays = [];
    public MegaReward? MegaReward;
    public CalendarUI? UIData;

    /// <summary>What it costs to get a missed day after all.</summary>
    public Currency? PastRewardClaimCost, PastRewardAdsCost;

    string? IThemed.Theme => ThemeId;
    public DateTime LocalStartTime => StartTime.ToClockTime();
}

public sealed class CalendarRewardDayData
{
    /// <summary>Which day of the calendar it is, from 1.</summary>
    public int Day;
    public RewardWithFallback[] Rewards = [];
    public bool IsSpecial;
}
