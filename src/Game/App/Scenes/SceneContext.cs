using MAVRO.App.Bootstrap;
using MAVRO.Base.Logging;

namespace MAVRO.App.Scenes;

/// <summary>Stands at the top of every scene: makes its systems when the scene is loaded, and runs its own start-up tree when it is started.</summary>
public abstract class SceneContext : Component
{
    /// <summary>The content of the scene. It stays asleep until all systems are ready, since what it holds looks them up when it wakes.</summary>
    [Authored] private SceneObject _container;
    [Authored] private SystemDataContainer _dataContainer;
    [Authored] private Scene _sceneEnumType;
    private readonly List<int> _systemIds = [];
    private SceneData? _sceneData;

    /// <summary>Made with the scene, and let go only when the next one has started.</summary>
    protected BootstrapPreloadAsset _lazyAssetsStep = null!, _requiredAssetsStep = null!;

    public Scene SceneEnumType => _sceneEnumType;
    public bool IsActivated { get; private set; }

    /// <summary>The class under which others ask for this scene.</summary>
    public abstract Type SceneClassType { get; }

    protected virtual void RegisterSystems() { }
    protected virtual void OnAwake() { }

    /// <summary>Hands over what was preloaded: it is let go only when the next scene has started.</summary>
    public virtual void KeepAssetLoaderReference(List<BootstrapPreloadAsset> assets) => assets.AddRange([_lazyAssetsStep, _requiredAssetsStep]);
    protected virtual void OnContextDestroyed() { }

    /// <summary>None: the scene needs no start-up.</summary>
    protected virtual BootstrapSequence? CreateBootstrapSequence() => null;
    protected virtual void OnRequiredAssetsLoaded() { }
    protected virtual void AddPreloadedAssets() { }
    protected virtual void OnSynchronousBootstrap() { }

    /// <summary>Called before the objects of the scene go.</summary>
    public virtual void Deactivate() { }

    protected override void OnCreated()
    {
        (_lazyAssetsStep, _requiredAssetsStep) = (new(lazy: true), new(lazy: false));
        AppManagers.Scenes.RegisterContext(this);
        RegisterSystems();
        OnAwake();
    }

    protected override void OnDestroyed()
    {
        foreach (var id in _systemIds) SystemProvider.Instance.Unregister(id);
        _systemIds.Clear();
        AppManagers.Scenes.UnregisterContext(this);
        OnContextDestroyed();
    }

    /// <summary>Works once: later calls change nothing.</summary>
    public Task BootstrapSceneWith(CancellationTokenSource tokenSource, SceneData data)
    {
        if (IsActivated) return Task.CompletedTask;
        (IsActivated, _sceneData) = (true, data);
        AddPreloadedAssets();
        return CreateBootstrapSequence() is { } tree ? new Bootstrapper(Log.Null).Execute(tree, tokenSource.Token) : Task.CompletedTask;
    }

    public void AddInfo<T>(T info) where T : DefaultSceneInfo => Data.Add(info);
    public T? GetInfo<T>() where T : DefaultSceneInfo => Data.Get<T>();

    /// <summary>Adds the two steps that every scene begins with: its systems are set up, then its content wakes.</summary>
    public void AddSceneActivation(BootstrapListBuilder list)
    {
        list.AddItem(new BootstrapSystemInitialize(_systemIds, _dataContainer, _sceneEnumType));
        list.AddItem(new BootstrapActivateSceneObject(_container));
    }

    protected void AddPreloadedAsset<T>(string assetId, bool required) where T : EngineObject => (required ? _requiredAssetsStep : _lazyAssetsStep).AddRequest<T>(assetId);

    protected void AddPreloadedFallbackAsset<T>(string assetId, string fallbackId, bool required) where T : EngineObject =>
        (required ? _requiredAssetsStep : _lazyAssetsStep).RegisterFallback<T>(assetId, fallbackId);

    protected void RegisterSystem(IGenericSystem system) => _systemIds.Add(SystemProvider.Instance.Register(system));

    private SceneData Data => _sceneData ?? throw new InvalidOperationException($"{_sceneEnumType} has no data before it is started.");
}
