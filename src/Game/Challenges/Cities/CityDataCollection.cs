using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Schedule;

namespace MAVRO.Challenges.Cities;

/// <summary>The section of the game data with all cities, and which of them is in season.</summary>
[ValidatableData]
public sealed class CityDataCollection
{
    [SerializedAs("cities"), Required] public Dictionary<string, CityEntry> Cities = [];

    /// <summary>The first one that is due counts.</summary>
    [SerializedAs("featuredCityData"), Required] public FeatureCityData[] FeaturedCityData = [];

    /// <summary>One that isn't known has no music of its own.</summary>
    public CityEntry GetCity(string id) => Cities.GetValueOrDefault(id) ?? new() { Id = id };
}

public sealed class CityEntry
{
    [JsonKey, SerializedAs("id"), Required] public string Id = "";
    [SerializedAs("musicKey")] public string MusicKey = "";
}

/// <summary>A city, and the time slot of its season.</summary>
public sealed class FeatureCityData
{
    [SerializedAs("featuredCityID"), Required, TypedKeyReference(typeof(CityEntry))] public string FeaturedCityID = "";
    [SerializedAs("timeSlot"), Required, TypedKeyReference(typeof(TimeSlotData))] public string TimeSlotId = "";

    public TimeSlotData? TimeSlot => KeyReference<TimeSlotData>.Get(TimeSlotId);
}
