/*
 * Opens the view that belongs to the badge on show, by comparing the badge's path with the filters
 * of the targets and queueing the first match.
 */
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Notices.Badges;

/// <summary>Where news at a path is found.</summary>
[Authored]
public sealed class BreadcrumbNavigationTarget
{
    public string PathFilter = "";
    public ViewConfigId ViewConfigId;
}

/// <summary>Leads to where the badge comes from. Without one: to the first target.</summary>
public sealed class BreadcrumbNavigation : AbstractNavigation
{
    [Authored] private BreadcrumbNotificationNode? _breadcrumbNode;
    [Authored] private BreadcrumbNotificationNodeMultiplePaths? _breadcrumbMultiplePathsNode;
    [Authored] private BreadcrumbNavigationTarget[] _targets = [];

    [Authored]
    public override void ExecuteNavigation()
    {
        // The single badge gives its own path, the other one the path of its news, so filters must
        // be written accordingly.
        var single = _breadcrumbNode.OrNull() is { DisplayedNotificationInstance: not null } node ? node.NodePath : null;
        var several = _breadcrumbMultiplePathsNode.OrNull()?.DisplayedNotificationInstance?.Path;
        // Filters must match exactly, and the order of targets decides between several.
        var target = Array.Find(_targets, target => target.PathFilter == single || target.PathFilter == several) ?? _targets[0];
        UIManager.Instance?.NavigationManager.QueueNavigation(target.ViewConfigId.value!, null);
    }
}
