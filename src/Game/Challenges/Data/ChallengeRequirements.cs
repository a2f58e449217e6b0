using MAVRO.Base.Json;
using MAVRO.Economy.Conditions;

namespace MAVRO.Challenges.Data;

/// <summary>Who may play a challenge, with what, and which runs count.</summary>
public sealed class ChallengeRequirements
{
    [SerializedAs("access"), IgnoreIfDefault] public RequirementsCollection? Access;
    [SerializedAs("participation"), IgnoreIfDefault] public RequirementsCollection? Participation;
    [SerializedAs("progress"), IgnoreIfDefault] public RequirementsCollection? Progress;

    /// <summary>Characters and boards that have to rest, by their ids.</summary>
    [SerializedAs("cooldownItems"), IgnoreIfDefault] public Dictionary<string, CooldownItem>? CooldownItems;
    [SerializedAs("lastCooldownCostReset")] public DateTime LastCooldownCostReset;
}

public sealed class CooldownItem
{
    [SerializedAs("lastUsedDatetime")] public DateTime LastUsedDateTime;

    /// <summary>Seconds.</summary>
    [SerializedAs("cooldownTime")] public int CooldownTime;

    /// <summary>Each skip on one day costs more.</summary>
    [SerializedAs("currentSkipCooldownCostIndex")] public int CurrentSkipCooldownCostIndex;
    [SerializedAs("nextSkipCooldownCost")] public int NextSkipCooldownCost;
}
