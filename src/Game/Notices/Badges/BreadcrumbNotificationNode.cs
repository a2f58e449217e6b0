using MAVRO.UI.Tabs;

namespace MAVRO.Notices.Badges;

/// <summary>The badge that leads the player to something new.</summary>
public class BreadcrumbNotificationNode : Badge
{
    public override void ClearNotification() { }
}
