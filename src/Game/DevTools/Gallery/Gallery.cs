using MAVRO.Events;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Tabs;

namespace MAVRO.DevTools.Gallery;

/// <summary>Shows all controls, page by page. It stands on a view, as every screen does, so that what opens over it can close again.</summary>
public sealed class Gallery : Component
{
    [Authored] private TabController _pages;

    protected override void OnStarted()
    {
        _pages.Initialize();
        UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiEmptyView, null);
        EventProvider.Ui_DropdownAllowed.DispatchEvent(true);
    }
}
