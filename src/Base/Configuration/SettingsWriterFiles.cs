using MAVRO.Base.Files;

namespace MAVRO.Base.Configuration;

/// <summary>A place whose settings files may also be written.</summary>
public interface ISettingsReadWriter : ISettingsReader;

/// <summary>The folder where the player's own settings lie, for those who put files there.</summary>
public sealed class SettingsWriterFiles(string path) : SettingsReaderFiles(path), ISettingsReadWriter
{
    public static SettingsWriterFiles Personal => new(Path.Combine(AppFolders.Persistent, "settings"));
}
