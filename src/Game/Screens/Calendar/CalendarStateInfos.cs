using MAVRO.App;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents.Calendars;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Calendar;

/// <summary>The calendar to show.</summary>
public sealed class CalendarStateInfo(CalendarInstanceData? instance) : StateInfo
{
    public CalendarStateInfo(string calendarId) : this(AppManagers.Calendars.GetCalendar(calendarId)) { }

    public CalendarInstanceData? InstanceData { get; } = instance;
}

/// <summary>A missed day, and what it costs.</summary>
public sealed class ClaimMissedRewardStateInfo : StateInfo
{
    public List<Currency> SkipPrices { get; init; } = [];
    public List<RewardItemData> Rewards { get; init; } = [];
    public int Index { get; init; }
    public CalendarInstanceData CalendarInstanceData { get; init; } = null!;
}
