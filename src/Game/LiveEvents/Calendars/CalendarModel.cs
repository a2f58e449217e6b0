using MAVRO.Profile;

namespace MAVRO.LiveEvents.Calendars;

/// <summary>The login calendars that the player has been given.</summary>
public sealed class CalendarModel : ModelBase
{
    public const string StaticIdentifier = "calendars", FilePath = "calendars.json";

    /// <summary>In the order in which they came: the first that has something left is the one that is shown.</summary>
    public Dictionary<string, CalendarInstanceData> CalendarInstances = [];

    /// <summary>Every one there ever was: none comes twice.</summary>
    public Dictionary<string, bool> AssignedCalendars = [];

    /// <summary>Those that went last or are still to come, should their days be now: one start with a wrong clock must not cost them.</summary>
    public List<CalendarInstanceData> Away = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public CalendarInstanceData? GetById(string? id) => id == null ? null : CalendarInstances.GetValueOrDefault(id);

    public bool TryAddCalendar(string id, CalendarInstanceData calendar)
    {
        if (!CalendarInstances.TryAdd(id, calendar)) return false;
        AssignedCalendars[id] = true;
        NotifyChanges();
        return true;
    }

    public bool RemoveCalendar(string id)
    {
        if (!CalendarInstances.TryGetValue(id, out var calendar)) return false;
        Away.RemoveAll(other => other.CalendarID == id || other.EndTime <= calendar.StartTime); // long gone
        Away.Add(calendar);
        CalendarInstances = CalendarInstances.Where(entry => entry.Key != id).ToDictionary(); // after Remove, the next one would take the empty place before the others
        NotifyChanges();
        return true;
    }

    public void TakeBack(Predicate<CalendarInstanceData> isOn)
    {
        foreach (var calendar in Away.FindAll(isOn))
            if (Away.Remove(calendar)) TryAddCalendar(calendar.CalendarID!, calendar);
    }

    /// <summary>What begins with the player and began while the clock ran days ahead begins now.</summary>
    public void FollowClock(DateTime now)
    {
        foreach (var calendar in Away)
            if (calendar.Type == CalendarType.Rolling && calendar.StartTime > now.AddDays(2)) calendar.MoveTo(now.Date);
    }

    /// <summary>Each may come once more.</summary>
    public void ClearAssignedCalendars()
    {
        AssignedCalendars.Clear();
        NotifyChanges();
    }

    public void IncreaseWatchedAdsCount(CalendarInstanceData calendar)
    {
        calendar.WatchedAdsCount++;
        NotifyChanges();
    }

    /// <summary>Enough days bring the last gift, once.</summary>
    public bool SetRegularRewardState(CalendarInstanceData calendar, int dayIndex, CalendarRewardStatus status, DateTime time)
    {
        var hasChanged = calendar.SetRegularRewardStatus(dayIndex, status);
        if (status == CalendarRewardStatus.Claimed && calendar is { MegaRewardStatus: CalendarRewardStatus.Locked, MegaReward: not null } && calendar.IsMegaRewardUnlocked(time))
            hasChanged |= calendar.SetMegaRewardStatus(CalendarRewardStatus.Unclaimed);
        if (hasChanged) NotifyChanges();
        return hasChanged;
    }

    public bool SetMegaRewardState(CalendarInstanceData calendar, CalendarRewardStatus status)
    {
        if (calendar.MegaReward == null || !calendar.SetMegaRewardStatus(status)) return false;
        NotifyChanges();
        return true;
    }
}
