using System.Diagnostics;
using MAVRO.Economy.Wallet;

namespace MAVRO.Game.Tests.Profile;

public sealed class ProfileKillTests
{
    /// <summary>Earns a coin and a run at a time, and says so once both are saved.</summary>
    internal static async Task Play(string folder)
    {
        using var home = new ProfileHome(folder);
        var manager = await home.Start();
        manager.OnAppQuit(); // all parts of a new profile are written first
        var (profile, saved) = (manager.Current, 0);
        manager.OnModelSaved += (model, _) => saved += model == profile.Wallet || model == profile.Stats ? 1 : 0;
        for (var coins = profile.Wallet.GetCurrency(CurrencyType.Coins) + 1; ; coins++)
        {
            saved = 0;
            profile.Wallet.SetCurrency(CurrencyType.Coins, coins);
            profile.Stats.TotalRuns = coins;
            profile.Stats.NotifyChanges();
            while (saved < 2) manager.Update();
            Console.WriteLine(coins);
        }
    }

    [Fact, Trait("Length", "Long")]
    public async Task A_killed_game_loses_nothing_that_was_saved()
    {
        using var home = new ProfileHome();
        var random = new Random(8);
        var (id, last) = ("", 0);
        for (var round = 0; round < 60; round++)
        {
            using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(ProfileKillTests).Assembly.Location, "play", home.Folder]) { RedirectStandardOutput = true })!;
            if (round % 4 > 0) Assert.NotNull(game.StandardOutput.ReadLine()); // the others may die while they start
            Thread.Sleep(random.Next(150));
            game.Kill();
            var lines = game.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
            if (lines.Length > 0) last = int.Parse(lines[^1]);

            var profile = (await home.Start()).Current;
            Assert.InRange(profile.Wallet.GetCurrency(CurrencyType.Coins), last, int.MaxValue);
            Assert.InRange(profile.Stats.TotalRuns, last, int.MaxValue);
            Assert.Empty(Directory.GetFiles(home.Folder, "*.unreadable", SearchOption.AllDirectories));
            if (id.Length > 0) Assert.Equal(id, profile.Identity.ProfileID);
            if (last > 0) id = profile.Identity.ProfileID!;
        }
        Assert.True(last > 60, "Hardly anything was saved: the test proves nothing.");
    }
}
