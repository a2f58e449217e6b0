using System.Diagnostics;
using MAVRO.Core.Json;
using MAVRO.DevTools.TestLab;

namespace MAVRO.Game.Tests.App;

public sealed class ScenarioTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("vantor-scenario-").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    /// <summary>No exception in the log, no lost coin, no growing memory.</summary>
    [Fact, Trait("Length", "Long")]
    public void RunAfterRunNothingIsLostAndNothingPilesUp()
    {
        const int Runs = 12, Settled = 4;
        var file = Path.Combine(_home, "results.json");
        using var game = Process.Start("dotnet", [typeof(Program).Assembly.Location, "--scenario", "soak", "--runs", $"{Runs}", "--results", file, "--data", Path.Combine(_home, "data"), "--size", "135x240", "--offscreen", "--fixed-clock"]);
        if (!game.WaitForExit(TimeSpan.FromMinutes(30)))
        {
            game.Kill();
            Assert.Fail("The game never came to an end.");
        }
        Assert.Equal(0, game.ExitCode);

        var stats = JsonApi.Deserialize<TestLabScenarioResults>(File.ReadAllText(file))!.LoadingStats.ToDictionary(entry => entry.Name, entry => entry.Value);
        Assert.Equal(0, stats["exceptions"]);
        var found = Enumerable.Range(1, Runs).Sum(run => stats[$"{run}_coins"]);
        Assert.True(found > 0);
        Assert.Equal(stats["purse_at_start"] + found, stats["purse_at_end"]);
        Assert.InRange(stats[$"{Runs}_memory"], 0, stats[$"{Settled}_memory"] * 1.1);
    }
}
