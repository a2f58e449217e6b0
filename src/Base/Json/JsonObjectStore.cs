using System.Globalization;

namespace MAVRO.Base.Json;

/// <summary>The objects of one batch that have a key. Each is found under the type it was read or written as, not under its bases; case does not matter in keys.</summary>
public sealed class JsonObjectStore
{
    private readonly Dictionary<Type, Dictionary<string, object>> _types = [];

    public void Set<T>(object key, T value) where T : notnull => Set(typeof(T), key, value);

    public void Set(Type type, object key, object value)
    {
        if (!_types.TryGetValue(type, out var stored)) _types[type] = stored = new(StringComparer.OrdinalIgnoreCase);
        if (!stored.TryAdd(TextOf(key), value)) throw new JsonReferenceException($"JsonObjectStore already contains the {type.FullName} with key {TextOf(key)}");
    }

    public T Get<T>(object key) => (T)Get(typeof(T), key);

    public object Get(Type type, object key)
    {
        if (!_types.TryGetValue(type, out var stored)) throw new JsonReferenceException($"JsonObjectStore doesn't contain any objects of type {type.FullName}");
        return stored.GetValueOrDefault(TextOf(key)) ?? throw new JsonReferenceException($"JsonObjectStore doesn't contain the {type.FullName} with key {TextOf(key)}");
    }

    public bool HasObject(Type type, object? key) => key != null && _types.TryGetValue(type, out var stored) && stored.ContainsKey(TextOf(key));

    /// <summary>Another store with the same objects.</summary>
    public JsonObjectStore Duplicate()
    {
        var copy = new JsonObjectStore();
        foreach (var (type, stored) in _types) copy._types[type] = new(stored, StringComparer.OrdinalIgnoreCase);
        return copy;
    }

    private static string TextOf(object key) => System.Convert.ToString(key, CultureInfo.InvariantCulture) ?? "";
}
