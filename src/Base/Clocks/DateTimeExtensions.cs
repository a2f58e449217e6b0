using System.Globalization;

namespace MAVRO.Base.Clocks;

/// <summary>The calendar as events and rewards need it.</summary>
public static class DateTimeExtensions
{
    private const int DaysPerWeek = 7, FirstYear = 1900;

    /// <summary>It has never happened, or is never meant to. Files and time zones move the first date of all by some hours.</summary>
    public static bool IsNever(this DateTime time) => time.Year < FirstYear;

    /// <summary>An end that never comes. Files and time zones move the last date of all, too.</summary>
    public static bool IsEndless(this DateTime time) => time.Year == DateTime.MaxValue.Year;

    /// <summary>Game data speaks in universal time.</summary>
    public static DateTime ToGameDataLocal(this DateTime time) => time.ToUniversalTime();

    /// <summary>What a date of the game data says, meant for the clock on the player's wall.</summary>
    public static DateTime ToClockTime(this DateTime time) => time.IsNever() ? DateTime.MinValue : DateTime.SpecifyKind(time.ToGameDataLocal(), DateTimeKind.Local);

    /// <summary>Today at that time of day.</summary>
    public static DateTime ToLocalToday(this DateTime time) => time.ToLocalDate(DateTime.Today);

    /// <summary>The time of day is kept as written, not moved to the player's time zone.</summary>
    public static DateTime ToLocalDate(this DateTime time, DateTime date)
    {
        var timeOfDay = (time.Kind == DateTimeKind.Local ? time : time.ToUniversalTime()).TimeOfDay;
        return DateTime.SpecifyKind(date.Date + timeOfDay, DateTimeKind.Local);
    }

    /// <summary>The same day if it is that one already.</summary>
    public static DateTime GetNextWeekday(this DateTime time, DayOfWeek day) => time.AddDays((day - time.DayOfWeek + DaysPerWeek) % DaysPerWeek);

    public static int GetIso8601WeekOfYear(this DateTime time) => ISOWeek.GetWeekOfYear(time);

    /// <summary>Up to the next full span, counted from the first midnight there was.</summary>
    public static DateTime RoundUp(this DateTime time, TimeSpan span)
    {
        if (span <= TimeSpan.Zero) return time;
        var ticks = time.Ticks + span.Ticks - 1;
        return new(ticks - ticks % span.Ticks, time.Kind);
    }

    /// <summary>Full years of the calendar.</summary>
    public static int GetYears(this TimeSpan span) => (DateTime.MinValue + span).Year - 1;
}
