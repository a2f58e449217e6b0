/*
 * Builds a filtered, sorted list of items and shows it as cells through the scrolling grid, while
 * keeping track of the highlighted one. BuildGrid has to run before RebuildGrid, since it hands
 * over the cell template and the callback. HighlightedItem survives rebuilds, whereas
 * _selectedCell is just the cell that shows it at the moment. Touches come in through
 * HandleCellSelected and go out as click or double click.
 */
using MAVRO.Economy.Items;
using MAVRO.Economy.Sources;
using MAVRO.UI.Common;

namespace MAVRO.Screens.Collection;

/// <summary>What a cell tells its grid.</summary>
public interface ISkinnableItemGrid
{
    void HandleCellSelected(SkinnableItemGridCell cell);
    void HandleCellCleanedUp(SkinnableItemGridCell cell);

    ListenerList<Action<IItemSkinIdentifier?>> OnHighlightedItemChanged { get; }
}

/// <summary>Couriers or boards as stamps. The highlighted one is looked at, the selected one is what the player runs with.</summary>
public abstract class SkinnableItemGrid : Component, ISkinnableItemGrid
{
    [Authored] private ScrollingGridController _gridController;
    [Authored] private SkinnableItemGridCell _cellTemplate;
    private SkinnableItemGridCell? _selectedCell;
    private List<SkinnableItem> _itemList = [];
    private Predicate<SkinnableItem>? _itemFilter;
    private Comparison<SkinnableItem>? _itemSorter;

    public ListenerList<Action<IItemSkinIdentifier?>> OnHighlightedItemChanged { get; } = new();

    /// <summary>The second touch on the same cell is a double click, however late it comes.</summary>
    public ListenerList<Action<SkinnableItemGridCell>> OnCellClicked { get; } = new(1);
    public ListenerList<Action<SkinnableItemGridCell>> OnCellDoubleClicked { get; } = new(1);

    public IItemSkinIdentifier? HighlightedItem { get; set; }
    public int ItemCount => _itemList.Count;
    public abstract IItemSkinIdentifier SelectedItemIdentifier { get; }

    protected abstract List<SkinnableItem> GetItems();

    public void BuildGrid(bool autoScroll)
    {
        BuildItemList();
        _gridController.Setup(_itemList.Count, _cellTemplate, BuildElement);
        // The index is -1 when nothing is highlighted or the filter has removed it, and then
        // nothing scrolls.
        if (autoScroll && GetHighlightedItemIndex() is >= 0 and var index) _gridController.ScrollToSlot(index);
    }

    /// <summary>Stays where it was scrolled to.</summary>
    public void RebuildGrid()
    {
        BuildItemList();
        _gridController.RebuildGrid(_itemList.Count);
    }

    public void CleanupGrid() => _gridController.CleanupSlots();

    public void SetHighlightedItem(IItemSkinIdentifier? item, bool notify)
    {
        HighlightedItem = item;
        // Listening cells move their frames on this event. Without notify the frames change only
        // when the cells are built again.
        if (notify) OnHighlightedItemChanged.Raise(item);
    }

    public void HighlightSelectedItem() => HighlightedItem = SelectedItemIdentifier;
    public SkinnableItem GetItem(int index) => _itemList[index];
    public SkinnableItem? GetHighlightedItem() => GetHighlightedItemIndex() is >= 0 and var index ? _itemList[index] : null;

    public int GetHighlightedItemIndex()
    {
        if (HighlightedItem?.ItemId is not { Length: > 0 } id) return -1;
        return _itemList.FindIndex(item => item.ID.Equals(id, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>From the next build on.</summary>
    public void SetFilter(Predicate<SkinnableItem>? filter) => _itemFilter = filter;

    /// <inheritdoc cref="SetFilter"/>
    public void SetSorter(Comparison<SkinnableItem>? sorter) => _itemSorter = sorter;

    public virtual void HandleCellSelected(SkinnableItemGridCell cell)
    {
        // BuildElement also sets _selectedCell, so the very first touch on the cell highlighted at
        // opening already counts as a double click.
        if (_selectedCell.IsAlive() && _selectedCell == cell)
        {
            OnCellDoubleClicked.Raise(cell);
            return;
        }
        SelectCell(cell);
        OnCellClicked.Raise(cell);
    }

    public virtual void HandleCellCleanedUp(SkinnableItemGridCell cell)
    {
        // Cells are reused for other items. If a recycled one were still held here, its first
        // touch would pass for a second.
        if (_selectedCell == cell) _selectedCell = null;
    }

    private void BuildElement(UIRecycleScrollingElement element, int index)
    {
        var (cell, item) = ((SkinnableItemGridCell)element, _itemList[index]);
        cell.SetSelectedState(false);
        cell.ChoosePaper(index);
        cell.SetData(item, this, item.ID == SelectedItemIdentifier.ItemId);
        // Must follow SetData, which takes the frame off and gives the cell the item whose badge
        // SelectCell clears.
        if (item.ID == HighlightedItem?.ItemId) SelectCell(cell);
    }

    private void SelectCell(SkinnableItemGridCell cell)
    {
        // The frame of the previous cell isn't removed here. That happens when SetHighlightedItem
        // notifies the cells.
        _selectedCell = cell;
        cell.SetHighlightState(true);
        cell.ClearNotification();
    }

    private void BuildItemList()
    {
        // The list is filtered and sorted in place, so GetItems must return one that may be
        // changed. Sort isn't stable: items the sorter calls equal may swap places.
        _itemList = GetItems();
        if (_itemFilter != null) _itemList.RemoveAll(item => !_itemFilter(item));
        if (_itemSorter != null) _itemList.Sort(_itemSorter);
    }
}
