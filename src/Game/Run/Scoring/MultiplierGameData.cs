using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Run.Scoring;

/// <summary>Game data of an event: whom it favours.</summary>
public sealed class TemporaryMultiplierData
{
    [EnumAsString, Required] public TemporaryMultiplierType Type;
    [Required] public string Id = "";
    [Required, MinimumValue(1)] public int Value;
}

/// <summary>Game data of a challenge: from this multiplier on, its goals are so many times as high.</summary>
public sealed class MultiplierMapping
{
    [Required] public int ScoreMultiplierMinimum;
    [Required] public float RequirementsMultiplier;
    [Required, MinimumValue(0)] public int MultiplierRounding;
}

/// <summary>Game data of a loot table: the chance that this draw counts several times.</summary>
public sealed class MultiplierOverrideEntry
{
    public int Index;
    public float ActivationChance;
}
