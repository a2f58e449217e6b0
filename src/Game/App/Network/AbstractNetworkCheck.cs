using MAVRO.Base.Http;
using MAVRO.Base.Logging;

namespace MAVRO.App.Network;

/// <summary>Finds out whether the network is there, in one way or another.</summary>
public abstract class AbstractNetworkCheck
{
    /// <summary>Comes on the main thread, once for each change.</summary>
    public event Action<bool>? OnChanged;

    public abstract bool IsAvailable { get; }
    public abstract bool WasEverAvailable { get; }
    public abstract NetworkStatus CurrentNetworkStatus { get; }
    public abstract DateTime ServerTime { get; }
    public abstract bool HasServerTime { get; }
    public abstract int LastInternetCheckTimeMS { get; }

    public abstract void Initialize(HttpClient httpClient, Log log);
    public abstract Task<bool> ScheduleInternetConnectionCheck();

    protected void NotifyChange(bool isAvailable) => OnChanged.Raise(isAvailable);
}
