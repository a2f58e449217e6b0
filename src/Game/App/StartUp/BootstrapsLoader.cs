/*
 * Runs the whole start: it waits for the first frames, sets up the network-based services,
 * executes a tree of bootstrap steps and then opens the game. Control goes from OnStarted through
 * BeginAfterFirstPicture to BeginBootstrap, which executes what BuildTree describes and reports
 * progress and failures back through IBootstrapWatcher. On success OnFirstBootStrapComplete logs
 * the start, begins the session and hides the splash screen. One cancellation source is shared
 * with the steps, so quitting reaches them, and one BootstrapTimeHolder collects the time spent on
 * questions to the player.
 */
using MAVRO.Analytics.Events;
using MAVRO.App.Bootstrap;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Challenges.Data;
using MAVRO.Content.Remote;
using MAVRO.Engine.Device;
using MAVRO.Events;
using MAVRO.Run.GameModes;
using MAVRO.Screens.Home;
using MAVRO.Screens.Loading;

namespace MAVRO.App.StartUp;

/// <summary>Takes the program from the splash screen to the main menu.</summary>
public sealed class BootstrapsLoader : Component, IBootstrapWatcher
{
    [Authored] public Scene InitialScene { get; private set; } = Scene.MainRunner;
    [Authored] private NativeSplashScreen _loadingScreen;
    private readonly CancellationTokenSource _cancellationToken = new();
    private readonly BootstrapTimeHolder _timeHolder = new();

    void IBootstrapWatcher.OnBootstrapProgress(BootstrapProgress progress) => _loadingScreen.OnBootstrapProgress(progress);

    void IBootstrapWatcher.OnBootstrapFailure(BootstrapFailure failure)
    {
        EngineLog.Error($"{failure.StageID}/{failure.ItemID}: {failure.Exception}");
        AppManagers.Analytics.LogEvent(new BootstrapFailedEvent().Configure(failure.ItemID, failure.StageID));
    }

    protected override void OnStarted()
    {
        _timeHolder.StartBootstrap();
        // The clock already runs, so the three frames waited for count as part of the start time.
        Run(BeginAfterFirstPicture());
    }

    protected override void OnQuit() => _cancellationToken.Cancel();

    private IEnumerator<Wait> BeginAfterFirstPicture()
    {
        for (var i = 0; i < 3; i++) yield return Wait.EndOfFrame;
        // Not awaited, since a frame routine can't await a task. BeginBootstrap handles the
        // failures of the steps itself.
        BeginBootstrap().LetGo();
    }

