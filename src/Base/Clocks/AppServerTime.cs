namespace MAVRO.Base.Clocks;

/// <summary>The last time a server told, and what has passed since. Until one did, the client's time.</summary>
public sealed class AppServerTime
{
    private readonly Lock _gate = new();
    private AppClientTime? _clientTime;
    private DateTime _lastServerTime = DateTime.Now, _lastSyncTime = DateTime.Now;

    public DateTime ServerTime
    {
        get
        {
            lock (_gate) return _lastServerTime + (Now - _lastSyncTime);
        }
    }

    /// <summary>Read about once a second at most, whoever asks.</summary>
    private DateTime Now => _clientTime?.Now ?? DateTime.Now;

    public void Initialize(AppClientTime clientTime)
    {
        _clientTime = clientTime;
        Set(clientTime.Now);
    }

    public void Set(DateTime serverTime)
    {
        lock (_gate) (_lastServerTime, _lastSyncTime) = (serverTime, Now);
    }
}
