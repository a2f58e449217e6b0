/*
 * Keeps the same facts twice: a list of entries for each way, and for each identifier's text the
 * ways to it as combined flags. Get reads the lists and HasSource the flags, so Add, Remove, Clear
 * and Clean have to change both together. The two sealed maps only turn a text id into an
 * identifier first.
 */
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Items;

namespace MAVRO.Economy.Sources;

/// <summary>Which items can be had in which ways, with what each way is about: the challenge, the product, the event.</summary>
public class ItemSourceMap<T> where T : struct, IItemSkinIdentifier
{
    /// <summary>
    /// Each value of the enum has a list from the start, None and Any too, so a lookup misses only
    /// for a combination such as Challenge | Tokens.
    /// </summary>
    private readonly Dictionary<ItemSource, List<IdentifierRelatedData<T>>> _dictionary = SourceTypes.ToDictionary(source => source, _ => new List<IdentifierRelatedData<T>>());
    private readonly Dictionary<string, ItemSource> _idToSourceDict = [];

    /// <summary>None first and Any last.</summary>
    public static IReadOnlyList<ItemSource> SourceTypes { get; } = [.. Enum.GetValues<ItemSource>().OrderBy(source => (uint)source)];

    /// <summary>One way at a time. What is known already stays as it is.</summary>
    public void Add(T identifier, ItemSource source, string relatedData)
    {
        // A combination has no list and is dropped here. An identifier already listed for this way
        // keeps its first related data, so a second Add changes nothing.
        if (!_dictionary.TryGetValue(source, out var entries) || entries.Exists(entry => entry.HasIdentifer(identifier))) return;
        entries.Add(new(identifier, relatedData));
        var id = identifier.ToString()!;
        _idToSourceDict[id] = _idToSourceDict.GetValueOrDefault(id) | source;
    }

    public void Remove(T identifier, ItemSource source)
    {
        var id = identifier.ToString()!;
        // Leaves the other ways alone: Purchase and Owned, 128 | 512 = 640, without Purchase is
        // 512. With no way left the id stays, at None.
        if (_idToSourceDict.TryGetValue(id, out var sources)) _idToSourceDict[id] = sources & ~source;
        if (!_dictionary.TryGetValue(source, out var entries)) return;
        var index = entries.FindIndex(entry => entry.HasIdentifer(identifier));
        if (index >= 0) entries.RemoveAt(index);
    }

    /// <summary>Any of them, if several are asked for.</summary>
    public bool HasSource(T identifier, ItemSource source) => (_idToSourceDict.GetValueOrDefault(identifier.ToString()!) & source) != 0;

    /// <summary>The list itself: it goes on changing.</summary>
    public IReadOnlyList<IdentifierRelatedData<T>> Get(ItemSource source) => _dictionary.TryGetValue(source, out var entries) ? entries : [];

    public void Clear(ItemSource source)
    {
        if (!_dictionary.TryGetValue(source, out var entries)) return;
        entries.Clear();
        // Writing to a key that exists doesn't disturb the enumeration of Keys; adding one would.
        foreach (var id in _idToSourceDict.Keys) _idToSourceDict[id] &= ~source;
    }

    /// <summary>Forgets everything, who owns what included.</summary>
    public void Clean()
    {
        foreach (var id in _idToSourceDict.Keys) _idToSourceDict[id] = ItemSource.None;
        // Emptied, not replaced, so a list that Get handed out earlier stays the current one.
        foreach (var entries in _dictionary.Values) entries.Clear();
    }
}

public sealed class CharacterItemSourceMap : ItemSourceMap<CharacterOutfitIdentifier>
{
    public void Add(string id, ItemSource source, string relatedData) => Add(CharacterOutfitIdentifier.FromID(id), source, relatedData);
    public void Remove(string id, ItemSource source) => Remove(CharacterOutfitIdentifier.FromID(id), source);
    public bool HasSource(string id, ItemSource source) => HasSource(CharacterOutfitIdentifier.FromID(id), source);
}

public sealed class BoardItemSourceMap : ItemSourceMap<BoardUpgradeIdentifier>
{
    public void Add(string id, ItemSource source, string relatedData) => Add(BoardUpgradeIdentifier.FromID(id), source, relatedData);
    public void Remove(string id, ItemSource source) => Remove(BoardUpgradeIdentifier.FromID(id), source);
    public bool HasSource(string id, ItemSource source) => HasSource(BoardUpgradeIdentifier.FromID(id), source);
}
