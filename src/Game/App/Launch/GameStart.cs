using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend;
using MAVRO.Backend.GameData;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Content.Remote;
using MAVRO.DevTools.Checks;
using MAVRO.DevTools.FakeStore;
using MAVRO.DevTools.Panel;
using MAVRO.DevTools.TestLab;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Device;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Sound;
using MAVRO.Engine.Window;
using MAVRO.Events;
using MAVRO.Platform;
using MAVRO.Platform.Ads;
using MAVRO.Screens.Films;
using MAVRO.Track.Themes;
using MAVRO.Track.World;
using MAVRO.UI.Root;

namespace MAVRO.App.Launch;

/// <summary>The game on a stage: what the device gives, and the first scene. A window, a test or a scripted run then lets the frames pass.</summary>
public sealed class GameStart : IDisposable
{
    /// <summary>What the home screen waits for, roughly in the order of need. One that is missing here is only read later.</summary>
    private static readonly string[] _neededSoon =
        ["scenes/bootstrap", "scenes/sharedscene", "scenes/mainrunner", "ui/native_loading_screen", "views/ui_main_menu_view", "views/ui_new_high_score_view", "routes/default_route_config"];

    /// <summary>Where one may go from there: read while the player looks around.</summary>
    private static readonly string[] _neededLater =
    [
        "views/ui_characters_popup_view", "views/ui_store_view", "views/ui_missions_view", "views/ui_end_run_view", "views/ui_pause_view",
        "views/ui_season_hunt_view", "views/ui_top_run_and_leaderboards_view", "views/ui_settings_view", "views/ui_mailbox_view", "views/ui_boosts_view"
    ];

    /// <summary>Stands before everything else, so it is read first.</summary>
    private const string FirstPicture = "pictures/scenes/loading.png";

    /// <summary>A preference: the city that the last start brought. Most likely the next one does, too, and the game data that tell come late.</summary>
    private const string HomeKey = "homeContent";

    /// <summary>A frame of less than this, in seconds, has only waited: for the disk, for the backend, for other threads.</summary>
    private const double Idle = 0.001;

    /// <summary>The largest things of the home screen. Reading them ahead is not enough: putting them together takes the main thread a while.</summary>
    private readonly Queue<string> _toBuild = new(["routes/default_route_config", "views/ui_main_menu_view"]);
    private readonly ReportedLogSink _log = new(EngineLog.Sink);
    private long _frameStart;

    /// <param name="open">Opens the window on the stage, if there is to be one. Content is read meanwhile.</param>
    public GameStart(LaunchOptions options, Func<Stage, GameWindow>? open = null)
    {
        EngineLog.Sink = _log;
        EventProvider.Ui_MainMenuShown.AddListener(ReadMore);
        EventProvider.State_GameEndedRun.AddListener(EndRehearsal);
        GameDataManager.Instance.OnPostGameDataProcessed.Add(ExpectHome);
        if (options.Size is var (width, height)) Stage.Part<Screen>().Resize(width, height);
        var reading = Task.Run(BeginReading);
        Window = open?.Invoke(Stage);
        reading.GetAwaiter().GetResult();
        Window?.PrepareBeside(GameContent.Library.Get<Sprite>(FirstPicture));
        Stage.Join(FrameStep.Input, BeginFrame);
        Stage.Join(FrameStep.EndOfFrame, BuildAhead);
        GameContent.AddFonts(Stage);
        Layers.Connect(Stage);
        Stage.Part<Preferences>().Open(Path.Combine(AppFolders.Persistent, "preferences.json"));
        GameContent.Library.ReadAhead(Stage.Part<Preferences>().GetText(HomeKey));
        Stage.Part<WebLinks>().Launch = options.Link;
        Stage.Part<PlatformServices>().Open(AppFolders.Persistent);
        if (Stage.Part<PlatformServices>().Ads is LocalAds ads) ads.House = new FilmHouse();
        DebugIAPPurchasesImplementation.OpenIfWanted();
        BuiltInBackend.Start(Stage.Part<PlatformServices>().Store);
        AppManagers.Scenes.AddBuildInScene(Scene.Bootstrap, GameContent.Library.Get<SceneObject>("scenes/bootstrap").Copy());
    }

    public Stage Stage { get; } = new();

    /// <summary>The window, if there is one. It goes with the game.</summary>
    public GameWindow? Window { get; }

    /// <summary>Until the player closes the window.</summary>
    /// <param name="watch">Gets both before the first frame.</param>
    public static void Play(LaunchOptions options, Action<Stage, GameWindow>? watch = null)
    {
        if (options.Language is { } code) Speak(code);
        FolderOwner.Become(AppFolders.Persistent);
        ClosedFolder.WaitUntilOpen(options);
        bool isRestarted;
        try
        {
            using var folder = new PlayersFolder(AppFolders.Persistent);
            Rehearsal.Begin();
            isRestarted = Run(options, watch);
            Rehearsal.End();
        }
        catch (FolderInUseException) when (options.Link.Length > 0)
        {
            LinkSlot.Leave(AppFolders.Persistent, options.Link);
            return;
        }
        if (isRestarted) StartAgain(); // only now is the folder free
    }

