using System.Diagnostics;
using MAVRO.App.Core;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Platform.Backend;

namespace MAVRO.App.Network;

/// <summary>
/// Asks the backend itself, with nothing but an HTTP client: for a program that does without the <see cref="NetworkConnectionListener"/>.
/// It takes the client over, and closes it when the program ends.
/// </summary>
public sealed class HttpClientNetworkCheck : AbstractNetworkCheck
{
    /// <summary>The wait after the first good answer. Each further one adds as much again.</summary>
    public const int PollTimeDelayMilliseconds = 15000;

    /// <summary>The wait after a bad answer.</summary>
    public const int NoNetworkRecovery = 3000;

    private const int PauseMilliseconds = 1000;

    private readonly Lock _syncLock = new();
    private readonly CancellationTokenSource _cancellationTokenSource = new();
    private CancellationTokenSource? _cancellationTokenSourceFocus;
    private SynchronizationContext? _mainThread;
    private AppLifeCycle? _lifeCycle;
    private volatile HttpClient? _httpClient;
    private volatile bool _paused;
    private volatile int _lastNetworkCheckMS;
    private bool _isAvailable, _wasEverAvailable;
    private DateTime _lastServerTime = DateTime.MinValue;

    /// <summary>Any answer that is no fault of the server's counts.</summary>
    public static string PollingSite { get; } = LocalBackend.AddressOf("ping");

    public override bool IsAvailable
    {
        get
        {
            lock (_syncLock) return _isAvailable;
        }
    }

    public override bool WasEverAvailable
    {
        get
        {
            lock (_syncLock) return _wasEverAvailable;
        }
    }

    /// <summary>As the last answer told it, in local time.</summary>
    public override DateTime ServerTime
    {
        get
        {
            lock (_syncLock) return _lastServerTime;
        }
    }

    public override bool HasServerTime => ServerTime != DateTime.MinValue;
    public override NetworkStatus CurrentNetworkStatus => NCListenerPlugin.Look();
    public override int LastInternetCheckTimeMS => _lastNetworkCheckMS;

    /// <summary>The polled check under way.</summary>
    public Task<bool>? NetworkUpdateTask { get; private set; }

    /// <summary>Waits for so many milliseconds.</summary>
    internal Func<int, CancellationToken, Task> Wait { get; init; } = Task.Delay;

    /// <summary>On the main thread. Does nothing before the program has a life cycle.</summary>
    public override void Initialize(HttpClient httpClient, Log log)
    {
        if (AppCore.Instance.LifeCycle.OrNull() is { } lifeCycle) Initialize(httpClient, lifeCycle);
    }

    /// <summary>The answer may wait until the player is back.</summary>
    public override Task<bool> ScheduleInternetConnectionCheck() => UpdateNetworkReachability(_cancellationTokenSource.Token);

    internal void Initialize(HttpClient httpClient, AppLifeCycle lifeCycle)
    {
        (_httpClient, _lifeCycle, _mainThread) = (httpClient, lifeCycle, SynchronizationContext.Current);
        lifeCycle.OnApplicationFocusEvent.Add(HandleApplicationPause);
        lifeCycle.OnApplicationQuitEvent.Add(HandleApplicationQuit);
        Task.Run(PollNetworkReachability).LetGo();
    }

    private async Task PollNetworkReachability()
    {
        var token = _cancellationTokenSource.Token;
        try
        {
            for (var growth = 1; !token.IsCancellationRequested;)
            {
                var watch = Stopwatch.StartNew();
                NetworkUpdateTask = UpdateNetworkReachability(token);
                var isThere = await NetworkUpdateTask.ConfigureAwait(false);
                _lastNetworkCheckMS = (int)watch.ElapsedMilliseconds;
                NetworkUpdateTask = null;
                await Wait(isThere ? growth++ * PollTimeDelayMilliseconds : NoNetworkRecovery, token).ConfigureAwait(false);
            }
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested) { }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException($"OnlineStateHelperAsync::PollNetworkReachability Exception: {e.Message}", e);
        }
    }

    /// <summary>An answer that comes while the player is away counts when the player is back: until then nothing changes.</summary>
    private async Task<bool> UpdateNetworkReachability(CancellationToken token)
    {
        var isThere = false;
        try
        {
            if (_httpClient is { } client)
            {
                using var response = await client.GetAsync(PollingSite, CancellationToken.None).ConfigureAwait(false);
                if (!await IsPlayerBack(token).ConfigureAwait(false)) return false;
                if (response.Headers.Date is { } date)
                {
                    lock (_syncLock) _lastServerTime = date.LocalDateTime;
                }
                isThere = (int)response.StatusCode < 500;
            }
        }
        catch (Exception)
        {
            isThere = false; // whatever failed, there was no answer: polling goes on
        }
        SetAvailableAs(isThere);
        return IsAvailable;
    }

    private async Task<bool> IsPlayerBack(CancellationToken token)
    {
        try
        {
            while (_paused) await Wait(PauseMilliseconds, token).ConfigureAwait(false);
            return true;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
    }

    private void SetAvailableAs(bool isAvailable)
    {
        lock (_syncLock)
        {
            if (_isAvailable == isAvailable) return;
            _isAvailable = isAvailable;
            _wasEverAvailable |= isAvailable;
        }
        _mainThread?.Post(_ =>
        {
            if (!_cancellationTokenSource.IsCancellationRequested) NotifyChange(isAvailable);
        }, null);
    }

    private void HandleApplicationPause(bool hasFocus)
    {
        _cancellationTokenSourceFocus?.Cancel();
        _cancellationTokenSourceFocus?.Dispose();
        _cancellationTokenSourceFocus = CancellationTokenSource.CreateLinkedTokenSource(_cancellationTokenSource.Token);
        _paused = !hasFocus;
        if (hasFocus && !IsAvailable) _ = UpdateNetworkReachability(_cancellationTokenSourceFocus.Token);
    }

    private void HandleApplicationQuit()
    {
        _cancellationTokenSource.Cancel();
        _httpClient?.Dispose();
        _httpClient = null;
        if (!_lifeCycle.IsAlive()) return;
        _lifeCycle.OnApplicationFocusEvent.Remove(HandleApplicationPause);
        _lifeCycle.OnApplicationQuitEvent.Remove(HandleApplicationQuit);
    }
}
