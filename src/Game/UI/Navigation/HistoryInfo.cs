using MAVRO.UI.Slices;

namespace MAVRO.UI.Navigation;

/// <summary>A view that was shown, to go back to.</summary>
public sealed class HistoryInfo(string viewConfigId, ViewConfig view, NavigationContext context)
{
    public string ViewConfigId => viewConfigId;
    public ViewConfig View => view;
    public NavigationContext Context => context;

    /// <summary>The screen that shows it now, or showed it last. Two popups may have the same template.</summary>
    internal Slice? SliceInstance { get; set; }
}

/// <summary>While going back: a view that becomes visible, and the screen that will show it.</summary>
public sealed class SliceGoBackInfo(Slice slice, HistoryInfo historyInfo)
{
    public Slice Slice => slice;
    public HistoryInfo HistoryInfo => historyInfo;
    public Slice SliceInstance { get; set; } = null!;
    public bool AlreadyActiveSlice { get; set; }
    public string SliceName => slice.SliceName;
}
