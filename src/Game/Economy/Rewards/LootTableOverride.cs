using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Rewards;

/// <summary>Other entries in a loot table for a while: each of the first list gives way to the one at its place in the second.</summary>
public sealed class LootTableOverride
{
    [SerializedAs("lootTableId"), TypedKeyReference(typeof(LootTableData))] public string LootTableId = "";
    [SerializedAs("toOverride")] public LootTableEntryData[] ToOverride = [];
    [SerializedAs("toOverrideWith")] public LootTableEntryData[] ToOverrideWith = [];
}
