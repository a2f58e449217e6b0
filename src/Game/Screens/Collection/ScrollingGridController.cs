/*
 * Turns a flat element count into cells for a recycling scroll list, which asks back through the
 * provider methods how many children there are, which template an index uses and how to fill it.
 * Setup has to come first, because it registers the provider and stores the count, template and
 * callback that later calls reuse. Indexes below the count are content; those from the count
 * upwards are filler and never reach the callback.
 */
using MAVRO.UI.Common;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Collection;

/// <summary>Lays cells into rows of a list that only makes those in sight. The last row may be filled up with empty ones.</summary>
public sealed class ScrollingGridController : Component, IRecycleScrollingProvider
{
    [Authored] private UIRecycleScrolling _recycleScrolling;
    [Authored] private Transform _elementsRoot;
    [Authored] private UIRecycleScrollingElement? _emptyCellTemplate;
    /// <summary>
    /// The maximum is a divisor in GetNumberOfChildren, so it must be above zero. Minimums of 0 add
    /// no filler.
    /// </summary>
    [Authored] private int _maxCellsPerRow = 5, _minCellsPerRow, _minRows;
    [Authored] private ScrollListSnapping? _scrollListSnapping;
    private int _numberOfElements;
    private UIRecycleScrollingElement? _contentTemplate;
    private Action<UIRecycleScrollingElement, int>? _buildElementCallback;
    private Routine? _snapping;

    public void Setup(int count, UIRecycleScrollingElement contentTemplate, Action<UIRecycleScrollingElement, int> buildElement)
    {
        (_numberOfElements, _contentTemplate, _buildElementCallback) = (count, contentTemplate, buildElement);
        _recycleScrolling.SetProvider(this);
        _recycleScrolling.NotifyNewData(markDirty: true);
    }

    /// <param name="count">Below zero: as many as before.</param>
    public void RebuildGrid(int count)
    {
        if (count >= 0) _numberOfElements = count;
        _recycleScrolling.NotifyNewData(markDirty: true);
    }

    public void CleanupSlots() => _recycleScrolling.CleanupElements(cleanUpSlots: false);

    public void ScrollToSlot(int index)
    {
        if (!_scrollListSnapping.IsAlive()) return;
        _snapping?.Stop();
        // With no slot at this index nothing starts, though an earlier scroll has already been
        // stopped by then.
        if (_recycleScrolling.RecycleScrollingSlots[index] is { } slot) _snapping = Run(Snap((Engine.UI.Rect)slot.Transform));
    }

    public int GetNumberOfChildren(UIRecycleScrolling list)
    {
        // Rounds up to whole rows, adds filler for the rows missing, then tops up a short last
        // row. With 12 elements, 5 per row at most and at least, and 4 rows wanted: 3 rows, 12 + 1
        // * 5 = 17, rest 2, so 17 - 2 + 5 = 20.
        var rows = (_numberOfElements + _maxCellsPerRow - 1) / _maxCellsPerRow;
        var total = _numberOfElements + Math.Max(_minRows - rows, 0) * _minCellsPerRow;
        var rest = total % _maxCellsPerRow;
        return rest >= 1 && rest < _minCellsPerRow ? total - rest + _minCellsPerRow : total;
    }

    public Transform? GetElementParent(UIRecycleScrolling list, int index) => _elementsRoot;
    public UIRecycleScrollingElement? GetElementTemplate(UIRecycleScrolling list, int index) => index < _numberOfElements ? _contentTemplate : _emptyCellTemplate;

    public void BuildElement(UIRecycleScrollingElement element, int index)
    {
        if (index >= _numberOfElements) return;
        element.Transform.LocalScale = Vector3.One;
        _buildElementCallback!(element, index);
    }

    private IEnumerator<Wait> Snap(Engine.UI.Rect slot)
    {
        yield return Wait.EndOfFrame;
        _scrollListSnapping!.ScrollToElement(slot, -1, null);
    }
}
