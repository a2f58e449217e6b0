using MAVRO.Economy.Conditions;
using MAVRO.Economy.Schedule;
using MAVRO.Track.Mutators;

namespace MAVRO.LiveEvents;

/// <summary>An event that runs now.</summary>
/// <param name="TimeSlot">As it was when the events were looked for.</param>
public sealed record LiveEventInstance(string EventId, LiveEventData Data, TimeSlotStatus TimeSlot)
{
    /// <summary>None if it is always the same.</summary>
    public RecurringLiveEventData? GetCurrentOccurrenceData() => Data.GetRecurringData(TimeSlot.Occurrence);

    /// <summary>What it changes in the next run. Some of it waits until the player has made a few.</summary>
    public MutatorData[] GetMutators() => Array.FindAll(Data.Mutators, static mutator => RequirementsFactory.Validate(mutator.Requirements, true));
}
