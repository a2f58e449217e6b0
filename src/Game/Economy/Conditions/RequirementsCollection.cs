using MAVRO.Base.Json;
using MAVRO.Base.Logging;

namespace MAVRO.Economy.Conditions;

/// <summary>Conditions in the game data that decide whether something applies to this player now. Ask <see cref="RequirementsFactory.Validate"/>.</summary>
public sealed class RequirementsCollection
{
    [SerializedAs("data")] public RequirementData[]? Data;
    [SerializedAs("operator"), EnumAsString] public RequirementOperation Operator = RequirementOperation.And;

    private bool _canBeRead = true;

    /// <summary>One for each entry, once somebody has asked.</summary>
    private AbstractRequirementInstance[]? RequirementsInstances { get; set; }

    public RequirementData? GetByType(RequirementType type) => Array.Find(Data ?? [], requirement => requirement.Type == type);

    /// <summary>The condition of exactly this class, which may know more than whether it holds.</summary>
    public T? Get<T>() where T : AbstractRequirementInstance => Array.Find(Populate(), condition => condition.GetType() == typeof(T)) as T;

    /// <summary>Stops at the first that decides.</summary>
    internal bool Validate()
    {
        var conditions = Populate();
        return _canBeRead && Operator switch
        {
            RequirementOperation.And => Array.TrueForAll(conditions, condition => condition.Validate()),
            RequirementOperation.Or => Array.Exists(conditions, condition => condition.Validate()),
            _ => false
        };
    }

    /// <summary>Read once. Where one can't be read, none is trusted.</summary>
    private AbstractRequirementInstance[] Populate()
    {
        if (RequirementsInstances != null) return RequirementsInstances;
        try { return RequirementsInstances = [.. (Data ?? []).Select(RequirementsFactory.Generate)]; }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            EngineLog.Error($"The conditions {string.Join(", ", Data!.Select(one => $"{one.Type} '{one.Value}'"))} cannot be read: {e.Message}");
            _canBeRead = false;
            return RequirementsInstances = [];
        }
    }
}

/// <summary>"Greater" has always let equal values pass.</summary>
public enum RequirementOperation { Equal, NonEqual, Greater, Lower, GreaterEqual, LowerEqual, Not, And, Or }
