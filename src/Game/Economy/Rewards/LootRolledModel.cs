using MAVRO.Core.Json;
using MAVRO.Profile;

namespace MAVRO.Economy.Rewards;

/// <summary>How often each loot table was rolled today: some rolls of a day are better than others.</summary>
public sealed class LootRolledModel : ModelBase
{
    public const string FilePath = "loot_rolled.json";

    [SerializedAs("entries")] public List<LootRolledEntry> LootRolledEntries = [];

    public override string Identifier => "lootRolled";
    public override string FileName => FilePath;
}

public sealed class LootRolledEntry
{
    /// <summary>Of the loot table.</summary>
    [SerializedAs("id")] public string? Id;

    /// <summary>The day that is counted, in universal time.</summary>
    [SerializedAs("lastUpdateDay")] public DateTime LastUpdateDay;
    [SerializedAs("nextRolledIndex")] public int NextRollIndex;
}
