using System.Runtime.InteropServices;
using MAVRO.App.Core;

namespace MAVRO.App.Launch;

/// <summary>The folder with the player's progress while a game is open on it: for nobody else's eyes, and for no second game.</summary>
public sealed class PlayersFolder : IDisposable
{
    private const int OnlyForTheOwner = 0x3F; // octal 077: what others may not do
    private readonly FileStream? _lock;

    /// <exception cref="FolderInUseException"/>
    public PlayersFolder(string folder)
    {
        if (!OperatingSystem.IsWindows()) _ = SetMask(OnlyForTheOwner);
        try
        {
            Directory.CreateDirectory(folder);
            _lock = new(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); // the system opens it again, however the program ends
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (AppStorageSpace.IsWritable(folder)) throw new FolderInUseException(folder); // or the disk takes nothing, which the game tells by itself
        }
    }

    public void Dispose() => _lock?.Dispose();

    [DllImport("libc", EntryPoint = "umask")]
    private static extern int SetMask(int mask);
}

/// <summary>Two games would write over each other's progress.</summary>
public sealed class FolderInUseException(string folder) : Exception($"Vantor is running already, with the progress in {folder}. Close it first, or choose another folder with --data.");
