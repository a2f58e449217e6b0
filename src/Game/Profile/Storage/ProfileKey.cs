using System.Security.Cryptography;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Engine.Device;

namespace MAVRO.Profile.Storage;

/// <summary>The key to the profile files. Made at the first start, and readable by the player's own account only.</summary>
public static class ProfileKey
{
    private const int Size = 32;

    /// <summary>The same key once more: without it nothing of a player's progress could be read.</summary>
    private const string SpareEnding = ".spare";

    /// <summary>Takes the place of the key in the file, as Base64: to open the files of another installation.</summary>
    public const string Variable = "VANTOR_PROFILE_KEY";

    /// <summary>None where the disk takes no key, or doesn't give it: then files must be written plain, or nobody could read them later.</summary>
    /// <param name="folder">The files it is for.</param>
    public static byte[]? TryRead(string path, string folder)
    {
        try { return Read(path, folder); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            CrashReportWrapper.LogVantorException("[ProfileKey]::The key can't be kept", e);
            return null;
        }
    }

    private static byte[] Read(string path, string folder)
    {
        if (Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } given) return FromText(given);
        string[] places = [path, path + SpareEnding];
        List<Exception> faults = [];
        var found = Array.ConvertAll(places, place => Find(place, faults));
        var known = found[0] ?? found[1];
        var isFirstDamaged = found is [{ } first, { } second] && !first.SequenceEqual(second) && !Opens(first, folder) && Opens(second, folder);
        if (isFirstDamaged) known = found[1];
        if (known == null && faults.Count > 0) throw faults[0]; // it may be readable the next time
        var key = known ?? RandomNumberGenerator.GetBytes(Size);
        for (var i = 0; i < places.Length; i++)
        {
            if (found[i] is { } same && same.SequenceEqual(key)) continue;
            try { Keep(key, places[i]); }
            catch (Exception e) when (known != null && e is (IOException or UnauthorizedAccessException)) { } // progress can be read from a disk that takes nothing
        }
        return key;
    }

    private static byte[] FromText(string given)
    {
        var key = new byte[Size];
        return Convert.TryFromBase64String(given, key, out var length) && length == Size
            ? key
            : throw new FormatException($"{Variable} should hold {Size} bytes as Base64.");
    }

    /// <summary>None where there is no whole key.</summary>
    private static byte[]? Find(string path, List<Exception> faults)
    {
        try { return File.Exists(path) && File.ReadAllBytes(path) is { Length: Size } known ? known : null; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            faults.Add(e);
            return null;
        }
    }

    private static bool Opens(byte[] key, string folder)
    {
        var encryption = new ProfileEncryption(key);
        return Directory.Exists(folder) && Directory.GetFiles(folder, "*.json").Any(file => Opens(encryption, file));
    }

    private static bool Opens(ProfileEncryption encryption, string file)
    {
        try
        {
            var stored = JsonApi.Deserialize<ModelStoredData>(File.ReadAllText(file));
            return stored is { Encrypted: true, Data: { } data } && encryption.Decrypt(data).StartsWith("{\"", StringComparison.Ordinal);
        }
        catch (Exception) { return false; } // whatever is wrong with it, another file may tell
    }

    private static void Keep(byte[] key, string path)
    {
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
        WholeFile.Place(buffer, path);
    }
}
