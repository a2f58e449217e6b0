namespace MAVRO.Notices.Reminders;

/// <summary>A notice that is handed to the device.</summary>
public abstract class DeviceNotification
{
    /// <summary>-1 until the device has given one.</summary>
    public int Id { get; protected set; } = -1;
    public string? Channel { get; protected set; }
    public DateTime DeliveryTime { get; protected set; } = DateTime.MinValue;
    public string? Body { get; protected set; }
    public string? Title { get; protected set; }

    /// <summary>Shown on the sign of the game.</summary>
    public int BadgeNumber { get; protected set; }

    public abstract void SetId(int id);
    public abstract void SetDeliveryTime(DateTime time);
    public abstract void SetupTitle(string title);
    public abstract void SetBody(string body);
    public abstract void SetIcon(string icon);
    public abstract void SetBadge(int number);
}
