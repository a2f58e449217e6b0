using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Schedule;

/// <summary>A window in time, perhaps one that comes again.</summary>
public sealed class TimeSlotData : IJsonKey
{
    [JsonKey, SerializedAs("id"), Required] public string ID = "";
    [SerializedAs("timeSlotType"), EnumAsString] public TimeSlotType TimeSlotType;

    /// <summary>The clock time written is the one of the player's own clock, wherever that is.</summary>
    [SerializedAs("startTime")] public DateTime StartTime;

    /// <summary>Where there is no <see cref="EndTime"/>.</summary>
    [SerializedAs("duration")] public int DurationInSeconds;
    [SerializedAs("endTime")] public DateTime EndTime = DateTime.MinValue;
    [SerializedAs("repeats")] public TimeRepetitionData? RepetitionData;

    /// <summary>What opens it: "TutorialCompleted" or "PromotionOffered".</summary>
    [SerializedAs("eventId")] public string? EventId;
    [SerializedAs("stepDuration")] public int StepDurationInSeconds;
    [SerializedAs("stepCooldown")] public int StepCooldownInSeconds;

    public string JsonKey => ID;
    public TimeSpan Duration => !EndTime.IsNever() ? EndTime - StartTime : TimeSpan.FromSeconds(DurationInSeconds);
}
