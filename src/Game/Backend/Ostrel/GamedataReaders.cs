/*
 * Fetches manifests and objects of game data from the device's storage, the assets shipped with
 * the program, or the service, behind one interface. PrioritizedGamedataReader chains such readers
 * and moves on when one throws, so a reader reports a miss by an exception, not by null. Shipped
 * and downloaded data is compared with its SHA-1 before it is handed out. Stored data is returned
 * as it is, so whoever calls WriteManifest or WriteObject must pass bytes already checked.
 */
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;

namespace MAVRO.Backend.Ostrel;

/// <summary>A place that game data can come from.</summary>
public interface IGamedataReader
{
    Task<Stream> ReadManifest(GamedataIdentifier set, CancellationToken cancellation);
    Task<Stream> ReadObject(GamedataObjectIdentifier wanted, CancellationToken cancellation);
}

/// <summary>Asks several places in order. The last failure counts.</summary>
public sealed class PrioritizedGamedataReader(params IGamedataReader[] readers) : IGamedataReader
{
    public Task<Stream> ReadManifest(GamedataIdentifier set, CancellationToken cancellation) => Try(reader => reader.ReadManifest(set, cancellation), cancellation);
    public Task<Stream> ReadObject(GamedataObjectIdentifier wanted, CancellationToken cancellation) => Try(reader => reader.ReadObject(wanted, cancellation), cancellation);

    /// <summary>
    /// Failures of all but the last reader are swallowed without a log entry. With readers A, B and
    /// C, C is asked only after A and B have thrown, and its exception reaches the caller.
    /// </summary>
    private async Task<Stream> Try(Func<IGamedataReader, Task<Stream>> read, CancellationToken cancellation)
    {
        for (var i = 0; i < readers.Length - 1; i++)
        {
            // Once cancellation is requested the filter lets the exception out, so a cancelled
            // read does not go on to the next place.
            try { return await read(readers[i]).ConfigureAwait(false); }
            catch (Exception) when (!cancellation.IsCancellationRequested) { }
        }
        // Outside the try so that its failure surfaces. An empty list of readers would fail on
        // this index.
        return await read(readers[^1]).ConfigureAwait(false);
    }
}

/// <summary>What was fetched before and is kept on the device. It was checked on its way in.</summary>
public sealed class StoredGamedataReadWriter(IStorage manifestStorage, IStorage objectStorage) : IGamedataReader
{
    public async Task<Stream> ReadManifest(GamedataIdentifier set, CancellationToken cancellation)
    {
        // Translated so that a miss in the storage looks like a miss in the other places. Other
        // storage errors pass unchanged.
        try { return await manifestStorage.ReadStream(set.Key, cancellation).ConfigureAwait(false); }
        catch (FileNotFoundException e) { throw new NotfoundException("Stored gamedata manifest not found: " + set, e); }
    }

    public async Task<Stream> ReadObject(GamedataObjectIdentifier wanted, CancellationToken cancellation)
    {
        try { return await objectStorage.ReadStream(KeyOf(wanted), cancellation).ConfigureAwait(false); }
        catch (FileNotFoundException e) { throw new NotfoundException("Stored gamedata object not found: " + wanted, e); }
    }

    /// <summary>Whole or not at all: a file cut by a crash would be trusted for ever.</summary>
    public Task WriteManifest(GamedataIdentifier set, Stream manifest, CancellationToken cancellation) => manifestStorage.WriteTransactional(set.Key, manifest, cancellation);

    /// <inheritdoc cref="WriteManifest"/>
    public Task WriteObject(GamedataObjectIdentifier which, Stream data, CancellationToken cancellation) => objectStorage.WriteTransactional(KeyOf(which), data, cancellation);

    /// <summary>Deletes everything but these.</summary>
    public Task PruneManifests(IEnumerable<GamedataIdentifier> kept, CancellationToken cancellation) => manifestStorage.Prune([.. kept.Select(set => set.Key)], cancellation);

    /// <inheritdoc cref="PruneManifests"/>
    public Task PruneObjects(IEnumerable<GamedataObjectIdentifier> kept, CancellationToken cancellation) => objectStorage.Prune([.. kept.Select(KeyOf)], cancellation);

