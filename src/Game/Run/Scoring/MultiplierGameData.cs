using MAVRO.Base.Json;

namespace MAVRO.Run.Scoring;

public enum TemporaryMultiplierType { Default, Character, Hoverboard }

/// <summary>Game data of an event: whom it favours.</summary>
public sealed class TemporaryMultiplierData
{
    [EnumAsString] public TemporaryMultiplierType Type;
    public string Id = "";
    public int Value;
}

/// <summary>Game data of a challenge: from this multiplier on, its goals are so many times as high.</summary>
public sealed class MultiplierMapping
{
    public int ScoreMultiplierMinimum;
    public float RequirementsMultiplier;
    public int MultiplierRounding;
}

/// <summary>Game data of a loot table: the chance that this draw counts several times.</summary>
public sealed class MultiplierOverrideEntry
{
    public int Index;
    public float ActivationChance;
}
