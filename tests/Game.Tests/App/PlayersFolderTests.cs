/*
 * Checks the folder in which a player's progress lies: what goes when the player is deleted, that
 * one holder at a time has it, what is told when something in it can't be opened, and what happens
 * to a save while it is away. Each test works in a temporary folder of its own, which Dispose
 * removes. Most open PlayersFolder in this process; one starts the game's own assembly to see its
 * exit code and error output.
 */
using System.Diagnostics;
using MAVRO.App.Launch;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Profile;
using MAVRO.Profile;

namespace MAVRO.Game.Tests.App;

public sealed class PlayersFolderTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("vantor-folder-").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void A_deleted_player_leaves_nothing_and_others_lose_nothing()
    {
        var folder = _home;
        // The first four must go and the last two must stay.
        foreach (var name in (string[])["profile/wallet.json", "profile.key.spare", "backend.json", "drakko/Save/cloud", "letter.txt", "photos/harbour.png"])
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, name))!);
            File.WriteAllText(Path.Combine(folder, name), "");
        }
        PlayersFolder.ForgetAtNextStart(folder);
        new PlayersFolder(folder).Dispose();
        // Nobody wrote lock here, so it comes from the opening one line above. The names are
        // sorted because the file system promises no order.
        Assert.Equal(["letter.txt", "lock", "photos"], Directory.GetFileSystemEntries(folder).Select(Path.GetFileName).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_second_game_on_the_same_progress_does_not_start()
    {
        var folder = Path.Combine(_home, "progress");
        using (new PlayersFolder(folder))
        {
            // The first holder is still open here, and the message has to name the folder.
            Assert.Contains(folder, Assert.Throws<FolderInUseException>(() => new PlayersFolder(folder)).Message);
            File.WriteAllText(Path.Combine(folder, "reports.jsonl"), "");
        }
        // This opens only if the first holder let go on Dispose, and it has to narrow the rights
        // of the file written meanwhile.
        new PlayersFolder(folder).Dispose();
        if (OperatingSystem.IsWindows()) return;
        // These are 0700 for the folder and 0600 for the file: nothing for group or others.
        Assert.Equal((UnixFileMode)0b111_000_000, File.GetUnixFileMode(folder));
        Assert.Equal((UnixFileMode)0b110_000_000, File.GetUnixFileMode(Path.Combine(folder, "reports.jsonl")));
    }

    /// <summary>It may be whole, and a game that began anew would write over it.</summary>
    [Theory]
    [InlineData("lock")]
    [InlineData("backend.json")]
    [InlineData("profile.key")]
    [InlineData("profile")]
    [InlineData("profile/wallet.json")]
    public void What_can_not_be_opened_is_left_alone_and_the_player_hears_what_helps(string closed)
    {
        if (OperatingSystem.IsWindows()) return;
        var path = Path.Combine(_home, closed);
        Directory.CreateDirectory(Path.Combine(_home, "profile"));
        foreach (var file in (string[])["lock", "backend.json", "profile.key", "profile/wallet.json"]) File.WriteAllText(Path.Combine(_home, file), file);
        // The mode is kept because a closed profile folder could be neither listed below nor
        // deleted by Dispose.
        var mode = File.GetUnixFileMode(path);
        File.SetUnixFileMode(path, UnixFileMode.None);

        string[] game = ["dotnet", typeof(PlayersFolder).Assembly.Location, "--offscreen", "--data", _home];
        if (Environment.IsPrivilegedProcess) game = ["setpriv", "--bounding-set=-dac_override,-dac_read_search", .. game]; // root opens everything
        using var start = Process.Start(new ProcessStartInfo(game[0], game[1..]) { RedirectStandardError = true })!;
        // Reading to the end comes before waiting, or a full pipe could hold up both processes.
        Assert.Equal($"{path} can't be opened. This mends it: chmod -R u+rwX '{_home}'", start.StandardError.ReadToEnd().Trim());
        start.WaitForExit();
        File.SetUnixFileMode(path, mode);
        // Five entries are the four files and the profile folder, so the refused start added and
        // removed nothing.
        Assert.Equal((2, 5), (start.ExitCode, Directory.GetFileSystemEntries(_home, "*", SearchOption.AllDirectories).Length));
    }

    /// <summary>Whoever writes into what lies there instead finds nothing of it once the disk is back.</summary>
    [Fact]
    public async Task What_is_won_while_the_disk_is_away_is_saved_when_it_is_back()
    {
        var (folder, elsewhere) = (Path.Combine(_home, "progress"), Path.Combine(_home, "elsewhere"));
        using var home = new ProfileHome(folder);
        using (new PlayersFolder(folder))
        {
            var manager = await home.Start();
            await Play(manager, 500);
            Directory.Move(folder, elsewhere);
            Directory.CreateDirectory(folder);
            // The empty folder stands where the progress was: the save must report failure and
            // leave nothing in it.
            Assert.False(await Play(manager, 200));
            Assert.Empty(Directory.GetFileSystemEntries(folder));

            // Without recursive this throws if anything was written there, and the move back needs
            // the name to be free.
            Directory.Delete(folder);
            Directory.Move(elsewhere, folder);
            var back = new TaskCompletionSource();
            manager.OnModelSaved.Add((_, isWritten) => back.TrySetResult());
            for (; !back.Task.IsCompleted; await Task.Delay(1)) manager.Update(); // nobody asks for a save any more
        }
        // A fresh start reads 500 + 200 from the disk, after the first holder has let go of the
        // folder.
        Assert.Equal(700, (await home.Start()).Current.Wallet.GetCurrency(CurrencyType.Coins));
    }

    /// <returns>Whether it was saved.</returns>
    private static async Task<bool> Play(ProfileManager manager, int coins)
    {
        manager.Current.Wallet.AddCurrency(CurrencyType.Coins, coins, RewardOrigin.Default);
        // The save moves on through Update, so it is called until the task is done.
        var saved = manager.WhenSaved();
        for (; !saved.IsCompleted; await Task.Delay(1)) manager.Update();
        return await saved;
    }
}
