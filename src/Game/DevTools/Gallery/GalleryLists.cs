/*
 * Fills three controls with made-up data. The component is itself the provider of the list, which
 * asks it for the number of rows, their parent and template, and has it fill each element by
 * index. OnStarted sets the provider and announces data before it uses the slot of the own row.
 */
using System.Globalization;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Common;
using MAVRO.UI.Widgets;

namespace MAVRO.DevTools.Gallery;

/// <summary>A ranking of a thousand, in which the player's own row stays in sight; a wheel; and dots.</summary>
public sealed class GalleryLists : Component, IRecycleScrollingProvider
{
    /// <summary>
    /// Own is an index from zero, so it must stay below Rows.
    /// </summary>
    private const int Rows = 1000, Own = 417, Ages = 90, Pages = 5;

    [Authored] private UIRecycleScrolling _list;
    [Authored] private Transform _listContent;
    [Authored] private GalleryRow _row, _own;
    [Authored] private ScrollListFrozenElement _frozen;
    [Authored] private ScrollListSnapping _way;
    [Authored] private ScrollingSelector _wheel;
    [Authored] private PaginationWidget _dots;

    /// <summary>
    /// Taken from the slot, not from a row, since rows are reused for other indexes. The slot must
    /// exist, so the list needs its data first.
    /// </summary>
    private Rect OwnSlot => (Rect)_list.RecycleScrollingSlots[Own]!.Transform;

    [Authored] public void FindOwn() => _way.ScrollToElement(OwnSlot);

    public int GetNumberOfChildren(UIRecycleScrolling list) => Rows;
    public Transform GetElementParent(UIRecycleScrolling list, int index) => _listContent;
    public UIRecycleScrollingElement GetElementTemplate(UIRecycleScrolling list, int index) => _row;
    public void BuildElement(UIRecycleScrollingElement element, int index) => ((GalleryRow)element).Show(index, isOwn: index == Own);

    protected override void OnStarted()
    {
        _list.SetProvider(this);
        _list.NotifyNewData(markDirty: true);
        // A separate row outside the recycled ones, filled once here; the list shows the same
        // index in a row of its own.
        _own.Show(Own, isOwn: true);
        _frozen.Initialize(OwnSlot);
        // The handler sets the page itself, as no other content here follows the dots.
        _dots.OnPageIndicatorClicked += page => _dots.CurrentPage = page;
        _dots.SetData(Pages, 0);
        // Labels are the index plus one: 90 entries read 1 to 90, and index 11 reads 12.
        _ = _wheel.Setup(Ages, static (entry, index) => entry.SceneObject.GetBelow<Label>()!.Text = (index + 1).ToString(CultureInfo.InvariantCulture), firstSelected: 11);
    }
}
