using MAVRO.Backend.GameData;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;

namespace MAVRO.LiveEvents.WordHunt;

/// <summary>The words of the day.</summary>
public sealed class WordHuntData
{
    /// <summary>Each time that it comes there is another word.</summary>
    [TypedKeyReference(typeof(TimeSlotData))] public string TimeSlotId = "";

    /// <summary>From the last one it goes on with the first.</summary>
    public string[] Words = [];

    /// <summary>By days in a row. The last one is for all days after.</summary>
    public RewardItemData[] RewardProgression = [];

    public TimeSlotData? TimeSlot => KeyReference<TimeSlotData>.Get(TimeSlotId);
}