    /// <summary>
    /// The hash is part of the key, so a changed object gets a new file beside the old one: units
    /// with hashes 1a and 2b gives 1a-units and 2b-units. Sets that share an unchanged object under
    /// one name share its file.
    /// </summary>
    private static string KeyOf(GamedataObjectIdentifier which) => $"{which.Hash}-{which.Name}";
}

/// <summary>What came with the program. It is checked all the same: a file edited by hand is no longer what its manifest names.</summary>
public sealed class StreamingAssetsGamedataReader(Log? logger, IAssetReader reader) : IGamedataReader
{
    private readonly Log _logger = logger ?? Log.Null;
    /// <summary>
    /// Loaded and hashed on first use, then shared by later calls, also when the manifest is
    /// missing. It takes no cancellation token, because one caller's cancellation would spoil the
    /// result for the others.
    /// </summary>
    private readonly Lazy<Task<(byte[] Bytes, string Hash)?>> _manifest = new(() => LoadManifest(logger ?? Log.Null, reader));

    /// <summary>The SHA-1 of the built-in manifest, which names the built-in set.</summary>
    public async Task<string> ReadManifestKey() =>
        (await _manifest.Value.ConfigureAwait(false))?.Hash ?? throw new NotfoundException("No built-in gamedata available");

    public async Task<Stream> ReadManifest(GamedataIdentifier set, CancellationToken cancellation)
    {
        var manifest = await _manifest.Value.ConfigureAwait(false);
        // Each caller gets its own stream over the shared bytes, so positions do not interfere,
        // and a read-only one, so the cached copy stays intact.
        return manifest is { } known && known.Hash == set.Key
            ? new MemoryStream(known.Bytes, writable: false)
            : throw new NotfoundException($"Built-in manifest hash mismatch, expected {set.Key}, got {manifest?.Hash}");
    }

    public Task<Stream> ReadObject(GamedataObjectIdentifier wanted, CancellationToken cancellation)
    {
        var path = Paths.Filename(wanted.File).ToLowerInvariant();
        var file = Open(_logger, reader, path) ?? throw new NotfoundException("Built-in gamedata object not found at path: " + path);
        return Validated.Check(file, wanted.Hash, Complain, cancellation);

        // A wrong hash counts as not found here, whereas a download with a wrong hash gives a
        // ValidationException.
        Exception Complain(string actual) =>
            new NotfoundException($"Built-in gamedata object hash mismatch at path: {path}, expected {wanted.Hash}, got {actual}");
    }

    private static async Task<(byte[], string)?> LoadManifest(Log logger, IAssetReader reader)
    {
        if (Open(logger, reader, "manifest.json") is not { } file) return null;
        var bytes = Base.Storage.Convert.ToBytes(file, leaveOpen: false);
        return (bytes, await Validated.CalculateSHA1(new MemoryStream(bytes)).ConfigureAwait(false));
    }

    private static Stream? Open(Log logger, IAssetReader reader, string path)
    {
        try
        {
            return reader.ReadStream(path);
        }
        catch (Exception e)
        {
            // A missing file is an ordinary answer and stays out of the log. Other errors are
            // logged, and both become null for the caller to handle.
            if (e is not (FileNotFoundException or DirectoryNotFoundException)) logger.Exception(e);
            return null;
        }
    }
}

/// <summary>Game data as the service has it now.</summary>
public sealed class RemoteGamedataReader(IDownloader downloader, string hostname) : IGamedataReader
{
    /// <summary>
    /// The key of the set serves twice: in the address, and as the SHA-1 that the received bytes
    /// must have.
    /// </summary>
    public Task<Stream> ReadManifest(GamedataIdentifier set, CancellationToken cancellation) =>
        Fetch("manifest", URL.ForGamedataManifest(hostname, set.Game, set.Key), set.Key, cancellation);

    public Task<Stream> ReadObject(GamedataObjectIdentifier wanted, CancellationToken cancellation) =>
        Fetch("object", URL.ForGamedataObject(hostname, wanted.Game, wanted.Set, wanted.File), wanted.Hash, cancellation);

    private async Task<Stream> Fetch(string kind, string url, string hash, CancellationToken cancellation)
    {
        var received = await downloader.Download(url, cancellation).ConfigureAwait(false);
        return await Validated.Check(received, hash, Complain, cancellation).ConfigureAwait(false);

        Exception Complain(string actual) => new ValidationException($"Downloaded gamedata {kind} had invalid hash, expected: {hash} got: {actual}");
    }
}
