/*
 * Starts the game offscreen with a fixed clock, drives it frame by frame and yields what it
 * measures. The rows are made lazily: the game moves on only while a caller takes them, and is
 * disposed when the caller is done. Until runs frames up to a condition, while Pass also lets the
 * scripted player act and keeps that out of the profile. The runs share one profile, which each
 * Play begins anew, so the rows of a run have to be taken before the next. AppFolders holds for
 * the whole process, so one game should end before another begins.
 */
using System.Diagnostics;
using System.Globalization;
using System.Runtime;
using MAVRO.App;
using MAVRO.App.Launch;
using MAVRO.App.Scenes;
using MAVRO.App.State;
using MAVRO.Base.Chance;
using MAVRO.Base.Configuration;
using MAVRO.Base.Files;
using MAVRO.Base.Pools;
using MAVRO.Base.Work;
using MAVRO.DevTools.TestLab;
using MAVRO.Engine.Input;
using MAVRO.Engine.Window;
using MAVRO.Events;
using MAVRO.Screens.Consent;
using MAVRO.Track.Themes;

namespace MAVRO.Bench;

/// <summary>The whole game in an unseen window: from the start to the home screen, and two runs that play themselves. The same city every time. With BENCH_STEPS=1 it tells of each step of its frames.</summary>
public sealed partial class GameRows : IDisposable
{
    /// <summary>
    /// At 60 frames a second, Settling is five seconds and a run of Frames nearly three minutes.
    /// </summary>
    private const int Settling = 300, Frames = 10_000;

    /// <summary>
    /// A field initializer runs before the constructor's body, so the folder is in place before
    /// GameStart is made. Each game gets a new, empty one, and Dispose deletes it.
    /// </summary>
    private readonly string _home = AppFolders.Persistent = Directory.CreateTempSubdirectory("vantor-bench-").FullName;
    private readonly GameStart _game;
    private readonly GameWindow _window;
    private readonly FrameProfile _profile;
    private ScriptedPlayer? _player;
    /// <summary>
    /// The key that is down now; the next frame of Pass lets it go.
    /// </summary>
    private Key? _pressed;

    private GameRows()
    {
        AppFolders.Temporary = Path.Combine(Path.GetTempPath(), "vantor-bench"); // a player's first start is slower, and so is that of the bench
        Rehearsal.Begin();
        // Seeded before the game is made, so that what it draws at its start is repeated as well.
        EngineRandomGen.Reseed(TestlabLaunch.DefaultSeed);
        _game = new(LaunchOptions.Parse([]), stage => new(stage, new() { Width = 225, Height = 400, Offscreen = true, FixedClock = true }));
        _window = _game.Window!;
        Settings.Fetch<ThemeSettings>().BuiltInCityID = "galewick";
        _game.Stage.Join(FrameStep.Clock, HandOver); // within the frame, so that it is measured
        _profile = new(_game.Stage);
    }

    public static IEnumerable<Row> Measure()
    {
        using var game = new GameRows();
        foreach (var row in game.Start().Concat(game.Run())) yield return row;
    }

    /// <summary>Only the way home, in a few seconds: for who works on it.</summary>
    public static IEnumerable<Row> MeasureStart()
    {
        using var game = new GameRows();
        foreach (var row in game.ComeHome()) yield return row;
        if (TellsSteps) game._profile.Print();
    }

    public void Dispose()
    {
        // The game goes first, while its folder is still there.
        _game.Dispose();
        Directory.Delete(_home, recursive: true);
    }

    /// <summary>
    /// Counts from the start of the process, runtime included, so it tells the start of a game only
    /// for the first one in a process.
    /// </summary>
    private static double SinceStart => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
    private static double Megabytes => Process.GetCurrentProcess().WorkingSet64 / 1e6;

