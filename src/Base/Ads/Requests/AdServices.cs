/*
 * Gives the request queue of BaseService its two advert kinds, rewarded and interstitial.
 * AdRequestManager looks for one valid service of each kind by its base type, so a concrete
 * service must derive from the right one and override IsValidInstance to be chosen. The request
 * classes only pass their values on to AdRequest.
 */
using MAVRO.Base.Ads.Providers;

namespace MAVRO.Base.Ads.Requests;

/// <summary>Finds out whether there is an advert to show.</summary>
public abstract class BaseAdService : BaseService<AdRequest, AdResponse>, IInstanceValidator
{
    public abstract bool IsValidInstance();

    protected override void OnStartRequest(AdRequest request) { }
    /// <summary>
    /// Together with the empty start, this makes a request succeed at the first look unless a
    /// service overrides it.
    /// </summary>
    protected override bool IsRequestCompleted(AdRequest request) => true;
}

public abstract class BaseRewardedAdService : BaseAdService
{
    public override bool IsValidInstance() => false;
}

public abstract class BaseInterstitialAdService : BaseAdService
{
    public override bool IsValidInstance() => false;
}

public class MobileRewardedAdRequest : AdRequest
{
    /// <summary>
    /// The type must be named here, whereas the interstitial counterpart falls back to Multiple.
    /// </summary>
    public MobileRewardedAdRequest(string placement, Action<AdResponse>? callback, CancellationTokenSource source, RequestType type) : base(placement, callback, source, type) { }

    public MobileRewardedAdRequest(string placement, Action<AdResponse>? callback, CancellationTokenSource source, int retries, int timeout, RequestType type = RequestType.Multiple)
        : base(placement, callback, source, retries, timeout, type) { }
}

public class MobileInterstitialRequest : AdRequest
{
    public MobileInterstitialRequest(string placement, Action<AdResponse>? callback, CancellationTokenSource source, RequestType type = RequestType.Multiple) : base(placement, callback, source, type) { }

    public MobileInterstitialRequest(string placement, Action<AdResponse>? callback, CancellationTokenSource source, int retries, int timeout, RequestType type = RequestType.Multiple)
        : base(placement, callback, source, retries, timeout, type) { }
}
