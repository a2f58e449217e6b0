namespace MAVRO.Base.Storage;

/// <summary>A store of named blobs. Keep one write per key under way.</summary>
public interface IStorage
{
    bool Exists(string key);

    /// <summary>Fails with <see cref="FileNotFoundException"/> where nothing is stored. The caller closes the stream.</summary>
    Task<Stream> ReadStream(string key, CancellationToken cancellation);

    /// <inheritdoc cref="ReadStream(string, CancellationToken)"/>
    Stream ReadStream(string key);

    /// <summary>Overwrites in place: after a crash the blob may be cut. For what can be fetched or made again.</summary>
    Task Write(string key, Stream data, CancellationToken cancellation);

    /// <summary>Whatever happens, the blob is afterwards either the old or the new one, whole.</summary>
    Task WriteTransactional(string key, Stream data, CancellationToken cancellation);

    /// <summary>In place of what the new key held.</summary>
    Task Rename(string key, string newKey, CancellationToken cancellation);

    Task Delete(string key, CancellationToken cancellation);

    /// <summary>Deletes every blob whose key is not among those to keep.</summary>
    Task Prune(string[] keysToKeep, CancellationToken cancellation);

    Task Clear(CancellationToken cancellation);
}
