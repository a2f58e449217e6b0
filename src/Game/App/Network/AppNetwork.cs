using System.Net.Http.Headers;
using MAVRO.App.Core;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;

namespace MAVRO.App.Network;

/// <summary>
/// The network as the game sees it: is it there, what time is it at the server, and the client through which all services speak.
/// Before <see cref="Initialize()"/> it answers like a device without a network.
/// </summary>
public sealed class AppNetwork
{
    public const string ClientVersionHeader = "Client-Version";

    /// <summary>How many milliseconds an answer may take.</summary>
    public const int HttpClientTimeout = 10000;

    private AbstractNetworkCheck? _check;

    /// <param name="version">Of the program: every request names it.</param>
    public AppNetwork(string version)
    {
        HttpClient = HttpProxySupport.GetHttpClient();
        HttpClient.Timeout = TimeSpan.FromMilliseconds(HttpClientTimeout);
        HttpClient.MaxResponseContentBufferSize = 64 * 1024 * 1024; // no server may fill our memory
        HttpClient.DefaultRequestHeaders.Add(ClientVersionHeader, version);
        if (ProductHeaderValue.TryParse($"com.drakko.vantorzolt/{version}", out var product)) HttpClient.DefaultRequestHeaders.UserAgent.Add(new(product));
    }

    /// <summary>Comes on the main thread. Subscribing before <see cref="Initialize()"/> is fine.</summary>
    public ListenerList<Action<bool>> OnChanged { get; } = new();

    public HttpClient HttpClient { get; }
    public bool IsAvailable => _check?.IsAvailable ?? false;
    public bool WasEverAvailable => _check?.WasEverAvailable ?? false;

    /// <summary>There was no network since the start.</summary>
    public bool IsCompletelyOffline => !WasEverAvailable;

    public NetworkStatus CurrentNetworkStatus => _check?.CurrentNetworkStatus ?? NetworkStatus.Invalid;
    public DateTime ServerTime => _check?.ServerTime ?? DateTime.MinValue;
    public bool HasServerTime => _check?.HasServerTime ?? false;
    public int LastInternetCheckTimeMS => _check?.LastInternetCheckTimeMS ?? 0;

    /// <summary>Starts to look for the network, on the main thread. It never waits for it, and does nothing before the program has a life cycle.</summary>
    public void Initialize()
    {
        if (AppCore.Instance.LifeCycle.IsAlive()) Initialize(new NativeNetworkCheck());
    }

    public Task<bool> ScheduleInternetConnectionCheck() => _check?.ScheduleInternetConnectionCheck() ?? Task.FromResult(false);

    /// <summary>Has the network looked at now. The news comes with <see cref="OnChanged"/>.</summary>
    public void FireInternetConnectionCheck() => ScheduleInternetConnectionCheck().LetGo();

    internal void Initialize(AbstractNetworkCheck check)
    {
        check.OnChanged += isAvailable => OnChanged.Raise(isAvailable);
        check.Initialize(HttpClient, new Log(LogChannels.Engine("network_listener", LogLevel.Error)));
        _check = check;
    }
}
