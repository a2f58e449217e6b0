using MAVRO.App.Launch;

namespace MAVRO.Game.Tests.App;

public sealed class PlayersFolderTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("vantor-folder-").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void A_deleted_player_leaves_nothing_and_others_lose_nothing()
    {
        var folder = _home;
        foreach (var name in (string[])["profile/wallet.json", "profile.key.spare", "backend.json", "drakko/Save/cloud", "letter.txt", "photos/harbour.png"])
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, name))!);
            File.WriteAllText(Path.Combine(folder, name), "");
        }
        PlayersFolder.ForgetAtNextStart(folder);
        new PlayersFolder(folder).Dispose();
        Assert.Equal(["letter.txt", "lock", "photos"], Directory.GetFileSystemEntries(folder).Select(Path.GetFileName).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_second_game_on_the_same_progress_does_not_start()
    {
        var folder = Path.Combine(_home, "progress");
        using (new PlayersFolder(folder))
        {
            Assert.Contains(folder, Assert.Throws<FolderInUseException>(() => new PlayersFolder(folder)).Message);
            File.WriteAllText(Path.Combine(folder, "reports.jsonl"), "");
        }
        new PlayersFolder(folder).Dispose();
        if (OperatingSystem.IsWindows()) return;
        Assert.Equal((UnixFileMode)0b111_000_000, File.GetUnixFileMode(folder));
        Assert.Equal((UnixFileMode)0b110_000_000, File.GetUnixFileMode(Path.Combine(folder, "reports.jsonl")));
    }
}