    private async Task BeginBootstrap()
    {
        var stage = Stage.Current;
        stage.IsLoading = true;
        var client = AppCore.Network.HttpClient;
        AppServices.Instance.Initialize(client);
        OstrelHelperAsync.Instance.Initialize(client);
        AppManagers.Analytics.Initialize().LetGo();
        AppManagers.Analytics.LogEvent(new BootstrapStartedEvent().Configure());
        AppCore.Network.FireInternetConnectionCheck();
        try
        {
            await new Bootstrapper(new(LogChannels.Engine("Bootstrap", LogLevel.Error | LogLevel.Warning)), this).Execute(BuildTree(), _cancellationToken.Token);
            // Inside the try on purpose of order: an exception thrown here is handled as a failed
            // start, just like one from a step.
            OnFirstBootStrapComplete();
        }
        catch (OperationCanceledException) when (_cancellationToken.IsCancellationRequested)
        {
            EngineLog.Warning("Bootstrap Cancelled since app got closed");
        }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException("Bootstrap Failed", e);
            // GiveUp is asked first, so it takes effect even where no restart is available. The
            // program restarts if it returns true and a restart action exists; otherwise the error
            // is shown.
            if (DownloadedContent.Instance.GiveUp() && AppLifeCycle.Restart is { } restart) restart();
            else _loadingScreen.ShowFailure(e);
        }
        finally { stage.IsLoading = false; }
    }

    /// <summary>The scenes load while the profile is prepared; they start when it is ready.</summary>
    private BootstrapSequence BuildTree() => BootstrapBuilder.BuildSequential(root =>
    {
        // The members of a stage run side by side, and this one depends on it: both scene loads
        // wait until the asset manager is initialized, which a step of the sequence next to them
        // sets going. One after another, the first load would wait forever.
        root.AddStage("boot_group_a", a =>
        {
            a.AddItem(new BootstrapLoadSceneAsync(Scene.SharedScene));
            a.AddItem(new BootstrapLoadSceneAsync(InitialScene));
            a.AddSequence("boot_group_b", b =>
            {
                // Order matters in this sequence. BootstrapSynchronization waits for the game data
                // that BootstrapOstrel began to load, BootstrapFinishProfile applies it and sets
                // the current profile, and the steps after that read this profile.
                b.AddItem(new BootstrapStartup(_timeHolder));
                b.AddItem(new BootstrapAssetManagerInitialize());
                b.AddStage("boot_group_c", c =>
                {
                    c.AddItem(new BootstrapWaitForFirebaseInitialization());
                    c.AddItem(new BootstrapEnvironments());
                    c.AddItem(new BootstrapOstrel());
                });
                b.AddStage("boot_group_d", d =>
                {
                    d.AddItem(new BootstrapAuthentication());
                    d.AddItem(new BootstrapPlayerProfile());
                    d.AddItem(new BootstrapContentCatalogsInitialize());
                });
                b.AddItem(new BootstrapCheckAppUpdate());
                b.AddItem(new BootstrapSynchronization());
                b.AddItem(new BootstrapFinishProfile());
                b.AddItem(new BootstrapSanitizeProfile());
                b.AddItem(new BootstrapConsentFlow(_timeHolder, _cancellationToken));
                b.AddItem(new BootstrapNotifyProfileLoaded());
            });
        });
        root.AddStage("boot_group_f", f =>
        {
            f.AddItem(new BootstrapUserAttribution());
            f.AddItem(new BootstrapAdManager());
            f.AddItem(new BootstrapSocial());
        });
        // Managers and texts are made ready before any scene is activated, and the shared scene
        // comes before the initial one. The completion event goes out last, when both are active.
        root.AddSequence("boot_group_g", g =>
        {
            g.AddItem(new BootstrapBuildManagerData());
            g.AddItem(new BootstrapAssetsSyncPoint());
            g.AddItem(new BootstrapSceneActivation(Scene.SharedScene, engineActive: false, _cancellationToken));
            g.AddItem(new BootstrapSceneActivation(InitialScene, engineActive: true, _cancellationToken, GetSceneData));
            g.AddItem(new BootstrapEventDispatch(EventId.BootstrapCompleted));
        });
    });

    private static SceneData GetSceneData() => new SceneData()
        .Add(GameModeInfo.FromName("default"))
        .Add(ChallengeInfo.FromName(ChallengeInfo.Daily))
        .Add(MainMenuViewInfo.AsDefault());

    private void OnFirstBootStrapComplete()
    {
        // Calculate stops the main clock, so it comes before the logging and session work. With
        // 9000 ms in all, 4000 for consent and 500 for the storage check, it gives 4500.
        var (time, consent, network) = (_timeHolder.Calculate(), AppManagers.Profiles.Current.DataConsent, AppCore.Network);
        EngineLog.Info($"Started in {time} ms");
        AppManagers.Analytics.LogEvent(new BootstrapCompletedEvent().Configure(
            consent.Consent.ToString(), (int)consent.ATTAuthorizationStatus, consent.GetAge(), consent.Region, network.IsAvailable, network.LastInternetCheckTimeMS, time));
        AppManagers.Session.StartSession();
        DeviceVersionLogging.AttemptLog();
        FirstCalls.Prepare();
        _loadingScreen.Hide(() => TidyUp().LetGo());
    }

    private static async Task TidyUp()
    {
        // The splash scene goes first, so that the memory clean-up can count in what it held.
        await AppManagers.Scenes.UnloadScene(Scene.Bootstrap);
        MemoryWatch.GiveBack();
        await AppManagers.Profiles.KeepGoodSet();
    }
}