    private static void Speak(string code)
    {
        var culture = AppLanguage.GetCultureInfo(AppLanguage.Sanitize(code))
            ?? throw new FormatException($"--language: the game doesn't speak '{code}', only {string.Join(", ", AppLanguage.AvailableLanguages)}.");
        LocalizationPrefs.Asked = culture;
        CultureInfo.CurrentUICulture = culture;
    }

    public void Dispose()
    {
        EventProvider.Ui_MainMenuShown.RemoveListener(ReadMore);
        EventProvider.State_GameEndedRun.RemoveListener(EndRehearsal);
        GameDataManager.Instance.OnPostGameDataProcessed.Remove(ExpectHome);
        Window?.Dispose();
        Stage.Dispose();
        if (EngineLog.Sink == _log) EngineLog.Sink = _log.Inner;
    }

    private void BeginFrame() => _frameStart = Stopwatch.GetTimestamp();

    /// <summary>While the start waits for answers there is time for what comes next.</summary>
    private void BuildAhead()
    {
        if (!Stage.IsLoading) return;
        if (Stopwatch.GetElapsedTime(_frameStart).TotalSeconds > Idle || !_toBuild.TryDequeue(out var id)) return;
        try { GameContent.Library.Get<EngineObject>(id); }
        catch (ContentException) { } // whoever needs it is told
    }

    private void ExpectHome()
    {
        if (!Stage.IsLoading) return;
        var city = ThemeSystem.Instance.HomeContent;
        GameContent.Library.ReadAhead(city);
        _toBuild.Enqueue(city);
        if (Stage.Part<Preferences>().GetText(HomeKey) != city) Stage.Part<Preferences>().Set(HomeKey, city);
    }

    private static void EndRehearsal()
    {
        EventProvider.State_GameEndedRun.RemoveListener(EndRehearsal);
        Rehearsal.End();
    }

    private static void BeginReading()
    {
        var library = GameContent.Library; // from now on its folder is known
        DownloadedContent.Instance.LayOver(library);
        library.ReadAhead(FirstPicture);
        foreach (var id in _neededSoon) library.ReadAhead(id);
    }

    private static void ReadMore()
    {
        EventProvider.Ui_MainMenuShown.RemoveListener(ReadMore);
        Task.Run(DownloadedContent.Instance.Prove).LetGo();
        foreach (var id in _neededLater) GameContent.Library.ReadAhead(id);
    }

    /// <summary>As it was started: by itself, or by the runtime, which has to be told what to run.</summary>
    private static void StartAgain()
    {
        var (program, typed) = (Environment.ProcessPath!, Environment.GetCommandLineArgs());
        Process.Start(program, Path.GetFileNameWithoutExtension(program) == "dotnet" ? typed : typed[1..]);
    }

    /// <summary>Ctrl+C, a terminal that goes, a machine that shuts down: progress is saved, as if the window had been closed. Whoever can't wait asks once more.</summary>
    private static PosixSignalRegistration CloseOn(PosixSignal signal, GameWindow window)
    {
        var isAsked = false;
        return PosixSignalRegistration.Create(signal, context =>
        {
            (context.Cancel, isAsked) = (!isAsked, true);
            window.Close();
        });
    }

    /// <returns>Whether the game is to start anew.</returns>
    private static bool Run(LaunchOptions options, Action<Stage, GameWindow>? watch)
    {
        var isRestarted = false;
        using var game = new GameStart(options, stage => new(stage, new()
        {
            Title = "Vantor",
            Ground = new(0.44f, 0.73f, 0.96f), // the sky of the first picture
            Width = options.Size?.Width ?? 540,
            Height = options.Size?.Height ?? 960,
            MemoryFile = options.Size == null ? Path.Combine(AppFolders.Persistent, "window.json") : null,
            Offscreen = options.Offscreen,
            FixedClock = options.FixedClock,
            Undrawn = options.Undrawn,
        }));
        var window = game.Window!;
        using var sound = SoundDevice.Open(game.Stage, out var silence);
        if (silence.Length > 0) EngineLog.Warning($"There is no sound: {silence}");
        using var authors = options.Offscreen ? null : GameContent.Watch(game.Stage);
        if (authors != null) AuthorsHelp.Follow(authors);
        if (options.Scenario != null) TestlabLaunch.Begin(game.Stage, window, options);
        if (options.Developer) DeveloperDoor.Build();
        using var links = new LinkSlot(AppFolders.Persistent, game.Stage, window.ComeToFront);
        using var interrupted = CloseOn(PosixSignal.SIGINT, window);
        using var abandoned = CloseOn(PosixSignal.SIGHUP, window);
        using var shutDown = CloseOn(PosixSignal.SIGTERM, window);
        watch?.Invoke(game.Stage, window);
        AndroidBackHandler.Quit = window.Close;
        AppLifeCycle.Restart = () =>
        {
            isRestarted = true;
            window.Close();
        };
        window.Run();
        return isRestarted;
    }
}
