using MAVRO.Core.Json;

namespace MAVRO.Economy.Conditions;

/// <summary>Conditions in the game data that decide whether something applies to this player now.</summary>
public sealed class RequirementsCollection
{
    [SerializedAs("data")] public RequirementData[]? Data;
    [SerializedAs("operator"), EnumAsString] public RequirementOperation Operator = RequirementOperation.And;
}

public sealed class RequirementData
{
    [SerializedAs("type"), EnumAsString] public RequirementType Type;
    [SerializedAs("operator"), EnumAsString] public RequirementOperation Operation;
    [SerializedAs("value")] public string? Value;

    /// <summary>More about each of the items named.</summary>
    [SerializedAs("meta")] public JsonDict? Meta;
}

/// <summary>"Greater" has always let equal values pass.</summary>
public enum RequirementOperation { Equal, NonEqual, Greater, Lower, GreaterEqual, LowerEqual, Not, And, Or }
