/*
 * Connects the advert system to its simulated parts. Offer registers factories for this provider
 * and the two request services, and all three are valid only while EditorAdConfiguration is the
 * active one. From then on the provider answers capping questions from the configuration, builds
 * requests that carry their settings group to the matching service, and builds adverts that report
 * opening and closing back to it.
 */
using MAVRO.Base.Ads.Providers;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Ads.Simulated;

/// <summary>Plays simulated adverts, for developers whose configuration asks for them.</summary>
public sealed class EditorAdManagerProvider(Log logger) : AdManagerProvider<EditorAdConfiguration>(logger)
{
    /// <summary>Puts all that it needs into the table of what adverts are made of.</summary>
    public static void Offer()
    {
        // Factories, not instances: nothing is built until one of them is called. The lambdas are
        // static, so they capture no state.
        Utils.Offer(static logger => new EditorAdManagerProvider(logger));
        Utils.Offer(static _ => new EditorRewardedAdService());
        Utils.Offer(static _ => new EditorInterstitialAdService());
    }

    public override bool IsValidInstance() => EditorAdConfiguration.IsActive;
    /// <summary>
    /// Needs Configuration to be set, as do the methods below that create adverts and requests;
    /// with null they throw.
    /// </summary>
    public override bool IsRewardedAdCapped(string placementName) => Configuration!.RewardedAdRequestConfig.IsAdPlacementCapped(placementName);
    public override bool IsInterstitialCapped(string placementName) => Configuration!.InterstitialRequestConfig.IsAdPlacementCapped(placementName);
    /// <summary>
    /// Consent changes nothing about a simulated advert.
    /// </summary>
    public override void SetUserConsent(bool isConsentGiven) { }

    public override AbstractRewardedAd CreateRewardedAd(string placementName, IRewardedAdListener? listener)
    {
        var settings = Configuration!.RewardedAdRequestConfig;
        // The numbers are copied as the advert is created, so later changes to the configuration
        // reach only adverts created afterwards.
        return new EditorRewardedAd(
            Logger, listener, placementName,
            settings.WatchDuration, settings.AdOpenDelay, settings.AdClosedDelay, settings.WatchFailureRate, settings.WatchFailureType,
            Configuration.EditorAdCanvasSortOrder, OnRewardedAdOpened, OnRewardedAdClosed);
    }

    public override AbstractInterstitial CreateInterstitial(string placementName, IInterstitialListener? listener)
    {
        var settings = Configuration!.InterstitialRequestConfig;
        // Takes neither an opening delay nor a failure type, since the interstitial settings have
        // none; EditorInterstitial fixes both itself.
        return new EditorInterstitial(
            Logger, listener, placementName,
            settings.WatchDuration, settings.AdClosedDelay, settings.WatchFailureRate,
            Configuration.EditorAdCanvasSortOrder, OnInterstitialOpened, OnInterstitialClosed);
    }

    /// <summary>
    /// The request must be of this very type, because EditorRewardedAdService casts to it. It gets
    /// the settings object itself, not a copy of its values, and its retries depend on the request
    /// type.
    /// </summary>
    protected override AdRequest CreateRewardedAdRequest(string placementName, Action<AdResponse> callback, CancellationTokenSource source, RequestType type = RequestType.Single) =>
        new EditorRewardedAdRequest(placementName, callback, source, type, GetRetries(type), Configuration!.RewardedAdRequestConfig);

    /// <summary>
    /// Likewise tied to EditorInterstitialAdService, which casts to EditorInterstitialRequest.
    /// </summary>
    protected override AdRequest CreateInterstitialAdRequest(string placementName, Action<AdResponse> callback, CancellationTokenSource source, RequestType type = RequestType.Single) =>
        new EditorInterstitialRequest(placementName, callback, source, type, GetRetries(type), Configuration!.InterstitialRequestConfig);

    /// <summary>
    /// Simulated adverts need no start-up, so the user and the loading flag are ignored.
    /// </summary>
    protected override void InitializeInternal(AdUserData user, bool disableAutoAdLoading) { }
}
