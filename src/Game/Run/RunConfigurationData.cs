using MAVRO.Economy.Wallet;
using MAVRO.Run.Revive;

namespace MAVRO.Run;

/// <summary>The section of the game data for what all runs share.</summary>
public sealed class RunConfigurationData
{
    public const string PointsKey = "Points";

    public ReviveTimeData ReviveTime = new();

    /// <summary>By the name of a currency, then of what it is turned into.</summary>
    public Dictionary<string, Dictionary<string, float>>? ConversationRate;
    public ReviveData ReviveWithSingleBonusData = new();
    public ReviveWithMultipleBonusData ReviveWithMultipleBonusData = new();

    /// <summary>How many points one of it counts for. One, if nobody says.</summary>
    public float GetConvertionRateToPoints(CurrencyType currency) =>
        ConversationRate?.GetValueOrDefault(currency.ToString()) is { } rates && rates.TryGetValue(PointsKey, out var rate) ? rate : 1;
}
