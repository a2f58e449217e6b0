/*
 * Connects a mediation service to the advert system: it starts the service, makes requests and
 * adverts for it, and turns its callbacks into the provider's own events. InitializeInternal must
 * run before adverts are created, since it sets the request manager that they are given and that
 * callbacks pass through. It checks the configuration and key, hands over what is known of the
 * player, subscribes, and then starts the service. Two kinds of clock are shared by the callbacks:
 * one for the wait until a rewarded video is available, and one for each kind of advert on the
 * screen.
 */
using System.Diagnostics;
using MAVRO.Base.Ads.Providers;
using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Ads.Simulated;
using MAVRO.Base.Logging;
using MAVRO.Engine.Device;
using MAVRO.Platform;
using MAVRO.Platform.Ads;

namespace MAVRO.Base.Ads.Mediation;

/// <summary>Brings adverts through <see cref="IAdMediation"/>, whoever stands behind it.</summary>
public sealed class MediationAdManagerProvider(Log logger) : AdManagerProvider<MediationAdConfiguration>(logger)
{
    /// <summary>Real seconds that a service may need until an advert has the screen, and then until it has left it.</summary>
    public const int LongestStart = 10, LongestAdvert = 120;

    private readonly IAdMediation _ads = Stage.Current.Part<PlatformServices>().Ads;
    /// <summary>
    /// Whether it runs also tells whether a wait for a rewarded video is going on; FollowLoading
    /// relies on that.
    /// </summary>
    private readonly Stopwatch _loading = new();
    /// <summary>
    /// Keyed by the name of the advert unit. An entry lives from the opening until the closing or
    /// the impression, whichever comes first.
    /// </summary>
    private readonly Dictionary<string, Stopwatch> _opened = [];
    private AdRequestManager _requests = null!;
    /// <summary>
    /// The rewarded advert that took the stage last. It is told to give way when another takes over
    /// or the game quits.
    /// </summary>
    private MediationRewardedAd? _rewardedAd;
    private bool _manualAdLoadEnabled;

    /// <summary>Puts all that it needs into the table of what adverts are made of.</summary>
    public static void Offer()
    {
        Utils.Offer(static logger => new MediationAdManagerProvider(logger));
        Utils.Offer(static _ => new MediationRewardedAdService());
        Utils.Offer(static _ => new MediationInterstitialAdService());
        Utils.Offer(static _ => new FacebookAdapterOnPreInit());
        Utils.Offer(static _ => new AdColonyAdapterOnPostInit());
    }

    public override bool IsValidInstance() => !EditorAdConfiguration.IsActive;

    public override bool IsRewardedAdCapped(string placementName) => _ads.IsRewardedVideoCapped(placementName);
    public override bool IsInterstitialCapped(string placementName) => _ads.IsInterstitialCapped(placementName);
    /// <summary>
    /// The bare answer says nothing of the age, so the limit is applied again here: a yes from a
    /// player of 12 goes to the service as a no, just as ConsentGiven would have it.
    /// </summary>
    public override void SetUserConsent(bool isConsentGiven) => _ads.SetConsent(isConsentGiven && UserData!.Age >= AdUserData.MinimumConsentingAge);
    public override void ValidateIntegration() => _ads.ValidateIntegration();
    public override void SetupSegmentReceivedListener(Action<string> callback) => _ads.SegmentReceived += callback;

    public override AbstractRewardedAd CreateRewardedAd(string placementName, IRewardedAdListener? listener) =>
        new MediationRewardedAd(Logger, placementName, listener, _ads, _requests, TakeTheStage, OnRewardedAdClosed);

    public override AbstractInterstitial CreateInterstitial(string placementName, IInterstitialListener? listener) =>
        new MediationInterstitial(Logger, placementName, listener, _ads, _requests, OnInterstitialClosed);

    protected override AdRequest CreateRewardedAdRequest(string placementName, Action<AdResponse> callback, CancellationTokenSource source, RequestType type = RequestType.Single)
    {
        var timeout = Configuration!.RewardedAdRequestConfig.RequestTimeout;
        var request = new MediationRewardedAdRequest(placementName, callback, source, GetRetries(type), timeout, type, _manualAdLoadEnabled);
        // Starts the clock from zero when this request sets off a load by hand, since in manual
        // mode FollowLoading never starts it.
        request.OnManualLoadTriggered += _loading.Restart;
        return request;
    }

    protected override AdRequest CreateInterstitialAdRequest(string placementName, Action<AdResponse> callback, CancellationTokenSource source, RequestType type = RequestType.Single) =>
        new MobileInterstitialRequest(placementName, callback, source, GetRetries(type), Configuration!.InterstitialRequestConfig.RequestTimeout, type);

