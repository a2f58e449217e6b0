/*
 * Lets the request queue ask the mediation whether it has a rewarded advert or an interstitial.
 * When a request starts, its service may begin a load, and from then on the request counts as done
 * as soon as the mediation reports an advert ready. Both services take themselves out while the
 * editor's own advert configuration is active.
 */
using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Ads.Simulated;
using MAVRO.Platform;
using MAVRO.Platform.Ads;

namespace MAVRO.Base.Ads.Mediation;

/// <param name="manualAdLoadEnabled">Nothing is loaded unless somebody asks for it.</param>
public sealed class MediationRewardedAdRequest(string placement, Action<AdResponse>? callback, CancellationTokenSource source, int retries, int timeout, RequestType type, bool manualAdLoadEnabled)
    : MobileRewardedAdRequest(placement, callback, source, retries, timeout, type)
{
    public event Action? OnManualLoadTriggered;

    public bool ManualAdLoadEnabled => manualAdLoadEnabled;

    public void NotifyManualLoad() => OnManualLoadTriggered.Raise();
}

public sealed class MediationRewardedAdService : BaseRewardedAdService
{
    private readonly IAdMediation _ads = Stage.Current.Part<PlatformServices>().Ads;

    public override bool IsValidInstance() => !EditorAdConfiguration.IsActive;

    protected override void OnStartRequest(AdRequest request)
    {
        // Goes on only for a request with manual loading and no advert ready. Other requests start
        // no load here and just wait for the availability flag.
        if (request is not MediationRewardedAdRequest { ManualAdLoadEnabled: true } manual || _ads.IsRewardedVideoAvailable) return;
        // Listeners hear of the load before it begins.
        manual.NotifyManualLoad();
        _ads.LoadRewardedVideo();
    }

    protected override bool IsRequestCompleted(AdRequest request) => _ads.IsRewardedVideoAvailable;
}

public sealed class MediationInterstitialAdService : BaseInterstitialAdService
{
    private readonly IAdMediation _ads = Stage.Current.Part<PlatformServices>().Ads;

    public override bool IsValidInstance() => !EditorAdConfiguration.IsActive;

    protected override void OnStartRequest(AdRequest request)
    {
        if (!_ads.IsInterstitialReady) _ads.LoadInterstitial();
    }

    protected override bool IsRequestCompleted(AdRequest request) => _ads.IsInterstitialReady;
}
