/*
 * Describes a box in the game data and links it by id to the table that its reward is drawn from.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Rewards;

public sealed class LootBoxData
{
    [JsonKey, SerializedAs("id")] public string ID = "";
    /// <summary>The key of its name.</summary>
    [SerializedAs("name"), Required] public string Name = "";

    /// <summary>The name of its looks.</summary>
    [SerializedAs("visuals"), Required] public string VisualId = "";
    [SerializedAs("lootTable"), TypedKeyReference(typeof(LootTableData)), Required] public string LootTableId = "";

    /// <summary>
    /// Null when the id leads to no table, which OpenLootBox logs and treats as no reward.
    /// </summary>
    public LootTableData? LootTable => KeyReference<LootTableData>.Get(LootTableId);
}
