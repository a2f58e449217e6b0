using System.Globalization;

namespace MAVRO.App.Core;

/// <summary>The language and the region of the device, as far as the game speaks them.</summary>
public sealed class AppLanguage
{
    public const string FallbackLanguage = "en", FallbackRegion = "us";
    private const string ChineseSpeaking = "zh", ChineseFallback = "zh-CN", TraditionalChinese = "zh-Hant", TraditionalFallback = "zh-HK";
    private const char Underscore = '_', Separator = '-';

    public static readonly string[] AvailableLanguages =
        ["en", "es", "es-mx", "pt-br", "pt-pt", "fr", "de", "it", "nl", "id", "ru", "tr", "ja", "ko", "zh-cn", "zh-hk"];

    /// <summary>Codes that some devices still report.</summary>
    private static readonly Dictionary<string, string> JavaDeprecatedCodes = new() { ["iw"] = "he", ["in"] = "id", ["ji"] = "yi" };

    /// <param name="languageId">Language with region, like pt_BR.</param>
    public AppLanguage(string? languageId, string? language, string? region)
    {
        DeviceCultureInfo = GetCultureInfo(Sanitize(languageId)) ?? GetCultureInfo(Sanitize(language)) ?? CultureInfo.GetCultureInfo(FallbackLanguage);
        DeviceRegion = string.IsNullOrEmpty(region) ? FallbackRegion : region.ToLowerInvariant();
    }

    public CultureInfo DeviceCultureInfo { get; }

    /// <summary>The region of the device, in lower case.</summary>
    public string DeviceRegion { get; }

    /// <summary>None for a language that the game does not speak.</summary>
    public static CultureInfo? GetCultureInfo(string? name)
    {
        if (string.IsNullOrEmpty(name)) return null;
        CultureInfo culture;
        try { culture = CultureInfo.GetCultureInfo(name); }
        catch (CultureNotFoundException) { return null; }
        for (; culture.Name.Length > 0; culture = culture.Parent)
        {
            if (AvailableLanguages.Contains(culture.Name.ToLowerInvariant())) return culture;
            if (culture.Name == TraditionalChinese) return CultureInfo.GetCultureInfo(TraditionalFallback);
            if (culture.Name == ChineseSpeaking) return CultureInfo.GetCultureInfo(ChineseFallback);
        }
        return null;
    }

    /// <summary>Turns what a device reports into the name of a culture.</summary>
    public static string? Sanitize(string? value)
    {
        if (string.IsNullOrEmpty(value)) return value;
        if (value.StartsWith(ChineseSpeaking, StringComparison.OrdinalIgnoreCase)) value = SanitizeChinese(value.ToLowerInvariant());
        if (value == ChineseSpeaking) return ChineseFallback;
        value = value.Replace(Underscore, Separator);
        return JavaDeprecatedCodes.GetValueOrDefault(value, value);
    }

    /// <summary>Leaves out the script: zh_hant_tw is zh_tw.</summary>
    private static string SanitizeChinese(string value)
    {
        var parts = value.Split(value.Contains(Underscore) ? Underscore : Separator);
        return parts.Length < 2 ? value : $"{parts[0]}{Underscore}{parts[^1]}";
    }
}
