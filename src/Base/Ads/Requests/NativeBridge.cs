/*
 * Carries requests to code outside the program and turns its JSON answers into typed responses.
 * The service makes a scene object named after its bridge type, and a request passes that name out
 * so that the answer finds its way back to OnActionComplete. The answer travels through the
 * bridge's event to Take, which keeps it in _last. That field is the only link between the two
 * halves: IsRequestCompleted waits for it and GenerateNewResponse hands it over.
 */
using MAVRO.Base.Json;

namespace MAVRO.Base.Ads.Requests;

/// <summary>A request that code outside the program carries out.</summary>
public abstract class NativeServiceRequest<T>(Action<T>? callback, CancellationTokenSource source, int retries = 0, int timeout = 0)
    : BaseServiceRequest<T>(callback, source, retries, timeout), INativeRequest
    where T : NativeServiceResponse
{
    public abstract void Execute(string bridge);
}

public interface INativeRequest
{
    /// <param name="bridge">The name of the object that gets the answer.</param>
    void Execute(string bridge);
}

public abstract class NativeServiceResponse : BaseServiceResponse
{
    public string error = "";
}

/// <summary>The object that code outside the program answers to.</summary>
public abstract class NativeBridgeHelper<T> : Component where T : INativeRequest
{
    public event Action<string>? OnReceivedResponse;

    public virtual void ExecuteRequest(T request) => request.Execute(SceneObject.Name);

    /// <summary>Called by that code, with JSON.</summary>
    [Authored] public void OnActionComplete(string response) => OnReceivedResponse.Raise(response);
}

/// <summary>Passes its requests on to code outside the program.</summary>
public abstract class NativeBridgeService<TRequest, TResponse, TBridge> : BaseService<TRequest, TResponse>
    where TRequest : NativeServiceRequest<TResponse> where TResponse : NativeServiceResponse, new() where TBridge : NativeBridgeHelper<TRequest>, new()
{
    private readonly TBridge _bridge = new SceneObject(typeof(TBridge).Name, Stage.Current.Root).Add<TBridge>();
    private TResponse? _last;

    protected NativeBridgeService() => _bridge.OnReceivedResponse += Take;

    protected override void OnStartRequest(TRequest request)
    {
        // Cleared before the request goes out: an answer left from the previous request would
        // complete this one at once, and one arriving during ExecuteRequest would be lost if the
        // clearing came after it.
        _last = null;
        _bridge.ExecuteRequest(request);
    }

    protected override bool IsRequestCompleted(TRequest request) => _last != null;

    protected override TResponse GenerateNewResponse(ResponseStatus status, int id)
    {
        // An answer that has arrived keeps the status it came with; the status passed in counts
        // only where none came. The id is set here in both cases.
        var response = _last ?? new() { Status = status };
        response.Id = id;
        return response;
    }

    private void Take(string text)
    {
        // Where parsing yields null, a Cancel response takes its place, so that _last is set and
        // the request still completes.
        _last = JsonApi.Deserialize<TResponse>(text);
        if (_last != null) return;
        _last = new() { Status = ResponseStatus.Cancel, error = "Could not parse result" };
        AdManager.Instance.Logger.ErrorFormat("NativeBridgeService OnReceivedResponseFromBridge exception: {0}", text);
    }
}
