namespace MAVRO.Menus.DeviceNotifications;

/// <summary>Plans the notices that the device shows while the game is closed.</summary>
public class DeviceNotificationsManager
{
    public void Initialize() { }
    public void Update() { }
}
