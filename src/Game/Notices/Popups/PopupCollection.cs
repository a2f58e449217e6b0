using MAVRO.App;

namespace MAVRO.Notices.Popups;

/// <summary>When a popup may come up by itself: before an advert, after one, or at the end of a run.</summary>
[Flags]
public enum PopupPlacement { None = 0, Pre = 1, Post = 2, EndRun = 4 }

/// <summary>The popups that a screen may open, and how many of them.</summary>
public sealed class PopupCollection(int maxPopupsToShow = 0)
{
    private readonly List<(PopupEntry Entry, PopupPlacement Placement)> _eligiblePopups = [];
    private int _maxPopupsToShow = maxPopupsToShow;

    public void Add(IEnumerable<PopupEntry> entries, PopupPlacement placement) => _eligiblePopups.AddRange(entries.Select(entry => (entry, placement)));
    public IEnumerable<PopupType> GetPopupTypes() => _eligiblePopups.Select(popup => popup.Entry.Type);

    /// <returns>One has opened.</returns>
    public bool TryOpenFirstOfPlacement(PopupPlacement placement)
    {
        var index = _maxPopupsToShow > 0 ? _eligiblePopups.FindIndex(popup => popup.Placement == placement) : -1;
        if (index < 0) return false;
        var entry = _eligiblePopups[index].Entry;
        entry.Placement = placement;
        AppManagers.Popups.Open(entry);
        _maxPopupsToShow--;
        if (!entry.RuntimeGroup || !AppManagers.Popups.Validate(placement, entry.Type)) _eligiblePopups.RemoveAt(index);
        return true;
    }
}
