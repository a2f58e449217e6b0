using System.Diagnostics;
using MAVRO.App.Launch;
using MAVRO.Base.Chance;
using MAVRO.Base.Configuration;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.Engine.Window;

namespace MAVRO.DevTools.TestLab;

/// <summary>What was asked of a scripted run, and what it needs of the window.</summary>
public sealed record TestlabLaunch
{
    /// <summary>The same city lies ahead in every scripted run, unless another seed is told.</summary>
    public const int DefaultSeed = 7;

    private readonly Stopwatch _since = Stopwatch.StartNew();

    /// <summary>None in a game that somebody plays.</summary>
    public static TestlabLaunch? Current { get; private set; }

    /// <summary>The place in the list of scenarios, counted from 1.</summary>
    public int Scenario { get; init; }
    public string? Results { get; init; }
    public string? Pictures { get; init; }
    public int Runs { get; init; }
    public Action Quit { get; init; } = () => { };
    public TestlabLog Log { get; init; } = new(EngineLog.Sink);

    /// <summary>To whoever waits at the terminal.</summary>
    public void Tell(string news) => Console.WriteLine($"{_since.Elapsed:mm\\:ss} {news}");

    /// <summary>
    /// A scripted run may empty the folder it plays in and change the best score: it never gets the player's own.
    /// Must come before anything of the game reads a file.
    /// </summary>
    /// <returns>A folder to be deleted afterwards, if none was named.</returns>
    public static string? ChooseFolder(LaunchOptions options)
    {
        if (options.Data == null)
        {
            AppFolders.Persistent = Directory.CreateTempSubdirectory("vantor-scenario-").FullName;
            return AppFolders.Persistent;
        }
        var (wanted, own) = (Path.TrimEndingDirectorySeparator(options.Data), Path.TrimEndingDirectorySeparator(AppFolders.Persistent));
        if (wanted.Equals(own, StringComparison.OrdinalIgnoreCase))
            throw new FormatException("--data: a scenario needs a folder of its own, not the one of your progress.");
        Directory.CreateDirectory(options.Data);
        AppFolders.Persistent = options.Data;
        return null;
    }

    /// <summary>Puts the runner of scenarios onto the stage. It closes the window in the end.</summary>
    public static void Begin(Stage stage, GameWindow window, LaunchOptions options)
    {
        var log = new TestlabLog(EngineLog.Sink);
        EngineLog.Sink = log;
        stage.Failed = (owner, e) => EngineLog.Exception(new InvalidOperationException($"{owner} failed.", e));
        EngineRandomGen.Reseed(options.Seed ?? DefaultSeed);
        if (options.Pictures != null) Directory.CreateDirectory(options.Pictures);
        Current = new()
        {
            Scenario = IndexOf(options.Scenario!),
            Results = options.Results,
            Pictures = options.Pictures,
            Runs = options.Runs,
            Quit = window.Close,
            Log = log,
        };
        GameContent.Library.Get<SceneObject>("scenes/testlab").Copy(stage.Root);
    }

    private static int IndexOf(string typed)
    {
        var known = Settings.Fetch<TestlabSettings>().Scenarios ?? [];
        var index = known.FindIndex(scenario =>
            typed.Equals(scenario.Label, StringComparison.OrdinalIgnoreCase) || typed.Equals(scenario.Name, StringComparison.OrdinalIgnoreCase));
        return index >= 0 ? index + 1 : throw new FormatException($"There is no scenario '{typed}', only {string.Join(", ", known.Select(scenario => scenario.Label))}.");
    }
}
