/*
 * Keeps a queue of requested navigations and a history of shown views. QueueNavigation appends a
 * request, and NavigateTo gets its configuration at once or through OnViewLoaded. OnUpdate takes
 * the head of the queue when nothing runs and passes it to StartNavigation, which adds the history
 * entry and shows the screen; HandleFinishNavigateTo ends it after the transition.
 * IsReadyForNavigation is the lock between these steps: false from the start of a navigation until
 * Arrive or ClearAll.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;
using MAVRO.UI.Transitions;

namespace MAVRO.UI.Navigation;

/// <summary>
/// Opens, stacks and closes the screens. Whoever wants one queues a navigation to the id of its view: <c>UIManager.Instance.NavigationManager.QueueNavigation(ViewConfigIds.UiStoreView, null)</c>.
/// One starts a frame, strictly in turn, once its configuration has been loaded.
/// </summary>
[Order(-10)]
public sealed partial class NavigationManager : Component
{
    private const int LongestInterstitialHistory = 4;

    public ListenerList<Action> OnGoBack { get; } = new(1);
    public ListenerList<Action> OnOcclusionUpdate { get; } = new();
    public ListenerList<Action<NavigationContext>> OnNavigationStarted { get; } = new();
    public ListenerList<Action<NavigationContext>> OnNavigationDone { get; } = new();

    [Authored] private SliceManager _sliceManager;
    [Authored] private TransitionConfig _instantTransition;
    [Authored] private InteractionBlocker _interactionBlocker;

    /// <summary>
    /// Oldest first; the last entry is the current view.
    /// </summary>
    private readonly List<HistoryInfo> _historyStack = [];
    /// <summary>
    /// Screens that were active before the running navigation. They go when it ends, if the new
    /// view hides what was before.
    /// </summary>
    private readonly List<Slice> _slicesRegisteredForHiding = [];
    private readonly List<NavigationContext> _navigationQueue = [];
    private readonly ViewConfigLoader _viewLoader = new();
    /// <summary>
    /// Ids that came in through OnViewLoaded, to be unloaded once neither history nor queue names
    /// them.
    /// </summary>
    private readonly HashSet<string> _loadedViews = [];
    private readonly LinkedList<string> _interstitialDependentViewHistory = [];
    private bool _didBlockInteractionInLatestNavigation;
    private double _arrivalTime;

    public bool IsReadyForNavigation { get; private set; } = true;
    public SliceManager SliceManager => _sliceManager;

    private static Log Log => AppLegacyLoggers.Instance.UI;

    public void QueueNavigation(string viewConfigId, StateInfo? stateInfo) => QueueNavigation(NavigationContext.Build(viewConfigId, stateInfo));

    public void QueueNavigation(NavigationContext context)
    {
        // In the queue before the request, since OnViewLoaded looks for it there.
        _navigationQueue.Add(context);
        NavigateTo(context);
    }

    /// <summary>Goes back now, or after what is in the queue while a navigation runs.</summary>
    public void QueueGoBackNavigation()
    {
        if (IsReadyForNavigation) GoBack();
        else _navigationQueue.Add(new GoBackNavigationContext());
    }

    /// <summary>Closes everything, for a change of scene.</summary>
    public void ClearAll()
    {
        foreach (var context in _navigationQueue)
            if (context.HoldsOverlay) ThinkingOverlay.Hide();
        // Queue and history have to be empty before UnloadUnusedViews, or their views would still
        // count as used.
        _navigationQueue.Clear();
        _historyStack.Clear();
        _sliceManager.HideAllSlices();
        _slicesRegisteredForHiding.Clear();
        Unblock();
        IsReadyForNavigation = true;
        UnloadUnusedViews();
        _viewLoader.UnloadAll();
    }

    /// <summary>Forgets all but the current view: there is no way back from here.</summary>
    public void ClearNavigationHistory()
    {
        // Guards RemoveRange, which throws on a count of -1.
        if (_historyStack.Count == 0) return;
        _historyStack.RemoveRange(0, _historyStack.Count - 1);
        UnloadUnusedViews();
    }

    protected override void OnUpdate()
    {
        if (_navigationQueue.Count == 0 || !IsReadyForNavigation) return;
        var next = _navigationQueue[0];
        // A view still loading at the head holds up those behind it, even ones that are ready,
        // which keeps the order of requests.
        if (next is not GoBackNavigationContext && next.ViewConfig == null) return;
        _navigationQueue.RemoveAt(0);
        if (next is GoBackNavigationContext) GoBack();
        else StartNavigation(next);
    }

    /// <summary>Finds the configuration of a queued view, or has it loaded.</summary>
    private void NavigateTo(NavigationContext context)
    {
        // A configuration already at hand needs no overlay and no block.
        if (context.ViewConfig != null || (context.ViewConfig = _viewLoader.TryGetConfig(context.ViewConfigId)) != null) return;
        Block();
        ThinkingOverlay.Show();
        context.HoldsOverlay = true;
        _viewLoader.RequestView(context.ViewConfigId, OnViewLoaded);
    }

    private void OnViewLoaded(bool success, string viewConfigId, ViewConfig? viewConfig)
    {
        if (success)
        {
            _loadedViews.Add(viewConfigId);
            // One load serves each waiting request for the id.
            foreach (var context in _navigationQueue)
                if (IsSame(context.ViewConfigId, viewConfigId)) context.ViewConfig = viewConfig;
            return;
        }
        var dropped = _navigationQueue.RemoveAll(context => IsSame(context.ViewConfigId, viewConfigId));
        for (var i = 0; i < Math.Max(dropped, 1); i++) ThinkingOverlay.Hide(); // each had taken a hold
        // A running navigation keeps its block, which Arrive lifts.
        if (IsReadyForNavigation) Unblock();
        _viewLoader.Unload(viewConfigId);
        ShowLoadError(viewConfigId);
    }

    private static void ShowLoadError(string viewConfigId)
    {
        // Only logged, because queueing the dialog to report its own failure could go round for
        // ever.
        if (IsSame(viewConfigId, ViewConfigIds.UiDialogWindowPopupView))
        {
            Log.Error($"The dialog that tells of errors can't be loaded: {viewConfigId}");
            return;
        }
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsMessage(
            AppManagers.Localization.GetString("ui.errors.errorHeaderOops"), AppManagers.Localization.GetString("ui.myData.dataError"),
            UIDialogWindowHelper.DefaultOKText, showCornerButton: false, UIDialogWindowResult.Positive, null));
    }

    private void StartNavigation(NavigationContext? context)
    {
        if (context?.ViewConfig is not { } view)
        {
            EngineLog.Error("Trying to Navigate with empty NavigationContext");
            return;
        }
        if (context.ShouldApplyDefaults) context.ApplyDefaultContextsFrom(view);
        // Listeners hear of it before the checks below, so a navigation that is cancelled has a
        // start but no OnNavigationDone.
        OnNavigationStarted.Raise(context);
        // OnUpdate has checked this already, but a listener just called may have begun to go back.
        if (!IsReadyForNavigation)
        {
            Log.Warning("NavigationManager is not ready for navigation, a navigation is currently in progress.");
            return;
        }
        if (_historyStack.Count > 0 && _historyStack[^1].View == view)
        {
            CancelNavigation();
            Log.WarningFormat("Not opening {0} because it's already open and current.", context.ViewConfigId);
            return;
        }
        if (view.Slice == null)
        {
            CancelNavigation();
            Log.WarningFormat("NavigationManager will not navigate to {0} because the view has no associated slice.", context.ViewConfigId);
            return;
        }

        AddViewHistory(view);
        IsReadyForNavigation = false;
        if (view.BlockInteractionDuringTransition) Block();
        ThinkingOverlay.Hide();
        _slicesRegisteredForHiding.Clear();
        // Taken before the new screen is made, so that it can't end up among those to hide.
        _sliceManager.AddAllActiveSlices(_slicesRegisteredForHiding);
        var slice = _sliceManager.InstantiateSlice(view.Slice, 0);
        // Entered before the transition starts, so that GetVisibleViews already counts it as the
        // top.
        _historyStack.Add(new(context.ViewConfigId, view, context) { SliceInstance = slice });

        // An InstantTransitionState in the context, whatever it holds, overrides the view's own
        // transition.
        var transition = context.TryGet<InstantTransitionState>(out _) ? _instantTransition : GetShowTransitionFromView(view);
        _sliceManager.ShowSlice(slice, transition.GetShowTransition(), context, () => HandleFinishNavigateTo(context, slice));
        if (view.ShowTransitionAudioClipInfo is { } sound) UISound.Play(sound);
        UpdateSlices();
    }

    /// <summary>The new screen is in place. Its <see cref="Slice.Show"/> follows.</summary>
    private void HandleFinishNavigateTo(NavigationContext context, Slice slice)
    {
        var view = context.ViewConfig!;
        // Done only now, so that the old screens stay in place while the new one comes in.
        if (view.HidePrevious)
            foreach (var previous in _slicesRegisteredForHiding) _sliceManager.HideSlice(previous, new InstantHideTransition(), null);
        _slicesRegisteredForHiding.Clear();
        _sliceManager.ViewFullyShown(slice, context);
        Arrive();
        _sliceManager.SendToFront(slice);
        UpdateSlices();
        OnOcclusionUpdate.Raise();
        OnNavigationDone.Raise(context);
        // After the listeners, so that a view one of them has just queued still counts as used.
        UnloadUnusedViews();
    }

    private void Arrive()
    {
        Unblock();
        IsReadyForNavigation = true;
        _arrivalTime = Stage.Current.Clock.UnscaledTime;
    }

    private void CancelNavigation()
    {
        ThinkingOverlay.Hide();
        Unblock();
    }

    private void Block() => _didBlockInteractionInLatestNavigation = _interactionBlocker.ActiveState = true;

    /// <summary>
    /// Without a block of its own it leaves the blocker alone, as others may have set it.
    /// </summary>
    private void Unblock()
    {
        if (_didBlockInteractionInLatestNavigation) _interactionBlocker.ActiveState = false;
        _didBlockInteractionInLatestNavigation = false;
    }

    /// <summary>
    /// The count is of screens still on their way out: 1 while GoBack hides one. An empty history
    /// changes nothing.
    /// </summary>
    private void UpdateSlices(int leaving = 0)
    {
        if (GetVisibleViews() is { Count: > 0 } visible) _sliceManager.UpdateSlicesAfterNavigation(visible, leaving);
    }

    private void UnloadUnusedViews()
    {
        // Needs ToList, because the loop removes from the set that is being filtered.
        foreach (var id in _loadedViews.Where(id => !IsInHistory(id) && !InNavigationQueue(id)).ToList())
        {
            _viewLoader.Unload(id);
            _loadedViews.Remove(id);
        }
    }

    private void AddViewHistory(ViewConfig view)
    {
        if (!view.InterstitialDependent) return;
        _interstitialDependentViewHistory.AddFirst(view.Name);
        // Newest first and at most four: a fifth pushes out the oldest.
        if (_interstitialDependentViewHistory.Count > LongestInterstitialHistory) _interstitialDependentViewHistory.RemoveLast();
    }

    private static bool IsSame(string? a, string? b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);
}
