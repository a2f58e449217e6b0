/*
 * Takes the place of the client's clock as soon as it is constructed and, if asked, moves the
 * process to another time zone through TZ; Dispose puts both back. Each one restores what it
 * found, so nested clocks must be disposed in reverse order.
 */
using MAVRO.App.Core;
using MAVRO.Base.Clocks;

namespace MAVRO.Game.Tests.Economy;

/// <summary>The player's clock, set by hand, in a time zone of one's choice.</summary>
public sealed class WallClock : IDateTimeClock, IDisposable
{
    private readonly IDateTimeClock _before = AppCore.Time.Client.Clock;
    private readonly string? _zoneBefore = Environment.GetEnvironmentVariable("TZ");

    public WallClock(string now, string? zone = null)
    {
        if (zone != null) SetZone(zone);
        Now = At(now);
        AppCore.Time.Client.Clock = this;
    }

    public DateTime Now { get; set; }

    public static DateTime At(string time) => DateTime.SpecifyKind(DateTime.Parse(time, System.Globalization.CultureInfo.InvariantCulture), DateTimeKind.Local);

    public bool Compare(IDateTimeClock other) => other == this;

    public void Dispose()
    {
        AppCore.Time.Client.Clock = _before;
        SetZone(_zoneBefore);
    }

    private static void SetZone(string? zone)
    {
        Environment.SetEnvironmentVariable("TZ", zone);
        // TimeZoneInfo keeps the local zone in a cache and would go on using the old one after TZ
        // has changed.
        TimeZoneInfo.ClearCachedData();
    }
}
