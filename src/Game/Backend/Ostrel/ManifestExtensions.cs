using System.Globalization;
using MAVRO.Base.Logging;

namespace MAVRO.Backend.Ostrel;

public static class ManifestExtensions
{
    /// <summary>One of the manifest's free texts, such as the address of the support page.</summary>
    public static string? GetMetadata(this ClientManifest? manifest, string key, string? fallback) =>
        manifest?.Metadata?.TryGetValue(key, out var text) == true ? text : fallback;

    /// <summary>The same as a number or another plain value.</summary>
    public static T GetMetadata<T>(this ClientManifest? manifest, string key, T fallback)
    {
        if (manifest.GetMetadata(key, null) is not { } text) return fallback;
        try { return (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture); }
        catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException)
        {
            EngineLog.Error($"Failed to parse metadata: {key} with value: {text}");
            return fallback;
        }
    }
}
