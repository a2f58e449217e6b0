/*
 * Keeps the adverts that are made but not yet played, and passes requests, creation and playing on
 * to one provider. The public Initialize checks the user and calls Start, which finds the provider
 * and the configuration, runs the hooks before and after the provider's own start, and then sets
 * the fields behind IsInitialized. After that the usual path is to request, create and play. Calls
 * that can't do without the provider throw AdManagerNotInitialized when there is none. Events of
 * the provider come back through the listener lists here.
 */
using MAVRO.Base.Ads.Capping;
using MAVRO.Base.Ads.Providers;
using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Logging;
using MAVRO.Base.Singletons;
using MAVRO.Platform;

namespace MAVRO.Base.Ads;

/// <summary>
/// The one way to adverts: ask for one (<see cref="RequestRewardedAd"/>), make it with somebody who listens (<see cref="CreateRewardedAd"/>), and play it.
/// Until it has started, all places are capped; it stays so where adverts don't work.
/// </summary>
public sealed class AdManager : Singleton<AdManager>
{
    /// <summary>
    /// An advert stays here from its creation until it is played or replaced, with at most one for
    /// each placement name.
    /// </summary>
    private readonly List<AbstractRewardedAd> _rewardedAds = [];
    private readonly List<AbstractInterstitial> _interstitials = [];
    private AdConfiguration? _configuration;
    private BaseAdManagerProvider? _provider;
    private AdRequestManager? _requests;
    private AdUserData? _user;

    /// <summary>An advert has the screen: the game keeps quiet until the other one comes, and it always comes.</summary>
    public ListenerList<Action> OnAnyAdOpened { get; } = new();
    public ListenerList<Action> OnAnyAdClosed { get; } = new();
    public ListenerList<Action<ImpressionData>> OnAdImpressionSuccess { get; } = new();

    /// <summary>Brings the milliseconds that the next rewarded advert took to load.</summary>
    public ListenerList<Action<long>> OnRewardedAdLoaded { get; } = new();

    public Log Logger { get; set; } = Log.Null;
    /// <summary>
    /// Both halves are needed: once the request manager is gone, the system counts as not
    /// initialized although the provider is still set, and Initialize may start it anew.
    /// </summary>
    public bool IsInitialized => _provider != null && _requests.IsAlive();
    /// <summary>
    /// The stored flag may still be true when the system goes down, so the getter checks
    /// IsInitialized first.
    /// </summary>
    public bool IsAdPlaying { get => IsInitialized && field; private set; }
    public bool IsRewardedAdPlaying => IsInitialized && _provider!.IsAnyRewardedAdPlaying;

    private BaseAdManagerProvider Provider => IsInitialized ? _provider! : throw new AdManagerNotInitialized();

    /// <summary>Desktops know no such permission.</summary>
    public static async Task<ATTrackingManagerAuthorizationStatus> RequestATTrackingAuthorization(CancellationToken token, bool force = false)
    {
        await Task.Yield();
        return await ATTrackingAuthorizationPlugin.RequestAuthorization(force: false, token);
    }

    /// <summary>Never throws: a game without adverts is still a game.</summary>
    public void Initialize(Log logger, AdUserData? user, bool disableAutoAdLoading = false)
    {
        (_user, Logger) = (user, logger);
        // A second call has already replaced the user and the logger above; only the provider
        // isn't started again.
        if (IsInitialized)
        {
            logger.Warning("Cannot initialize the ad system twice");
            return;
        }
        if (user == null)
        {
            logger.Error("You must pass user data when initializing the ad manager.");
            return;
        }
        if (!user.Validate(logger))
        {
            logger.Error("Invalid user data given. Check logs for more info.");
            return;
        }
        try { Start(user, disableAutoAdLoading); }
        catch (Exception e)
        {
            logger.Error("The ad system didn't start: " + e.Message);
            logger.Exception(e);
        }
    }

