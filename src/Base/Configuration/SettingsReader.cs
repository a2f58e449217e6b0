using MAVRO.Base.Files;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Configuration;

public abstract class SettingsReader(ISettingsSerializer? serializer = null) : ISettingsReader
{
    /// <summary>People write these files by hand. A longer one is a mistake, and would fill the memory.</summary>
    private const int LongestFile = 1024 * 1024;

    private readonly ISettingsSerializer _serializer = serializer ?? new SettingsSerializerJson();

    /// <summary>What only developers may set is not even looked for in a published program, wherever its file lies.</summary>
    public bool HasContainer<T>() => (DeveloperBuild.IsOn || !IsForDevelopment(SettingsHelper.MakeID(typeof(T)))) && HasFile<T>();

    public bool ReadSafe<T>(T settings) where T : class
    {
        try
        {
            using var text = Open<T>();
            if (text.Length > LongestFile) throw new InvalidDataException($"A settings file has at most {LongestFile} bytes, not {text.Length}.");
            _serializer.Deserialize(text, settings);
            return true;
        }
        catch (Exception e)
        {
            EngineLog.Warning($"{SettingsReaderHelper.GetFileName<T>()}: {e.Message}", "SettingsReader");
            return false;
        }
    }

    protected abstract bool HasFile<T>();
    protected abstract Stream Open<T>();

    private static bool IsForDevelopment(string id) => id.StartsWith("debug", StringComparison.Ordinal) || id == "app_services_settings";
}

/// <summary>Settings that were put into a folder by hand, like the player's own.</summary>
public class SettingsReaderFiles(string path) : SettingsReader
{
    protected override bool HasFile<T>() => File.Exists(PathOf<T>());
    protected override Stream Open<T>() => File.OpenRead(PathOf<T>());

    private string PathOf<T>() => SettingsReaderHelper.GetFilePath<T>(path);
}

/// <summary>Settings shipped with the program.</summary>
public sealed class SettingsReaderStreamingAssets : SettingsReader
{
    private readonly AssetReader _reader = AssetReader.MakeScoped("settings");

    protected override bool HasFile<T>() => _reader.FileExists(SettingsReaderHelper.GetFileName<T>());
    protected override Stream Open<T>() => _reader.ReadStream(SettingsReaderHelper.GetFileName<T>());
}
