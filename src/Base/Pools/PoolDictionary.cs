/*
 * Gives a dictionary that outsiders can read while changes stay with the derived class, which
 * works on Entries directly. The indexer and ContainsKey go through the virtual TryGetValue, so an
 * override there decides what counts as present. Count, enumeration and ToString read Entries
 * itself and may show entries that a lookup denies. Writes through the interfaces throw with the
 * text from ReasonAgainst, except removal by name, which RemoveByName decides.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Pools;

/// <summary>Things by name that can be looked up by all and changed only by those who keep them.</summary>
public abstract class PoolDictionary<T> : IDictionary<string, T> where T : class
{
    protected Dictionary<string, T> Entries { get; } = [];

    /// <summary>{0} is the name, {1} what there is.</summary>
    protected abstract string NotFoundFormat { get; }

    public virtual int Count => Entries.Count;
    public bool IsReadOnly => true;

    /// <summary>None where the name is unknown, which is reported.</summary>
    public T? this[string name]
    {
        get
        {
            // A miss is logged, not thrown: the exception is only built for the report, and the
            // caller must handle null.
            if (TryGetValue(name, out var found)) return found;
            var message = string.Format(CultureInfo.InvariantCulture, NotFoundFormat, name, this);
            CrashReportWrapper.LogVantorException(message, new KeyNotFoundException($"The given key '{name}' was not present in the dictionary."));
            return null;
        }
    }

    /// <summary>
    /// Unlike an ordinary dictionary, the getter yields null for an unknown name, since the
    /// exclamation mark checks nothing at run time.
    /// </summary>
    T IDictionary<string, T>.this[string name] { get => this[name]!; set => throw Refuse("set"); }
    ICollection<string> IDictionary<string, T>.Keys => GetKeys();
    ICollection<T> IDictionary<string, T>.Values => GetValues();

    public bool ContainsKey(string name) => TryGetValue(name, out _);
    public virtual bool TryGetValue(string name, [MaybeNullWhen(false)] out T value) => Entries.TryGetValue(name, out value);
    public IEnumerator<KeyValuePair<string, T>> GetEnumerator() => Entries.GetEnumerator();
    /// <summary>
    /// Fills {1} in NotFoundFormat, for example "[Effects, Sounds]".
    /// </summary>
    public override string ToString() => $"[{string.Join(", ", Entries.Keys)}]";

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    void IDictionary<string, T>.Add(string name, T value) => throw Refuse("Add");
    bool IDictionary<string, T>.Remove(string name) => RemoveByName(name);
    void ICollection<KeyValuePair<string, T>>.Add(KeyValuePair<string, T> item) => throw Refuse("AddPair");
    bool ICollection<KeyValuePair<string, T>>.Remove(KeyValuePair<string, T> item) => throw Refuse("RemovePair");
    bool ICollection<KeyValuePair<string, T>>.Contains(KeyValuePair<string, T> item) => throw Refuse("Contains");
    void ICollection<KeyValuePair<string, T>>.CopyTo(KeyValuePair<string, T>[] array, int arrayIndex) => throw Refuse("CopyTo");
    void ICollection<KeyValuePair<string, T>>.Clear() => throw Refuse("Clear");

    /// <summary>
    /// These defaults return live views of Entries and really remove; a derived class that forbids
    /// them must override them.
    /// </summary>
    protected virtual ICollection<string> GetKeys() => Entries.Keys;
    protected virtual ICollection<T> GetValues() => Entries.Values;
    protected virtual bool RemoveByName(string name) => Entries.Remove(name);

    /// <summary>Says what to do instead.</summary>
    protected abstract string ReasonAgainst(string operation);

    private NotImplementedException Refuse(string operation) => new(ReasonAgainst(operation));
}
