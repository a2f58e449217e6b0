namespace MAVRO.App.Core;

/// <summary>How a player gets back files that the system keeps from the game.</summary>
public static class FileRights
{
    /// <summary>What to type into a terminal.</summary>
    /// <param name="closed">Something in the folder that can't be opened.</param>
    public static string CommandFor(string folder, string closed)
    {
        if (OperatingSystem.IsWindows()) return $"takeown /f \"{folder}\" /r\r\nicacls \"{folder}\" /reset /t"; // not every terminal takes two in a line
        var quoted = $"'{folder.Replace("'", "'\\''")}'";
        return IsOwn(closed) ? $"chmod -R u+rwX {quoted}" : $"sudo chown -R {Environment.UserName} {quoted}";
    }

    /// <summary>None where no command helps: the disk itself takes nothing, or there is no folder yet.</summary>
    public static string? CommandForWriting(string folder)
    {
        try
        {
            if (!Directory.Exists(folder)) return null;
            var trial = Path.Combine(folder, $"trial.{Environment.ProcessId}");
            File.OpenHandle(trial, FileMode.Create, FileAccess.Write, options: FileOptions.DeleteOnClose).Dispose();
            return null;
        }
        catch (UnauthorizedAccessException) { return CommandFor(folder, folder); }
        catch (IOException) { return null; }
    }

    /// <summary>Only the owner may set a mode, even the one that it has.</summary>
    private static bool IsOwn(string path)
    {
        if (OperatingSystem.IsWindows()) return false;
        try
        {
            File.SetUnixFileMode(path, File.GetUnixFileMode(path));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }
}
