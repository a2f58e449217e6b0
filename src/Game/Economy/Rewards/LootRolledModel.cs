using MAVRO.App.Core;
using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.Economy.Rewards;

/// <summary>How often each loot table was rolled today: some rolls of a day are better than others.</summary>
public sealed class LootRolledModel : ModelBase
{
    public const string FilePath = "loot_rolled.json";

    [SerializedAs("entries")] public List<LootRolledEntry> LootRolledEntries = [];

    public override string Identifier => "lootRolled";
    public override string FileName => FilePath;

    /// <summary>How often the table was rolled today.</summary>
    public int NumRolled(string id) => GetOrCreateEntry(id).NextRollIndex;

    public void IncrementEntry(string id)
    {
        GetOrCreateEntry(id).NextRollIndex++;
        NotifyChanges();
    }

    private LootRolledEntry GetOrCreateEntry(string id)
    {
        var entry = LootRolledEntries.Find(known => known.Id == id);
        if (entry == null) LootRolledEntries.Add(entry = new() { Id = id });
        UpdateEntryIfRequired(entry);
        return entry;
    }

    /// <summary>Another day starts at nothing, also one to which the clock was set back.</summary>
    private void UpdateEntryIfRequired(LootRolledEntry entry)
    {
        var today = AppCore.Time.ClientTime.ToUniversalTime().Date;
        if (entry.LastUpdateDay.ToUniversalTime().Date == today) return;
        (entry.LastUpdateDay, entry.NextRollIndex) = (today, 0);
        NotifyChanges();
    }
}

public sealed class LootRolledEntry
{
    /// <summary>The id of the loot table.</summary>
    [SerializedAs("id")] public string? Id;

    /// <summary>The day that is counted, in universal time.</summary>
    [SerializedAs("lastUpdateDay")] public DateTime LastUpdateDay;
    [SerializedAs("nextRolledIndex")] public int NextRollIndex;
}
