using System.Runtime.InteropServices;
using MAVRO.App.Core;

namespace MAVRO.App.Launch;

/// <summary>The folder with the player's progress while a game is open on it: for nobody else's eyes, and for no second game.</summary>
public sealed class PlayersFolder : IDisposable
{
    private const int OnlyForTheOwner = 0x3F; // octal 077: what others may not do
    private const string ForgetFile = "forget";

    /// <summary>All that a game leaves here, with the endings that some of it gets: the folder may hold what belongs to others.</summary>
    private static readonly string[] _ours =
    [
        "analytics", "auth", "backend.json", "catalogs", "content_versions.json", "forget", "iap_deferred_data", "my-data.txt", "ostrel", "preferences.json", "profile", "profile.key", "reports.jsonl", "temporary", "window.json",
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
            _lock = new(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); // the system opens it again, however the program ends
            if (!OperatingSystem.IsWindows() && Directory.Exists(Path.Combine(folder, "profile"))) File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute); // older games left it open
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

    /// <summary>For a player whose data were deleted. While the game runs, it would only write them again.</summary>
    public static void ForgetAtNextStart(string folder) => File.WriteAllText(Path.Combine(folder, ForgetFile), "");

    public void Dispose() => _lock?.Dispose();

    /// <summary>The order to do so goes last.</summary>
    private static void Forget(string folder)
    {
        foreach (var path in Directory.GetFileSystemEntries(folder).OrderBy(path => Path.GetFileName(path) == ForgetFile))
        {
            var name = Path.GetFileName(path);
            if (!_ours.Any(ours => name == ours || name.StartsWith(ours + ".", StringComparison.Ordinal))) continue;
            if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
            else File.Delete(path);
        }
    }

    [DllImport("libc", EntryPoint = "umask")]
    private static extern int SetMask(int mask);
}

/// <summary>Two games would write over each other's progress.</summary>
public sealed class FolderInUseException(string folder) : Exception($"Vantor is running already, with the progress in {folder}. Close it first, or choose another folder with --data.");
