using MAVRO.App.Bootstrap;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Files;
using MAVRO.Base.Pools;
using MAVRO.Base.Work;
using MAVRO.Content.Assets;
using MAVRO.Events;

namespace MAVRO.App.StartUp;

/// <summary>Warns whose disk is full or takes no files: progress could not be kept.</summary>
public sealed class BootstrapStartup(BootstrapTimeHolder timeHolder) : LoggedBootstrapExecuteable
{
    public override string Name => "Startup";

    protected override async Task DoExecute()
    {
        timeHolder.Start(BootstrapTimeHolderKey.Storage);
        PoolRegistry.BalancingEnabled = false;
        await Task.Yield();
        await AppCore.Instance.StorageSpace.WarnIfNeeded(AppFolders.Persistent);
        timeHolder.Stop(BootstrapTimeHolderKey.Storage);
    }
}

public sealed class BootstrapAssetManagerInitialize : LoggedBootstrapExecuteable
{
    public override string Name => "AssetManagerInitialize";

    protected override Task DoExecute()
    {
        AssetManager.Instance.Initialize(AppCore.Network.HttpClient).LetGo(); // scenes wait for it by themselves
        AssetManager.Instance.CatalogsInitialized = true; // what they need came with the program: no scene waits for a newer list
        return Task.CompletedTask;
    }
}

/// <summary>Asks the game-data service what this version of the game is to play with.</summary>
public sealed class BootstrapOstrel : LoggedBootstrapExecuteable
{
    /// <summary>Where the manifest names those who may send pictures, with commas between.</summary>
    private const string PictureHosts = "pictureHosts";

    public override string Name => "Ostrel";

    protected override async Task DoExecute()
    {
        while (!FirebaseInitHelper.Initialized) await Task.Yield();
        var (experiment, variant) = FirebaseInitHelper.GetExperimentFromRemoteConfig();
        await OstrelHelperAsync.Instance.SetupManifest(experiment, variant);
        AssetManager.Instance.KnownHosts.UnionWith(OstrelHelperAsync.Instance.Manifest?.Metadata?.GetValueOrDefault(PictureHosts)?.Split(',') ?? []);
        OstrelHelperAsync.Instance.StartGameDataLoading();
    }
}

/// <summary>Waits for the game data.</summary>
public sealed class BootstrapSynchronization : LoggedBootstrapExecuteable
{
    private const int BalancingWhileLoading = 50;

    public override string Name => "Synchronization";

    protected override async Task DoExecute()
    {
        var service = OstrelHelperAsync.Instance;
        do await Task.Yield();
        while (service.DataStatus == GameDataStatus.Loading);
        if (service.DataStatus == GameDataStatus.Failed) throw new InvalidOperationException($"Failed Game data - {service.DataFailure}");
        AppManagers.Analytics.SetExperimentProperties(service.Experiment.Experiment ?? "", service.Experiment.Variant ?? "");
        PoolRegistry.BalancingBudgetMS = BalancingWhileLoading;
        PoolRegistry.BalancingEnabled = true;
    }
}

/// <summary>Waits for the texts of the player's language.</summary>
public sealed class BootstrapAssetsSyncPoint : LoggedBootstrapExecuteable
{
    public override string Name => "AssetsSyncPoint";

    protected override async Task DoExecute()
    {
        if (!await AppManagers.Localization.LoadDefault()) AppManagers.Localization.NotifyIfCriticalFailure();
    }
}

public sealed class BootstrapLoadSceneAsync(Scene scene) : LoggedBootstrapExecuteable
{
    public override string Name => "AwaitLoadSceneAsync";

    protected override async Task DoExecute()
    {
        do await Task.Yield();
        while (!AssetManager.Instance.IsFullyInitialized);
        await Task.Yield();
        await AppManagers.Scenes.Load(scene);
    }
}

public sealed class BootstrapEventDispatch(EventId eventId) : LoggedBootstrapExecuteable
{
    public override string Name => "EventDispatch";

    protected override Task DoExecute()
    {
        EventProvider.Instance.TryDispatchEvent(eventId);
        return Task.CompletedTask;
    }
}
