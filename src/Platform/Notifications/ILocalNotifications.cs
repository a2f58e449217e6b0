namespace MAVRO.Platform.Notifications;

/// <summary>Reminders that the device shows by itself. Belongs to the main thread.</summary>
public interface ILocalNotifications
{
    /// <summary>Asks the player, where the device wants that.</summary>
    Task<bool> RequestPermission();

    void RegisterChannel(NotificationChannel channel);

    /// <summary>Returns the id that it got.</summary>
    int Send(LocalNotification notification, string channel);
    void SendWithExplicitId(LocalNotification notification, string channel, int id);
    void CancelScheduled(int id);
    void CancelAllScheduled();

    /// <summary>Removes what is shown already.</summary>
    void CancelDisplayed(int id);
    void CancelAllDisplayed();
}

public enum Importance { None = 0, Low = 2, Default = 3, High = 4 }

public enum LockScreenVisibility { Secret = -1, Private = 0, Public = 1 }

public sealed record NotificationChannel(string Id, string Name, string Description)
{
    public Importance Importance { get; init; } = Importance.Default;
    public bool CanBypassDnd { get; init; }
    public bool CanShowBadge { get; init; }
    public bool EnableLights { get; init; }
    public bool EnableVibration { get; init; }
    public IReadOnlyList<long>? VibrationPattern { get; init; }
    public LockScreenVisibility LockScreenVisibility { get; init; } = LockScreenVisibility.Private;
}

public sealed class LocalNotification
{
    public string Title { get; set; } = "";
    public string Text { get; set; } = "";

    /// <summary>By the clock of the device.</summary>
    public DateTime FireTime { get; set; }
    public string LargeIcon { get; set; } = "";

    /// <summary>On the badge of the program's icon.</summary>
    public int Number { get; set; }
}
