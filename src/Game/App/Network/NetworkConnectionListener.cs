/*
 * Pings the backend from a background task and keeps the outcome in volatile fields, which the
 * properties read. Initialize starts Poll. When a check is due, CheckInternet pings, sets the time
 * of the next check and passes the result to SettleAvailability, which posts the event if the
 * answer is new and answers those who wait in ScheduleInternetConnectionCheck. The next check time
 * and the waiting list are touched under _syncLock. ShutDown cancels the token that ends the loop
 * and then releases whoever still waits.
 */
using System.Diagnostics;
using MAVRO.Base.Configuration;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Base.Singletons;
using MAVRO.Base.Work;
using MAVRO.Platform.Backend;

namespace MAVRO.App.Network;

/// <summary>
/// Knows whether the backend can be reached, and what time it is there. It asks again and again: seldom while all is well, often while not.
/// The properties may be read on any thread; the events come on the main thread.
/// </summary>
public sealed class NetworkConnectionListener : Singleton<NetworkConnectionListener>
{
    /// <summary>In seconds: a day.</summary>
    private const float LongestWait = 24 * 3600;

    private readonly ServerTimeHelper _serverTimeHelper = new();
    private readonly CancellationTokenSource _cancellationTokenSource = new();
    private readonly Lock _syncLock = new();
    private readonly List<TaskCompletionSource<bool>> _waiting = [];

    private Log _logger = Log.Null;
    private NCListenerSettings _ncListenerSettings = null!;
    private NCListenerPlugin? _plugin;
    private SynchronizationContext? _mainThread;
    private IHttpRequester _httpRequester = null!;
    private volatile bool _appInPause, _isInternetAvailable;
    private volatile NetworkStatus _networkStatus = NetworkStatus.Invalid;
    /// <summary>
    /// _expBackOff is the factor on the shortest wait while connected. It grows by one with each
    /// good check and goes back to 1 after a failed one.
    /// </summary>
    private volatile int _expBackOff = 1, _lastInternetCheckTimeMS;
    private int _maxExpBackOff;

    /// <summary>Of the clock that only runs forward: changing the date of the device must not silence the checks.</summary>
    private TimeSpan _nextInternetCheckTime;

    public event Action<bool>? InternetAvailabilityChanged;
    public event Action<NetworkStatus>? NetworkStatusChanged;

    public bool IsInitialized { get; private set; }
    public bool IsInternetAvailable => _isInternetAvailable;

    /// <summary>Whoever is answered is connected, whether or not the system has said how.</summary>
    public NetworkStatus CurrentNetworkStatus =>
        _isInternetAvailable && _networkStatus is NetworkStatus.Invalid or NetworkStatus.NoConnection ? NetworkStatus.ConnectedToWIFI : _networkStatus;

    public int LastInternetCheckTimeMS => _lastInternetCheckTimeMS;
    public DateTime ServerTime => _serverTimeHelper.ServerTime;
    public bool HasFetchedServerTime => _serverTimeHelper.HasFetchedServerTime;

    /// <summary>
    /// Counted from timestamp zero of the stopwatch clock, so it is above zero.
    /// _nextInternetCheckTime starts at zero, which makes the first check due at once.
    /// </summary>
    private static TimeSpan Now => Stopwatch.GetElapsedTime(0);

    /// <summary>Once, on the main thread. It never waits for the network.</summary>
    public void Initialize(IHttpRequester requester, Log logger) => Initialize(requester, logger, Settings.Fetch<NCListenerSettings>());

    internal void Initialize(IHttpRequester requester, Log logger, NCListenerSettings settings)
    {
        if (IsInitialized) throw new InvalidOperationException("Already initialized");
        _httpRequester = requester;
        _logger = logger;
        _ncListenerSettings = settings;
        // Announce posts to this context. If the calling thread has none, the events are not
        // raised, though the properties still change.
        _mainThread = SynchronizationContext.Current;

        var callback = new SceneObject("NC_AppStateCallback", Stage.Current.Root).Add<AppStateCallback>();
        // A pause does not stop the loop: it only keeps IsCheckDue false, and a check that fell
        // due meanwhile runs in the first round after it.
        callback.OnAppPaused = paused => _appInPause = paused;
        callback.OnAppQuit = ShutDown;

        // How many shortest waits fill the longest, rounded up: 45 s over 10 s gives 5.
        _maxExpBackOff = (int)MathF.Ceiling(settings.MaxCheckIntervalInSeconds_WithConnection / settings.MinCheckIntervalInSeconds_WithConnection);
        Uri.TryCreate(settings.PingHost, UriKind.Absolute, out var host); // one that makes no sense never answers, and the game starts all the same
        // What is built in answers on a device without any network too.
        if (!LocalBackend.IsMine(host)) _plugin = new(OnReceiveNetworkStatus);
        IsInitialized = true;
        // Comes last, because Poll reads the fields set above from another thread.
        Task.Run(Poll).LetGo();
    }

    /// <summary>Asks for a check now. The answer is that of the next one to end.</summary>
    public async Task<bool> ScheduleInternetConnectionCheck(CancellationToken ct)
    {
        // TellWaiting sets the results while it holds _syncLock. Without this option the code that
        // waits could run on inside that lock.
        var answer = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (_syncLock)
        {
            // Asked inside the lock, because ShutDown cancels first and takes the lock afterwards.
            // A caller either sees the cancellation here or is already in the list that ShutDown
            // empties; none is left waiting.
            if (_cancellationTokenSource.IsCancellationRequested) return _isInternetAvailable;
            _waiting.Add(answer);
            // Only makes the check due. Poll notices it in its next round, and not before a pause
            // of the app is over.
            _nextInternetCheckTime = Now;
            if (_ncListenerSettings.UserRequestedCheckResetsSystem) _expBackOff = 1;
        }
        // Cancelling ct ends this wait only; the entry stays in the list until the next answer
        // clears it.
        return await answer.Task.WaitAsync(ct).ConfigureAwait(false);
    }

