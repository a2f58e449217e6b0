namespace MAVRO.Base.Clocks;

/// <summary>Dates and times: the device's, and the server's as far as it is known.</summary>
public sealed class AppTime
{
    private readonly AppServerTime _serverTime = new();
    private readonly long _appStartTime;

    public AppTime() => _appStartTime = ClientUnixTime;

    public AppClientTime Client { get; } = new();
    public DateTime ClientTime => Client.Now;
    public DateTime ClientLocalTime => ClientTime.ToLocalTime();
    public DateTime ClientToday => Client.Today;

    /// <summary>The time of the device in milliseconds since 1970.</summary>
    public long ClientUnixTime => ToUnixTime(ClientTime);
    public long ClientUnixToday => ToUnixTime(ClientToday);
    public DateTime ServerTime => _serverTime.ServerTime;

    /// <summary>How long the program has run, in milliseconds.</summary>
    public long GetAppElapsedTime() => ClientUnixTime - _appStartTime;

    public void Initialize() => _serverTime.Initialize(Client);

    /// <summary>To call whenever the server told its time.</summary>
    public void SetServerTime(DateTime serverTime) => _serverTime.Set(serverTime);

    private static long ToUnixTime(DateTime time) => new DateTimeOffset(time.ToUniversalTime()).ToUnixTimeMilliseconds();
}

/// <summary>The client's time, from a clock that can be replaced.</summary>
public sealed class AppClientTime
{
    public IDateTimeClock Clock { get; set; } = new CurrentDateTimeClock();
    public DateTime Now => Clock.Now;
    public DateTime Today => Now.Date;
}
