/*
 * Reads the raw text of a client manifest from three places behind one interface: the storage on
 * the device, the assets that came with the program, and the service. Parsing is left to
 * DefaultClientManifestManager, which loads from the first and falls back on the second, and which
 * pulls from the third and writes the result to the first. Both local readers turn a missing file
 * into a NotfoundException, so callers need not know where the text was to come from.
 */
using MAVRO.Base.Files;
using MAVRO.Base.Storage;
using Convert = MAVRO.Base.Storage.Convert;

namespace MAVRO.Backend.Ostrel;

public interface IClientManifestReader
{
    /// <summary>
    /// The stream is open when it is returned, and disposing it is up to the caller.
    /// </summary>
    Task<Stream> ReadClientManifest(ClientIdentifier client, CancellationToken cancellation);
}

public interface IClientManifestReadWriter : IClientManifestReader
{
    Task WriteClientManifest(ClientIdentifier client, Stream manifest, CancellationToken cancellation);
    Task DeleteClientManifest(ClientIdentifier client, CancellationToken cancellation);
}

/// <summary>The manifest that was downloaded last, for each version of the program.</summary>
public sealed class StoredClientManifestReader(IStorage storage) : IClientManifestReadWriter
{
    public async Task<Stream> ReadClientManifest(ClientIdentifier client, CancellationToken cancellation)
    {
        // The await has to stay inside the try: were the task returned as it is, a missing file
        // would get past the catch below.
        try { return await storage.ReadStream(ManifestKey(client), cancellation).ConfigureAwait(false); }
        catch (FileNotFoundException e) { throw new NotfoundException("Stored client manifest not found: " + client, e); }
    }

    /// <summary>Most starts bring the manifest that is there already: the disk is spared.</summary>
    public async Task WriteClientManifest(ClientIdentifier client, Stream manifest, CancellationToken cancellation)
    {
        var key = ManifestKey(client);
        // Left open because the stream belongs to the caller, who disposes it. It is read to its
        // end here, which is why the write below needs a new stream over the bytes.
        var text = Convert.ToBytes(manifest, leaveOpen: true);
        if (storage.Exists(key) && Convert.ToBytes(storage.ReadStream(key), leaveOpen: false).AsSpan().SequenceEqual(text)) return;
        await storage.WriteTransactional(key, new MemoryStream(text), cancellation).ConfigureAwait(false);
    }

    public Task DeleteClientManifest(ClientIdentifier client, CancellationToken cancellation) => storage.Delete(ManifestKey(client), cancellation);

    /// <summary>
    /// The variant is not part of the key. A manifest pulled for a variant therefore replaces the
    /// usual one of the same game, version and platform, and deleting either deletes that one file.
    /// </summary>
    private static string ManifestKey(ClientIdentifier client) => $"{client.Game}.{client.Version}.{client.Platform}";
}

/// <summary>The manifest that came with the program.</summary>
public sealed class StreamingAssetsClientsManifestReader(IAssetReader reader) : IClientManifestReader
{
    /// <summary>
    /// There is one manifest for whoever asks: the client only appears in the error message.
    /// </summary>
    public Task<Stream> ReadClientManifest(ClientIdentifier client, CancellationToken cancellation)
    {
        try { return Task.FromResult(reader.ReadStream("manifest.json")); }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            throw new NotfoundException("Client manifest not found streaming assets: " + client, e);
        }
    }
}

/// <summary>The manifest as the service has it now.</summary>
public sealed class RemoteClientManifestReader(IDownloader downloader, string hostname) : IClientManifestReader
{
    /// <summary>
    /// Errors of the downloader pass unchanged. The manager tries again without the variant on a
    /// NotfoundException only, so another failure ends the pull.
    /// </summary>
    public Task<Stream> ReadClientManifest(ClientIdentifier client, CancellationToken cancellation) =>
        downloader.Download(URL.ForClientManifest(hostname, client), cancellation, client.Secret);
}
