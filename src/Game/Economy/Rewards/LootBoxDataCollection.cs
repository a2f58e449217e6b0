using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Rewards;

/// <summary>The boxes there are.</summary>
public sealed class LootBoxDataCollection : IReferencedSection
{
    [SerializedAs("lootboxes")] public Dictionary<string, LootBoxData> LootBoxes = [];

    public LootBoxData? GetLootBoxData(string? id) => string.IsNullOrEmpty(id) ? null : LootBoxes.GetValueOrDefault(id);
    public void RegisterReferences() => TypedKeyReferences.CreateEntry<LootBoxData>().Register(() => LootBoxes);
}

public sealed class LootBoxData
{
    [JsonKey, SerializedAs("id")] public string ID = "";
    /// <summary>The key of it.</summary>
    [SerializedAs("name"), Required] public string Name = "";

    /// <summary>How it looks.</summary>
    [SerializedAs("visuals"), Required] public string VisualId = "";
    [SerializedAs("lootTable"), TypedKeyReference(typeof(LootTableData)), Required] public string LootTableId = "";

    public LootTableData? LootTable => KeyReference<LootTableData>.Get(LootTableId);
}
