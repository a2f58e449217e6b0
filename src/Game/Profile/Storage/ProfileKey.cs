using System.Security.Cryptography;
using MAVRO.Base;
using MAVRO.Base.Logging;

namespace MAVRO.Profile.Storage;

/// <summary>The key to the profile files. Made at the first start, and readable by the player's own account only.</summary>
public static class ProfileKey
{
    private const int Size = 32;

    /// <summary>The same key once more: without it nothing of a player's progress could be read.</summary>
    private const string SpareEnding = ".spare";

    /// <summary>Takes the place of the key in the file, as Base64: to open the files of another installation.</summary>
    public const string Variable = "VANTOR_PROFILE_KEY";

    /// <summary>None where the disk takes no key: then files must be written plain, or nobody could read them later.</summary>
    public static byte[]? TryRead(string path)
    {
        try { return Read(path); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            CrashReportWrapper.LogVantorException("[ProfileKey]::The key can't be kept", e);
            return null;
        }
    }

    private static byte[] Read(string path)
    {
        if (Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } given)
            return Convert.FromBase64String(given) is { Length: Size } setting ? setting : throw new VantorException($"{Variable} should hold {Size} bytes.");
        var spare = path + SpareEnding;
        var known = Find(path) ?? Find(spare);
        var key = known ?? RandomNumberGenerator.GetBytes(Size);
        try
        {
            Keep(key, path);
            Keep(key, spare);
        }
        catch (Exception e) when (known != null && e is (IOException or UnauthorizedAccessException)) { } // progress can be read from a disk that takes nothing
        return key;
    }

    private static byte[]? Find(string path) => File.Exists(path) && File.ReadAllBytes(path) is { Length: Size } known ? known : null;

    private static void Keep(byte[] key, string path)
    {
        if (Find(path) != null) return;
        if (File.Exists(path)) File.Move(path, path + ".unreadable", overwrite: true);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var buffer = $"{path}.{Environment.ProcessId}"; // a start that is cut short must not leave half a key
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new FileStream(buffer, options))
        {
            file.Write(key);
            file.Flush(flushToDisk: true);
        }
        File.Move(buffer, path, overwrite: true);
    }
}
