using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Rewards;

/// <summary>Rewards, of which one is drawn.</summary>
public sealed class LootTableData : IJsonKey
{
    [JsonKey, SerializedAs("id")] public string ID = "";
    [SerializedAs("entries"), Required, ArrayMinItems(1)] public LootTableEntryData[] Entries = [];

    /// <summary>Other tables for some of the boxes, like the very first one.</summary>
    [SerializedAs("rewardOverrides")] public LootTableRewardOverrideData[]? RewardOverrides;
    [SerializedAs("multiplierOverrideData")] public LootTableMultiplierOverrideData? MultiplierOverride;

    /// <summary>What to do, one after the other, when the player has no use for what was drawn.</summary>
    [SerializedAs("fallbackBehaviours")] public RollFallbackData[]? FallbackBehaviours;

    private LootTableEntryData[]? _usualEntries;

    public string JsonKey => ID;

    public LootTableRewardOverrideData? GetRewardOverrideAt(int index) => Array.Find(RewardOverrides ?? [], other => other.LootBoxIndex == index);
    public LootTableEntryData? GetEntryAt(int index) => Entries.Length == 0 ? null : Entries[index];

    /// <summary>Puts other entries in the place of some, until <see cref="RestoreEntries"/>.</summary>
    public void Override(LootTableOverride change)
    {
        _usualEntries ??= Entries;
        foreach (var (former, other) in change.ToOverride.Zip(change.ToOverrideWith))
            Entries = Array.ConvertAll(Entries, entry => entry.Equals(former) ? other : entry);
    }

    /// <summary>What the game data says.</summary>
    public void RestoreEntries() => (Entries, _usualEntries) = (_usualEntries ?? Entries, null);
}

public enum LootTableEntryType { None, Currency, Token, Trophy, LootBox, Powerup, SeasonHuntToken }

public enum EntryVisualizationCategory { Common, Uncommon, Rare }

public sealed class LootTableEntryData : IWeightedElement
{
    [SerializedAs("type"), EnumAsString, Required] public LootTableEntryType Type;

    /// <summary>A currency, a set of trophies, a box, a power-up. Empty for a token: one that the player wants.</summary>
    [SerializedAs("id")] public string? ID;
    [SerializedAs("weight"), MinimumValue(0), Required] public int Weight;
    [SerializedAs("min"), MinimumValue(1)] public int Min = 1;
    [SerializedAs("max"), MinimumValue(1)] public int Max = 1;
    [SerializedAs("multiplier"), MinimumValue(0)] public int Multiplier;
    [SerializedAs("visualizationCategory"), EnumAsString] public EntryVisualizationCategory VisualizationCategory;

    int IWeightedElement.Weight => Weight;

    /// <summary>Gives the same, whatever it weighs.</summary>
    public override bool Equals(object? other) => other is LootTableEntryData entry
        && (entry.Type, entry.ID, entry.Min, entry.Max, entry.Multiplier) == (Type, ID, Min, Max, Multiplier);

    public override int GetHashCode() => HashCode.Combine(Type, ID, Min, Max, Multiplier);
}

public sealed class LootTableRewardOverrideData
{
    /// <summary>How many boxes were opened before.</summary>
    [SerializedAs("index"), Required, MinimumValue(0)] public int LootBoxIndex;
    [SerializedAs("lootTable"), TypedKeyReference(typeof(LootTableData)), Required] public string LootTableId = "";

    public LootTableData? LootTable => KeyReference<LootTableData>.Get(LootTableId);
}

/// <summary>Some rolls of a day may be doubled more than once.</summary>
public sealed class LootTableMultiplierOverrideData
{
    /// <summary>For entries that have at least this one.</summary>
    [SerializedAs("requiredMultiplier"), Required, MinimumValue(2)] public int RequiredMultiplier;
    [SerializedAs("appliedMultiplier"), Required, MinimumValue(3)] public int AppliedMultiplier;
    [SerializedAs("overrideEntries"), Required, ArrayMinItems(1)] public MultiplierOverrideEntry[] OverrideEntries = [];

    public bool GetOverrideForIndex(int index, out MultiplierOverrideEntry? entry)
    {
        entry = Array.Find(OverrideEntries, known => known.Index == index);
        return entry != null;
    }
}

public sealed class MultiplierOverrideEntry
{
    /// <summary>Of the day's rolls, from 0.</summary>
    [SerializedAs("index"), Required] public int Index;
    [SerializedAs("activationChance"), Required, MinimumValue(0), MaximumValue(1)] public float ActivationChance;
}

public enum RollFallbackBehaviour { None, Reroll, Reward }

public sealed class RollFallbackData
{
    [SerializedAs("behaviour"), EnumAsString, Required] public RollFallbackBehaviour Behaviour;
    [SerializedAs("reward")] public LootTableEntryData? Reward;
}
