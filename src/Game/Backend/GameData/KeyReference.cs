namespace MAVRO.Backend.GameData;

/// <summary>Entries of one type by their ids. Every answer is remembered until the type is registered anew, so a property may ask each time.</summary>
public static class KeyReference<T> where T : class
{
    private static readonly Dictionary<string, T?> _cache = [];
    private static readonly Dictionary<string, T?[]?> _arrayCache = [];
    private static readonly Dictionary<string, List<T?>?> _listCache = [];
    private static readonly Dictionary<string, Dictionary<string, T?>> _dictionaryCache = [];

    public static T? Get(string? id)
    {
        if (id == null) return null;
        if (!_cache.TryGetValue(id, out var known)) _cache[id] = known = TypedKeyReferences.Get<T>(id);
        return known;
    }

    /// <param name="key">Stands for one list of ids: each holder of a list makes itself a unique one.</param>
    public static T?[]? GetArray(string key, IReadOnlyList<string>? ids)
    {
        if (!_arrayCache.TryGetValue(key, out var known)) _arrayCache[key] = known = ids == null ? null : [.. ids.Select(TypedKeyReferences.Get<T>)];
        return known;
    }

    /// <inheritdoc cref="GetArray"/>
    public static List<T?>? GetList(string key, IReadOnlyList<string>? ids)
    {
        if (!_listCache.TryGetValue(key, out var known)) _listCache[key] = known = GetArray(key, ids)?.ToList();
        return known;
    }

    /// <inheritdoc cref="GetArray"/>
    /// <param name="ids">By any names.</param>
    public static Dictionary<string, T?> GetDictionary(string key, IReadOnlyDictionary<string, string> ids)
    {
        if (!_dictionaryCache.TryGetValue(key, out var known))
            _dictionaryCache[key] = known = ids.ToDictionary(pair => pair.Key, pair => TypedKeyReferences.Get<T>(pair.Value));
        return known;
    }

    /// <summary>To call after adding entries to a section.</summary>
    public static void ClearReferences()
    {
        _cache.Clear();
        _arrayCache.Clear();
        _listCache.Clear();
        _dictionaryCache.Clear();
    }
}
