using MAVRO.Base.Json;
using MAVRO.Notices.Badges;

namespace MAVRO.Notices.Reminders;

/// <summary>When the device reminds the player. Of each time only the time of day counts, on the player's own clock.</summary>
public sealed class NotificationsData
{
    public DateTime WordHuntReminderTime, DailyVideoReminderTime;
    public int TopRunReminderHours, InactivityReminderDays;
    public DateTime SeasonHuntStartReminderTime;

    /// <summary>How long before the end of a season.</summary>
    public int SeasonHuntEndReminderHours;

    /// <summary>Outside of these hours nobody is woken.</summary>
    public DateTime EarliestReminderTime, LatestReminderTime;

    /// <summary>How long after midnight the event of the day is told of.</summary>
    public int DailyEventOffsetHours;
    public int PromotionLastCallOffsetHours;

    /// <summary>What lists show first of all that is new.</summary>
    [EnumAsString] public List<UINotificationType> MePriorities = [];
}
