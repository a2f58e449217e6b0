using System.Runtime.InteropServices;
using MAVRO.App.Core;
using MAVRO.Engine.Device;

namespace MAVRO.App.Launch;

/// <summary>The folder with the player's progress while a game is open on it: for nobody else's eyes, and for no second game.</summary>
public sealed class PlayersFolder : IDisposable
{
    private const int OnlyForTheOwner = 0x3F; // octal 077: what others may not do
    private const UnixFileMode OwnersFolder = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
    private const string ForgetFile = "forget", LockFile = "lock";

    /// <summary>All that a game leaves here, with the endings that some of it gets: the folder may hold what belongs to others.</summary>
    private static readonly string[] _ours =
    [
        "analytics", "auth", "backend.json", "catalogs", "content_versions.json", "forget", "iap_deferred_data", "link", "my-data.txt",
        "ostrel", "preferences.json", "profile", "profile.key", "reports.jsonl", "temporary", "window.json",
        "drakko", "Quorbi", // of older games: the next start would take their progress over again
    ];

    private readonly FileStream? _lock;

    /// <exception cref="FolderInUseException"/>
    public PlayersFolder(string folder)
    {
        if (!OperatingSystem.IsWindows()) _ = SetMask(OnlyForTheOwner);
        try
        {
            Directory.CreateDirectory(folder);
            // The system opens it again, however the program ends.
            _lock = new(Path.Combine(folder, LockFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);

            // One like /tmp is everybody's.
            if (!OperatingSystem.IsWindows() && !File.GetUnixFileMode(folder).HasFlag(UnixFileMode.StickyBit)) File.SetUnixFileMode(folder, OwnersFolder);
            HomeFolder.Hold(_lock);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A disk that takes nothing is told of by the game itself, and one that knows no rights will do.
            if (_lock == null && AppStorageSpace.IsWritable(folder))
            {
                if (e is IOException) throw new FolderInUseException(folder);
                throw; // another user's game has left the lock
            }
        }
        if (_lock != null && File.Exists(Path.Combine(folder, ForgetFile))) Forget(folder);
    }

    /// <summary>Something that the game keeps here and may not even open. None where all is well.</summary>
    public static string? FindClosed(string folder)
    {
        try
        {
            if (!Directory.Exists(folder)) return null;
            var kept = Directory.GetFileSystemEntries(folder).Where(path => IsOurs(path) || Path.GetFileName(path) == LockFile);
            return kept.Select(FindClosedIn).FirstOrDefault(path => path != null);
        }
        catch (UnauthorizedAccessException) { return folder; }
    }

    /// <summary>For a player whose data were deleted. While the game runs, it would only write them again.</summary>
    public static void ForgetAtNextStart(string folder) => File.WriteAllText(Path.Combine(folder, ForgetFile), "");

    public void Dispose()
    {
        HomeFolder.Release();
        _lock?.Dispose();
    }

    private static bool IsOurs(string path)
    {
        var name = Path.GetFileName(path);
        return _ours.Any(ours => name == ours || name.StartsWith(ours + ".", StringComparison.Ordinal));
    }

    private static string? FindClosedIn(string path)
    {
        try
        {
            if (Directory.Exists(path)) return Directory.GetFileSystemEntries(path).Select(FindClosedIn).FirstOrDefault(below => below != null);
            var access = Path.GetFileName(path) == LockFile ? FileAccess.ReadWrite : FileAccess.Read;
            File.OpenHandle(path, access: access, share: FileShare.ReadWrite | FileShare.Delete).Dispose();
            return null;
        }
        catch (UnauthorizedAccessException) { return path; }
        catch (IOException) { return null; } // another program holds it, or the disk is worn
    }

    /// <summary>The order to do so goes last.</summary>
    private static void Forget(string folder)
    {
        foreach (var path in Directory.GetFileSystemEntries(folder).OrderBy(path => Path.GetFileName(path) == ForgetFile))
        {
            if (!IsOurs(path)) continue;
            if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
            else File.Delete(path);
        }
    }

    [DllImport("libc", EntryPoint = "umask")]
    private static extern int SetMask(int mask);
}

/// <summary>Two games would write over each other's progress.</summary>
public sealed class FolderInUseException(string folder)
    : Exception($"Vantor is running already, with the progress in {folder}. Close it first, or choose another folder with --data.");
