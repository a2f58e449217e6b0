using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Rewards;

/// <summary>Shows reward screens one after the other: the first opens over what was there, each of the others takes the place of the one before.</summary>
public sealed class RewardViewQueue(ViewConfigId viewAfterQueue)
{
    private readonly Queue<NavigationContext> _queue = [];
    private ViewConfigId _viewAfterQueue = viewAfterQueue;
    private Action? _queueEndedCallback;
    private bool _firstView = true;

    public NavigationContext? DisplayedContext { get; private set; }
    public bool IsEmpty => _queue.Count == 0;

    /// <summary>Its screen is still on the way. It goes through the queue when it closes.</summary>
    public bool IsOpening => DisplayedContext != null && (Navigation.InNavigationQueue(DisplayedContext.ViewConfigId) || !Navigation.IsReadyForNavigation);

    /// <summary>Something else was opened over its screen. It goes on when the player comes back there.</summary>
    public bool IsCovered => DisplayedContext != null && !IsOpening && Navigation.CurrentViewContext != DisplayedContext;

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    public void QueueView(NavigationContext context) => QueueView(context, context.Get<RewardSliceStateInfo>()!);

    public void QueueView(NavigationContext context, RewardSliceStateInfo state)
    {
        (state.CloseCallback, state.CloseAutomatically) = (GoThroughQueue, false);
        _queue.Enqueue(context);
    }

    /// <summary>Not called where another view follows.</summary>
    public void SetQueueEndedCallback(Action? callback) => _queueEndedCallback = callback;

    /// <summary>Starts it, and is called by every screen that closes.</summary>
    public void GoThroughQueue()
    {
        if (_queue.TryDequeue(out var next))
        {
            NavigateTo(DisplayedContext = next);
            _firstView = false;
            return;
        }
        if (DisplayedContext != null) Navigation.QueueGoBackNavigation();
        var (after, ended) = (_viewAfterQueue, _queueEndedCallback);
        DisplayedContext = null; // whoever is called may begin anew
        _queueEndedCallback = null;
        _viewAfterQueue = default;
        _firstView = true;
        if (string.IsNullOrEmpty(after.value)) ended.Raise();
        else NavigateTo(after);
    }

    public void NavigateTo(NavigationContext context)
    {
        if (!_firstView) Navigation.QueueGoBackNavigation();
        Navigation.QueueNavigation(context);
    }

    public void NavigateTo(ViewConfigId view) => Navigation.QueueNavigation(view.value!, null);
}
