using MAVRO.Economy.Items;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Collection;

/// <summary>What a page of the collection opens on. A page passes over what is of the other kind.</summary>
public sealed class ItemPanelStateInfo : StateInfo
{
    public required IItemSkinIdentifier AutoSelectItem { get; init; }
}
