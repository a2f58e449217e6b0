using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Analytics.Sessions;

/// <summary>Counts how often each screen was shown since the start of the game.</summary>
public sealed class SessionViewWatcher
{
    private NavigationManager? _navigation;

    public Dictionary<string, int> ViewSeen { get; } = [];

    public void StartSession()
    {
        Destroy();
        _navigation = UIManager.Instance?.NavigationManager;
        if (_navigation != null) _navigation.OnNavigationDone.Add(HandleNavigationDone);
    }

    public int GetViewSeen(string? view) => string.IsNullOrEmpty(view) ? 0 : ViewSeen.GetValueOrDefault(view);
    public int GetViewSeen(ViewConfig view) => GetViewSeen(view.Name);

    public void HandleNavigationDone(NavigationContext context)
    {
        if (!string.IsNullOrEmpty(context.ViewConfigId)) ViewSeen[context.ViewConfigId] = GetViewSeen(context.ViewConfigId) + 1;
    }

    public void Destroy()
    {
        if (_navigation != null) _navigation.OnNavigationDone.Remove(HandleNavigationDone);
        _navigation = null;
    }
}
