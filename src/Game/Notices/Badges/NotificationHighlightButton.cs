/*
 * Lights the button while either of its two optional badge nodes reports a notification, and looks
 * again whenever the badge manager raises a change.
 */
using MAVRO.App;
using MAVRO.UI.Widgets;

namespace MAVRO.Notices.Badges;

/// <summary>A button that looks different while its badge is there.</summary>
public class NotificationHighlightButton : ConditionalHighlightButton
{
    [Authored] private BreadcrumbNotificationNode? _notificationNode;
    [Authored] private BreadcrumbNotificationNodeMultiplePaths? _notificationNodeMultiPath;

    protected override bool IsHighlightCondition =>
        _notificationNode.OrNull()?.CheckForNotifications() == true
        || _notificationNodeMultiPath.OrNull()?.CheckForNotifications() == true;

    protected override void OnAwake()
    {
        base.OnAwake();
        Listen(AppManagers.InGameNotifications.OnChange, Refresh);
        // Listening covers later changes only, so badges that are there already need this first
        // look.
        Refresh();
    }
}
