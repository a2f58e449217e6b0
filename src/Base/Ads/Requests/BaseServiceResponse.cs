/*
 * Holds what each answer shares: the request's id, the outcome, and the time that
 * BaseServiceRequest.OnResponse fills in just before the callback runs.
 */
namespace MAVRO.Base.Ads.Requests;

public enum ResponseStatus { Timeout, Success, Cancel }

public abstract class BaseServiceResponse
{
    /// <summary>That of the request.</summary>
    public int Id;
    public ResponseStatus Status;
    public long ElapsedTimeMS;
}
