using System.Diagnostics;
using System.Text.RegularExpressions;

namespace MAVRO.Game.Tests.App;

public sealed class PlaythroughTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("vantor-play-").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void WhoRunsAndFallsFindsTheirBestScoreAfterARestart()
    {
        var first = Play("home; state; run; wait 3; state; until ui_new_high_score_view; state; wait 1");
        Assert.Contains("best 0", first[0]);
        Assert.Matches("view ui_run_view.*, distance [1-9][0-9]+", first[1]);
        Assert.Matches("best [1-9][0-9]+", first[2]);

        var second = Play("home; state");
        Assert.Equal(first[2][first[2].IndexOf("best")..], second[0][second[0].IndexOf("best")..]);
    }

    [Fact]
    public void AnotherChanceCostsAKeyOrAnAdvertAndTheRunBringsHomeWhatItFound()
    {
        var told = Play("home; veteran; purse; run; until ui_run_revive_view; wait 1; tap Keys; until ui_run_view_hints; purse; "
            + "until ui_run_revive_view; wait 1; tap Advert; wait 7; tap Close without a reward; until ui_run_view_hints; "
            + "until ui_run_revive_view; purse; until ui_end_run_view; purse", "purse ").Select(line => Regex.Matches(line, "[0-9]+").Select(number => int.Parse(number.Value)).ToArray()).ToArray();
        var (start, revived, crashed, end) = (told[0], told[1], told[2], told[3]);
        Assert.Equal(start[1] - 1, revived[1]); // no keys lie on the first stretch
        Assert.Equal((start[0] + crashed[2], crashed[1] + crashed[3]), (end[0], end[1]));
    }

    private string[] Play(string script, string start = "view ")
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(Pilot).Assembly.Location, "pilot", _home, script]) { RedirectStandardOutput = true })!;
        var told = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        Assert.True(game.ExitCode == 0 && !told.Contains("failed:"), told);
        return [.. told.Split('\n').Where(line => line.StartsWith(start))];
    }
}
