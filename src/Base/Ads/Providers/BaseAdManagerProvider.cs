/*
 * Keeps adverts from overlapping and tells the game when one takes or leaves the screen. Requests
 * go to the AdRequestManager, which answers through their callback, while Play starts an advert
 * that has been created already. Two flags, one for rewarded adverts and one for interstitials,
 * are shared by Play and the protected On methods. A derived provider must report each opening and
 * closing through those methods, or the flags stay as they were and further adverts are refused.
 */
using MAVRO.Base.Ads.Capping;
using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Ads.Providers;

/// <summary>Stands between the game and whoever has the adverts.</summary>
public abstract class BaseAdManagerProvider(Log logger) : IInstanceValidator
{
    /// <summary>
    /// Counterpart of IsAnyRewardedAdPlaying; either one being true blocks both kinds.
    /// </summary>
    private bool _isInterstitialPlaying;

    /// <summary>An advert has the screen, or has left it. Told on the main thread.</summary>
    public event Action? OnAnyAdPlayedAction, OnAnyAdClosedAction, OnAnyInterstitialOpened, OnAnyInterstitialClosed;
    public event Action<ImpressionData>? OnImpressionDataSuccess;

    /// <summary>Brings the milliseconds until there was a rewarded advert again.</summary>
    public event Action<long>? OnRewardedVideoLoaded;

    /// <summary>
    /// Joins both kinds: in spite of its name, OnAnyAdPlayedAction is raised for rewarded adverts
    /// only. A handler added here sits in both lists and hears each opening once.
    /// </summary>
    public event Action? OnAnyAdOpened
    {
        add { OnAnyInterstitialOpened += value; OnAnyAdPlayedAction += value; }
        remove { OnAnyInterstitialOpened -= value; OnAnyAdPlayedAction -= value; }
    }

    /// <summary>
    /// Works as OnAnyAdOpened does: OnAnyAdClosedAction by itself covers rewarded adverts only.
    /// </summary>
    public event Action? OnAnyAdClosed
    {
        add { OnAnyInterstitialClosed += value; OnAnyAdClosedAction += value; }
        remove { OnAnyInterstitialClosed -= value; OnAnyAdClosedAction -= value; }
    }

    /// <summary>
    /// Second name for OnImpressionDataSuccess, with one shared list of handlers: what is added
    /// under one name can be removed under the other.
    /// </summary>
    public event Action<ImpressionData>? OnImpressionSuccess { add => OnImpressionDataSuccess += value; remove => OnImpressionDataSuccess -= value; }
    public event Action<long>? OnRewardedAdLoaded { add => OnRewardedVideoLoaded += value; remove => OnRewardedVideoLoaded -= value; }

    public AdUserData? UserData { get; protected set; }

    /// <summary>From the moment that it is played until it has closed.</summary>
    public bool IsAnyRewardedAdPlaying { get; private set; }

    protected Log Logger => logger;

    public abstract bool IsValidInstance();
    public abstract void Initialize(AdConfiguration configuration, AdUserData? user, bool disableAutoAdLoading);
    public abstract void SetupSegmentReceivedListener(Action<string> callback);
    public abstract void ForceUserDataSet(string name);
    public abstract bool IsRewardedAdCapped(string placementName);
    public abstract bool IsInterstitialCapped(string placementName);
    public abstract void SetUserConsent(bool isConsentGiven);
    public abstract AbstractRewardedAd? CreateRewardedAd(string placementName, IRewardedAdListener? listener);
    public abstract AbstractInterstitial? CreateInterstitial(string placementName, IInterstitialListener? listener);
    public virtual void ValidateIntegration() { }

    /// <summary>
    /// Needs a living AdRequestManager. It only queues the request and returns; the callback gets
    /// the answer later. By default it is tried once.
    /// </summary>
    public void RequestRewardedAd(string placementName, Action<AdResponse> callback, CancellationTokenSource source, RequestType type = RequestType.Single) =>
        AdRequestManager.Instance!.EnqueueRewardedAd(CreateRewardedAdRequest(placementName, callback, source, type));

    /// <summary>
    /// Takes the source before the callback, the other way round from RequestRewardedAd, and
    /// defaults to several tries.
    /// </summary>
    public void RequestInterstitial(string placementName, CancellationTokenSource source, Action<AdResponse> callback, RequestType type = RequestType.Multiple) =>
        AdRequestManager.Instance!.EnqueueInterstitial(CreateInterstitialAdRequest(placementName, callback, source, type));

    /// <summary>Only one has the screen at a time. That it was opened is told when it really was.</summary>
    public bool Play(AbstractRewardedAd ad)
    {
        if (IsAnythingPlaying()) return false;
        // The flag takes the result of Play: a refusal leaves the screen free, and a success
        // blocks other adverts even before this one has opened.
        return IsAnyRewardedAdPlaying = ad.Play();
    }

    /// <inheritdoc cref="Play(AbstractRewardedAd)"/>
    public bool Play(AbstractInterstitial ad)
    {
        if (IsAnythingPlaying()) return false;
        return _isInterstitialPlaying = ad.Play();
    }

    protected abstract AdRequest CreateRewardedAdRequest(string placementName, Action<AdResponse> callback, CancellationTokenSource source, RequestType type = RequestType.Single);
    protected abstract AdRequest CreateInterstitialAdRequest(string placementName, Action<AdResponse> callback, CancellationTokenSource source, RequestType type = RequestType.Single);

    protected void OnImpression(ImpressionData impression) => OnImpressionDataSuccess.Raise(impression);
    protected void OnLoaded(long milliseconds) => OnRewardedVideoLoaded.Raise(milliseconds);

    protected void OnRewardedAdOpened()
    {
        // Set here too, so that an advert which opens after the flag was cleared still blocks
        // others.
        IsAnyRewardedAdPlaying = true;
        OnAnyAdPlayedAction.Raise();
    }

    protected void OnInterstitialOpened()
    {
        _isInterstitialPlaying = true;
        OnAnyInterstitialOpened.Raise();
    }

    /// <summary>To call for each one that was played, also when it failed.</summary>
    protected void OnRewardedAdClosed()
    {
        // Cleared before the event is raised, so a handler may play the next advert at once.
        IsAnyRewardedAdPlaying = false;
        OnAnyAdClosedAction.Raise();
    }

    /// <inheritdoc cref="OnRewardedAdClosed"/>
    protected void OnInterstitialClosed()
    {
        // Cleared first for the same reason as with rewarded adverts.
        _isInterstitialPlaying = false;
        OnAnyInterstitialClosed.Raise();
    }

    /// <summary>
    /// Writes a warning whenever it returns true, so it suits an attempt to play rather than a
    /// repeated check.
    /// </summary>
    private bool IsAnythingPlaying()
    {
        if (!IsAnyRewardedAdPlaying && !_isInterstitialPlaying) return false;
        logger.Warning("Another advert is playing");
        return true;
    }
}
