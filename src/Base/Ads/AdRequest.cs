/*
 * Adds a placement name and a kind of request to BaseServiceRequest, which takes the callback, the
 * cancellation source and the limits; the shorter constructor passes zero for retries and timeout.
 */
using MAVRO.Base.Ads.Requests;

namespace MAVRO.Base.Ads;

/// <summary>Asks for an advert at a place.</summary>
public class AdRequest(string placement, Action<AdResponse>? callback, CancellationTokenSource source, int retries, int timeout, RequestType type = RequestType.Multiple)
    : BaseServiceRequest<AdResponse>(callback, source, retries, timeout)
{
    public AdRequest(string placement, Action<AdResponse>? callback, CancellationTokenSource source, RequestType type = RequestType.Multiple) : this(placement, callback, source, 0, 0, type) { }

    public string Placement => placement;
    public RequestType Type => type;
}
