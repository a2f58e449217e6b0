using MAVRO.Base.Logging;
using MAVRO.Economy.Items;

namespace MAVRO.Economy.Sources;

/// <summary>The characters or boards that menus show, the most important first.</summary>
/// <param name="manager">Knows who gives what.</param>
/// <param name="prepare">The item of this name, as game data and the player's own things have it now. None for one that doesn't exist.</param>
/// <param name="isDrawn">Game data may know items before there is anything to see of them. They are not on offer.</param>
/// <param name="wrongId">Said of an item that doesn't exist, before its name.</param>
internal sealed class AvailableItems<TMap, TId, TItem>(ItemSourcedManager<TMap, TId> manager, Func<string?, TItem?> prepare, Func<string, bool> isDrawn, string wrongId)
    where TMap : ItemSourceMap<TId>, new() where TId : struct, IItemSkinIdentifier where TItem : SkinnableItem
{
    private readonly List<TItem> _items = [];

    public IReadOnlyList<TItem> All => _items;

    public TItem? Find(string? id) => _items.Find(item => item.ID.Equals(id, StringComparison.InvariantCultureIgnoreCase));

    /// <summary>Makes the list anew.</summary>
    public void Build()
    {
        foreach (var item in _items) item.ClearAllSourceData();
        _items.Clear();
        foreach (var source in ItemSourceMap<TId>.SourceTypes) ShowFrom(source);
        _items.Sort((one, other) => other.Priority.CompareTo(one.Priority));
    }

    public void ShowFrom(ItemSource source)
    {
        foreach (var entry in manager.GetFromSource(source)) Show(entry.Identifier, source, entry.RelatedData);
    }

    public void Show(TId identifier, ItemSource source, string relatedData)
    {
        if (prepare(identifier.ItemId) is not { } item)
        {
            EngineLog.Error(wrongId + identifier.ItemId);
            return;
        }
        if (!isDrawn(item.ID)) return;
        item.AddSource(source, identifier.SkinId);
        item.AddRelatedSourceData(source, identifier.SkinId, relatedData);
        if (!_items.Contains(item)) _items.Add(item);
    }

    /// <summary>Before those that matter as much.</summary>
    public TItem Insert(TItem item)
    {
        var place = _items.FindIndex(other => other.Priority <= item.Priority);
        _items.Insert(place < 0 ? _items.Count : place, item);
        return item;
    }

    /// <summary>With the last way to it, an item leaves the menus.</summary>
    public void RemoveSource(TId identifier, ItemSource source)
    {
        if (Find(identifier.ItemId) is not { } item) return;
        item.ClearSourceFrom(source, identifier.SkinId);
        if (item.HasAnySource()) return;
        item.ClearAllSourceData();
        _items.Remove(item);
    }

    public void RemoveIfEmpty(TId identifier)
    {
        if (Find(identifier.ItemId) is { } item && !item.HasAnySource(identifier.SkinId)) _items.Remove(item);
    }
}
