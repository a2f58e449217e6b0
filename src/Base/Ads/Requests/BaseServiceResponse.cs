namespace MAVRO.Base.Ads.Requests;

public enum ResponseStatus { Timeout, Success, Cancel }

public abstract class BaseServiceResponse
{
    /// <summary>That of the request.</summary>
    public int Id { get; set; }
    public ResponseStatus Status { get; set; }
    public long ElapsedTimeMS { get; set; }
}
