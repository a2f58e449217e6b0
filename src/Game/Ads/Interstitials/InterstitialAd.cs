/*
 * Plays interstitials through AdManager and tells the caller when it can go on. InterstitialAd
 * adds an analytics event for those that started.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Base.Ads;

namespace MAVRO.Ads.Interstitials;

/// <summary>Plays what is ready, and says when it is over.</summary>
public class BaseInterstitialAd(Action? onDone = null) : IInterstitialListener
{
    private Action? _onDone = onDone;

    public void SetCallback(Action? onDone) => _onDone = onDone;
    public bool IsReady(string placementId) => AdManager.Instance.HasInterstitialReady(placementId);

    public virtual void OnInterstitialClosed(InterstitialStatus status) => NotifyDone();
    public virtual void OnInterstitialWatchFailure() => NotifyDone();

    public virtual bool TryPlayInterstitial(string placementId)
    {
        if (AdManager.Instance.PlayLoadedInterstitial(placementId)) return true;
        // If nothing can be played, the callback runs before false is returned, so callers mustn't
        // also continue on false themselves.
        NotifyDone();
        return false;
    }

    /// <summary>
    /// The callback is kept, so it runs again for the next film unless SetCallback replaces it.
    /// </summary>
    public void NotifyDone() => _onDone?.Invoke();
}

public sealed class InterstitialAd : BaseInterstitialAd
{
    private readonly InterstitialAdServedEvent _interstitialAdServedEvent = new();

    public bool TryShowInterstitial(string placementId)
    {
        if (!TryPlayInterstitial(placementId)) return false;
        AppManagers.Analytics.LogEvent(_interstitialAdServedEvent.Configure(placementId, isAvailable: true));
        return true;
    }
}
