/*
 * Keeps small objects as JSON files in the storage, with a cache in memory in front of them. Both
 * Read methods look in the cache first, then parse the file and remember the result. Write and
 * Clear change the cache before they touch the storage, so later reads follow them at once. The
 * cache is locked only for a lookup or a change, not while a file is read or written.
 */
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;

namespace MAVRO.Backend.Ostrel;

/// <summary>What the service remembers between two starts, in small files. Reading never fails: whatever is wrong gives the fallback.</summary>
public sealed class DefaultStateManager(Log? logger, IStorage storage)
{
    private readonly Log _logger = logger ?? Log.Null;
    /// <summary>
    /// Guarded by locking the dictionary itself. A failed read leaves no entry, so the next Read
    /// tries the file again.
    /// </summary>
    private readonly Dictionary<string, object?> _cache = [];

    public async Task<T?> Read<T>(string key, T? fallback, CancellationToken cancellation) where T : class
    {
        if (TryGetCached(key, fallback, out var known)) return known;
        try
        {
            await using var file = await storage.ReadStream(key, cancellation).ConfigureAwait(false);
            if (file.Length > 0) return Keep(key, await OstrelJson.Deserialize<T>(file, cancellation).ConfigureAwait(false));
            _logger.Warning($"Configuration file was empty: {key}, returning fallback");
        }
        catch (Exception e) { Explain(key, e); }
        return fallback;
    }

    public T? Read<T>(string key, T? fallback) where T : class
    {
        if (TryGetCached(key, fallback, out var known)) return known;
        try
        {
            using var file = storage.ReadStream(key);
            return Keep(key, OstrelJson.DeserializeNow<T>(file));
        }
        catch (Exception e) { Explain(key, e); }
        return fallback;
    }

    /// <summary>Counts at once, before it is on the disk.</summary>
    public async Task Write<T>(string key, T value, CancellationToken cancellation) where T : class
    {
        lock (_cache) _cache[key] = value;
        using var text = new MemoryStream();
        // Serializing leaves the position at the end, so it is set back for the storage to read
        // from the start.
        OstrelJson.Serialize(value, text).Position = 0;
        await storage.WriteTransactional(key, text, cancellation).ConfigureAwait(false);
    }

    public Task Clear(string key, CancellationToken cancellation)
    {
        lock (_cache) _cache.Remove(key);
        return storage.Delete(key, cancellation);
    }

    private bool TryGetCached<T>(string key, T? fallback, out T? value) where T : class
    {
        lock (_cache)
        {
            value = fallback;
            if (!_cache.TryGetValue(key, out var known)) return false;
            // An entry of another type gives the fallback, yet still counts as found, so the file
            // is not read again.
            value = known as T ?? fallback;
            return true;
        }
    }

    private T? Keep<T>(string key, T? value) where T : class
    {
        lock (_cache) _cache[key] = value;
        return value;
    }

    private void Explain(string key, Exception e)
    {
        // A missing file is normal before the first Write, so it is not logged.
        if (e is FileNotFoundException) return;
        if (e is ParsingException)
        {
            _logger.Warning($"Configuration file is not valid json: {key}, returning fallback");
            return;
        }
        _logger.Error($"Error reading configuration: {key}, returning fallback");
        _logger.Exception(e);
    }
}
