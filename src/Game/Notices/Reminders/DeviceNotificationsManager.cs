using MAVRO.Platform;

namespace MAVRO.Notices.Reminders;

/// <summary>Plans the notices that the device shows while the game is closed.</summary>
public class DeviceNotificationsManager
{
    /// <summary>The player has allowed them since the program started.</summary>
    public bool HasAuthorization { get; private set; }

    public void Initialize() { }
    public void Update() { }

    public async Task RequestAuthorization() => HasAuthorization = await Stage.Current.Part<PlatformServices>().Notifications.RequestPermission();
}
