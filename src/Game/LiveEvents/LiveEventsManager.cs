using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Schedule;

namespace MAVRO.LiveEvents;

/// <summary>Knows the events of the day.</summary>
public class LiveEventsManager
{
    private List<LiveEventInstance> _happening = [];

    /// <summary>Looks again. Until then, the events stay, also when their time is over.</summary>
    public void FindEventsHappening(VantorGameData data)
    {
        var events = (data.LiveEvents?.Events ?? []).Select(entry => new LiveEventInstance(entry.Key, entry.Value, AppManagers.Scheduler.GetTimeSlotStatus(entry.Value.TimeSlot)));
        _happening = [.. events.Where(live => live.TimeSlot.Happening)];
    }

    /// <summary>Those that run now.</summary>
    public virtual IReadOnlyList<LiveEventInstance> GetEventsHappening() => _happening;

    /// <summary>Empty for an event that is not known.</summary>
    public string GetEventDisplayName(string eventId) => "";
    public TimeSlotStatus GetTimeStatusForEvent(string eventId) => AppManagers.Scheduler.GetTimeSlotStatus(GameDataManager.Instance.LiveEvents?.GetLiveEventData(eventId)?.TimeSlot);
}
