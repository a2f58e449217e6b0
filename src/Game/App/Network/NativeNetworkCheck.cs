/*
 * Hands each question to a listener, either the one given or the shared one, and adds only a
 * memory of whether the network was ever there. Changes come back through OnAvailabilityChanged to
 * those who subscribed here.
 */
using MAVRO.Base.Http;
using MAVRO.Base.Logging;

namespace MAVRO.App.Network;

/// <summary>Leaves all the work to the <see cref="NetworkConnectionListener"/>.</summary>
/// <param name="listener">None: that of the program.</param>
public sealed class NativeNetworkCheck(NetworkConnectionListener? listener = null) : AbstractNetworkCheck
{
    private volatile bool _wasEverAvailable;

    public override bool IsAvailable => Listener.IsInternetAvailable;
    /// <summary>
    /// Reading also remembers, which covers a listener that was online before Initialize
    /// subscribed.
    /// </summary>
    public override bool WasEverAvailable => _wasEverAvailable |= Listener.IsInternetAvailable;
    public override NetworkStatus CurrentNetworkStatus => Listener.CurrentNetworkStatus;
    public override DateTime ServerTime => Listener.ServerTime;
    public override bool HasServerTime => Listener.HasFetchedServerTime;
    public override int LastInternetCheckTimeMS => Listener.LastInternetCheckTimeMS;

    private NetworkConnectionListener Listener => listener ?? NetworkConnectionListener.Instance;

    public override void Initialize(HttpClient httpClient, Log log)
    {
        // Subscribed first, so that a change during the listener's start is not missed.
        Listener.InternetAvailabilityChanged += OnAvailabilityChanged;
        Listener.Initialize(new HttpRequester(log, httpClient), log);
    }

    public override Task<bool> ScheduleInternetConnectionCheck() => Listener.ScheduleInternetConnectionCheck(CancellationToken.None);

    private void OnAvailabilityChanged(bool isAvailable)
    {
        // Set before the news goes out, so handlers already find WasEverAvailable true.
        _wasEverAvailable |= isAvailable;
        NotifyChange(isAvailable);
    }
}
