using MAVRO.Economy.Schedule;

namespace MAVRO.LiveEvents;

/// <summary>An event that runs now.</summary>
/// <param name="TimeSlot">As it was when the events were looked for.</param>
public sealed record LiveEventInstance(string EventId, LiveEventData Data, TimeSlotStatus TimeSlot)
{
    /// <summary>None if it is always the same.</summary>
    public RecurringLiveEventData? GetCurrentOccurrenceData() => Data.GetRecurringData(TimeSlot.Occurrence);
}
