/*
 * Counts finished navigations by view name in ViewSeen, which RequirementViewCountSession reads
 * through GetViewSeen. StartSession renews the listening without clearing the counts. Destroy ends
 * it.
 */
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Analytics.Sessions;

/// <summary>Counts how often each screen was shown since the start of the game.</summary>
public sealed class SessionViewWatcher
{
    private readonly Listening _listening = new();

    public Dictionary<string, int> ViewSeen { get; } = [];

    public void StartSession()
    {
        Destroy();
        // Without a UIManager nothing is heard until StartSession is called again with one there.
        if (UIManager.Instance is { } ui) _listening.To(ui.NavigationManager.OnNavigationDone, HandleNavigationDone);
    }

    /// <summary>
    /// A view not yet shown gives 0, so its first navigation stores 1.
    /// </summary>
    public int GetViewSeen(string? view) => string.IsNullOrEmpty(view) ? 0 : ViewSeen.GetValueOrDefault(view);
    public int GetViewSeen(ViewConfig view) => GetViewSeen(view.Name);

    public void HandleNavigationDone(NavigationContext context)
    {
        if (!string.IsNullOrEmpty(context.ViewConfigId)) ViewSeen[context.ViewConfigId] = GetViewSeen(context.ViewConfigId) + 1;
    }

    public void Destroy() => _listening.End();
}
