/*
 * Gives a test a profile folder and a small set of game data, and takes a ProfileManager through a
 * whole start. The data sits in the shared GameDataManager.Instance: the constructor fills it,
 * Dispose clears it, and Start belongs in between. Read and Write reach the files directly, to
 * prepare or check a start.
 */
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Economy.Characters;
using MAVRO.Profile;

namespace MAVRO.Game.Tests.Profile;

/// <summary>A device with a folder of its own, and a game to play on it.</summary>
public sealed class ProfileHome : IDisposable
{
    /// <summary>
    /// A folder that was passed in belongs to the caller, so Dispose leaves it alone.
    /// </summary>
    private readonly bool _isGuest;

    /// <param name="folder">One that is there already, and stays. None: a new one.</param>
    public ProfileHome(string? folder = null)
    {
        (Folder, _isGuest) = (folder ?? Directory.CreateTempSubdirectory("vantor-profile").FullName, folder != null);
        var data = GameDataManager.Instance.DataObject!;
        data.Characters = new() { Characters = { ["pellor"] = Character("pellor", "default", "mask"), ["mina"] = Character("mina", "default") } };
        data.Boards = new()
        {
            DefaultBoards = new() { StartingBoardIDs = ["tram"] },
            Boards = { ["tram"] = new() { ID = "tram" }, ["comet"] = new() { ID = "comet", Upgrades = [new() { ID = "jump" }] } },
        };
    }

    public string Folder { get; }
    public string ProfileFolder => Path.Combine(Folder, "profile");

    public void Dispose()
    {
        var data = GameDataManager.Instance.DataObject!;
        (data.Characters, data.Boards) = (null, null);
        // Up to 50 failures are waited out, 20 ms each, so about a second; the next IOException
        // goes to the test.
        for (var tries = 0; !_isGuest && Directory.Exists(Folder); tries++)
        {
            try { Directory.Delete(Folder, recursive: true); }
            catch (IOException) when (tries < 50) { Thread.Sleep(20); } // the last save is still being written
        }
    }

    /// <summary>All steps of a start.</summary>
    public async Task<ProfileManager> Start(ProfileService? service = null, Func<bool>? canSync = null, string? account = null)
    {
        // Unless told otherwise, syncing is possible exactly when there is a service.
        var manager = new ProfileManager(Folder, service, canSync ?? (() => service != null), getAccount: () => account);
        await manager.LoadProfile();
        manager.SetActiveProfile(await manager.ApplyMigration());
        await manager.MergeRemoteIfNeeded();
        // Asked after the merge and of Current, so that the profile the merge leaves decides.
        if (manager.Current.Identity.IsNewAccount) manager.ConfigureAsNewProfile();
        manager.ApplyPatches(manager.Current);
        // Comes after the new profile's setup and the patches, so that the save point follows
        // both.
        manager.ExecuteLocalSavePoint();
        manager.NotifyProfileLoaded();
        return manager;
    }

    public string Read(string file) => File.ReadAllText(Path.Combine(ProfileFolder, file));

    public void Write(string file, string text)
    {
        // A test may write a file before the first start has made the folder.
        Directory.CreateDirectory(ProfileFolder);
        File.WriteAllText(Path.Combine(ProfileFolder, file), text);
    }

    private static CharacterData Character(string id, params string[] outfits) => new() { ID = id, Outfits = [.. outfits.Select(outfit => new OutfitData { ID = outfit })] };
}
