using System.Diagnostics;
using MAVRO.Pilot;
using MAVRO.Profile;

namespace MAVRO.Game.Tests.Profile;

public sealed class ProfileKillTests
{
    private const int Players = 8, Kills = 25;

    /// <summary>What a runner picks up in the very frame of a save, before it is written down.</summary>
    private const int Pickings = 30;

    /// <summary>The game tells one for each frame, and one for each file it saved.</summary>
    private const int MostLines = 1000;

    /// <summary>In milliseconds, of the last one.</summary>
    private static double _startTime = 5000;

    /// <summary>Several players at a time, each with a game that is killed and started again: while it starts, while it makes a profile, while they run, buy and claim.</summary>
    [Fact, Trait("Length", "Long")]
    public async Task A_killed_game_loses_nothing_that_was_saved()
    {
        var players = await Task.WhenAll(Enumerable.Range(0, Players).Select(player => Task.Run(() => Play(new Random(player)))));
        Assert.True(players.Sum(player => player.Trades) > Players * Kills, "Hardly anything was traded: the test proves nothing.");
        // A player killed within the first save keeps the rest at its first values, unsaved until it changes: so all players together.
        Assert.Equal(new ProfileModel().Models.Count, players.SelectMany(player => player.Saved).Distinct().Count());
    }

    private static async Task<(int Trades, IEnumerable<string> Saved)> Play(Random random)
    {
        var home = Directory.CreateTempSubdirectory("vantor-kill-").FullName;
        var (saved, id) = (new Dictionary<string, long>(), "");
        List<(int Coins, int Trades)> books = [];
        for (var kill = 0; kill < Kills; kill++)
        {
            var safe = 0;
            foreach (var line in await PlayUntilKilled(home, isStarted: kill % 3 > 0, random))
            {
                var words = line.Split(' ');
                if (words[0] == "saved") saved[words[1]] = long.Parse(words[2]);
                if (words[0] == "owns") books.Add((int.Parse(words[2]), int.Parse(words[3])));
                if (words[0] == "safe") safe = int.Parse(words[1]);
            }

            var manager = new ProfileManager(home, canSync: () => false);
            await manager.LoadProfile();
            var profile = await manager.ApplyMigration();
            var owned = PilotedGame.Owned(profile);
            if (id.Length > 0)
                Assert.Contains(books[Math.Min(safe, books.Count - 1)..], entry => entry.Trades == owned.Trades && Math.Abs(entry.Coins - owned.Coins) <= Pickings);
            books = [owned];
            var times = profile.Models.ToDictionary(model => model.FileName, model => model.LastSaved.ToUniversalTime().Ticks);
            Assert.All(saved, file => Assert.True(times[file.Key] >= file.Value, $"{file.Key} is older than its last save."));
            Assert.Empty(Directory.GetFiles(home, "*.unreadable", SearchOption.AllDirectories));
            Assert.False(manager.HasUnreadable || manager.Restored.Count > 0, "What was only cut short counts as damaged.");
            if (id.Length > 0) Assert.Equal(id, profile.Identity.ProfileID);
            if (manager.HasLocal) id = profile.Identity.ProfileID!;
        }
        Directory.Delete(home, recursive: true);
        return (books[0].Trades, saved.Keys);
    }

    /// <summary>Once it lives, after so many frames; before, at any moment of a start, which takes as long as the machine needs.</summary>
    /// <returns>What the game said.</returns>
    private static async Task<List<string>> PlayUntilKilled(string home, bool isStarted, Random random)
    {
        var start = Stopwatch.GetTimestamp();
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(PilotedGame).Assembly.Location, home, "ledger; home; live"]) { RedirectStandardOutput = true })!;
        var told = new List<string>();
        async Task Hear() => told.Add(await game.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException($"The game ended by itself: {string.Join('\n', told)}"));
        try
        {
            if (isStarted)
            {
                while (told is not [.., "alive"]) await Hear();
                _startTime = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                for (var lines = random.Next(MostLines); lines > 0; lines--) await Hear();
                await Task.Delay(random.Next(20)); // somewhere within a frame, or a save
            }
            else await Task.Delay((int)(random.NextDouble() * _startTime));
            Assert.False(game.HasExited, string.Join('\n', told));
        }
        finally { game.Kill(); }
        told.AddRange((await game.StandardOutput.ReadToEndAsync()).Split('\n', StringSplitOptions.RemoveEmptyEntries));
        await game.WaitForExitAsync();
        Assert.DoesNotContain(told, line => line.StartsWith("failed:"));
        return told;
    }
}
