namespace MAVRO.Menus.Badges;

/// <summary>Knows where something new waits for the player.</summary>
public class InGameNotificationsManager
{
    public void Initialize() { }
}
