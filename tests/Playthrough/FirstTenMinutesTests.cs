/*
 * Starts the game in a child process and checks what the player in it printed. The assembly is
 * both sides: the tests start it again with a player's name and a home folder, and Main then
 * starts the game and puts that player on the stage. Facts come back on standard output as name,
 * tab and value, and Play makes a dictionary of them. Plays within one test share the home folder,
 * so a later one finds what an earlier one saved.
 */
using System.Diagnostics;
using MAVRO.App.Launch;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.DevTools.TestLab;

namespace MAVRO.Playthrough;

/// <summary>The game as a new player meets it: a real window, a pointer and a keyboard. Nothing is told that the screen doesn't tell.</summary>
public sealed class FirstTenMinutesTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("vantor-player-").FullName;
    private readonly Display _display = new();

    public void Dispose()
    {
        _display.Dispose();
        Directory.Delete(_home, recursive: true);
    }

    [FactOnDisplay, Trait("Length", "Long")]
    public void ANewPlayerFindsTheirWayAndTomorrowEverythingIsStillThere()
    {
        var first = Play(nameof(Newcomer));
        Assert.Equal("x2", first["Multiplier"]);
        // Coins at the start plus those that the result screens showed must be what home shows:
        // 100 and 250 found make 350.
        Assert.Equal(int.Parse(first["Start"]) + int.Parse(first["Coins found"]), int.Parse(first["Coins"]));
        Assert.Equal(first["Best score"], first["Best"]);

        var second = Play(nameof(Returner));
        foreach (var shown in (string[])["Coins", "Keys", "Boards", "Best", "Multiplier", "Run"]) Assert.Equal(first[shown], second[shown]);
        // "left " has five characters, so "left a" is compared with "found a". A file that the
        // second play doesn't tell makes the lookup throw.
        foreach (var (what, text) in first.Where(told => told.Key.StartsWith("left ")))
            Assert.Equal((what, text), (what, second["found " + what[5..]]));
    }

    /// <summary>With the two lines that the README has on it.</summary>
    [FactOnDisplay, Trait("Length", "Long")]
    public void SomebodyNewAmongThoseWhoMakeItTakesPicturesOfACourier()
    {
        var told = Play(nameof(Colleague));
        Assert.Equal(int.Parse(told["Frames"]), Directory.GetFiles(Path.Combine(_home, "recordings"), "*.png").Length);
        Assert.Equal("board_ride", told["Clip"]);
    }

    /// <summary>This assembly as the program that somebody plays.</summary>
    private static void Main(string[] arguments)
    {
        if (arguments is not [var who, var home]) return;
        // Comes before the start, so that what the game keeps in its persistent folder lands in
        // the test's home.
        AppFolders.Persistent = home;
        string[] own = who switch
        {
            nameof(Colleague) => ["--developer"],
            nameof(PadPlayer) => ["--undrawn"],
            _ => [],
        };
        GameStart.Play(LaunchOptions.Parse(["--fixed-clock", "--size", "360x640", .. own]), (stage, window) =>
        {
            // Wraps the sink that was there and takes its place. The player tells its count of
            // exceptions on quitting, and Play wants it to be 0.
            var log = new TestlabLog(EngineLog.Sink);
            EngineLog.Sink = log;
            stage.Failed = (owner, e) => EngineLog.Exception(new InvalidOperationException($"{owner} failed.", e));
            // Stays inactive until the player has its window and log, since it relies on both from
            // its start.
            var place = new SceneObject(who, stage.Root) { Active = false };
            Player player = who switch
            {
                nameof(PadPlayer) => place.Add<PadPlayer>(),
                nameof(Newcomer) => place.Add<Newcomer>(),
                nameof(Colleague) => place.Add<Colleague>(),
                _ => place.Add<Returner>(),
            };
            (player.Window, player.Log) = (window, log);
            place.Active = true;
        });
    }

    private Dictionary<string, string> Play(string who) => Play(who, _home, new() { ["DISPLAY"] = _display.Name, ["SDL_VIDEO_DRIVER"] = "x11" });

    internal static Dictionary<string, string> Play(string who, string home, Dictionary<string, string> surroundings)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(FirstTenMinutesTests).Assembly.Location, who, home]) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        foreach (var (name, value) in surroundings) start.Environment[name] = value;
        using var game = Process.Start(start)!;
        // Errors are read in the background while the output is read to its end. Otherwise a full
        // pipe that nobody reads would block the game, and both sides would wait forever.
        var errors = game.StandardError.ReadToEndAsync();
        var told = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        // A player that gives up prints "lost" and closes the window in the usual way, so the exit
        // code alone doesn't show it.
        Assert.True(game.ExitCode == 0 && !told.Contains("lost\t"), $"It ended with {game.ExitCode}.\n{told}\n{errors.Result}");
        // Cuts at the first tab only, so a value may hold more of them. Lines without a tab drop
        // out, and a name told twice makes ToDictionary throw.
        var pairs = told.Split('\n').Select(line => line.Split('\t', 2)).Where(parts => parts.Length == 2);
        var facts = pairs.ToDictionary(pair => pair[0], pair => pair[1]);
        Assert.Equal("0", facts["exceptions"]);
        return facts;
    }
}
