/*
 * Takes the top view off the history and brings back what lay under it. GoBack pops the entry,
 * works out which views become visible, shows or reuses their screens, then hides the one left
 * behind. HandleFinishGoBack follows the hide transition, or comes at once when there is nothing
 * to hide. Until then IsReadyForNavigation stays false, which holds the queue. Views can share a
 * screen, so FindSlice matches entries to live ones.
 */
using MAVRO.UI.Slices;

namespace MAVRO.UI.Navigation;

public sealed partial class NavigationManager
{
    /// <summary>Closes the current view at once. Refused while a navigation runs, and when there is nothing before it.</summary>
    public void GoBack()
    {
        // Raised even when the request is then refused.
        OnGoBack.Raise();
        if (!IsReadyForNavigation)
        {
            Log.Warning("NavigationManager is not ready for navigation, a navigation is currently in progress.");
            return;
        }
        if (_historyStack.Count <= 1)
        {
            Log.Warning("Unable to GoBack because the current view is the last recorded one in history.");
            return;
        }

        IsReadyForNavigation = false;
        var left = PopFromHistory();
        if (left.View.BlockInteractionDuringTransition) Block();
        var leaving = FindSlice(left);
        // The topmost view that hides what is before it is the lowest one to show. With A and B
        // hiding and C a popup on top, that is index 1; without such a view it is 0.
        var start = Math.Max(_historyStack.FindLastIndex(entry => entry.View.HidePrevious), 0);
        OnNavigationStarted.Raise(_historyStack[start].Context);

        var shown = GetSlicesToShow(start);
        foreach (var info in shown) ShowAgain(info);
        if (left.View.BlockInteractionDuringTransition) Block();

        if (leaving == null || shown.Exists(info => info.SliceInstance == leaving)) // a view that stays visible uses it
        {
            HandleFinishGoBack();
            return;
        }
        _sliceManager.SendToFront(leaving);
        UpdateSlices(leaving: 1);
        _sliceManager.HideSlice(leaving, GetHideTransitionFromView(left.View).GetHideTransition(), HandleFinishGoBack);
    }

    /// <summary>From the lowest view that becomes visible to the top one. Of several that have to share a screen, the top one gets it.</summary>
    private List<SliceGoBackInfo> GetSlicesToShow(int start)
    {
        var shown = new List<SliceGoBackInfo>();
        for (var i = start; i < _historyStack.Count; i++)
        {
            var entry = _historyStack[i];
            if (entry.View.Slice is not { } template) continue;
            var own = FindSlice(entry);
            // If either entry lacks a live screen, or both have the same one, the lower entry
            // gives way. Two different live screens of one template both stay.
            shown.RemoveAll(info => info.SliceName == template.SliceName && (own == null || info.SliceInstance == null || info.SliceInstance == own));
            shown.Add(new(template, entry) { SliceInstance = own!, AlreadyActiveSlice = own != null });
        }
        // Fills only the entries for which FindSlice had no live screen.
        for (var i = 0; i < shown.Count; i++) shown[i].SliceInstance ??= _sliceManager.InstantiateSlice(shown[i].Slice, i);
        return shown;
    }

    private void ShowAgain(SliceGoBackInfo info)
    {
        info.HistoryInfo.SliceInstance = info.SliceInstance;
        if (info.AlreadyActiveSlice)
        {
            _sliceManager.UpdateSliceNavigationContext(info.SliceInstance, info.HistoryInfo.Context);
            _sliceManager.SendToFront(info.SliceInstance);
        }
        else _sliceManager.ShowSlice(info.SliceInstance, _instantTransition.GetShowTransition(), info.HistoryInfo.Context, null);
    }

    private void HandleFinishGoBack()
    {
        UpdateSlices();
        var top = _historyStack[^1];
        if (FindSlice(top) is { } slice) _sliceManager.ViewFullyShown(slice, top.Context);
        AddViewHistory(top.View);
        Arrive();
        OnOcclusionUpdate.Raise();
        // Carries the view only; the state infos remain in the context of the history entry.
        OnNavigationDone.Raise(new NavigationContext(top.View));
        UnloadUnusedViews();
    }

    /// <summary>The screen that shows a view: its own, or after going back one that it shares.</summary>
    private Slice? FindSlice(HistoryInfo entry) =>
        entry.SliceInstance.IsAlive() && _sliceManager.ActiveSlices.Contains(entry.SliceInstance)
            ? entry.SliceInstance
            : _sliceManager.GetActiveSlice(entry.View.SliceName);
}
