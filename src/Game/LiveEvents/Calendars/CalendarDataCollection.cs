namespace MAVRO.LiveEvents.Calendars;

/// <summary>What players get for coming back day after day.</summary>
public sealed class CalendarDataCollection;
