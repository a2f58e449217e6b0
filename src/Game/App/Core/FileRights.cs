namespace MAVRO.App.Core;

/// <summary>How a player gets back files that the system keeps from the game.</summary>
public static class FileRights
{
    /// <summary>What to type into a terminal.</summary>
    /// <param name="closed">Something in the folder that can't be opened.</param>
    public static string CommandFor(string folder, string closed)
    {
        if (OperatingSystem.IsWindows()) return $"takeown /f \"{folder}\" /r & icacls \"{folder}\" /reset /t";
        var quoted = $"'{folder.Replace("'", "'\\''")}'";
        return IsOwn(closed) ? $"chmod -R u+rwX {quoted}" : $"sudo chown -R {Environment.UserName} {quoted}";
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
