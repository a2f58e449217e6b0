/*
 * Stores what the setters receive in the inherited properties, where it can be read back, and does
 * nothing else with it.
 */
using MAVRO.Notices.Reminders;

namespace MAVRO.DevTools.CannedAnswers;

/// <summary>Remembers what it was told, and bothers nobody.</summary>
public sealed class DebugDeviceNotification : DeviceNotification
{
    public override void SetId(int id) => Id = id;
    public override void SetDeliveryTime(DateTime time) => DeliveryTime = time;
    public override void SetupTitle(string title) => Title = title;
    public override void SetBody(string body) => Body = body;
    /// <summary>
    /// The icon is the one value that is not kept.
    /// </summary>
    public override void SetIcon(string icon) { }
    public override void SetBadge(int number) => BadgeNumber = number;
}
