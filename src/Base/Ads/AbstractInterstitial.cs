/*
 * Carries one interstitial through a single showing: a subclass does the showing in PresentAd and
 * reports back through the protected methods for shown, closed and failed. Play moves Status from
 * Ready to Loading, and the reports move it on to Playing and then to Success or Failure. News for
 * the listener goes through the dispatcher of AdRequestManager, so that manager must exist when an
 * advert with a listener ends.
 */
using System.Diagnostics;
using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Ads;

public enum InterstitialStatus { Ready, Loading, Playing, Success, Failure }

/// <summary>An advert that nobody asked for, for one place and one listener. It plays once.</summary>
public abstract class AbstractInterstitial(Log logger, string placementName, IInterstitialListener? listener) : IDisposable
{
    private static int _made;

    private readonly Stopwatch _loading = new();
    private readonly int _id = _made++;
    private IInterstitialListener? _listener = listener;

    public string PlacementName { get; set; } = placementName;
    public InterstitialStatus Status { get; protected set; }

    /// <summary>From <see cref="Play"/> until it was seen.</summary>
    public long LoadingTimeMS { get; private set; }
    public bool IsActive => Status == InterstitialStatus.Playing;

    protected Log Logger => logger;

    public void RemoveListener() => _listener = null;

    /// <summary>Called by the provider. False: it won't play, and nobody hears of it.</summary>
    public bool Play()
    {
        if (Status != InterstitialStatus.Ready)
        {
            logger.Error($"Cannot play interstitial when it isn't ready ID:{_id} ThreadID:{Environment.CurrentManagedThreadId}");
            return false;
        }
        _loading.Restart();
        // Set before PresentAd, so that a report made inside that call overwrites Loading and
        // isn't overwritten by it.
        Status = InterstitialStatus.Loading;
        try { PresentAd(); }
        catch (Exception e)
        {
            logger.Exception(e);
            Status = InterstitialStatus.Failure;
            Dispose();
        }
        // Status is read once more because PresentAd may have reported a failure without throwing.
        return Status != InterstitialStatus.Failure;
    }

    public abstract void Dispose();
    protected abstract void PresentAd();

    protected void OnInterstitialShown()
    {
        _loading.Stop();
        (Status, LoadingTimeMS) = (InterstitialStatus.Playing, _loading.ElapsedMilliseconds);
    }

    protected void OnInterstitialClosed()
    {
        Status = InterstitialStatus.Success;
        // The lambda reads Status when the queue runs it, not when it is queued.
        Tell(listener => listener.OnInterstitialClosed(Status));
    }

    protected void OnInterstitialFailure()
    {
        logger.Error($"Interstitial Failure ID:{_id} ThreadID:{Environment.CurrentManagedThreadId}");
        Status = InterstitialStatus.Failure;
        Tell(listener => listener.OnInterstitialWatchFailure());
    }

    /// <summary>Later, and only whoever still listens then.</summary>
    private void Tell(Action<IInterstitialListener> news)
    {
        if (_listener == null) return;
        AdRequestManager.Instance!.Dispatcher.Enqueue(() => { if (_listener is { } listener) news(listener); });
    }
}
