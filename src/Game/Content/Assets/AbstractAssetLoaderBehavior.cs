using MAVRO.Base.Components;

namespace MAVRO.Content.Assets;

/// <summary>A component that shows an asset. It loads while it is enabled, keeps what it has while disabled, and gives it back at its end.</summary>
public abstract class AbstractAssetLoaderBehavior<T> : CacheBehavior where T : EngineObject
{
    private AbstractAssetLoader<T>? _loader;
    private bool _isListening;

    /// <summary>It shows what was asked for.</summary>
    public event Action<T>? Loaded;
    public event Action? Failed;

    public bool HasRequest => _loader?.HasRequest == true;
    public bool IsFallback => _loader?.IsFallback == true;

    /// <inheritdoc cref="AbstractAssetLoader{T}.FindAtHand"/>
    protected T? AtHand => _loader?.FindAtHand();

    private AbstractAssetLoader<T> Loader => _loader ??= MakeLoader();

    public void Request(string? assetId) => Loader.Request(assetId);
    public void RequestExternal(string assetId, string url) => Loader.RequestExternal(assetId, url);
    public void RegisterAssetFallback(string source, string target) => Loader.RegisterAssetFallback(source, target);

    /// <summary>Gives the asset back. What is shown stays.</summary>
    public void Clean() => _loader?.ClearRequest();
    public void CleanFallbacks() => _loader?.ClearFallbacks();

    protected override void OnCreated() => OnAwake();

    protected override void OnEnabled()
    {
        Loader.SetAsReady(_isListening = true);
        Loader.TryToStart();
        OnInnerEnabled();
    }

    protected override void OnDisabled()
    {
        Loader.SetAsReady(_isListening = false);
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

    protected void Take(T asset)
    {
        OnRequestSuccess(asset);
        Loaded.Raise(asset);
    }

    /// <summary>What it tells while this is disabled is not heard.</summary>
    private AbstractAssetLoader<T> MakeLoader()
    {
        var loader = new AbstractAssetLoader<T>(this);
        loader.OnRequestError += () =>
        {
            if (!_isListening) return;
            OnRequestError();
            Failed.Raise();
        };
        loader.OnRequestSuccess += asset => { if (_isListening) Take(asset); };
        loader.OnRequestStopped += () => { if (_isListening) OnRequestStopped(); };
        loader.OnRequestStarted += () => { if (_isListening) OnRequestStarted(); };
        return loader;
    }
}
