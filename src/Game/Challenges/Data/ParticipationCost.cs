using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Wallet;

namespace MAVRO.Challenges.Data;

/// <summary>What it costs to take part, and for how many hours.</summary>
public sealed class ParticipationCost
{
    [SerializedAs("duration")] public float Duration;
    [SerializedAs("cost"), Required] public Currency? Cost;

    public bool IsFreeAccess => Cost is null or { CurrencyType: CurrencyType.None } or { Value: 0 };
}
