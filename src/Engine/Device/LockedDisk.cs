namespace MAVRO.Engine.Device;

/// <summary>A folder that takes no files is no fault of the program. The terminal hears of it once, in one line, however much was to go there.</summary>
public static class LockedDisk
{
    private static int _told;

    /// <returns>Whether it was that: then there is nothing else to say.</returns>
    public static bool Tell(Exception e)
    {
        var isFullOrProtected = e is IOException && (e.HResult & 0xFFFF) is 28 or 30 or 19 or 112; // as Unix and as Windows count
        if (e is not UnauthorizedAccessException && !isFullOrProtected) return false;
        if (Interlocked.Exchange(ref _told, 1) == 0) Console.Error.WriteLine($"Nothing can be kept: {e.Message}");
        return true;
    }
}
