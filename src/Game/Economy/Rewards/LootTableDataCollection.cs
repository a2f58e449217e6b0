using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Rewards;

/// <summary>What is inside of boxes, and how likely.</summary>
public sealed class LootTableDataCollection : IReferencedSection
{
    /// <summary>By the names of the currencies. Wanted tokens are drawn by these.</summary>
    [SerializedAs("tokenWeights"), Required, DictionaryMinItems(1)] public Dictionary<string, float> TokenWeights = [];
    [SerializedAs("lootTables"), Required, ArrayMinItems(1)] public LootTableData[] LootTables = [];

    private List<WeightedToken>? _weightedTokens;

    public LootTableData? GetLootTableData(string id) => Array.Find(LootTables, table => table.ID == id);
    public IReadOnlyList<WeightedToken> GetWeightedTokens() => _weightedTokens ??= [.. TokenWeights.Select(token => new WeightedToken(token.Key, (int)token.Value))];

    /// <summary>Events are over: all tables are again as the game data has them.</summary>
    public void RestoreEntries()
    {
        foreach (var table in LootTables) table.RestoreEntries();
    }

    public void RegisterReferences() => TypedKeyReferences.CreateEntry<LootTableData>().Register(() => LootTables);
}
