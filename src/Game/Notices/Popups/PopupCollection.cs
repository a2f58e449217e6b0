/*
 * Keeps the popups that passed the checks for one screen, each with its place, and a budget of how
 * many may still open. PopupManager.GetEligiblePopups fills it through Add, and
 * TryOpenFirstOfPlacement then spends the budget one popup at a time.
 */
using MAVRO.App;

namespace MAVRO.Notices.Popups;

/// <summary>A popup that may come, and where.</summary>
public readonly record struct PopupPlacementType(PopupEntry Entry, PopupPlacement Placement);

/// <summary>The popups that a screen may open, and how many of them.</summary>
public sealed class PopupCollection(int maxPopupsToShow = 0)
{
    private readonly List<PopupPlacementType> _eligiblePopups = [];
    /// <summary>
    /// Counts down with each popup opened. With 2, a third try returns false; with the default 0
    /// nothing opens at all.
    /// </summary>
    private int _maxPopupsToShow = maxPopupsToShow;

    public void Add(IEnumerable<PopupEntry> entries, PopupPlacement placement) => _eligiblePopups.AddRange(entries.Select(entry => new PopupPlacementType(entry, placement)));
    public IEnumerable<PopupType> GetPopupTypes() => _eligiblePopups.Select(popup => popup.Entry.Type);

    /// <returns>One has opened.</returns>
    public bool TryOpenFirstOfPlacement(PopupPlacement placement)
    {
        var index = _maxPopupsToShow > 0 ? _eligiblePopups.FindIndex(popup => popup.Placement == placement) : -1;
        if (index < 0) return false;
        var popup = _eligiblePopups[index];
        AppManagers.Popups.ShowSpecific(popup);
        _maxPopupsToShow--;
        // A runtime group stays in the list while its custom requirement still holds after the
        // opening. Its caps and interval are not asked again here.
        if (!popup.Entry.RuntimeGroup || !AppManagers.Popups.Validate(placement, popup.Entry.Type)) _eligiblePopups.RemoveAt(index);
        return true;
    }
}
