using MAVRO.App;

namespace MAVRO.Notices.Badges;

/// <summary>Knows where something new waits for the player.</summary>
public class InGameNotificationsManager
{
    public void Initialize() { }

    /// <summary>What it led to has been taken.</summary>
    public void RemoveNotification(string path, UINotificationType type) => AppManagers.Profiles.Current.InGameNotifications.Remove(path, type);
}
