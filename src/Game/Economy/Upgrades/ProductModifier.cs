/*
 * Describes a set of modifiers sold together and how long they hold. UpgradesMetaHelper copies
 * each of them into the player's upgrades: for good if the strategy is None, otherwise with an end
 * time. The totals only add up what this product lists.
 */
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Upgrades;

/// <summary>When a bought modifier ends.</summary>
public enum ModifierExpirationStrategy { None, Time, CurrentSeason, CurrentSeasonOrTime }

/// <summary>What an upgrade from the shop does.</summary>
public sealed class ProductModifier
{
    [JsonKey, SerializedAs("id")] public string ID = "";
    [SerializedAs("expirationStrategy"), EnumAsString, Required] public ModifierExpirationStrategy ExpirationStrategy;

    /// <summary>How many seconds it lasts.</summary>
    [SerializedAs("duration"), Required, MinimumValue(0)] public int Duration;
    [SerializedAs("modifiers"), Required, ArrayMinItems(1)] public ModifierData[] Modifiers = [];

    public float GetTotalModifierValue(ModifierSubType subType, ModifierType type) =>
        Modifiers.Where(modifier => modifier.ModifierSubType == subType && modifier.ModifierType == type).Sum(modifier => modifier.Value);

    /// <summary>
    /// Multipliers are added, not multiplied: 2 and 3 give 5. Without one the result is 0, not 1.
    /// </summary>
    public float GetTotalMultipliedModifier(ModifierSubType subType) => GetTotalModifierValue(subType, ModifierType.RunMultiplier);
    public float GetTotalAddedModifier(ModifierSubType subType) => GetTotalModifierValue(subType, ModifierType.RunAdder);
}
