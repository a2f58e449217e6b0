using System.Diagnostics;
using MAVRO.Pilot;

namespace MAVRO.Game.Tests.App;

/// <summary>The whole game in a process of its own, each time with the progress of the time before.</summary>
public abstract class PlayedGame : IDisposable
{
    protected readonly string Home = Directory.CreateTempSubdirectory("vantor-play-").FullName;

    private DateTime _now = new(2026, 12, 28, 18, 0, 0);

    public void Dispose() => Directory.Delete(Home, recursive: true);

    /// <summary>On an evening of the same week whenever that is, each start an hour after the last, and with the same luck.</summary>
    protected string[] Play(string script, string start = "view ")
    {
        script = $"seed 1; clock {_now:s}; {script}";
        _now = _now.AddHours(1);
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(PilotedGame).Assembly.Location, Home, script]) { RedirectStandardOutput = true })!;
        var told = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        Assert.True(game.ExitCode == 0 && !told.Contains("failed:"), told);
        return [.. told.Split('\n').Where(line => line.StartsWith(start))];
    }
}
