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
