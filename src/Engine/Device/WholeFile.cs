namespace MAVRO.Engine.Device;

/// <summary>A file that is never seen half written: its text goes under another name first, which then takes the place of the old file.</summary>
public static class WholeFile
{
    private const int Tries = 20, PauseMilliseconds = 25;

    /// <summary>Windows refuses as long as anybody has the old file open, and virus scanners open whatever was just written.</summary>
    public static void Place(string written, string path)
    {
        for (var left = OperatingSystem.IsWindows() ? Tries : 0; ; left--)
        {
            try
            {
                File.Move(written, path, overwrite: true);
                return;
            }
            catch (Exception e) when (left > 0 && e is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(PauseMilliseconds);
            }
        }
    }
}
