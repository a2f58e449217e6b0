/*
 * Holds the rules and prices of reviving as plain data, one set for each game mode. Revives are
 * off unless AllowRevives is set, which GameModeInfo passes on. The bonuses are named by the ids
 * of loot tables, kept apart for single and multiple rewards.
 */
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;

namespace MAVRO.Run.GameModes;

/// <summary>
/// Multiplicative stands first and has the value 0, so it is the mode of an entry that sets none.
/// Putting another member first would change that default.
/// </summary>
public enum KeyCostChangeMode { Multiplicative, Additive }

/// <summary>Who may go on after a crash, how often, and for what.</summary>
public sealed class GameModeReviveData
{
    [SerializedAs("allowRevives")] public bool AllowRevives;
    [SerializedAs("baseKeyCost")] public int BaseKeyCost;

    /// <summary>From one revive to the next.</summary>
    [SerializedAs("keyCostChange")] public int KeyCostChange;
    /// <summary>
    /// Kept as text, so the names of the enum's members are part of the data format.
    /// </summary>
    [SerializedAs("keyCostChangeMode"), EnumAsString] public KeyCostChangeMode KeyCostChangeMode;
    [SerializedAs("keyCostCap")] public int KeyCostCap;
    /// <summary>
    /// Starts at 3, like the bonus cap below, while the cap for multiple ads starts at 0.
    /// </summary>
    [SerializedAs("reviveWithAdsPerRunCap")] public int ReviveWithAdsPerRunCap = 3;
    [SerializedAs("reviveWithBonusPerRunCap")] public int ReviveWithBonusPerRunCap = 3;
    [SerializedAs("reviveWithMultipleAdsPerRunCapMain")] public int ReviveWithMultipleAdsPerRunCapMain;
    [SerializedAs("reviveWithMultipleAdsEnabled")] public bool ReviveWithMultipleAdsEnabled;
    [SerializedAs("reviveWithMultipleAdsDailyCap")] public int ReviveWithMultipleAdsDailyCap;

    /// <summary>A run that ended sooner is cheaper to take up again.</summary>
    [SerializedAs("shortRunTimeSec")] public int ShortRunTimeSec;
    [SerializedAs("shortRunBaseKeyCost")] public int ShortRunBaseKeyCost;
    [SerializedAs("increaseKeyCostWhenAdReviving")] public bool IncreaseKeyCostWhenAdReviving;
    [SerializedAs("singleRewards")] public SingleReviveRewards SingleRewards = new();
    [SerializedAs("multipleReward")] public MultipleReviveRewards MultipleReward = new();
}

/// <summary>Loot tables with what a revive brings on top.</summary>
public sealed class SingleReviveRewards
{
    /// <summary>
    /// Must be the id of a LootTableData, as must the other table fields here.
    /// </summary>
    [SerializedAs("initialBonusTable"), TypedKeyReference(typeof(LootTableData))] public string InitialBonusTable = "";
    [SerializedAs("subsequentBonusTable"), TypedKeyReference(typeof(LootTableData))] public string SubsequentBonusTable = "";
}

/// <inheritdoc cref="SingleReviveRewards"/>
public sealed class MultipleReviveRewards
{
    [SerializedAs("mainBonusTables"), TypedKeyReference(typeof(LootTableData))] public string[] MainBonusTables = [];
    /// <summary>
    /// The data uses exactly this key, so it can only be renamed together with the data.
    /// </summary>
    [SerializedAs("secondayBonusTables"), TypedKeyReference(typeof(LootTableData))] public string[] SecondayBonusTables = [];
    [SerializedAs("fallbackBonusTable"), TypedKeyReference(typeof(LootTableData))] public string FallbackBonusTable = "";
}
