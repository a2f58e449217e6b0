namespace MAVRO.Content.Assets;

/// <summary>Holds one asset by its id and follows when the id changes. Clear it when you need the asset no more.</summary>
/// <param name="isReady">A loader that is not ready remembers what was asked of it and starts nothing.</param>
public class AbstractAssetLoader<T>(object? owner = null, bool isReady = false) : IAssetClient where T : EngineObject
{
    private string? _assetId, _url;
    private AssetRequest? _request;
    private Dictionary<string, string>? _assetFallbacks;

    public event Action? OnRequestStarted;
    public event Action? OnRequestStopped;
    public event Action<T>? OnRequestSuccess;

    /// <summary>The asset could not be loaded, and no fallback either.</summary>
    public event Action? OnRequestError;

    public string? Identifier { get; set; }
    public object? Owner { get; set; } = owner;

    public bool HasRequest => !string.IsNullOrEmpty(_assetId) || !string.IsNullOrEmpty(_url);

    /// <summary>Another asset stands in for the one asked for.</summary>
    public bool IsFallback => _request != null && !string.Equals(_request.AssetId, _assetId, StringComparison.OrdinalIgnoreCase);

    public void SetAsReady(bool ready) => isReady = ready;
    public T? GetAsset() => _request?.GetAsset<T>();

    /// <summary>What is asked for, where it could be drawn this very frame. The news of it comes as always.</summary>
    public T? FindAtHand() => string.IsNullOrEmpty(_url) && !string.IsNullOrEmpty(_assetId) ? AssetManager.Instance.Content.FindAtHand<T>(_assetId) : null;

    public float GetProgress() => _request?.GetProgress() ?? 0;
    public bool HasAssetId(string id) => !string.IsNullOrEmpty(_assetId) && string.Equals(_assetId, id, StringComparison.OrdinalIgnoreCase);
    public bool IsLoading() => _request is { Status: RequestStatus.WaitingForLoadingSlot or RequestStatus.Loading };
    public bool IsLoading(string id) => IsLoading() && _request!.AssetId == id;

    /// <summary>Lets go of the asset held so far. The same id again does nothing, even after a failure: clear first.</summary>
    public void Request(string? assetId) => Request(assetId, null);

    /// <summary>The same for a file from the web.</summary>
    public void RequestExternal(string assetId, string url) => Request(assetId, url);

    public void ClearRequest()
    {
        if (_request != null) AssetManager.Instance.ReleaseRequest(_request.AssetId, this);
        (_request, _assetId, _url) = (null, null, null);
        OnRequestStopped.Raise();
    }

    /// <summary>What to load where an asset cannot be had. A fallback may have one of its own.</summary>
    public void RegisterAssetFallback(string source, string target) => (_assetFallbacks ??= new(StringComparer.OrdinalIgnoreCase))[source] = target;

    public void ClearFallbacks() => _assetFallbacks?.Clear();

    /// <summary>Begins what was asked for while the loader was not ready, or asks again for what it holds.</summary>
    public void TryToStart()
    {
        if (!isReady || string.IsNullOrEmpty(_assetId)) return;
        OnRequestStarted.Raise();
        Hold(string.IsNullOrEmpty(_url) ? AssetManager.Instance.GetRequest<T>(_assetId) : AssetManager.Instance.GetExternalRequest<T>(_assetId, _url));
    }

    public virtual void OnAssetLoadSuccess(AssetRequest request)
    {
        if (request.GetAsset<T>() is { } asset) OnRequestSuccess.Raise(asset);
        else OnRequestError.Raise(); // somebody else asked for this id first, as another type
    }

    public virtual void OnAssetLoadError(AssetRequest request)
    {
        if (_assetFallbacks?.GetValueOrDefault(request.AssetId) is not { Length: > 0 } fallback)
        {
            OnRequestError.Raise();
            return;
        }
        AssetManager.Instance.ReleaseRequest(request.AssetId, this);
        Hold(AssetManager.Instance.GetRequest<T>(fallback));
    }

    private void Request(string? assetId, string? url)
    {
        if (assetId == _assetId) return;
        ClearRequest();
        (_assetId, _url) = (assetId, url);
        TryToStart();
    }

    private void Hold(AssetRequest? request)
    {
        _request = request;
        request?.Load(this);
    }
}