    protected override void InitializeInternal(AdUserData user, bool disableAutoAdLoading)
    {
        // This check and the one of the key come before anything is subscribed or told to the
        // service, so a wrong configuration leaves the service untouched. AdManager catches and
        // logs the exception.
        var configuration = Configuration ?? throw new InvalidOperationException("The configuration of the adverts is not one for mediation.");
        var segment = new MediationUserData(user, user.ClientCustomParameters).GenerateSegment();
        var appKey = configuration.GetAppId(user.Age, user.ForceCOPPAOnlyConfiguration);
        if (appKey.Length == 0) throw new InvalidOperationException("The app key of the mediation can't be empty.");
        // Needed before the subscriptions below, because Bring uses it for each callback.
        _requests = AdRequestManager.Instance!;
        _requests.OnApplicationPauseEvent += _ads.OnApplicationPause;
        _requests.OnApplicationQuitEvent += () =>
        {
            // Quitting is reported to the service as a pause.
            _ads.OnApplicationPause(true);
            _rewardedAd?.GiveWay();
        };

        // Metadata, user id, consent and segment are handed over before Initialize, so that the
        // service has them from its start.
        _ads.SetMetaData("do_not_sell", $"{!user.ConsentGiven}");
        _ads.SetMetaData("Facebook_CacheFlag", "ALL");
        _ads.SetUserId(user.UserId);
        _ads.SetConsent(user.ConsentGiven);
        if (configuration.Debug) Logger.Info($"Setting user segment: {string.Concat(segment.Custom.Select(known => $"{known.Key}: {known.Value}, "))}.");
        _ads.SetSegment(segment);
        _manualAdLoadEnabled = disableAutoAdLoading;
        if (disableAutoAdLoading) _ads.LoadRewardedVideosManually();

        // Both sets of subscriptions come before Initialize, so that nothing the service reports
        // while starting is missed.
        FollowAdverts();
        FollowLoading();
        SetMetaDataOfNetworks(configuration.IsChildDirected(user.Age), user.ConsentGiven);
        _ads.Initialize(appKey, configuration.AdUnits);
        _ads.SetDebugOutput(configuration.Debug);
        _ads.TrackNetworkState(configuration.ShouldTrackNetworkState);
        if (configuration.Debug && configuration.ValidateOnInitialize) ValidateIntegration();
    }

    /// <summary>Else the one before would hear what becomes of this one.</summary>
    private void TakeTheStage(MediationRewardedAd ad)
    {
        _rewardedAd?.GiveWay();
        _rewardedAd = ad;
    }

    /// <summary>Each network has a name of its own for children, and for those who want to be left alone.</summary>
    private void SetMetaDataOfNetworks(bool isChild, bool isConsentGiven)
    {
        // The first group of keys follows the age alone, the second also a refusal. An adult who
        // said no gives False for the first and True for the second, and the device's id isn't
        // sent.
        var isOut = isChild || !isConsentGiven;
        foreach (var key in (ReadOnlySpan<string>)["AdMob_TFCD", "AdMob_TFUA", "AppLovin_AgeRestrictedUser", "is_child_directed", "AdColony_COPPA", "Vungle_coppa"])
            _ads.SetMetaData(key, $"{isChild}");
        foreach (var key in (ReadOnlySpan<string>)["DeviceID_OptOut", "AdColony_APP_Child_Directed"]) _ads.SetMetaData(key, $"{isOut}");
        _ads.SetMetaData("g_device_model", Machine.Current.Model);
        if (!isOut) _ads.SetMetaData("g_idfv", Machine.Current.UniqueId);
    }

    /// <summary>The service knows best what has the screen: also an advert that we had given up.</summary>
    private void FollowAdverts()
    {
        var (rewarded, interstitial) = (nameof(AdSystemConstants.AdUnitTypes.rewarded_video), nameof(AdSystemConstants.AdUnitTypes.interstitial));
        // Each opening puts a fresh clock in place, so one left over from an advert that never
        // reported its closing doesn't count.
        _ads.RewardedVideoOpened += () => Bring(() => { _opened[rewarded] = Stopwatch.StartNew(); OnRewardedAdOpened(); });
        _ads.InterstitialOpened += () => Bring(() => { _opened[interstitial] = Stopwatch.StartNew(); OnInterstitialOpened(); });
        _ads.RewardedVideoClosed += () => Bring(() => { _opened.Remove(rewarded); OnRewardedAdClosed(); });
        _ads.InterstitialClosed += () => Bring(() => { _opened.Remove(interstitial); OnInterstitialClosed(); });
        _ads.ImpressionReady += impression => Bring(() =>
        {
            // Takes the clock out and reads it in one step. An impression that comes five seconds
            // after the opening gets about 5000 ms; one that comes after the closing, or a second
            // one for the same advert, finds no clock and gets 0. Any unit other than
            // rewarded_video is treated as an interstitial.
            _opened.Remove(impression.AdUnit == rewarded ? rewarded : interstitial, out var shown);
            OnImpression(new(impression) { AdDisplayTimeMS = shown?.ElapsedMilliseconds ?? 0 });
        });
    }

    private void FollowLoading()
    {
        // Without manual loading the service fetches adverts by itself, so the first wait counts
        // from here.
        if (!_manualAdLoadEnabled) _loading.Start();
        _ads.RewardedVideoAvailabilityChanged += isAvailable => Bring(() =>
        {
            // A repeated report of an available video finds the clock stopped and is ignored, so
            // each wait is reported once. If a video comes four seconds after the start, OnLoaded
            // gets about 4000.
            if (isAvailable && _loading.IsRunning)
            {
                _loading.Stop();
                OnLoaded(_loading.ElapsedMilliseconds);
            }
            else if (!isAvailable && !_manualAdLoadEnabled && !_loading.IsRunning)
            {
                // No video is left and the service loads the next by itself, so a new wait begins
                // at zero. A clock that already runs is left alone, or repeated reports would
                // shorten the measured wait.
                _loading.Restart();
            }
        });
    }

    private void Bring(Action news) => _requests.Bring(news);
}
