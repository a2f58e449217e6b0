namespace MAVRO.Base.Clocks;

/// <summary>Tells the date and time of the device, or pretends to.</summary>
public interface IDateTimeClock
{
    DateTime Now { get; }

    /// <summary>Whether the other clock shows the same time.</summary>
    bool Compare(IDateTimeClock other);
}

/// <summary>The device's clock, read about once a second, since many ask every frame.</summary>
public sealed class CurrentDateTimeClock : IDateTimeClock
{
    private const int MillisecondsToKeep = 1000;
    private long _nowCacheTicks = Environment.TickCount64;
    private DateTime _nowCache = DateTime.Now;

    public DateTime Now
    {
        get
        {
            var ticks = Environment.TickCount64;
            if (ticks - _nowCacheTicks <= MillisecondsToKeep) return _nowCache;
            _nowCacheTicks = ticks;
            return _nowCache = DateTime.Now;
        }
    }

    public bool Compare(IDateTimeClock other) => other is CurrentDateTimeClock;
}
