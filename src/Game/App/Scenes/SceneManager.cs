using MAVRO.Base.Logging;
using MAVRO.Content;

namespace MAVRO.App.Scenes;

/// <summary>Knows every loaded scene by its context, and brings scenes in and out. The shared scene stays, all others come and go on top of it.</summary>
public class SceneManager
{
    private readonly Dictionary<Scene, SceneHandle> _operationByEnum = new(3, new SceneComparer());
    private readonly Dictionary<Scene, SceneContext> _contextsByEnum = new(3, new SceneComparer());
    private readonly Dictionary<Type, SceneContext> _contextsByType = [];
    private readonly Dictionary<Scene, SceneObject> _buildInScenes = new(1, new SceneComparer());
    private readonly List<BootstrapPreloadAsset> _assetsToDispose = new(5);

    /// <summary>The context of the scene that was last made active.</summary>
    public SceneContext? Current { get; private set; }

    public void RegisterContext(SceneContext context)
    {
        _contextsByType.Add(context.SceneClassType, context);
        _contextsByEnum.Add(context.SceneEnumType, context);
    }

    public void UnregisterContext(SceneContext context)
    {
        _contextsByType.Remove(context.SceneClassType);
        _contextsByEnum.Remove(context.SceneEnumType);
        _operationByEnum.Remove(context.SceneEnumType);
        if (Current == context) Current = null;
    }

    /// <summary>None without a scene; an exception if it is of another kind.</summary>
    public T? GetCurrentAs<T>() where T : SceneContext => (T?)Current;

    public bool TryGetCurrentAs<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? context) where T : SceneContext
    {
        context = Current as T;
        return context != null;
    }

    public T? GetScene<T>() where T : SceneContext => _contextsByType.GetValueOrDefault(typeof(T)) as T;

    /// <summary>What the current scene was started with.</summary>
    public T? GetInfo<T>() where T : DefaultSceneInfo => Current?.GetInfo<T>();

    /// <summary>Tells of a scene that the program itself placed on the stage.</summary>
    public void AddBuildInScene(Scene scene, SceneObject root) => _buildInScenes.Add(scene, root);

    public Task Load(Scene scene) => (_operationByEnum[scene] = new(Bring(scene))).Loading;

    /// <summary>May be called before the scene was asked for.</summary>
    public async Task WaitForSceneLoad(Scene scene)
    {
        while (!_operationByEnum.ContainsKey(scene)) await Task.Yield();
        await _operationByEnum[scene].Loading;
    }

    /// <summary>Starts a loaded scene: the first call runs its start-up tree.</summary>
    public Task ExecuteSceneBootstrap(Scene scene, CancellationTokenSource tokenSource, SceneData? data) =>
        _contextsByEnum.TryGetValue(scene, out var context)
            ? context.BootstrapSceneWith(tokenSource, data ?? SceneData.NoData)
            : throw new InvalidOperationException("No such scene to activate: " + scene);

    public async Task LoadAndBootstrap(Scene scene, CancellationTokenSource tokenSource, SceneData? data)
    {
        await Load(scene);
        await ExecuteSceneBootstrap(scene, tokenSource, data);
    }

    /// <summary>New objects go there from now on. Does nothing for the start scene.</summary>
    public void SetAsEngineActiveScene(Scene scene)
    {
        if (!_operationByEnum.TryGetValue(scene, out var handle)) return;
        Stage.Current.Scene = handle.Root!;
        Current = _contextsByEnum[scene];
    }

    public async Task UnloadScene(Scene scene)
    {
        await Task.Yield();
        if (scene == Scene.SharedScene)
        {
            EngineLog.Info("This scene should never be unloaded: " + scene);
            return;
        }
        if (!_buildInScenes.Remove(scene, out var root)) root = _operationByEnum.GetValueOrDefault(scene)?.Root;
        if (_contextsByEnum.TryGetValue(scene, out var context))
        {
            context.KeepAssetLoaderReference(_assetsToDispose);
            context.Deactivate();
        }
        root.OrNull()?.Destroy();
        while (_contextsByEnum.ContainsKey(scene)) await Task.Yield(); // its objects go at the end of the frame
    }

    /// <summary>Everything but the shared scene, which is the current one afterwards.</summary>
    public async Task UnloadGameplayScenes()
    {
        await Task.WhenAll([.. _contextsByEnum.Keys.Where(scene => scene != Scene.SharedScene).Select(UnloadScene)]);
        SetAsEngineActiveScene(Scene.SharedScene);
    }

    /// <summary>Lets go of what unloaded scenes had preloaded. Called when the next scene has started, so that what both need stays.</summary>
    public void UnloadPendingAssets()
    {
        foreach (var assets in _assetsToDispose) assets.Dispose();
        _assetsToDispose.Clear();
    }

    private static async Task<SceneObject> Bring(Scene scene)
    {
        await Task.Yield();
        return GameContent.Library.Get<SceneObject>("scenes/" + scene.ToString().ToLowerInvariant()).Copy(Stage.Current.Root);
    }
}
