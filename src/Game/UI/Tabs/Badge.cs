namespace MAVRO.UI.Tabs;

/// <summary>A sign on a button or a tab that something new waits behind it. What that is, only the badge itself knows.</summary>
public abstract class Badge : Component
{
    /// <summary>The player has seen what it led to.</summary>
    public abstract void ClearNotification();
}
