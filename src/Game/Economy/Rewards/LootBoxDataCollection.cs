using MAVRO.Backend.GameData;
using MAVRO.Core.Json;

namespace MAVRO.Economy.Rewards;

/// <summary>The boxes there are.</summary>
public sealed class LootBoxDataCollection
{
    [SerializedAs("lootboxes")] public Dictionary<string, LootBoxData> LootBoxes = [];

    public LootBoxData? GetLootBoxData(string? id) => string.IsNullOrEmpty(id) ? null : LootBoxes.GetValueOrDefault(id);
}

public sealed class LootBoxData
{
    [JsonKey, SerializedAs("id")] public string ID = "";
    [SerializedAs("name")] public string Name = "";

    /// <summary>How it looks.</summary>
    [SerializedAs("visuals")] public string VisualId = "";
    [SerializedAs("lootTable")] public string LootTableId = "";

    public LootTableData? LootTable => KeyReference<LootTableData>.Get(LootTableId);
}
