using System.Diagnostics;
using MAVRO.Accounts.Privacy;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Base.Pools;
using MAVRO.Base.Work;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Screens.Consent;
using MAVRO.Track.Themes;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.DevTools.TestLab;

/// <summary>
/// A scripted use of the whole program, with what it takes: samples of time and frames, waits for scenes and screens, and what a player would do.
/// Waits never give up: whoever started the program ends it.
/// </summary>
public abstract partial class TestLabAbstractScenario : Component
{
    /// <summary>In seconds of the game.</summary>
    private const double BetweenLooks = 20;

    private readonly Dictionary<string, Stopwatch> _stopwatches = [];
    private readonly Dictionary<string, FrameWatch> _frameWatches = [];
    private readonly List<FrameWatch> _frameWatchesList = new(10);
    private double _nextLook = BetweenLooks;
    private TestLabScenarioResults _scenarioResults = new();

    /// <summary>What the settings call it.</summary>
    public abstract string Key { get; }

    protected static TestlabLaunch Launch => TestlabLaunch.Current ?? new();
    protected static NavigationManager? Navigation => UIManager.Instance?.NavigationManager;

    public async Task Execute(TestLabScenarioResults results, CancellationToken token)
    {
        _scenarioResults = results;
        _stopwatches.Clear();
        _frameWatches.Clear();
        _frameWatchesList.Clear();
        await OnExecute(token);
        AddStat("exceptions", Launch.Log.Exceptions);
    }

    protected abstract Task OnExecute(CancellationToken token);

    protected override void OnUpdate()
    {
        foreach (var watch in _frameWatchesList) watch.OnFrame(Stage.Current.Clock.Delta);
        Steer(Stage.Current.Clock.Delta);
        if (Stage.Current.Clock.UnscaledTime < _nextLook) return;
        _nextLook += BetweenLooks;
        KeepPicture("now"); // for who has to end a wait
    }

    protected void AddStat(string key, long value) => _scenarioResults.AddStat(key, value);
    protected void TrackMarker(string key) => _scenarioResults.AddEvent(key);
    protected void BeginSample(string key) => _stopwatches.Add(key, Stopwatch.StartNew());
    protected void EndSample(string key) => AddStat(key, _stopwatches.Remove(key, out var watch) ? watch.ElapsedMilliseconds : -1);

    protected void BeginAverageFPSSample(string key)
    {
        var watch = new FrameWatch();
        _frameWatches.Add(key, watch);
        _frameWatchesList.Add(watch);
        watch.Start();
    }

    protected void EndAverageFPSSample(string key)
    {
        if (_frameWatches.Remove(key, out var watch))
        {
            _frameWatchesList.Remove(watch);
            watch.Stop();
        }
        AddStat(key + "_avg_fps", watch?.AverageFPS ?? -1);
        AddStat(key + "_min_fps", watch?.MinFPS ?? -1);
        AddStat(key + "_max_fps", watch?.MaxFPS ?? -1);
    }

    /// <summary>What must still be there after a restart.</summary>
    protected void TellPossessions()
    {
        var profile = AppManagers.Profiles.Current;
        foreach (var type in Enum.GetValues<CurrencyType>())
            if (profile.Wallet.HasCurrency(type)) AddStat("owns_" + type, profile.Wallet.GetCurrency(type));
        AddStat("best_score", profile.Stats.Highscore);
    }

    /// <summary>How long each journey takes from now on.</summary>
    protected void SampleTravelToCity()
    {
        ThemeSystem.Instance.OnSequenceStarted.Add(city => BeginSample("travel_to_city_time_" + city));
        ThemeSystem.Instance.OnThemeLoaded.Add(city =>
        {
            TrackMarker("loaded_city_" + city);
            EndSample("travel_to_city_time_" + city);
        });
    }

    /// <summary>What the start tells of itself, from now on.</summary>
    protected void SampleAnalyticsEvents() => AppManagers.Analytics.OnEvent.Add(data =>
    {
        if (data.MarkerInAutomatedTest) _scenarioResults.AddAnalyticsEvent(data);
    });

    /// <summary>The player got so far: the terminal tells it, and a picture shows it.</summary>
    protected static void TakePicture(string name)
    {
        Launch.Tell(name.Replace('_', ' '));
        KeepPicture(name);
    }

    /// <summary>Writes a picture, where pictures are wanted.</summary>
    private static void KeepPicture(string name)
    {
        if (Launch.Pictures is { } folder) Stage.Current.Part<Screen>().TakePicture(Path.Combine(folder, name + ".png"), 1);
    }

    /// <summary>On the clock of the game, which may be faster than that on the wall.</summary>
    protected static async Task Pause(float seconds, CancellationToken token)
    {
        for (var end = Stage.Current.Clock.UnscaledTime + seconds; Stage.Current.Clock.UnscaledTime < end;) await NextFrame(token);
    }

    protected static async Task NextFrame(CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        await Task.Yield();
    }

    protected static async Task ProfileReady(CancellationToken token)
    {
        do await NextFrame(token);
        while (AppManagers.Profiles.Current == null);
    }

    protected static async Task<T> SliceShown<T>(CancellationToken token) where T : Slice
    {
        var found = Find<T>();
        while (found == null || Navigation is not { IsReadyForNavigation: true })
        {
            await NextFrame(token);
            found = Find<T>();
        }
        await NextFrame(token);
        return found;
    }

    protected static T? Find<T>() where T : Slice
    {
        if (Navigation is not { } navigation) return null;
        foreach (var slice in navigation.SliceManager.ActiveSlices)
            if (slice is T found) return found;
        return null;
    }

    /// <summary>An adult who agrees, and who has learnt to run.</summary>
    protected static void SetConsentData()
    {
        AppManagers.DataProtection.SetUserAge(30);
        AppManagers.DataProtection.SetConsent(ConsentStatus.Given);
        AppManagers.Profiles.Current.Tutorial.SkipTutorialOverride(AppCore.Time.ClientTime);
    }

    protected async Task WaitForBootstrapAndMainMenu(CancellationToken token)
    {
        SampleAnalyticsEvents();
        BeginSample("start_to_home");
        await ProfileReady(token);
        SetConsentData();
        while (!ConsentAnswers.Give(Stage.Current.Root) || !IsStreetThere()) await NextFrame(token);
        await HomeShown(token); // a gift may have come over it
        EndSample("start_to_home");
        await TrackLaid(token);
        await Pause(1, token); // the curtain rises
        TakePicture("home");
    }

    /// <summary>Everything made ahead for the next run is there.</summary>
    protected static async Task TrackLaid(CancellationToken token)
    {
        while (WorkerQueue.Instance is { HasQueuedWork: true } || PoolRegistry.Working) await NextFrame(token);
    }

    private static bool IsStreetThere() =>
        AppManagers.Scenes.GetScene<MainRunnerSceneContext>() is { StateMachine: not null, IsActivated: true };
}
