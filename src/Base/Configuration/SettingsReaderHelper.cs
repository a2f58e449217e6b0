using MAVRO.Base.Storage;

namespace MAVRO.Base.Configuration;

/// <summary>Where the file of a settings class lies.</summary>
public static class SettingsReaderHelper
{
    /// <summary>The same in every place where settings are kept.</summary>
    public static string GetFileName<T>() => SafeFilename(SettingsHelper.MakeID(typeof(T)) + ".json");

    public static string GetFilePath<T>(string folder) => Path.Combine(folder, GetFileName<T>());

    public static string SafeFilename(string name) => Paths.Filename(name);
}
