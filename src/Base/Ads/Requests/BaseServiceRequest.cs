namespace MAVRO.Base.Ads.Requests;

public enum RequestStatus { Inactive, Pending, Finished }

/// <summary>A question to a service that may take a while, be tried again, or be cancelled by whoever asked.</summary>
/// <param name="retries">Attempts after the first one.</param>
/// <param name="timeout">Seconds for each attempt.</param>
public abstract class BaseServiceRequest<T>(Action<T>? callback, CancellationTokenSource source, int retries = 0, int timeout = 0) where T : BaseServiceResponse
{
    public const double MinTimeout = 0.5;

    private double _sentAt;

    /// <summary>Given by the service.</summary>
    public int Id { get; set; }
    public Action<T>? ResponseCallback { get; private set; } = callback;
    public int Retries { get; private set; } = retries;
    public double Timeout { get; } = Math.Max(timeout, MinTimeout);
    public RequestStatus Status { get; private set; }
    public bool CanRetry => Retries > 0;

    /// <summary>Real seconds of this attempt.</summary>
    public double ElapsedSeconds => Stage.Current.Clock.UnscaledTime - _sentAt;

    /// <summary>Whoever asked has lost interest: nobody is called back.</summary>
    public bool CheckCancel() => source.IsCancellationRequested;

    public void CancelRequest()
    {
        if (Status == RequestStatus.Pending) source.Cancel();
    }

    public void AddResponseCallback(Action<T> callback) => ResponseCallback += callback;

    public void OnSent() => (Status, _sentAt) = (RequestStatus.Pending, Stage.Current.Clock.UnscaledTime);

    public void OnResponse(T response)
    {
        Status = RequestStatus.Finished;
        response.ElapsedTimeMS = (long)(ElapsedSeconds * 1000);
        ResponseCallback?.Invoke(response);
    }

    public void Retry()
    {
        if (CanRetry) (Status, Retries) = (RequestStatus.Inactive, Retries - 1);
    }
}