    /// <summary>
    /// True means that an advert was made and waits in the list, not that the service has one
    /// loaded.
    /// </summary>
    public bool HasInterstitialReady(string placementName) => _interstitials.Exists(ad => ad.PlacementName == placementName);
    public bool HasRewardedVideoReady(string placementName) => _rewardedAds.Exists(ad => ad.PlacementName == placementName);

    /// <param name="callback">Called once, in a later frame, unless the source was cancelled.</param>
    public void RequestInterstitial(string placementName, RequestType type, CancellationTokenSource source, Action<AdResponse> callback) =>
        Provider.RequestInterstitial(placementName, source, callback, type);

    /// <inheritdoc cref="RequestInterstitial"/>
    public void RequestRewardedAd(string placementName, RequestType type, CancellationTokenSource source, Action<AdResponse> callback) =>
        Provider.RequestRewardedAd(placementName, callback, source, type);

    /// <summary>Takes the place of an older one with this name.</summary>
    public AbstractInterstitial? CreateInterstitial(string placementName, IInterstitialListener? listener)
    {
        // Leaves before the list is touched, so if the provider makes nothing, the older advert of
        // this name can still be played.
        if (Provider.CreateInterstitial(placementName, listener) is not { } ad) return null;
        _interstitials.RemoveAll(old => old.PlacementName == placementName);
        _interstitials.Add(ad);
        return ad;
    }

    /// <inheritdoc cref="CreateInterstitial"/>
    public AbstractRewardedAd? CreateRewardedAd(string placementName, IRewardedAdListener? listener)
    {
        if (Provider.CreateRewardedAd(placementName, listener) is not { } ad) return null;
        _rewardedAds.RemoveAll(old => old.PlacementName == placementName);
        _rewardedAds.Add(ad);
        return ad;
    }

    /// <summary>False: it won't play, and its listener hears nothing.</summary>
    public bool Play(AbstractInterstitial ad)
    {
        var isStarted = Provider.Play(ad);
        // Removed whatever the result, because an advert can't be played a second time. If the
        // provider throws, this isn't reached and the advert stays in the list.
        _interstitials.Remove(ad);
        return isStarted;
    }

    /// <inheritdoc cref="Play(AbstractInterstitial)"/>
    public bool Play(AbstractRewardedAd ad)
    {
        var isStarted = Provider.Play(ad);
        _rewardedAds.Remove(ad);
        return isStarted;
    }

    public bool PlayLoadedInterstitial(string placementName)
    {
        // Read only for its exception: without this line a system that never started would answer
        // false, just as if no advert were waiting.
        _ = Provider;
        return _interstitials.Find(ad => ad.PlacementName == placementName) is { } ready && Play(ready);
    }

    public bool PlayLoadedRewardedVideo(string placementName)
    {
        _ = Provider;
        return _rewardedAds.Find(ad => ad.PlacementName == placementName) is { } ready && Play(ready);
    }

    /// <summary>
    /// The order matters: the game's own rules are asked before the provider, and the first yes
    /// ends the search, so the service isn't asked about a place that the game has closed itself.
    /// </summary>
    public bool IsInterstitialCapped(string placementName) => !IsInitialized || IsCapped(ClientCappingConditionalList.AdUnit.Interstitial, placementName) || _provider!.IsInterstitialCapped(placementName);
    public bool IsRewardedAdCapped(string placementName) => !IsInitialized || IsCapped(ClientCappingConditionalList.AdUnit.RewardedAd, placementName) || _provider!.IsRewardedAdCapped(placementName);

    public void ValidateIntegration() => Provider.ValidateIntegration();
    public void SetUserConsent(bool isConsentGiven) => Provider.SetUserConsent(isConsentGiven);

