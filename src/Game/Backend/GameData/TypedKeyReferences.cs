namespace MAVRO.Backend.GameData;

/// <summary>An entry of the game data that knows its own id.</summary>
public interface IJsonKey
{
    string JsonKey { get; }
}

/// <summary>Says where the entries of a type are found. Asked only when somebody looks for one.</summary>
public interface ITypedKeyRegistrator<T> where T : class
{
    ITypedKeyRegistrator<T> Register(Func<IReadOnlyCollection<T>?> list);
    ITypedKeyRegistrator<T> Register(Func<IReadOnlyDictionary<string, T>?> map);
}

/// <summary>
/// Finds entries of the game data by type and id. Each section says where its entries are whenever new game data is put in place.
/// Entries that name others ask through <see cref="KeyReference{T}"/>, which remembers the answer.
/// </summary>
public static class TypedKeyReferences
{
    private static readonly Dictionary<Type, ITypeEntry> _entries = [];

    private interface ITypeEntry
    {
        void Forget();
    }

    /// <summary>For game data that may lack a section which the data before it had.</summary>
    public static void Clear()
    {
        foreach (var entry in _entries.Values) entry.Forget();
        _entries.Clear();
    }

    /// <summary>Forgets where entries of the type were, and all answers about them.</summary>
    public static ITypedKeyRegistrator<T> CreateEntry<T>() where T : class
    {
        KeyReference<T>.ClearReferences();
        var entry = new TypeEntry<T>();
        _entries[typeof(T)] = entry;
        return entry;
    }

    public static T? Get<T>(string? id) where T : class => _entries.TryGetValue(typeof(T), out var entry) ? ((TypeEntry<T>)entry).GetFrom(id) : null;

    /// <summary>Several places may hold entries of a type: the first that has the id answers.</summary>
    private sealed class TypeEntry<T> : ITypedKeyRegistrator<T>, ITypeEntry where T : class
    {
        private readonly List<Lazy<IReadOnlyDictionary<string, T>>> _providers = [];

        public ITypedKeyRegistrator<T> Register(Func<IReadOnlyDictionary<string, T>?> map)
        {
            _providers.Add(new(() => map() ?? new Dictionary<string, T>()));
            return this;
        }

        public ITypedKeyRegistrator<T> Register(Func<IReadOnlyCollection<T>?> list) => Register(() =>
        {
            var map = new Dictionary<string, T>();
            foreach (var item in list() ?? []) map[((IJsonKey)item).JsonKey] = item;
            return map;
        });

        public void Forget() => KeyReference<T>.ClearReferences();

        public T? GetFrom(string? id)
        {
            if (id == null) return null;
            foreach (var provider in _providers)
                if (provider.Value.TryGetValue(id, out var found)) return found;
            return null;
        }
    }
}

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
        if (!_dictionaryCache.TryGetValue(key, out var known)) _dictionaryCache[key] = known = ids.ToDictionary(pair => pair.Key, pair => TypedKeyReferences.Get<T>(pair.Value));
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