    protected override void Initialize() { }

    /// <summary>
    /// A status that is already known is dropped. A new one makes a check due, since being
    /// connected does not yet show that the backend answers.
    /// </summary>
    internal void OnReceiveNetworkStatus(NetworkStatus status)
    {
        if (status == _networkStatus) return;
        lock (_syncLock) _nextInternetCheckTime = Now;
        _networkStatus = status;
        Announce(() => NetworkStatusChanged.Raise(status));
    }

    private async Task Poll()
    {
        var token = _cancellationTokenSource.Token;
        while (!token.IsCancellationRequested)
        {
            // Inside the loop, so that a failed round does not end the polling. A cancelled delay
            // is swallowed, and the loop condition then ends the task.
            try
            {
                if (IsCheckDue()) await CheckInternet(token).ConfigureAwait(false);
                await Task.Delay(Seconds(_ncListenerSettings.CheckInternetTaskDelayInSeconds), token).ConfigureAwait(false);
            }
            catch (OperationCanceledException) when (token.IsCancellationRequested) { }
            catch (Exception e)
            {
                _logger.Exception(e);
                // The exception has skipped the delay above. Without this pause a check that is
                // still due would start again at once, over and over.
                PauseFor(_ncListenerSettings.CheckIntervalInSeconds_NoConnection);
            }
        }
    }

    private bool IsCheckDue()
    {
        lock (_syncLock) return !_appInPause && Now >= _nextInternetCheckTime;
    }

    private async Task CheckInternet(CancellationToken token)
    {
        var isThere = await Ping(token).ConfigureAwait(false);
        // One lost ping must not announce a loss, so a second decides. While already offline a
        // failure changes nothing, and one ping is enough.
        if (!isThere && _isInternetAvailable)
        {
            await Task.Delay(Seconds(_ncListenerSettings.Offline_SecondInternetCheckDelaySeconds), token).ConfigureAwait(false);
            isThere = await Ping(token).ConfigureAwait(false);
        }

        if (isThere)
        {
            // With 10 s as the shortest wait and 45 s as the longest, good checks in a row are
            // followed by 10, 20, 30, 40 and then 45 s: the factor stops at 5, and its 50 s are
            // cut.
            var seconds = _ncListenerSettings.MinCheckIntervalInSeconds_WithConnection * _expBackOff;
            PauseFor(Math.Min(seconds, _ncListenerSettings.MaxCheckIntervalInSeconds_WithConnection));
            _expBackOff = Math.Min(_expBackOff + 1, Math.Max(_maxExpBackOff, 1));
        }
        else
        {
            PauseFor(_ncListenerSettings.CheckIntervalInSeconds_NoConnection);
            _expBackOff = 1;
        }
        // After the pause is set: someone answered here may ask again at once, and a later
        // PauseFor would overwrite that request.
        SettleAvailability(isThere);
    }

    /// <summary>
    /// Failure comes back as false, not as an exception. Only an answer with a success status
    /// counts, and its Date header also sets the server time. If the system reports no connection,
    /// nothing is sent and the last measured time stays.
    /// </summary>
    private async Task<bool> Ping(CancellationToken token)
    {
        if (_networkStatus == NetworkStatus.NoConnection) return false;
        var watch = Stopwatch.StartNew();
        try
        {
            // Ends the request at shutdown or at the timeout, whichever comes first.
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(token);
            limit.CancelAfter(Seconds(_ncListenerSettings.PingTimeoutInSeconds));
            using var request = new HttpRequestMessage(HttpMethod.Get, _ncListenerSettings.PingHost);
            using var response = await _httpRequester.Request(request, limit.Token).ConfigureAwait(false);
            if (!response.IsSuccessStatusCode) return false;
            _serverTimeHelper.UpdateServerTime(response.Headers.Date);
            return true;
        }
        catch (Exception e)
        {
            if (e is not NetworkException) _logger.Exception(e); // the requester has logged its own
            return false;
        }
        finally
        {
            _lastInternetCheckTimeMS = (int)watch.ElapsedMilliseconds;
        }
    }

    private void PauseFor(float seconds)
    {
        lock (_syncLock) _nextInternetCheckTime = Now + Seconds(seconds);
    }

    private void SettleAvailability(bool isThere)
    {
        // Compared before the field is overwritten. Waiting callers are told even when nothing is
        // new, as they asked for a check and not for a change.
        var isNew = isThere != _isInternetAvailable;
        _isInternetAvailable = isThere;
        if (isNew) Announce(() => InternetAvailabilityChanged.Raise(isThere));
        TellWaiting();
    }

    private void TellWaiting()
    {
        lock (_syncLock)
        {
            foreach (var answer in _waiting) answer.TrySetResult(_isInternetAvailable);
            _waiting.Clear();
        }
    }

    private void Announce(Action news) => _mainThread?.Post(_ =>
    {
        // Asked again on the main thread, because a posted event may get its turn only after
        // ShutDown.
        if (!_cancellationTokenSource.IsCancellationRequested) news();
    }, null);

    private void ShutDown()
    {
        _serverTimeHelper.OnShutdown();
        _plugin?.ShutDown();
        _cancellationTokenSource.Cancel();
        TellWaiting();
    }

    /// <summary>Of what a settings file may say, as much as can be waited.</summary>
    private static TimeSpan Seconds(float seconds) => TimeSpan.FromSeconds(Math.Clamp(seconds, 0, LongestWait));
}
