using MAVRO.App.Bootstrap;
using MAVRO.Base.Work;
using MAVRO.Screens.Loading;

namespace MAVRO.App.Scenes;

/// <summary>Gives all systems of a scene their settings, and only then connects them, so that each finds the others ready.</summary>
public sealed class BootstrapSystemInitialize(List<int> systemIds, SystemDataContainer dataContainer, Scene scene) : LoggedBootstrapExecuteable
{
    public override string Name => $"SystemInitialize({scene})";

    protected override Task DoExecute()
    {
        foreach (var id in systemIds) SystemProvider.Instance.GetSystemById(id)?.InitializeData(dataContainer);
        foreach (var id in systemIds) SystemProvider.Instance.GetSystemById(id)?.Setup();
        return Task.CompletedTask;
    }
}

public sealed class BootstrapActivateSceneObject(SceneObject container) : LoggedBootstrapExecuteable
{
    public override string Name => "ActivateSceneObject";

    protected override Task DoExecute()
    {
        container.Active = true;
        return Task.CompletedTask;
    }
}

/// <summary>Calls a method of whoever builds the tree.</summary>
public sealed class BootstrapCallback(Action callback) : LoggedBootstrapExecuteable
{
    public override string Name => $"Callback({callback.Method.Name})";

    protected override Task DoExecute()
    {
        callback();
        return Task.CompletedTask;
    }
}

public sealed class BootstrapUnloadGameplayScenes : LoggedBootstrapExecuteable
{
    public override string Name => "UnloadActiveScene";
    protected override Task DoExecute() => AppManagers.Scenes.UnloadGameplayScenes();
}

public sealed class BootstrapSceneLoading(Scene scene) : LoggedBootstrapExecuteable
{
    public override string Name => "SceneLoading";
    protected override Task DoExecute() => AppManagers.Scenes.Load(scene);
}

public sealed class BootstrapUnloadPendingAssets : LoggedBootstrapExecuteable
{
    public override string Name => "UnloadPendingAssets";

    protected override Task DoExecute()
    {
        AppManagers.Scenes.UnloadPendingAssets();
        return Task.CompletedTask;
    }
}

/// <summary>Waits until the loading screen covers everything, so that nobody sees the old scene go.</summary>
public sealed class BootstrapWaitForNativeLoadingTransition : LoggedBootstrapExecuteable
{
    public override string Name => "WaitForNativeLoadingTransition";

    protected override async Task DoExecute()
    {
        while (NativeLoadingScreen.Instance is { IsReady: false }) await Task.Yield();
    }
}

/// <summary>Waits until all work that is spread over frames has ended.</summary>
public sealed class BootstrapWaitForWorkerQueue : LoggedBootstrapExecuteable
{
    public override string Name => "WaitForWorkerQueue";

    protected override async Task DoExecute()
    {
        while (WorkerQueue.Instance is { HasQueuedWork: true }) await Task.Yield();
    }
}

/// <summary>Starts a loaded scene: its own start-up tree runs within this step.</summary>
/// <param name="data">Asked for only when the scene is there.</param>
public sealed class BootstrapSceneActivation(Scene scene, bool engineActive, CancellationTokenSource tokenSource, Func<SceneData?>? data = null)
    : LoggedBootstrapExecuteable
{
    public override string Name => $"SceneActivation({scene})";

    protected override async Task DoExecute()
    {
        await AppManagers.Scenes.WaitForSceneLoad(scene);
        if (engineActive) AppManagers.Scenes.SetAsEngineActiveScene(scene);
        await AppManagers.Scenes.ExecuteSceneBootstrap(scene, tokenSource, data?.Invoke());
    }
}

public sealed class BootstrapAwaitSceneLoading(Scene scene) : LoggedBootstrapExecuteable
{
    public override string Name => "AwaitSceneLoading";
    protected override Task DoExecute() => AppManagers.Scenes.WaitForSceneLoad(scene);
}

/// <summary>Waits for work that somebody else has begun.</summary>
public sealed class BootstrapAwaitAsyncOperation(Task operation) : LoggedBootstrapExecuteable
{
    public override string Name => "AwaitAsyncOperation";

    protected override async Task DoExecute()
    {
        do await Task.Yield();
        while (!operation.IsCompleted);
        await operation;
    }
}

/// <summary>Tells whoever waits outside the tree that it has come this far.</summary>
public sealed class BootstrapCompleteTaskSource(TaskCompletionSource<bool> source) : INamedBootstrapExecutable
{
    public string Name => "CompleteTaskSource";

    public Task Execute(IBootstrapContext context)
    {
        source.TrySetResult(true);
        return Task.CompletedTask;
    }
}
