namespace MAVRO.Content.Assets;

/// <summary>Several assets that are loaded and let go together. Register them, load, and hear once when all are done.</summary>
public class AbstractAssetLoaderGroup(object? owner = null) : IAssetClient
{
    private readonly List<AssetRequest> _requests = [];
    private readonly Dictionary<string, AssetRequest> _assetFallbacks = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Members that have not reported since the last load. Several may be done before the first of them is heard.</summary>
    private readonly HashSet<AssetRequest> _unheard = [];

    public event Action? OnRequestsStarted;
    public event Action? OnRequestsStopped;
    public event Action? OnRequestsSuccess;
    public event Action<AssetRequest>? OnRequestSingleSuccess;
    public event Action<AssetRequest>? OnRequestSingleError;

    /// <summary>All are done, and at least one could not be loaded.</summary>
    public event Action? OnRequestsError;

    public string? Identifier { get; set; }
    public object? Owner { get; set; } = owner;

    public bool HasRequest => _requests.Count > 0;
    public bool IsComplete => _requests.TrueForAll(request => request.Status is RequestStatus.Completed or RequestStatus.Failed);
    public bool IsFullyLoaded => _requests.TrueForAll(request => request.Status == RequestStatus.Completed);
    public bool HasAnyFailed => _requests.Exists(request => request.Status == RequestStatus.Failed);

    public void Register<T>(string? assetId) where T : EngineObject
    {
        if (AssetManager.Instance.GetRequest<T>(assetId) is { } request) _requests.Add(request);
    }

    /// <summary>What to take instead where an asset cannot be loaded. One for each id.</summary>
    public void RegisterFallback<T>(string assetId, string fallbackId) where T : EngineObject
    {
        if (AssetManager.Instance.GetRequest<T>(fallbackId) is { } request) _assetFallbacks.Add(assetId, request);
    }

    public void Release<T>(string assetId) where T : EngineObject
    {
        if (AssetManager.Instance.GetRequest<T>(assetId) is not { } request) return;
        request.RemoveClient(this);
        _requests.Remove(request);
        _unheard.Remove(request);
    }

    public void Load()
    {
        _unheard.UnionWith(_requests);
        OnRequestsStarted.Raise();
        for (var i = _requests.Count - 1; i >= 0; i--) _requests[i].Load(this);
    }

    public void ReleaseAll()
    {
        for (var i = _requests.Count - 1; i >= 0; i--) _requests[i].RemoveClient(this);
        _requests.Clear();
        _assetFallbacks.Clear();
        _unheard.Clear();
        OnRequestsStopped.Raise();
    }

    public void ClearFallbacks() => _assetFallbacks.Clear();

    public T? GetAsset<T>(string assetId) where T : EngineObject =>
        AssetManager.Instance.GetRequest<T>(assetId)?.GetAsset<T>() ?? _assetFallbacks.GetValueOrDefault(assetId)?.GetAsset<T>();

    /// <summary>In the order of their registration, null for what is not there.</summary>
    public T?[] GetRawAssets<T>() where T : EngineObject => [.. _requests.Select(request => request.GetAsset<T>())];

    public string? GetFirstFailed() => _requests.FindLast(request => request.Status == RequestStatus.Failed)?.AssetId;

    public virtual void OnAssetLoadSuccess(AssetRequest request)
    {
        OnRequestSingleSuccess.Raise(request);
        ReportWhenComplete(request);
    }

    public virtual void OnAssetLoadError(AssetRequest request)
    {
        if (_assetFallbacks.TryGetValue(request.AssetId, out var fallback) && _requests.IndexOf(request) is >= 0 and var at)
        {
            request.RemoveClient(this);
            _requests[at] = fallback;
            _unheard.Remove(request);
            _unheard.Add(fallback);
            fallback.Load(this);
            return;
        }
        OnRequestSingleError.Raise(request);
        ReportWhenComplete(request);
    }

    private void ReportWhenComplete(AssetRequest heard)
    {
        if (!_unheard.Remove(heard) || _unheard.Count > 0) return;
        if (HasAnyFailed) OnRequestsError.Raise();
        else OnRequestsSuccess.Raise();
    }
}
