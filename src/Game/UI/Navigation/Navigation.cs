/*
 * Lets authored objects trigger a navigation, with the target chosen in their data. The manager is
 * fetched once on creation, and without one then, navigating does nothing.
 */
using MAVRO.Base.Logging;
using MAVRO.UI.Root;

namespace MAVRO.UI.Navigation;

/// <summary>Something authored that leads to a view.</summary>
public abstract class AbstractNavigation : Component
{
    [Authored] public abstract void ExecuteNavigation();
}

/// <summary>Leads a button to a view, or back.</summary>
public sealed class Navigation : AbstractNavigation
{
    [Authored] private bool _goBack;
    [Authored] private ViewConfigId _navigationTargetId;

    private NavigationManager? _navigationManager;

    [Authored]
    public override void ExecuteNavigation()
    {
        // Goes back directly, so it is refused while a navigation runs; opening a view waits in
        // the queue instead.
        if (_goBack) _navigationManager?.GoBack();
        else if (string.IsNullOrEmpty(_navigationTargetId.value))
            AppLegacyLoggers.Instance.UI.Error("Navigation component unable to execute navigation. Component is not flagged to GoBack, and no selection for navigation target has been made.");
        else _navigationManager?.QueueNavigation(_navigationTargetId.value, null);
    }

    protected override void OnCreated() => _navigationManager = UIManager.Instance?.NavigationManager;
}
