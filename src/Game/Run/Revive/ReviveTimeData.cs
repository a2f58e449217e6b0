namespace MAVRO.Run.Revive;

/// <summary>Game data: how long a revive is offered, and from which run on.</summary>
public sealed class ReviveTimeData
{
    /// <summary>Seconds to decide whether to go on.</summary>
    public float ReviveTime;

    /// <summary>Seconds before a tap beside the screen counts.</summary>
    public float MinTimeToDismiss;
    public int FirstAllowedRunForAdsRevive = 1, FirstAllowedRunForKeysRevive = 5;
}

/// <summary>Game data: the same times while a bonus is offered.</summary>
public class ReviveData
{
    public float ReviveTimeoutOverride, ReviveDelayBeforeInputOverride;
}

public sealed class ReviveWithMultipleBonusData : ReviveData
{
    public IllegalBonusCombination[] IllegalBonusCombinations = [];
}

/// <summary>Two rewards that are never offered together.</summary>
public sealed class IllegalBonusCombination
{
    public string ValueA = "", ValueB = "";

    public bool Forbids(string? a, string? b) => (ValueA, ValueB) == (a, b) || (ValueA, ValueB) == (b, a);
}
