namespace MAVRO.Menus.Badges;

/// <summary>The badge that leads the player to something new.</summary>
public class BreadcrumbNotificationNode : Component
{
    /// <summary>The player has seen what it led to.</summary>
    public virtual void ClearNotification() { }
}
