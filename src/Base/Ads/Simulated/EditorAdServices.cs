/*
 * Simulates the loading of adverts. Each request brings its settings group along; the service
 * takes it over in OnStartRequest, reports completion once enough real time has passed, and then
 * chooses the outcome by availability or by chance. The settings must therefore be in place before
 * the other two overrides are asked, and they stay until the next request starts.
 */
using MAVRO.Base.Ads.Requests;

namespace MAVRO.Base.Ads.Simulated;

/// <summary>
/// Takes its timeout from the same settings that it hands to the service, so limit and simulated
/// wait come from one place.
/// </summary>
public sealed class EditorRewardedAdRequest(
    string placement, Action<AdResponse>? callback, CancellationTokenSource source, RequestType type, int retries,
    EditorAdConfiguration.RewardedAdRequestConfiguration configuration)
    : AdRequest(placement, callback, source, retries, configuration.RequestTimeout, type)
{
    public EditorAdConfiguration.RewardedAdRequestConfiguration Configuration => configuration;
}

public sealed class EditorInterstitialRequest(
    string placement, Action<AdResponse>? callback, CancellationTokenSource source, RequestType type, int retries,
    EditorAdConfiguration.InterstitialRequestConfiguration configuration)
    : AdRequest(placement, callback, source, retries, configuration.RequestTimeout, type)
{
    public EditorAdConfiguration.InterstitialRequestConfiguration Configuration => configuration;
}

/// <summary>Answers after a while, as often with an advert as its configuration says.</summary>
public sealed class EditorRewardedAdService : BaseRewardedAdService
{
    /// <summary>
    /// Defaults that hold only until the first request starts; after that, the settings of the
    /// latest request.
    /// </summary>
    private EditorAdConfiguration.RewardedAdRequestConfiguration _configuration = new();

    public override bool IsValidInstance() => EditorAdConfiguration.IsActive;

    /// <summary>
    /// The cast throws for any other kind of AdRequest, so this service works only with requests
    /// from EditorAdManagerProvider or others of that type.
    /// </summary>
    protected override void OnStartRequest(AdRequest request) => _configuration = ((EditorRewardedAdRequest)request).Configuration;

    protected override bool IsRequestCompleted(AdRequest request)
    {
        // Never skips the extra delay, as no advert is going to turn up. With a wait of 3 and a
        // change delay of 4, it answers after 3 seconds and the other settings after 7.
        var isNever = _configuration.AdAvailability == EditorAdConfiguration.AdAvailability.Never;
        return request.ElapsedSeconds >= _configuration.RequestWaitTime + (isNever ? 0 : _configuration.AvailabilityChangeDelay);
    }

    /// <summary>
    /// Only Always passes on the status it was given; the other two replace it. For Sometimes, a
    /// draw equal to or above the probability is a success: at 0.7, a draw of 0.8 succeeds and 0.2
    /// times out, so a higher value means fewer adverts.
    /// </summary>
    protected override AdResponse GenerateNewResponse(ResponseStatus status, int id) => base.GenerateNewResponse(_configuration.AdAvailability switch
    {
        EditorAdConfiguration.AdAvailability.Never => ResponseStatus.Timeout,
        EditorAdConfiguration.AdAvailability.Sometimes => Random.Shared.NextSingle() >= _configuration.RequestTimeoutProbability ? ResponseStatus.Success : ResponseStatus.Timeout,
        _ => status,
    }, id);
}

/// <inheritdoc cref="EditorRewardedAdService"/>
public sealed class EditorInterstitialAdService : BaseInterstitialAdService
{
    /// <summary>
    /// Replaced at the start of each request, as in the rewarded service.
    /// </summary>
    private EditorAdConfiguration.InterstitialRequestConfiguration _configuration = new();

    public override bool IsValidInstance() => EditorAdConfiguration.IsActive;

    protected override void OnStartRequest(AdRequest request) => _configuration = ((EditorInterstitialRequest)request).Configuration;
    /// <summary>
    /// Real seconds since this attempt was sent; a retry that is sent again waits the full time
    /// anew.
    /// </summary>
    protected override bool IsRequestCompleted(AdRequest request) => request.ElapsedSeconds >= _configuration.RequestWaitTime;

    /// <summary>
    /// The status passed in is not used; the draw alone decides. At a rate of 0 each draw succeeds,
    /// and at 1 none does, because the draw stays below 1.
    /// </summary>
    protected override AdResponse GenerateNewResponse(ResponseStatus status, int id) =>
        base.GenerateNewResponse(Random.Shared.NextSingle() >= _configuration.RequestFailureRate ? ResponseStatus.Success : ResponseStatus.Timeout, id);
}
