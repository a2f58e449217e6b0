using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Schedule;
using MAVRO.Run.Scoring;

namespace MAVRO.LiveEvents;

/// <summary>Knows which events are on, and which of them is the event of the day.</summary>
public partial class LiveEventsManager
{
    private readonly Log _logger = new(LogChannels.Engine("LiveEventsManager", LogLevel.Error | LogLevel.Warning | LogLevel.Info));
    private List<LiveEventInstance> _happening = [];

    private static LiveEventDataCollection? Events => GameDataManager.Instance.LiveEvents;
    private static SchedulerManager Scheduler => AppManagers.Scheduler;

    /// <summary>Looks again. Until then, the events stay, also when their time is over.</summary>
    public void FindEventsHappening(VantorGameData data)
    {
        var happening = new List<LiveEventInstance>();
        foreach (var (id, live) in data.LiveEvents?.Events ?? [])
            if (Scheduler.GetTimeSlotStatus(live.TimeSlot) is { Happening: true } status) happening.Add(new(id, live, status));
        _happening = happening;
    }

    /// <summary>Those that run now.</summary>
    public virtual IReadOnlyList<LiveEventInstance> GetEventsHappening() => _happening;

    /// <summary>The first that will be on at some time.</summary>
    public LiveEventInstance? EventHappeningAt(DateTime time)
    {
        foreach (var (id, data) in Events?.Events ?? [])
        {
            if (data.TimeSlot is not { } slot) continue;
            var status = Scheduler.GetNextOccurrence(time, slot, includeHappening: true);
            if (status.Contains(time)) return new(id, data, status);
        }
        return null;
    }

    public LiveEventInstance? GetActiveDailyEvent()
    {
        var daily = _happening.Find(live => IsDailyEvent(live.EventId));
        if (daily == null) _logger.Warning("No time slot status found for daily event!");
        return daily;
    }

    /// <summary>The one that began last. Empty when none is on.</summary>
    public string GetLatestEventId()
    {
        var (latest, start) = ("", DateTime.MinValue);
        foreach (var (id, data) in Events?.Events ?? [])
        {
            if (Scheduler.GetTimeSlotStatus(data.TimeSlot) is not { Happening: true } status) continue;
            if (latest.Length == 0 || status.StartTime > start) (latest, start) = (id, status.StartTime);
        }
        return latest;
    }

    public LiveEventData? GetEventData(string? eventId) => Events?.GetLiveEventData(eventId);

    /// <summary>Also of an event that isn't on.</summary>
    public TimeSlotStatus GetTimeStatusForEvent(string? eventId) => Scheduler.GetTimeSlotStatus(GetEventData(eventId)?.TimeSlot);

    /// <summary>For this player, it doesn't change runs as much as it will.</summary>
    public bool IsHoldingBack(string eventId) => Find(eventId) is { } live && live.GetMutators().Length < live.Data.Mutators.Length;

    /// <summary>Empty for an event that isn't on. None for one without a name.</summary>
    public string? GetEventDisplayName(string eventId)
    {
        if (Find(eventId) is not { } live)
        {
            _logger.ErrorFormat("No event found with key {0}", eventId);
            return "";
        }
        var key = live.Data.DisplayNameKey;
        if (string.IsNullOrEmpty(key))
        {
            if (!IsDailyEvent(eventId)) return null;
            key = $"dailyEvents.{eventId}.fullName";
        }
        if (eventId != Events?.DefaultEvents.CharacterDayEventId) return AppManagers.Localization.GetString(key);
        if (GetEventCharacterMultiplierData(eventId) is { Id: { Length: > 0 } character })
            return AppManagers.Localization.FormatString(key, LocalizationHelper.GetCharacterName(character));
        _logger.ErrorFormat("{0} event should have a character multiplier defined! Check game data!", eventId);
        return "";
    }

    public TemporaryMultiplierData? GetEventCharacterMultiplierData(string eventId) =>
        Array.Find(GetCurrentOccurrenceData(eventId)?.Multipliers ?? [], multiplier => multiplier.Type == TemporaryMultiplierType.Character);

    private LiveEventInstance? Find(string? eventId) => _happening.Find(live => live.EventId == eventId);
    private RecurringLiveEventData? GetCurrentOccurrenceData(string? eventId) => Find(eventId)?.GetCurrentOccurrenceData();
    private static bool IsDailyEvent(string eventId) => Events is { } events && events.GetLiveEventData(eventId)?.EventGroupId == events.DefaultEvents.DailyEventsGroupId;
}
