namespace MAVRO.Engine.Device;

/// <summary>
/// The folder in which the program keeps its files may lie on a disk that goes away meanwhile. Then another folder, mostly an empty one, has its name,
/// and what were written there would be hidden as soon as the disk is back. It is told apart by the time of a file that only this program touches.
/// </summary>
public static class HomeFolder
{
    /// <summary>Some disks remember times no better.</summary>
    private static readonly TimeSpan _exactness = TimeSpan.FromSeconds(2);
    private static volatile Mark? _mark;
    private static Task _flushing = Task.CompletedTask;

    /// <summary>Something else has the folder's name, or nothing.</summary>
    public static bool IsAway => _mark is { } mark && !IsThere(mark);

    /// <summary>From now on the folder is the one with this file.</summary>
    public static void Hold(FileStream file)
    {
        var mark = new Mark(Path.GetDirectoryName(file.Name) + Path.DirectorySeparatorChar, file.Name, DateTime.UtcNow);
        File.SetLastWriteTimeUtc(file.SafeFileHandle, mark.Time);
        if (!IsThere(mark)) return; // a disk that keeps no times
        _mark = mark;
        _flushing = Task.Run(() => RandomAccess.FlushToDisk(file.SafeFileHandle)); // or a stick that is pulled out at once wouldn't know itself
    }

    /// <summary>Before that file is closed.</summary>
    public static void Release()
    {
        _mark = null;
        Task.WhenAny(_flushing).Wait(); // it would hold the file open, and with it the lock that lies on it
    }

    /// <summary>To call before anything is written or made. Throws for what belongs into the folder while it is away.</summary>
    public static void Check(string path)
    {
        if (_mark is { } mark && Path.GetFullPath(path).StartsWith(mark.Folder, StringComparison.Ordinal) && !IsThere(mark))
            throw new DirectoryNotFoundException($"{mark.Folder} isn't the folder any more that the game began with.");
    }

    private static bool IsThere(Mark mark) => (File.GetLastWriteTimeUtc(mark.File) - mark.Time).Duration() <= _exactness;

    private sealed record Mark(string Folder, string File, DateTime Time);
}
