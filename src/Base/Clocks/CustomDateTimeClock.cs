using System.Diagnostics;
using System.Globalization;

namespace MAVRO.Base.Clocks;

/// <summary>Starts at a time of one's choice and runs on from there.</summary>
public sealed class CustomDateTimeClock(DateTime startingDateTime, DateTime actualStartingDateTime) : IDateTimeClock
{
    public const string DateTimeFormat = "dd/MM/yy HH:mm:ss";

    private readonly long _initialMilliseconds = Milliseconds;

    public CustomDateTimeClock(DateTime startingDateTime) : this(startingDateTime, DateTime.Now) { }
    public CustomDateTimeClock(CustomDateTimeClockData data) : this(data.StartingDateTime, data.ActualStartingDateTime) { }

    public DateTime StartingDateTime { get; } = startingDateTime;

    /// <summary>What the device's clock showed when this one was set.</summary>
    public DateTime ActualStartingDateTime { get; } = actualStartingDateTime;
    public long MillisecondsSinceStartup => Milliseconds - _initialMilliseconds;
    public DateTime Now => StartingDateTime.AddMilliseconds(MillisecondsSinceStartup);

    private static long Milliseconds => Stopwatch.GetTimestamp() * 1000 / Stopwatch.Frequency;

    public bool Compare(IDateTimeClock other) => other is CustomDateTimeClock custom && Seconds(custom.StartingDateTime) == Seconds(StartingDateTime);

    public override string ToString() =>
        $"StartingDateTime: {StartingDateTime.ToString(DateTimeFormat, CultureInfo.InvariantCulture)} "
        + $"ActualStartingDateTime: {ActualStartingDateTime.ToString(DateTimeFormat, CultureInfo.InvariantCulture)}";

    private static long Seconds(DateTime time) => time.Ticks / TimeSpan.TicksPerSecond;
}

/// <summary>A custom clock as it is stored.</summary>
public sealed class CustomDateTimeClockData(CustomDateTimeClock clock)
{
    private readonly SerializedDateTime _startingDateTime = new(clock.StartingDateTime), _actualStartingDateTime = new(clock.ActualStartingDateTime);

    public DateTime StartingDateTime => _startingDateTime.ToDateTime();
    public DateTime ActualStartingDateTime => _actualStartingDateTime.ToDateTime();
}

/// <summary>A date and time to the second, in plain numbers.</summary>
public readonly struct SerializedDateTime(DateTime time)
{
    private readonly int _day = time.Day, _month = time.Month, _year = time.Year, _hour = time.Hour, _minute = time.Minute, _second = time.Second;

    /// <summary>The first moment of the calendar for an empty record.</summary>
    public DateTime ToDateTime() => _day == 0 ? default : new(_year, _month, _day, _hour, _minute, _second);
}
