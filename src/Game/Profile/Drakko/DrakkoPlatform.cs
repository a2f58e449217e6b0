using MAVRO.Engine.Device;

namespace MAVRO.Profile.Drakko;

/// <summary>Where the former makers' game keeps its save.</summary>
public static class DrakkoPlatform
{
    public const string CLOUDSAVE_FOLDER = "Save", CLOUDSAVE_PREFIX = "cloud", CLOUDSAVE_TAGKEY = "CloudSaveLastUsedDrakkoTag";

    /// <param name="folder">The player's own.</param>
    public static string GetCloudsaveFilename(string folder, Preferences? preferences) =>
        Path.Combine(folder, "drakko", CLOUDSAVE_FOLDER, CLOUDSAVE_PREFIX + GetCloudsaveLastTag(preferences));

    /// <summary>Several accounts had a save each. What is no plain name is none: it becomes part of a path.</summary>
    public static string GetCloudsaveLastTag(Preferences? preferences) =>
        preferences?.GetText(CLOUDSAVE_TAGKEY) is { } tag && tag.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_') ? tag : "";
}
