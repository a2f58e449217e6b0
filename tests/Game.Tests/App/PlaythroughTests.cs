using System.Diagnostics;

namespace MAVRO.Game.Tests.App;

public sealed class PlaythroughTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("vantor-play-").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void WhoRunsAndFallsFindsTheirBestScoreAfterARestart()
    {
        var first = Play("home; state; run; wait 3; state; until ui_end_run_view; state; wait 1");
        Assert.Contains("best 0", first[0]);
        Assert.Matches("view ui_run_view.*, distance [1-9][0-9]+", first[1]);
        Assert.Matches("best [1-9][0-9]+", first[2]);

        var second = Play("home; state");
        Assert.Equal(first[2][first[2].IndexOf("best")..], second[0][second[0].IndexOf("best")..]);
    }

    private string[] Play(string script)
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(Pilot).Assembly.Location, "pilot", _home, script]) { RedirectStandardOutput = true })!;
        var told = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        Assert.True(game.ExitCode == 0 && !told.Contains("failed:"), told);
        return [.. told.Split('\n').Where(line => line.StartsWith("view "))];
    }
}
