/*
 * Holds for each skin the ways to it in a SourceState, made when first asked for; subclasses
 * supply identity, ownership, skins and products. AvailableItems fills the states as it builds its
 * list, and drops an item once HasAnySource finds nothing left. A null skin id shares the state of
 * the empty one.
 */
using MAVRO.Economy.Items;
using MAVRO.Economy.Shop;

namespace MAVRO.Economy.Sources;

/// <summary>A character or a board as menus show it.</summary>
public abstract class SkinnableItem
{
    private readonly Dictionary<string, SourceState> _sourceStates = [];

    public abstract string ID { get; }
    public abstract bool IsOwned { get; }
    public abstract ISkinnableItemData ItemData { get; }
    public abstract int SkinCount { get; }

    /// <summary>The highest comes first in menus.</summary>
    public abstract int Priority { get; }

    public abstract string? GetSkinId(int index);
    public abstract bool IsSkinOwned(string? skinId);

    /// <summary>What one buys to have it. None where it cannot be bought.</summary>
    public abstract ProductData? GetProduct(string? skinId);

    public void AddSource(ItemSource source, string? skinId) => StateOf(skinId).AddSource(source);
    public bool HasSource(ItemSource source, string? skinId) => StateOf(skinId).HasSource(source);
    public bool HasExactSource(ItemSource source, string? skinId) => StateOf(skinId).HasExactSource(source);
    public bool HasAnySource(string? skinId) => StateOf(skinId).HasAnySource();
    /// <summary>
    /// With Purchase and Owned it answers Owned. With only Default it answers None, although
    /// HasAnySource is true, since Default isn't in the order of priority.
    /// </summary>
    public ItemSource GetPrioritizedSource(string? skinId) => StateOf(skinId).GetPrioritizedSource();
    public void AddRelatedSourceData(ItemSource source, string? skinId, string data) => StateOf(skinId).AddRelatedSourceData(source, data);
    public string GetRelatedSourceData(ItemSource source, string? skinId) => StateOf(skinId).GetRelatedSourceData(source);

    /// <summary>Some skin of it can be had in some way.</summary>
    public bool HasAnySource() => _sourceStates.Values.Any(state => state.HasAnySource());

    public void ClearSourceFrom(ItemSource source, string? skinId) => _sourceStates.GetValueOrDefault(skinId ?? "")?.RemoveSource(source);
    public void ClearAllSourceData() => _sourceStates.Clear();

    /// <summary>
    /// Questions create a state as well, so no caller gets null. An empty one doesn't count:
    /// HasAnySource looks at its flags, not at its presence.
    /// </summary>
    private SourceState StateOf(string? skinId)
    {
        if (!_sourceStates.TryGetValue(skinId ?? "", out var state)) _sourceStates[skinId ?? ""] = state = new();
        return state;
    }
}
