using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Schedule;

namespace MAVRO.Track.Pickups;

/// <summary>Another look for a pick-up, at some times of the year.</summary>
public sealed class PickupDecorationEntry
{
    [SerializedAs("pickupId"), Required] public string PickupId = "";

    /// <summary>When it is seen: a time slot of the schedule.</summary>
    [SerializedAs("timeSlot"), Required] public string TimeSlotId = "";
    [SerializedAs("activationChance"), Required] public float ActivationChance;

    public TimeSlotData? TimeSlot => KeyReference<TimeSlotData>.Get(TimeSlotId);
}