    /// <summary>Without the pages of libraries, which programs share and the system may drop.</summary>
    private static double OwnMegabytes
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return Megabytes;
            // The two lines are in kB of 1024 bytes and are added up: 300,000 kB come out as 307.2
            // MB. Other systems give the whole working set, so their numbers do not compare with
            // these.
            var lines = File.ReadLines("/proc/self/status").Where(line => line.StartsWith("RssAnon:") || line.StartsWith("RssShmem:"));
            return lines.Sum(line => double.Parse(line.Split(':')[1].Replace("kB", ""), CultureInfo.InvariantCulture)) * 1024 / 1e6;
        }
    }

    private IEnumerable<Row> Start() => ComeHome().Concat(SettleIn());

    private IEnumerable<Row> ComeHome()
    {
        _profile.Begin();
        Until(() => _window.WasDrawn);
        yield return new("Start to the first picture", SinceStart, "s");
        // Asked before every frame, so questions are answered as they turn up. The scene is looked
        // at only once Give has returned true.
        Until(() => ConsentAnswers.Give(_game.Stage.Root) && AppManagers.Scenes.GetScene<MainRunnerSceneContext>() is { StateMachine: not null, IsActivated: true });
        yield return new("Start to the home screen", SinceStart, "s", 3);
        yield return new("  frames until there", _profile.Frames, "");
        yield return new("  processor time of the main thread", FrameProfile.ThreadMilliseconds / 1e3, "s");
        yield return new("  processor time of all threads", Environment.CpuUsage.TotalTime.TotalSeconds, "s");
        yield return new("    of it for compiling", JitInfo.GetCompilationTime().TotalSeconds, "s");
    }

    private IEnumerable<Row> SettleIn()
    {
        // A queue that does not exist counts as idle, too.
        Until(() => WorkerQueue.Instance is not { HasQueuedWork: true } && !PoolRegistry.Working);
        Pass(60);
        yield return new("  draw calls there", _window.DrawCalls, "", 60);
        MemoryShares.Print("at home");
        // A fixed date, so that the profile gets the same value whenever the bench runs.
        AppManagers.Profiles.Current.Tutorial.SkipTutorialOverride(new DateTime(2026, 1, 1));
    }

    private IEnumerable<Row> Run()
    {
        // Time of the game's clock, not of the wall: a slow machine does not make this row longer.
        var start = _game.Stage.Clock.Time;
        EventProvider.State_PlayerStartedRun.DispatchEvent();
        Until(() => State == RunnerStates.Playing);
        yield return new("Play to running", _game.Stage.Clock.Time - start, "s");

        var calls = 0;
        // Play passes one frame for each step of this loop, so the draw calls read here are those
        // of the frame just drawn.
        foreach (var _ in Play()) calls = Math.Max(calls, _window.DrawCalls);
        yield return new("The first run, from its first frame", _profile.Frames, "");
        yield return new("  a frame without drawing, median", _profile.Work(0.5), "ms", 1);
        yield return new("  a frame without drawing, 99th percentile", _profile.Work(0.99), "ms", 2);
        yield return new("  a frame without drawing, longest", _profile.Work(1), "ms");
        yield return new("  its drawing with what the driver does, median", _profile.Drawing(0.5), "ms");
        yield return new("  its drawing with what the driver does, 99th percentile", _profile.Drawing(0.99), "ms");
        yield return new("  compiling, in all these frames", _profile.Compiling, "ms");
        yield return new("  draw calls, most", calls, "", 150);
        foreach (var row in Garbage(mostOthers: null)) yield return row;
        MemoryShares.Print("after a run");
        yield return new("  memory of its own", OwnMegabytes, "MB", 400);
        yield return new("  with shared libraries", Megabytes, "MB");
        foreach (var row in RunAgain()) yield return row;
        MemoryShares.Print("after another");
        yield return new("  memory of its own, after the screens between", OwnMegabytes, "MB", 400);
    }

    /// <summary>
    /// Asks first, so a condition already met costs no frame. There is no limit, so it has to be
    /// one that the game reaches by itself. The scripted player rests meanwhile, and while the
    /// profile runs, the cost of asking is booked to the next frame.
    /// </summary>
    private void Until(Func<bool> reached)
    {
        while (!reached()) _window.RunFrame();
    }

    private void Pass(int frames)
    {
        for (; frames > 0; frames--)
        {
            // Let go before the player looks again, so a press made in one look lasts for one
            // frame of Pass.
            if (_pressed is { } key) _game.Stage.Part<InputEvents>().Send(new KeyEvent(key, IsDown: false));
            _pressed = null;
            _player?.Look(1 / 60f);
            // After the key events and the look, so that the cost of the scripted player stays out
            // of the frame.
            _profile.BeginFrame();
            _window.RunFrame();
        }
    }

    /// <summary>
    /// Remembers one key only, so the player may press one a look: after a second, the first would
    /// not be let go.
    /// </summary>
    private void Press(Key key)
    {
        _pressed = key;
        _game.Stage.Part<InputEvents>().Send(new KeyEvent(key, IsDown: true));
    }
}
