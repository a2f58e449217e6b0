using MAVRO.Base.Chance;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Track.Spawning;

/// <summary>The section of the game data with what lies on the track, and how often.</summary>
[ValidatableData]
public sealed class SpawnData
{
    [SerializedAs("spawnGroups"), Required] public Dictionary<string, SpawnGroupData> SpawnGroups = [];
    [SerializedAs("spawnSets"), Required] public Dictionary<string, SpawnSetData> SpawnSets = [];

    /// <summary>What may lie where a leap with the pogo stick ends.</summary>
    [SerializedAs("pogostickSpawnEntries"), Required] public List<SpawnEntryData> PogostickSpawnEntries = [];
}

public enum ActivationMode { Always, Never, SeasonToken, Chance }

/// <summary>Things that share their turn, and a distance to keep. Those of high priority choose their places first.</summary>
public class SpawnGroupData : IComparable<SpawnGroupData>
{
    [JsonKey, SerializedAs("id"), Required] public string ID = "";
    [SerializedAs("priority")] public int Priority;

    /// <summary>Off: where this group places something, lower ones get no turn.</summary>
    [SerializedAs("allowsOtherSpawnSets")] public bool AllowsOtherSpawnSets = true;
    [SerializedAs("activationMode"), EnumAsString] public ActivationMode ActivationMode = ActivationMode.Never;
    [SerializedAs("activationChance"), MinimumValue(0), MaximumValue(1)] public float ActivationChance;

    /// <summary>In units of the world.</summary>
    [SerializedAs("minDistanceToPrevious"), MinimumValue(0)] public int MinDistanceToPrevious;

    public int CompareTo(SpawnGroupData? other) => (other?.Priority ?? 0).CompareTo(Priority);
}

/// <summary>Things that a game mode puts on the track together.</summary>
public sealed class SpawnSetData
{
    [JsonKey, SerializedAs("id"), Required] public string ID = "";
    [SerializedAs("groupId"), Required, TypedKeyReference(typeof(SpawnGroupData))] public string GroupId = "";
    [SerializedAs("spawnEntries"), Required] public List<SpawnEntryData> SpawnEntries = [];
}

/// <summary>How hard a place is to reach.</summary>
public enum SpawnLocationGroup { None, Easy, Medium }

public enum SpawnLogicKind { Normal, TimeLimitedRun, SeasonHunt, WordHunt, CharacterHunt }

/// <summary>One thing that may lie on the track.</summary>
public sealed class SpawnEntryData : IWeightedElement
{
    /// <summary>The name of a <see cref="Spawning.SpawnID"/>.</summary>
    [SerializedAs("spawnId"), Required] public string SpawnID = "";
    [SerializedAs("weight"), MinimumValue(0)] public int Weight;

    /// <summary>From one to the next of its kind, in units of the world.</summary>
    [SerializedAs("minDistanceToPrevious"), MinimumValue(0)] public int MinDistanceToPrevious;
    [SerializedAs("groups"), EnumAsString] public SpawnLocationGroup[] Groups = [];
    [SerializedAs("spawnLogic"), EnumAsString] public SpawnLogicKind SpawnLogic;

    int IWeightedElement.Weight => Weight;
}

/// <summary>A group with all entries that are in play for it.</summary>
public sealed class GeneratedSpawnSet : SpawnGroupData
{
    public GeneratedSpawnSet(SpawnGroupData group)
    {
        ID = group.ID;
        Priority = group.Priority;
        AllowsOtherSpawnSets = group.AllowsOtherSpawnSets;
        ActivationMode = group.ActivationMode;
        ActivationChance = group.ActivationChance;
        MinDistanceToPrevious = group.MinDistanceToPrevious;
    }

    public List<SpawnEntryData> SpawnEntries { get; } = [];
}
