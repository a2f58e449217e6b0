/*
 * Wraps a dictionary without copying it. Lookups, counts and walks go straight to the wrapped one,
 * while every attempt to write throws NotSupportedException. Whoever holds the inner dictionary
 * can still change it.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace MAVRO.Base.Collections;

/// <summary>A dictionary that others may look into. Changes made by its owner show.</summary>
public sealed class ReadOnlyDictionary<TKey, TValue>(IDictionary<TKey, TValue> dictionary) : IDictionary<TKey, TValue> where TKey : notnull
{
    /// <summary>
    /// The setter is public, so an assignment compiles and fails only when it runs.
    /// </summary>
    public TValue this[TKey key] { get => dictionary[key]; set => throw Refuse(); }
    public ICollection<TKey> Keys => dictionary.Keys;
    public ICollection<TValue> Values => dictionary.Values;
    public int Count => dictionary.Count;
    /// <summary>
    /// Lets callers that hold the interface ask before they try to write.
    /// </summary>
    public bool IsReadOnly => true;

    public bool ContainsKey(TKey key) => dictionary.ContainsKey(key);
    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => dictionary.TryGetValue(key, out value);
    public bool Contains(KeyValuePair<TKey, TValue> item) => dictionary.Contains(item);
    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) => dictionary.CopyTo(array, arrayIndex);
    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => dictionary.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    /// <summary>
    /// The changing methods are explicit, so they can be called only through the interface.
    /// </summary>
    void IDictionary<TKey, TValue>.Add(TKey key, TValue value) => throw Refuse();
    bool IDictionary<TKey, TValue>.Remove(TKey key) => throw Refuse();
    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> item) => throw Refuse();
    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> item) => throw Refuse();
    void ICollection<KeyValuePair<TKey, TValue>>.Clear() => throw Refuse();

    /// <summary>
    /// Returns the exception instead of throwing it, so that it fits the throw expressions above.
    /// </summary>
    private static NotSupportedException Refuse() => new("This dictionary is read-only");
}
