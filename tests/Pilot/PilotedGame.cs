using System.Diagnostics;
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Launch;
using MAVRO.App.Scenes;
using MAVRO.Base.Chance;
using MAVRO.Base.Files;
using MAVRO.Base.Work;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Input;
using MAVRO.Platform.Overlay;
using MAVRO.Screens.Consent;
using MAVRO.UI.Root;

namespace MAVRO.Pilot;

/// <summary>
/// The whole game without a window, played by a script: <c>scripts/pilot /tmp/me "home; run; wait 2; press Left; state; picture run.png"</c>.
/// </summary>
public sealed partial class PilotedGame : IDisposable
{
    public const string Help = """
        scripts/pilot /tmp/me "home; run; wait 2; press Left; picture run.png"
        plays the game without a window, as fast as it can. The folder keeps the progress. The most useful orders, the others are in tests/Pilot:

        to begin     home (always), clock 2027-01-04T19:00 (before it), size 1600x900, seed 3, speak de
                     veteran (has some of everything), taught (knows how to run), coins 20000, own Keys 9, runs 5, courier petra.glacier, board oar
        menus        open ui_missions_view, album petra.default, keys Down Down Enter, tap Run, touch 270 800, scroll 300, back ui_main_menu_view
                     walk ui_store_view (what keys never reach, or choose out of sight; alone: on every screen)
        runs         run, press Up, play 20 (by itself), charm (nothing ends it any more), clear (the street ahead), grant powers/magnet#Level0
                     put track/things/hurdle 0 110 (in the middle lane, so far ahead), ride FOLDER/NAME 100 2000 (a picture every 100 units)
        missions     unfinished, missions (one of each kind), feed Jump OnRightLane: press Up, wait 1 (until it is done), count, counted
        to look      picture a.png, strip FOLDER/NAME 1 (twelve a second), moves a.png 0.9, state, purse, today
        to hear      listen (writes each sound as it begins), sound run.wav 60 (it plays by itself)
        """;

    private const float FrameTime = 1 / 60f;

    /// <summary>So much sliced work is done in a frame, however long it takes: a script goes the same way on every machine.</summary>
    private const int StepsPerFrame = 20;

    private static readonly TimeSpan _longest = TimeSpan.FromMinutes(1);

    private readonly PlayersFolder _folder;
    private readonly GameStart _game;
    private readonly HashSet<string> _failures = [];
    private int? _seed;

    public PilotedGame(string home)
    {
        _folder = new(home);
        AppFolders.Persistent = home;
        FrameBudget.StepsPerFrame = StepsPerFrame;
        _game = new(LaunchOptions.Parse(["--size", "540x960"]));
        _game.Stage.Failed = (owner, e) =>
        {
            if (!_failures.Add(e.ToString())) return;
            Console.WriteLine($"failed: {owner}: {e}");
            if (_monkey != null) Console.WriteLine($"after: {_monkey.Story}");
        };
    }

    private InputEvents Input => _game.Stage.Part<InputEvents>();
    private static string CurrentView => UIManager.Instance?.NavigationManager.CurrentViewId ?? "";
    private static bool IsStreetReady => AppManagers.Scenes.GetScene<MainRunnerSceneContext>() is { StateMachine: not null, IsActivated: true };

    public void Dispose()
    {
        _game.Dispose();
        _folder.Dispose();
    }

    public void Play(string script)
    {
        foreach (var line in script.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (!Try(line)) return;
    }

    /// <returns>Whether it goes on. Whoever wrote the order can mend it, and is told in a line; what the game itself stumbles over shows where.</returns>
    private bool Try(string line)
    {
        try
        {
            Do(line.Split(' ', 2, StringSplitOptions.TrimEntries));
            return true;
        }
        catch (Exception e) when (e is ContentException || IsOurs(e))
        {
            Console.Error.WriteLine($"{line}: {e switch
            {
                IndexOutOfRangeException => "something is missing behind it.",
                NullReferenceException => "there is no such thing, or not yet. Does 'home' come first?",
                _ => e.Message.ReplaceLineEndings(" "),
            }}");
            Environment.ExitCode = 2;
            return false;
        }
    }

    /// <summary>It comes from an order, not from the game: the first of our types on its way is one of the pilot's.</summary>
    private static bool IsOurs(Exception e)
    {
        var types = new StackTrace(e).GetFrames().Select(frame => frame.GetMethod()?.DeclaringType);
        var thrower = types.FirstOrDefault(type => type?.FullName?.StartsWith(nameof(MAVRO), StringComparison.Ordinal) == true);
        return thrower?.Assembly == typeof(PilotedGame).Assembly;
    }

    private void Do(string[] order)
    {
        switch (order[0])
        {
            case "home":
                Until(() => CloseCards() && ConsentAnswers.Give(_game.Stage.Root) && IsStreetReady);
                Seed(); // how many frames that took was the machine's choice
                break;
            case "seed": // from now on, and again from home on, chance goes the same way
                _seed = Whole(order[1]);
                Seed();
                break;
            case "wait": Pass(Number(order[1])); break;
            case "real": Until(RealTime(order[1])); break;
            case "quit": // as the window does it
                _game.Stage.Focus(false);
                _game.Stage.Quit();
                break;
            default:
                var isKnown = DoHands(order) || DoPossessions(order) || DoDays(order) || DoRuns(order)
                    || DoMissions(order) || DoPictures(order) || DoDevices(order) || DoChecks(order);
                if (!isKnown) throw new ArgumentException($"The pilot doesn't know '{order[0]}'. Alone, scripts/pilot lists the orders.");
                break;
        }
    }

    private static int Whole(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private void Seed()
    {
        if (_seed is not { } seed) return;
        EngineRandomGen.Reseed(seed);
        MavroRandomContainer.Instance.Random.SetGenerator(MavroRandom.MakeRandomGen((uint)seed));
    }

    /// <summary>What is said before there are any screens.</summary>
    private bool CloseCards()
    {
        if (_game.Stage.Part<LocalOverlay>().Card is not { } card) return true;
        Console.WriteLine($"card {card.Title.Text} {card.Text.Text}");
        card.Press(0);
        return false;
    }

    private static Func<bool> RealTime(string seconds)
    {
        var end = DateTime.UtcNow.AddSeconds(Number(seconds));
        return () => DateTime.UtcNow >= end;
    }

    private void Pass(float seconds)
    {
        for (var time = 0f; time < seconds; time += FrameTime) _game.Stage.RunFrame(FrameTime);
    }

    /// <summary>Files and services take their own time, however many frames pass meanwhile.</summary>
    private void Until(Func<bool> reached)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; !reached(); i++)
        {
            if (i > 60 * 60 && Stopwatch.GetElapsedTime(start) > _longest)
                throw new System.TimeoutException($"The game never got there; it shows '{CurrentView}'.");
            _game.Stage.RunFrame(FrameTime);
            Thread.Sleep(1);
        }
    }
}
