using MAVRO.Base.Logging;

namespace MAVRO.Base.Storage;

/// <summary>Makes storages in folders below one root.</summary>
public sealed class FileStorageFactory(Log? logger, string path)
{
    public FileStorage Create(params ReadOnlySpan<string> parts) => new(Paths.Join([path, .. parts]), logger);
}

/// <summary>The same for blobs that are not to be read with a text editor.</summary>
public sealed class EncryptedFileStorageFactory(Log? logger, string path)
{
    public EncryptedFileStorage Create(params ReadOnlySpan<string> parts) => new(Paths.Join([path, .. parts]), logger);
}
