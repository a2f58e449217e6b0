using MAVRO.UI.Transitions;

namespace MAVRO.UI.Navigation;

public sealed partial class NavigationManager
{
    public IReadOnlyList<HistoryInfo> HistoryStack => _historyStack;
    public bool HasCurrentView => _historyStack.Count > 0;
    public ViewConfig? CurrentView => GetCurrent("CurrentView")?.View;
    public string? CurrentViewId => GetCurrent("CurrentViewId")?.ViewConfigId;
    public NavigationContext? CurrentViewContext => HasCurrentView ? _historyStack[^1].Context : null;

    /// <summary>For how long the current view has been in place, whether it was opened or come back to.</summary>
    public double SecondsInView => Stage.Current.Clock.UnscaledTime - _arrivalTime;
    public bool HasNavigationQueued => _navigationQueue.Count > 0;

    /// <summary>Whoever blocks all pointers beside it leaves them blocked while this is true.</summary>
    public bool IsBlockingInteraction => _didBlockInteractionInLatestNavigation;
    public bool IsLoadingAnyView => HasNavigationQueued;

    /// <summary>Whether a screen hides the whole world, so that it needs no drawing.</summary>
    public bool HasAnyFullScreenInView
    {
        get
        {
            foreach (var id in _loadedViews)
            {
                if (GetFromHistory(id)?.View is not { Occlusion: ViewOcclusion.FullScreen } view) continue;
                foreach (var slice in _sliceManager.ActiveSlices)
                    if (IsSame(slice.SliceName, view.SliceName)) return true;
            }
            return false;
        }
    }

    /// <summary>The last <paramref name="n"/>, the newest first.</summary>
    public List<string> GetLastVisitedViewIds(int n)
    {
        var ids = new List<string>();
        for (var i = _historyStack.Count - 1; i >= 0 && ids.Count < n; i--) ids.Add(_historyStack[i].ViewConfigId);
        return ids;
    }

    public HistoryInfo? GetFromHistory(string viewConfigId) => _historyStack.FindLast(entry => IsSame(entry.ViewConfigId, viewConfigId));
    public bool IsInHistory(string viewConfigId) => GetFromHistory(viewConfigId) != null;
    public bool InNavigationQueue(string viewConfigId) => _navigationQueue.Exists(context => IsSame(context.ViewConfigId, viewConfigId));

    public HistoryInfo PopFromHistory()
    {
        var top = _historyStack[^1];
        _historyStack.RemoveAt(_historyStack.Count - 1);
        return top;
    }

    /// <summary>The view before the latest, of those that count for adverts. Empty if there is none.</summary>
    public string GetPreviousViewId() => _interstitialDependentViewHistory.First?.Next?.Value ?? "";

    public bool IsShowingOrLoadingView(string viewId)
    {
        var isShowing = HasCurrentView && (IsSame(_historyStack[^1].View.Name, viewId) || IsSame(_historyStack[^1].ViewConfigId, viewId));
        return isShowing || _navigationQueue.Exists(context => context.ViewConfigId == viewId);
    }

    /// <summary>The top one first, down to the first that hides what was before it.</summary>
    public List<ViewConfig> GetVisibleViews()
    {
        var visible = new List<ViewConfig>();
        for (var i = _historyStack.Count - 1; i >= 0; i--)
        {
            visible.Add(_historyStack[i].View);
            if (_historyStack[i].View.HidePrevious) break;
        }
        return visible;
    }

    public TransitionConfig GetShowTransitionFromView(ViewConfig view) => view.ShowTransitionConfig ?? _instantTransition;
    public TransitionConfig GetHideTransitionFromView(ViewConfig view) => view.HideTransitionConfig ?? _instantTransition;

    private HistoryInfo? GetCurrent(string what)
    {
        if (HasCurrentView) return _historyStack[^1];
        Log.Warning($"{what} was requested at a time where no views are available in history. Will return null. You may want to check if a current view is available before trying to fetch it.");
        return null;
    }
}
