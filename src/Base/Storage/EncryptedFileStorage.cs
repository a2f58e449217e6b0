/*
 * Puts encryption between the caller and a FileStorage that does the file work. A write first
 * encrypts the whole blob into memory, then hands that stream to the storage. A read opens the
 * file and wraps it, so bytes are decrypted as the caller reads them. Keys pass on unchanged, so
 * file names stay readable.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Base.Storage;

/// <summary>
/// A <see cref="FileStorage"/> whose files nobody reads by chance. Each carries its own key and nothing tells a changed one:
/// good for game data, whose hash the caller can check, and never for tokens or receipts.
/// </summary>
public sealed class EncryptedFileStorage(string directory, Log? logger = null) : IStorage
{
    private const int ChunkSize = 81920;

    private readonly FileStorage _storage = new(directory, logger);

    public bool Exists(string key) => _storage.Exists(key);
    /// <summary>
    /// Closing the returned stream closes the file too, because the wrapper owns it.
    /// </summary>
    public Stream ReadStream(string key) => EncryptedCTRStream.ReadStream(_storage.ReadStream(key));

    public async Task<Stream> ReadStream(string key, CancellationToken cancellation) =>
        EncryptedCTRStream.ReadStream(await _storage.ReadStream(key, cancellation).ConfigureAwait(false));

    public async Task Write(string key, Stream data, CancellationToken cancellation)
    {
        await using var encrypted = await EncryptStreamDataAsync(data, cancellation).ConfigureAwait(false);
        await _storage.Write(key, encrypted, cancellation).ConfigureAwait(false);
    }

    public async Task WriteTransactional(string key, Stream data, CancellationToken cancellation)
    {
        await using var encrypted = await EncryptStreamDataAsync(data, cancellation).ConfigureAwait(false);
        await _storage.WriteTransactional(key, encrypted, cancellation).ConfigureAwait(false);
    }

    public Task Rename(string key, string newKey, CancellationToken cancellation) => _storage.Rename(key, newKey, cancellation);
    public Task Delete(string key, CancellationToken cancellation) => _storage.Delete(key, cancellation);
    public Task Prune(string[] keysToKeep, CancellationToken cancellation) => _storage.Prune(keysToKeep, cancellation);
    public Task Clear(CancellationToken cancellation) => _storage.Clear(cancellation);

    private static async Task<Stream> EncryptStreamDataAsync(Stream data, CancellationToken cancellation)
    {
        var result = new MemoryStream();
        // The target is empty, so WriteStream first puts a fresh random head of 32 bytes there:
        // 100 bytes of data give 132. The encrypting stream is not disposed here, as that would
        // close the result with it.
        await data.CopyToAsync(EncryptedCTRStream.WriteStream(result), ChunkSize, cancellation).ConfigureAwait(false);
        // Back to the head, or the storage would copy from the end and write nothing.
        result.Position = 0;
        return result;
    }
}
