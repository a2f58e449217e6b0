using System.Diagnostics;

namespace MAVRO.App.Network;

/// <summary>The time of the server, which runs on between two answers.</summary>
public sealed class ServerTimeHelper
{
    private readonly Lock _syncLock = new();
    private readonly Stopwatch _stopwatch = new();
    private DateTime _onlineServerTime = DateTime.MinValue;

    /// <summary>In universal time. The earliest date there is until a server has told.</summary>
    public DateTime ServerTime
    {
        get
        {
            lock (_syncLock) return _onlineServerTime.AddMilliseconds(_stopwatch.ElapsedMilliseconds);
        }
    }

    public bool HasFetchedServerTime
    {
        get
        {
            lock (_syncLock) return _onlineServerTime != DateTime.MinValue;
        }
    }

    public void UpdateServerTime(DateTimeOffset? date)
    {
        if (date is not { Year: > 2000 and < 3000 }) return; // nobody can reckon with others
        lock (_syncLock)
        {
            _stopwatch.Restart();
            _onlineServerTime = date.Value.UtcDateTime;
        }
    }

    public void OnShutdown()
    {
        lock (_syncLock) _stopwatch.Stop();
    }
}