    /// <summary>Only of adults who agreed. All others, and a game without adverts, have number zero.</summary>
    /// <param name="callback">Brings the id, whether it may be used for tracking, and an error or nothing.</param>
    public (bool IsTaken, bool IsWithheld) RequestAdvertisingIdentifierAsync(Action<string, bool, string>? callback)
    {
        // Both age limits play a part. A player of 14 who agreed has ConsentGiven true but also
        // IsCoppaUser true, so the callback gets the default identifier at once and the result is
        // (true, true). At 16 the same answer leads to the real request and (true, false).
        if (IsInitialized && _user is { ConsentGiven: true, IsCoppaUser: false })
        {
            Stage.Current.Part<PlatformServices>().AdvertisingId.Request(callback ?? ((_, _, _) => { }));
            return (true, false);
        }
        callback?.Invoke(AdSystemConstants.DefaultAdvertisingIdentifier, false, "");
        return (true, true);
    }

    /// <summary>
    /// Empty because starting needs a user and a logger, which only the public overload brings.
    /// </summary>
    protected override void Initialize() { }

    private void Start(AdUserData user, bool disableAutoAdLoading)
    {
        var requests = AdRequestManager.Instance!;
        requests.Init(Logger);
        Logger.Info("Initializing Ad Manager");
        if (Utils.FindValidInstance<BaseAdManagerProvider>(Logger) is not { } provider)
        {
            Logger.Error("No provider found. Abort!");
            return;
        }
        if (AdConfiguration.ActiveConfiguration is not { } configuration)
        {
            Logger.Error("Unable to get active configuration");
            return;
        }
        // Holds classes of both kinds. One that has both interfaces is called in both loops,
        // before and after the provider's start.
        var hooks = Utils.Ads_GetAllClassesWithInterface(typeof(IAdapterOnPreInit), typeof(IAdapterOnPostInit));
        foreach (var hook in hooks.Where(typeof(IAdapterOnPreInit).IsAssignableFrom))
        {
            Logger.InfoFormat("Calling OnPreInit for class: {0}", hook.FullName);
            ((IAdapterOnPreInit)Utils.Make(hook, Logger)).OnPreInit(user);
        }
        provider.Initialize(configuration, user, disableAutoAdLoading);
        foreach (var hook in hooks.Where(typeof(IAdapterOnPostInit).IsAssignableFrom))
        {
            Logger.InfoFormat("Calling OnPostInit for class: {0}", hook.FullName);
            ((IAdapterOnPostInit)Utils.Make(hook, Logger)).OnPostInit(user);
        }
        // Assigned only now, so that a throw from the provider or a hook, or an early return
        // above, leaves IsInitialized false and a later Initialize can try again.
        _provider = provider;
        _requests = requests;
        _configuration = configuration;
        IsAdPlaying = false;
        // Matters on a second start after the request manager was lost: adverts of the former
        // provider must not be played through the new one.
        _rewardedAds.Clear();
        _interstitials.Clear();
        // Subscribed after the provider's start, so what it raises while starting isn't passed on
        // to the game.
        provider.OnAnyAdOpened += () => SetPlaying(true);
        provider.OnAnyAdClosed += () => SetPlaying(false);
        provider.OnImpressionSuccess += OnAdImpressionSuccess.Raise;
        provider.OnRewardedAdLoaded += OnRewardedAdLoaded.Raise;
    }

    private void SetPlaying(bool isPlaying)
    {
        // Set before the event is raised, so that a listener who reads IsAdPlaying already sees
        // the new state.
        IsAdPlaying = isPlaying;
        (isPlaying ? OnAnyAdOpened : OnAnyAdClosed).Raise();
    }

    /// <summary>
    /// Both callers check IsInitialized first, which guarantees a configuration. One without a list
    /// of rules gives null, and the comparison turns that into not capped.
    /// </summary>
    private bool IsCapped(ClientCappingConditionalList.AdUnit unit, string placementName) => _configuration!.ClientCappingConditionalList?.IsPlacementCapped(unit, placementName) == true;
}

public sealed class AdManagerNotInitialized() : Exception("AdManager is not initialized.");
