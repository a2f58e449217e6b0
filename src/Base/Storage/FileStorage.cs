/*
 * Maps keys to files directly in one folder and reads, writes, renames and deletes them there.
 * Plain writes go straight into the final file. Transactional ones fill a randomly named buffer
 * file beside it, flush that to disk, and only then place it under the final name. Buffers of
 * interrupted writes are told by the shape of their name in RemoveBuffers, while Prune deletes
 * whatever is not on its list.
 */
using System.Security.Cryptography;
using MAVRO.Base.Logging;
using MAVRO.Engine.Device;

namespace MAVRO.Base.Storage;

/// <summary>Keeps each blob as a file of one folder, named after its key. The first write makes the folder.</summary>
public sealed class FileStorage(string directory, Log? logger = null) : IStorage
{
    private const int ChunkSize = 81920;
    private const string BufferLetters = "abcdefghijklmnopqrstuvwxyz0123456789";

    private readonly Log _logger = logger ?? Log.Null;

    public bool Exists(string key) => File.Exists(FilepathFromKey(key));

    /// <summary>
    /// Opens the file before returning, so a cancelled token or a missing file throws at the call
    /// itself and not from the task.
    /// </summary>
    public Task<Stream> ReadStream(string key, CancellationToken cancellation)
    {
        cancellation.ThrowIfCancellationRequested();
        return Task.FromResult(ReadStream(key));
    }

    public Stream ReadStream(string key)
    {
        var path = FilepathFromKey(key);
        if (!File.Exists(path)) throw new FileNotFoundException("File not found: " + path, path);
        // Whoever reads must not keep a newer blob from taking the name.
        return new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, ChunkSize, useAsync: false);
    }

    public void Write(string key, Stream data)
    {
        // Empties an existing file before the first byte arrives, so a copy that fails leaves a
        // partial blob.
        using var file = Create(FilepathFromKey(key));
        data.CopyTo(file, ChunkSize);
    }

    public async Task Write(string key, Stream data, CancellationToken cancellation)
    {
        await using var file = Create(FilepathFromKey(key));
        await data.CopyToAsync(file, ChunkSize, cancellation).ConfigureAwait(false);
    }

    public void WriteTransactional(string key, Stream data)
    {
        var (path, buffer) = (FilepathFromKey(key), BufferPath());
        try
        {
            // Must be closed before the placing: it is opened with FileShare.None, and Windows
            // renames no file held that way.
            using (var file = Create(buffer))
            {
                data.CopyTo(file, ChunkSize);
                file.Flush(flushToDisk: true);
            }
            WholeFile.Place(buffer, path);
        }
        catch
        {
            // CleanUp swallows I/O errors, so the caller gets the failure that led here.
            CleanUp(buffer);
            throw;
        }
    }

    public async Task WriteTransactional(string key, Stream data, CancellationToken cancellation)
    {
        var (path, buffer) = (FilepathFromKey(key), BufferPath());
        try
        {
            await using (var file = Create(buffer))
            {
                await data.CopyToAsync(file, ChunkSize, cancellation).ConfigureAwait(false);
                file.Flush(flushToDisk: true); // before the name changes hands, or a power cut leaves a name without its bytes
            }
            WholeFile.Place(buffer, path);
        }
        catch
        {
            // Cancelling during the copy ends here too: the buffer goes, and the old blob was not
            // touched.
            CleanUp(buffer);
            throw;
        }
    }

    /// <summary>
    /// The token can only stop a move that has not begun.
    /// </summary>
    public Task Rename(string key, string newKey, CancellationToken cancellation) =>
        Task.Run(() => File.Move(FilepathFromKey(key), FilepathFromKey(newKey), overwrite: true), cancellation);

    public void Delete(string key)
    {
        var path = FilepathFromKey(key);
        // An absent blob is no error. The check also covers a folder not yet made, where
        // File.Delete would throw.
        if (File.Exists(path)) File.Delete(path);
    }

    public Task Delete(string key, CancellationToken cancellation) => Task.Run(() => Delete(key), cancellation);

    public void Clear() => Prune([]);
    public Task Clear(CancellationToken cancellation) => Task.Run(Clear, cancellation);

    /// <summary>Removes what writes have left that were cut short. To call before the first write, and only where no key looks like theirs: eight small letters or digits, a point, and three more.</summary>
    public void RemoveBuffers()
    {
        if (!Directory.Exists(directory)) return;
        foreach (var path in Directory.GetFiles(directory))
            if (IsBuffer(Path.GetFileName(path))) CleanUp(path);
    }

    /// <summary>Also removes what writes left behind that were cut short.</summary>
    public void Prune(string[]? keysToKeep)
    {
        if (!Directory.Exists(directory)) return;
        // Keys are cleaned just as for file names, so 'a/b' keeps the file 'a_b'. Null keeps
        // nothing, like an empty list.
        var kept = (keysToKeep ?? []).Select(Paths.Filename).ToHashSet();
        foreach (var path in Directory.GetFiles(directory))
            if (!kept.Contains(Path.GetFileName(path))) File.Delete(path);
    }

    public Task Prune(string[] keysToKeep, CancellationToken cancellation) => Task.Run(() => Prune(keysToKeep), cancellation);

    private static FileStream Create(string path)
    {
        HomeFolder.Check(path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None, BufferSize = ChunkSize };
        // Setting this mode throws on Windows. It counts only when the file is newly made; an
        // existing one keeps its rights.
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite; // nobody else's business
        return new(path, options);
    }

    /// <summary>
    /// 'k3v9q0ab.x7z' passes, but so would a blob named 'settings.dat', while 'Settings.dat' fails
    /// for its capital.
    /// </summary>
    private static bool IsBuffer(string name) => name.Length == 12 && name[8] == '.' && name.Remove(8, 1).All(BufferLetters.Contains);
    /// <summary>
    /// Different keys can meet in one file: 'a/b' and 'a:b' both become 'a_b'. A key of '..' passes
    /// Filename unchanged, and Join then throws.
    /// </summary>
    private string FilepathFromKey(string key) => Paths.Join(directory, Paths.Filename(key));

    private string BufferPath()
    {
        // Eleven random signs, split into 8 and 3. IsBuffer tests for this shape, so the two must
        // change together.
        var name = RandomNumberGenerator.GetString(BufferLetters, 11);
        return Paths.Join(directory, $"{name[..8]}.{name[8..]}");
    }

    private void CleanUp(string buffer)
    {
        try { File.Delete(buffer); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { _logger.Warning("Unable to cleanup buffer file: " + buffer); }
    }
}
