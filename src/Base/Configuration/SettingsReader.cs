using MAVRO.Base.Files;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Configuration;

public abstract class SettingsReader(ISettingsSerializer? serializer = null) : ISettingsReader
{
    /// <summary>People write these files by hand. A longer one is a mistake, and would fill the memory.</summary>
    private const int LongestFile = 1024 * 1024;

    private readonly ISettingsSerializer _serializer = serializer ?? new SettingsSerializerJson();

    public abstract bool HasContainer<T>();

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

    protected abstract Stream Open<T>();
}

/// <summary>Settings that were put into a folder by hand, like the player's own.</summary>
public class SettingsReaderFiles(string path) : SettingsReader
{
    /// <summary>What helps developers would help cheats: released programs do not look for it here.</summary>
    public override bool HasContainer<T>() => File.Exists(PathOf<T>()) && (IsDevelopmentBuild || !IsForDevelopment(SettingsHelper.MakeID(typeof(T))));

    protected override Stream Open<T>() => File.OpenRead(PathOf<T>());

    private static bool IsDevelopmentBuild =>
#if DEBUG
        true;
#else
        false;
#endif

    private static bool IsForDevelopment(string id) => id.StartsWith("debug", StringComparison.Ordinal) || id == "app_services_settings";

    private string PathOf<T>() => SettingsReaderHelper.GetFilePath<T>(path);
}

/// <summary>Settings shipped with the program.</summary>
public sealed class SettingsReaderStreamingAssets : SettingsReader
{
    private readonly AssetReader _reader = AssetReader.MakeScoped("settings");

    public override bool HasContainer<T>() => _reader.FileExists(SettingsReaderHelper.GetFileName<T>());
    protected override Stream Open<T>() => _reader.ReadStream(SettingsReaderHelper.GetFileName<T>());
}
