using MAVRO.Base.Json;

namespace MAVRO.Economy.Conditions;

/// <summary>Conditions in the game data that decide whether something applies to this player now. Ask <see cref="RequirementsFactory.Validate"/>.</summary>
public sealed class RequirementsCollection
{
    [SerializedAs("data")] public RequirementData[]? Data;
    [SerializedAs("operator"), EnumAsString] public RequirementOperation Operator = RequirementOperation.And;

    private Func<bool>[]? _conditions;

    public RequirementData? GetByType(RequirementType type) => Array.Find(Data ?? [], requirement => requirement.Type == type);

    /// <summary>Stops at the first that decides.</summary>
    internal bool Validate()
    {
        _conditions ??= [.. (Data ?? []).Select(RequirementsFactory.Generate)];
        return Operator switch
        {
            RequirementOperation.And => Array.TrueForAll(_conditions, condition => condition()),
            RequirementOperation.Or => Array.Exists(_conditions, condition => condition()),
            _ => false
        };
    }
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
