namespace MAVRO.Menus.DeviceNotifications;

/// <summary>When the device reminds the player.</summary>
public sealed class NotificationsData;
