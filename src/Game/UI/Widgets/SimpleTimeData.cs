/*
 * Splits a time span into whole days, hours, minutes, seconds and milliseconds, from the largest
 * unit down, each step passing its remainder to the next. Both From overloads clear and refill the
 * object they are called on and return that same object, so a kept result changes with the next
 * call. ShowsTheSame then tells whether two splits would read alike.
 */
namespace MAVRO.UI.Widgets;

/// <summary>The units that a time may be split into.</summary>
[Flags]
public enum SimpleTimeFormat
{
    None = 0, Days = 1, Hours = 2, Minutes = 4, Seconds = 8,
    DaysHours = Days | Hours,
    HoursMinutes = Hours | Minutes,
    DaysHoursMinutes = Days | Hours | Minutes,
}

/// <summary>A time split into units.</summary>
public sealed class SimpleTimeData
{
    public const long msPerDay = 86400000, msPerHour = 3600000, msPerMinute = 60000, msPerSecond = 1000;

    public long Days { get; private set; }
    public long Hours { get; private set; }
    public long Minutes { get; private set; }
    public long Seconds { get; private set; }
    public long Milliseconds { get; private set; }

    /// <summary>Keeps the largest units that are not zero, at most this many.</summary>
    public SimpleTimeData From(TimeSpan time, int showNumbers)
    {
        Days = 0;
        Hours = 0;
        Minutes = 0;
        Seconds = 0;
        Milliseconds = 0;
        var left = (long)time.TotalMilliseconds;
        if (showNumbers < 1) return this;
        (Days, left, var shown) = Take(left, msPerDay);
        // Only a unit that is not zero uses up the count. With showNumbers at 2, 1 day, 0 hours, 5
        // minutes and 9 seconds gives Days 1 and Minutes 5: the empty hours cost nothing, and the
        // seconds stay 0.
        if (shown && --showNumbers < 1) return this;
        (Hours, left, shown) = Take(left, msPerHour);
        if (shown && --showNumbers < 1) return this;
        (Minutes, left, shown) = Take(left, msPerMinute);
        if (shown && --showNumbers < 1) return this;
        (Seconds, Milliseconds, _) = Take(left, msPerSecond);
        return this;
    }

    /// <summary>What units are left out flows into the next: 26 hours stay 26 without days.</summary>
    public SimpleTimeData From(TimeSpan time, SimpleTimeFormat format)
    {
        Days = 0;
        Hours = 0;
        Minutes = 0;
        Seconds = 0;
        Milliseconds = 0;
        var left = (long)time.TotalMilliseconds;
        if (format.HasFlag(SimpleTimeFormat.Days)) (Days, left, _) = Take(left, msPerDay);
        if (format.HasFlag(SimpleTimeFormat.Hours)) (Hours, left, _) = Take(left, msPerHour);
        if (format.HasFlag(SimpleTimeFormat.Minutes)) (Minutes, left, _) = Take(left, msPerMinute);
        // The rest below a second is dropped and Milliseconds stays 0 here, unlike in the other
        // overload.
        if (format.HasFlag(SimpleTimeFormat.Seconds)) (Seconds, _, _) = Take(left, msPerSecond);
        return this;
    }

    /// <summary>
    /// Milliseconds are left out, so a change below one second does not count as a difference.
    /// </summary>
    public bool ShowsTheSame(SimpleTimeData other) => (Days, Hours, Minutes, Seconds) == (other.Days, other.Hours, other.Minutes, other.Seconds);

    private static (long Count, long Left, bool IsShown) Take(long left, long unit) => (left / unit, left % unit, left >= unit);
}
