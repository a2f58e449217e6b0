using MAVRO.Foundation.Components;

namespace MAVRO.Content.Assets;

/// <summary>A component that shows an asset. It loads while it is enabled, keeps what it has while disabled, and gives it back at its end.</summary>
public abstract class AbstractAssetLoaderBehavior<T> : CacheBehavior where T : EngineObject
{
    private AbstractAssetLoader<T>? _loader;

    public bool HasRequest => _loader?.HasRequest == true;
    public bool IsFallback => _loader?.IsFallback == true;

    private AbstractAssetLoader<T> Loader => _loader ??= new(this);

    public void Request(string? assetId) => Loader.Request(assetId);
    public void RequestExternal(string assetId, string url) => Loader.RequestExternal(assetId, url);
    public void RegisterAssetFallback(string source, string target) => Loader.RegisterAssetFallback(source, target);

    /// <summary>Gives the asset back. What is shown stays.</summary>
    public void Clean() => _loader?.ClearRequest();
    public void CleanFallbacks() => _loader?.ClearFallbacks();

    protected override void OnCreated() => OnAwake();

    protected override void OnEnabled()
    {
        Loader.SetAsReady(true);
        Loader.OnRequestError += OnRequestError;
        Loader.OnRequestSuccess += OnRequestSuccess;
        Loader.OnRequestStopped += OnRequestStopped;
        Loader.OnRequestStarted += OnRequestStarted;
        Loader.TryToStart();
        OnInnerEnabled();
    }

    protected override void OnDisabled()
    {
        Loader.SetAsReady(false);
        Loader.OnRequestError -= OnRequestError;
        Loader.OnRequestSuccess -= OnRequestSuccess;
        Loader.OnRequestStopped -= OnRequestStopped;
        Loader.OnRequestStarted -= OnRequestStarted;
        OnInnerDisabled();
    }

    protected override void OnDestroyed() => Clean();

    protected virtual void OnAwake() { }
    protected virtual void OnInnerEnabled() { }
    protected virtual void OnInnerDisabled() { }

    protected abstract void OnRequestStarted();
    protected abstract void OnRequestStopped();
    protected abstract void OnRequestSuccess(T asset);
    protected abstract void OnRequestError();
}
