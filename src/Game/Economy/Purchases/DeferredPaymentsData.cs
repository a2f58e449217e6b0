using MAVRO.Base.Json;

namespace MAVRO.Economy.Purchases;

/// <summary>Orders whose money had not come when the player was told, by transaction, with the time.</summary>
public sealed class DeferredPaymentsData
{
    private const int DaysToKeep = 7;

    [SerializedAs("entries")] public Dictionary<string, DateTime> Entries = [];

    public void Add(string id) => Entries[id] = DateTime.UtcNow;
    public bool Remove(string? id) => id != null && Entries.Remove(id);
    public bool Has(string? id) => !string.IsNullOrEmpty(id) && Entries.ContainsKey(id);

    /// <summary>Also of what seems to come from the future.</summary>
    public void ClearExpired()
    {
        foreach (var (id, time) in Entries)
            if ((DateTime.UtcNow - time.ToUniversalTime()).TotalDays is < 0 or >= DaysToKeep) Entries.Remove(id);
    }
}
