using MAVRO.Economy.Schedule;

namespace MAVRO.LiveEvents;

/// <summary>Knows the events of the day.</summary>
public class LiveEventsManager
{
    /// <summary>Those that run now.</summary>
    public virtual IReadOnlyList<LiveEventInstance> GetEventsHappening() => [];

    /// <summary>Empty for an event that is not known.</summary>
    public string GetEventDisplayName(string eventId) => "";
    public TimeSlotStatus GetTimeStatusForEvent(string eventId) => TimeSlotStatus.NotHappening;
}
