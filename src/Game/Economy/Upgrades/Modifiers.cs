using MAVRO.Base.Json;
using MAVRO.Base.Numbers;

namespace MAVRO.Economy.Upgrades;

/// <summary>Files keep the numbers.</summary>
public enum ModifierType { RunMultiplier = 0, RunAdder = 2 }

/// <inheritdoc cref="ModifierType"/>
public enum ModifierSubType { Coin, Key, SeasonToken, ScoreMultiplier }

/// <summary>A modifier in the game data.</summary>
public sealed class ModifierData
{
    public string ID = "";
    public ModifierType ModifierType;
    public ModifierSubType ModifierSubType;
    public float Value;
}

/// <summary>A modifier that the player has.</summary>
public sealed class ActiveModifierEntry
{
    [SerializedAs("id")] public string? Id;
    [SerializedAs("type")] public ModifierType Type;
    [SerializedAs("subType")] public ModifierSubType SubType;
    [SerializedAs("value")] public SafeFloat Value;
}
