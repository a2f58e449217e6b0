using System.Diagnostics;
using MAVRO.Analytics.Events;
using MAVRO.App.Bootstrap;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Engine.Device;
using MAVRO.Run.GameModes;
using MAVRO.Screens.Home;
using MAVRO.Screens.Loading;
using MAVRO.Track.Themes;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.App.Scenes;

/// <summary>
/// A journey from one city to another: behind the loading screen the old scene goes and the new one starts. One at a time: the next one ends the one before,
/// and begins when that has come to rest. Whoever asked for a journey gets one answer.
/// </summary>
public sealed class SceneLoading
{
    private CancellationTokenSource? _last, _underWay;

    public static SceneLoading Instance { get; } = new();

    public ListenerList<Action> OnLoadingStarted { get; } = new();
    public ListenerList<Action> OnLoadingFinished { get; } = new();

    /// <summary>From the first moment of the loading screen until the new scene has started.</summary>
    public bool Loading { get; private set; }

    /// <summary>Begins to change the scene, and returns at once.</summary>
    public void LoadScene(Scene scene, LoadingScreenData screenData, SceneData sceneData, Action? onSuccess = null, Action? onFailure = null) =>
        Travel(scene, screenData, sceneData, onSuccess, onFailure).LetGo();

    private async Task Travel(Scene scene, LoadingScreenData screenData, SceneData sceneData, Action? onSuccess, Action? onFailure)
    {
        var journey = new CancellationTokenSource();
        _last?.Cancel();
        (_last, Loading) = (journey, true);
        NativeLoadingScreen.Instance?.ShowWith(screenData);
        while (_underWay != null && journey == _last) await Task.Yield();
        if (journey != _last)
        {
            onFailure.Raise();
            return;
        }

        _underWay = journey;
        var (watch, previousCity) = (Stopwatch.StartNew(), ThemeSystem.Instance.CurrentCity);
        Exception? failure = null;
        try { await new Bootstrapper(Log.Null).Execute(BuildTree(scene, sceneData, journey), journey.Token); }
        catch (Exception e) { failure = e; }
        _underWay = null;
        if (journey != _last) onFailure.Raise(); // overtaken: the next journey has the loading screen
        else if (failure == null)
        {
            Report(watch, previousCity, isSuccess: true);
            MemoryWatch.GiveBack(); // while nothing moves
            Loading = false;
            NativeLoadingScreen.Instance?.Hide();
            OnLoadingFinished.Raise();
            onSuccess.Raise();
        }
        else
        {
            UnloadUi();
            CrashReportWrapper.LogVantorException("SceneLoading Failed", failure);
            onFailure.Raise();
            var challenge = sceneData.Get<ChallengeInfo>();
            var isOnTheWayHome = challenge == null || challenge.HasDefaultChallenge() || sceneData.Get<SceneLoadFailedInfo>() != null;
            if (isOnTheWayHome) OfferAnotherTry(() => LoadScene(scene, screenData, sceneData));
            else await ReturnHome(() => Report(watch, previousCity, isSuccess: false));
        }
    }

    /// <summary>The old scene is gone and the new one isn't there: nothing else can be done.</summary>
    private void OfferAnotherTry(Action again)
    {
        Loading = false;
        NativeLoadingScreen.Instance?.Hide();
        var texts = AppManagers.Localization;
        UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsMessage(
            texts.GetString("ui.errors.header_01"), "", texts.GetString("ui.errors.tryAgain"), showCornerButton: false, UIDialogWindowResult.Positive, _ => again()));
    }

    /// <summary>A journey to a challenge that fails ends at home, with a word about it.</summary>
    private async Task ReturnHome(Action report)
    {
        for (var i = 0; i < 3; i++) await Task.Yield();
        report();
        var data = new SceneData()
            .Add(new SceneLoadFailedInfo(new ChallengeLoadFailedInfo()))
            .Add(GameModeInfo.FromName("default"))
            .Add(ChallengeInfo.FromName(ChallengeInfo.Daily))
            .Add(MainMenuViewInfo.AsDefault());
        LoadScene(Scene.MainRunner, new DefaultLoadingData(), data);
    }

    private static void Report(Stopwatch watch, string? previousCity, bool isSuccess) =>
        AppManagers.Analytics.LogEvent(new CityTravelDataEvent().Configure(watch.ElapsedMilliseconds, ThemeSystem.Instance.CurrentCity, previousCity, isSuccess));

    private static void UnloadUi() => UIManager.Instance!.NavigationManager.ClearAll();

    private BootstrapSequence BuildTree(Scene scene, SceneData data, CancellationTokenSource source) => BootstrapBuilder.BuildSequential(root =>
    {
        root.AddItem(new BootstrapWaitForNativeLoadingTransition());
        root.AddItem(new BootstrapCallback(OnBootstrapStarted));
        root.AddItem(new BootstrapWaitForWorkerQueue());
        root.AddItem(new BootstrapUnloadGameplayScenes());
        root.AddItem(new BootstrapCallback(UnloadUi));
        root.AddItem(new BootstrapSceneLoading(scene));
        root.AddItem(new BootstrapSceneActivation(scene, engineActive: true, source, () => data));
        root.AddItem(new BootstrapUnloadPendingAssets());
        root.AddItem(new BootstrapWaitForWorkerQueue());
    });

    private void OnBootstrapStarted() => OnLoadingStarted.Raise();
}
