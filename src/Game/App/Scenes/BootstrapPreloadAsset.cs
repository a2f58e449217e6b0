using MAVRO.App.Bootstrap;
using MAVRO.Content.Assets;

namespace MAVRO.App.Scenes;

/// <summary>
/// Assets that a scene needs: a lazy group only starts to load them, a required one waits until all are there.
/// They stay loaded until <see cref="Dispose"/>.
/// </summary>
public sealed class BootstrapPreloadAsset : LoggedBootstrapExecuteable, IDisposable
{
    private readonly bool _lazy;
    private AbstractAssetLoaderGroup? _loaderGroup;
    private int _loaderCount;
    private TaskCompletionSource<bool>? _loadingTask;

    public BootstrapPreloadAsset(bool lazy)
    {
        _lazy = lazy;
        _loaderGroup = new(this);
        _loaderGroup.OnRequestsSuccess += OnLoaded;
        _loaderGroup.OnRequestsError += OnFailed;
    }

    public override string Name => $"PreloadAsset({_loaderCount}) - {(_lazy ? "Lazy" : "Required")}";

    public void AddRequest<T>(string assetId) where T : EngineObject
    {
        _loaderGroup!.Register<T>(assetId);
        _loaderCount++;
    }

    /// <summary>What to load if the asset can't be.</summary>
    public void RegisterFallback<T>(string assetId, string fallbackId) where T : EngineObject => _loaderGroup!.RegisterFallback<T>(assetId, fallbackId);

    public void Dispose()
    {
        _loadingTask?.TrySetCanceled();
        _loadingTask = null;
        if (_loaderGroup == null) return;
        _loaderGroup.OnRequestsSuccess -= OnLoaded;
        _loaderGroup.OnRequestsError -= OnFailed;
        _loaderGroup.ReleaseAll();
        _loaderGroup = null;
    }

    protected override Task DoExecute()
    {
        if (_loaderCount == 0) return Task.CompletedTask;
        if (!_lazy) _loadingTask = new();
        _loaderGroup!.Load();
        return _loadingTask?.Task ?? Task.CompletedTask;
    }

    private void OnLoaded() => _loadingTask?.TrySetResult(true);
    private void OnFailed() => _loadingTask?.TrySetException(new InvalidOperationException("Failed loading"));
}
