using System.Globalization;
using MAVRO.Engine.Device;

namespace MAVRO.App.Core;

/// <summary>Watches that progress can still be written.</summary>
/// <param name="freeMegabytes">What the disk with the player's progress has left.</param>
public sealed class AppStorageSpace(Func<long> freeMegabytes)
{
    private const long MinimumStorageSpaceInBytes = 100000000, MbInBytes = 1048576;
    private static readonly string[] _suffixes = ["B", "KB", "MB", "GB", "TB"];

    /// <summary>The player knows. Taken back when the disk takes something again.</summary>
    public bool HasWarned { get; set; }

    public long GetAvailableSpaceInBytes() => freeMegabytes() * MbInBytes;
    public bool CanWrite(long bytes) => GetAvailableSpaceInBytes() - bytes > MinimumStorageSpaceInBytes;
    public bool HasMinimumSpace() => CanWrite(0);

    /// <summary>Whether new files can be made there at all.</summary>
    public static bool IsWritable(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            using var trial = new FileStream(Path.Combine(folder, $"trial.{Environment.ProcessId}"), FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>Tells the player, once, that progress can't be kept in a folder. Done when that was read, or at once where there is nothing to tell.</summary>
    public async Task WarnIfNeeded(string folder)
    {
        if (HasWarned) return;
        var culture = AppCore.Instance.Language.DeviceCultureInfo;
        if (FindWarning(culture, folder) is not var (header, body)) return;
        HasWarned = true;
        await AppCore.Instance.NativeDialog.ShowAlert(header, body, GetConfirmLabel(culture));
    }

    /// <summary>For a folder that takes no files, however much room there is.</summary>
    public static (string Header, string Body) GetLockedWarning(CultureInfo culture, string folder)
    {
        var (header, body) = Warning(StorageWarnings.Locked, culture, folder);
        return (header, FileRights.CommandForWriting(folder) is { } command ? $"{body}\n\n{command}" : body);
    }

    /// <summary>For damaged progress that came back as it once was.</summary>
    /// <param name="files">And from when each is.</param>
    public static (string Header, string Body) GetRestoredWarning(CultureInfo culture, IReadOnlyDictionary<string, DateTime> files)
    {
        var (header, body) = Warning(StorageWarnings.Restored, culture, string.Join(", ", files.Keys.Order()));
        return (header, string.Format(culture, body, files.Values.First().ToLocalTime().ToString("g", culture)));
    }

    /// <summary>For progress that was damaged, or belongs to another key.</summary>
    public static (string Header, string Body) GetUnreadableWarning(CultureInfo culture, string folder) => Warning(StorageWarnings.Unreadable, culture, folder);

    public string GetWarningHeader(CultureInfo culture) => Warning(culture).Header;
    public string GetWarningBody(CultureInfo culture) => Warning(culture).Body;
    public string GetConfirmLabel(CultureInfo culture) => Warning(culture).Confirm;

    public string GetFormattedAvailableSpace() => GetFormattedBytes(GetAvailableSpaceInBytes());

    /// <summary>In the largest unit that leaves at least one. Below a kilobyte nothing is left.</summary>
    public static string GetFormattedBytes(long bytes)
    {
        var unit = 0;
        double shown = 0;
        for (var rest = bytes; rest / 1024 >= 1 && unit < _suffixes.Length - 1; rest /= 1024, unit++) shown = rest / 1024.0;
        return string.Format(CultureInfo.InvariantCulture, "{0:0.00} {1}", shown, _suffixes[unit]);
    }

    /// <summary>None where progress can be kept.</summary>
    private (string Header, string Body)? FindWarning(CultureInfo culture, string folder)
    {
        if (HomeFolder.IsAway) return Warning(StorageWarnings.Away, culture, folder); // before a trial makes the folder anew
        if (!IsWritable(folder)) return GetLockedWarning(culture, folder);
        return HasMinimumSpace() ? null : (GetWarningHeader(culture), GetWarningBody(culture));
    }

    private static (string Header, string Body) Warning(IReadOnlyDictionary<string, (string Header, string Body)> texts, CultureInfo culture, string folder)
    {
        var (header, body) = texts.TryGetValue(culture.Name.ToLowerInvariant(), out var text) ? text : texts[AppLanguage.FallbackLanguage];
        return (header, $"{body}\n{folder}");
    }

    private static StorageWarnings.Text Warning(CultureInfo culture) =>
        StorageWarnings.All.TryGetValue(culture.Name.ToLowerInvariant(), out var text) ? text : StorageWarnings.All[AppLanguage.FallbackLanguage];
}
