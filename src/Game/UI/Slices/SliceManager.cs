using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.UI.Navigation;
using MAVRO.UI.Transitions;

namespace MAVRO.UI.Slices;

/// <summary>The screens that are there, from back to front. It makes them, moves them in and out, and gives their cameras depths, with the popup background and the top bar between them.</summary>
public sealed partial class SliceManager : Component
{
    /// <summary>A slice has heard that it is fully shown.</summary>
    public static ListenerList<Action<Slice>> OnSliceViewFullyShown { get; } = new();

    [Authored] private Transform _sliceRoot;
    [Authored] private int _renderingDepthStartAt = 10;
    [Authored] private float _offsetBetweenSlices = 5000;
    [Authored] private ViewBackgroundController _viewBackground;
    [Authored] private Transform? _topBarRoot;

    private readonly List<Slice> _activeSlices = [];
    private readonly Dictionary<Slice, Transition> _activeTransitions = [];
    private AbstractTopBar? _topMenuBar;
    private int _sliceIdentifier, _backgroundPosition = -1, _topBarPosition = -1;

    public IReadOnlyList<Slice> ActiveSlices => _activeSlices;
    public AbstractTopBar? TopBar => _topMenuBar;

    private static Log Log => AppLegacyLoggers.Instance.UI;

    /// <summary>A new instance, not yet among the active ones.</summary>
    public Slice InstantiateSlice(Slice template, int index)
    {
        var slice = template.Copy(_sliceRoot.SceneObject);
        slice.SetIdentifier(_sliceIdentifier++);
        slice.EnableCameras();
        Try(slice, slice.Initialize);
        slice.Index = index;
        return slice;
    }

    public void ShowSlice(Slice slice, Transition? transition, NavigationContext? context, Action? completed)
    {
        _activeSlices.Add(slice);
        try
        {
            slice.SetNavigationContext(context);
            slice.PrepareShow();
        }
        catch (Exception e) // the others have to go on
        {
            EngineLog.Error(e.ToString());
            CrashReportWrapper.LogException(new VantorException(e));
        }
        SendToFront(slice);
        RunTransition(slice, transition, () =>
        {
            completed?.Invoke();
            if (_activeSlices.Contains(slice)) Try(slice, slice.Show); // who heard of it may have closed it again
        });
    }

    public void HideSlice(Slice? slice, Transition? transition, Action? completed)
    {
        if (!slice.IsAlive())
        {
            Log.Warning("Trying to close null slice");
            completed?.Invoke();
            return;
        }
        Try(slice, slice.PrepareHide);
        _activeSlices.Remove(slice);
        RunTransition(slice, transition, () =>
        {
            End(slice);
            completed?.Invoke();
        });
    }

    /// <summary>At once, without transitions. Those under way are forgotten, and what was moving out is gone.</summary>
    public void HideAllSlices()
    {
        var leaving = _activeTransitions.Keys.Except(_activeSlices).ToArray();
        foreach (var transition in _activeTransitions.Values) transition.StopTransition();
        _activeTransitions.Clear();
        foreach (var slice in leaving) End(slice);
        foreach (var slice in _activeSlices.ToArray())
        {
            Try(slice, slice.PrepareHide);
            End(slice);
        }
        _activeSlices.Clear();
    }

    public void UpdateSliceNavigationContext(Slice slice, NavigationContext context)
    {
        if (!_activeSlices.Contains(slice))
        {
            Log.Error("Attempting to update the context of a non active slice is not allowed.");
            return;
        }
        slice.SetNavigationContext(context);
        Try(slice, slice.UpdateContext);
    }

    /// <summary>Tells the backmost slice of this name. Whoever has the slice itself tells that one.</summary>
    public void ViewFullyShown(string sliceName, NavigationContext context)
    {
        if (GetActiveSlice(sliceName) is { } slice) ViewFullyShown(slice, context);
        else Log.Error("Attempting to inform slice is fully shown, but the slice is not active. - " + sliceName);
    }

    public void ViewFullyShown(Slice slice, NavigationContext context)
    {
        slice.SetNavigationContext(context);
        Try(slice, slice.ViewFullyShown);
        OnSliceViewFullyShown.Raise(slice);
    }

    public void AddAllActiveSlices(List<Slice> into) => into.AddRange(_activeSlices);

    /// <summary>The backmost one of this name.</summary>
    public Slice? GetActiveSlice(string sliceName) => _activeSlices.Find(slice => slice.SliceName == sliceName);

    public Slice? GetActiveSliceIfContains(string text) =>
        _activeSlices.Find(slice => slice.SliceName.ToLowerInvariant().Contains(text.ToLowerInvariant(), StringComparison.Ordinal));

    public Slice? GetSliceAt(int index) => index >= 0 && index < _activeSlices.Count ? _activeSlices[index] : null;
    public Slice? GetTopMostSlice() => GetSliceAt(_activeSlices.Count - 1);

    public void AssignTopBarTemplate(AbstractTopBar template)
    {
        _topMenuBar = template.Copy(_topBarRoot.OrNull()?.SceneObject);
        _topMenuBar.SceneObject.Active = false;
    }

    protected override void OnUpdate()
    {
        for (var i = _activeSlices.Count - 1; i >= 0; i--)
        {
            if (i >= _activeSlices.Count) continue; // one before it closed others
            try { _activeSlices[i].UpdateSlice(); }
            catch (Exception e) { Stage.Current.Failed(_activeSlices.ElementAtOrDefault(i), e); }
        }
    }

    private static void End(Slice slice)
    {
        Try(slice, slice.Hide);
        Try(slice, slice.Cleanup);
        slice.SceneObject.Destroy();
    }

    /// <summary>A screen with a fault must not keep the player from all others: the navigation waits for what follows.</summary>
    private static void Try(Slice slice, Action step)
    {
        try { step(); }
        catch (Exception e) { Stage.Current.Failed(slice, e); }
    }

    private void RunTransition(Slice slice, Transition? transition, Action completed)
    {
        if (_activeTransitions.Remove(slice, out var running)) running.StopTransition();
        if (transition == null)
        {
            completed();
            return;
        }
        _activeTransitions[slice] = transition;
        transition.OnDone += () =>
        {
            if (_activeTransitions.GetValueOrDefault(slice) != transition) return; // a newer one has taken over, or all is gone
            _activeTransitions.Remove(slice);
            slice.GetAnimationTargets()?.ResetAnimationTargets();
            completed();
        };
        transition.Initialize(slice.GetAnimationTargets());
        transition.StartTransition();
    }
}
