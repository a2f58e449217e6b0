/*
 * Plays whole scenarios of the game in a process of its own and judges them by the figures it
 * leaves behind. Play starts the program, waits for its end and turns its results file into a
 * dictionary; Check runs a Python script, whose exit code decides. xUnit makes a new instance for
 * each test case, so the cases share neither results nor player data.
 */
using System.Diagnostics;
using MAVRO.Base.Json;
using MAVRO.DevTools.TestLab;

namespace MAVRO.Game.Tests.App;

public sealed class ScenarioTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("vantor-scenario-").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    /// <summary>No exception in the log, no lost coin, no growing memory. And with what such runs bring, prices and missions keep their promises.</summary>
    [FactWith("python3"), Trait("Length", "Long")]
    public void TwoHundredRunsInARowLoseNothingAndPileNothingUp()
    {
        const int Runs = 200, Settled = 20;
        var (stats, file) = Play("soak", "--runs", $"{Runs}", "--undrawn");
        Assert.Equal(0, stats["exceptions"]);
        var found = Enumerable.Range(1, Runs).Sum(run => stats[$"{run}_coins"]);
        Assert.True(found > 0);
        // Coins must balance exactly: 100 at the start, 900 found and 50 from elsewhere must end
        // as 1050, so a coin too many fails like a coin too few.
        Assert.Equal(stats["purse_at_start"] + found + stats["coins_from_elsewhere"], stats["purse_at_end"]);
        // Growth up to run 20 is allowed; after that a tenth more is the limit, so 500 at run 20
        // allows 550 at run 200.
        Assert.InRange(stats[$"{Runs}_memory"], 0, stats[$"{Settled}_memory"] * 1.1);

        Check("economy.py", file);
    }

    /// <summary>Every day of ten years has its event, its word, its season and its post, and nothing is worth more than it may be.</summary>
    [FactWith("python3"), Trait("Length", "Long")]
    public void TheYearsAheadAreFull() => Check("check.py", "--plant");

    [Theory, Trait("Length", "Long")]
    [InlineData("travel", "arrived")]
    [InlineData("advert", "watched")]
    public void AScriptedPlayerGetsThere(string scenario, string proof) => Assert.Equal(1, Play(scenario).Stats[proof]);

    private static string Root
    {
        get
        {
            var folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "Vantor.slnx"))) folder = Path.GetDirectoryName(folder)!;
            return folder;
        }
    }

    private static void Check(string script, string argument)
    {
        using var check = Process.Start(new ProcessStartInfo("python3", [Path.Combine(Root, "scripts", script), argument]) { RedirectStandardOutput = true })!;
        // Read to the end before waiting: a script that fills the pipe would otherwise block, and
        // the wait with it.
        var report = check.StandardOutput.ReadToEnd();
        check.WaitForExit();
        Assert.True(check.ExitCode == 0, report);
    }

    private (Dictionary<string, long> Stats, string File) Play(string scenario, params string[] more)
    {
        var file = Path.Combine(_home, "results.json");
        string[] arguments =
        [
            typeof(Program).Assembly.Location, "--scenario", scenario, "--results", file, "--data", Path.Combine(_home, "data"),
            "--size", "135x240", "--offscreen", "--fixed-clock", .. more
        ];
        using var game = Process.Start("dotnet", arguments);
        if (!game.WaitForExit(TimeSpan.FromMinutes(30)))
        {
            game.Kill();
            Assert.Fail("The game never came to an end.");
        }
        Assert.Equal(0, game.ExitCode);
        // A name may be reported more than once, which ToDictionary alone would refuse; the lookup
        // groups them and the last value counts.
        var results = JsonApi.Deserialize<TestLabScenarioResults>(File.ReadAllText(file))!.LoadingStats.ToLookup(entry => entry.Name, entry => entry.Value);
        return (results.ToDictionary(entries => entries.Key, entries => entries.Last()), file);
    }
}
