/*
 * Keeps a list of event additions for each item id, and answers with the list, its sum or the part
 * of one event. A null or unknown id gives an empty list, from which the sums come out as 0.
 */
using MAVRO.App;

namespace MAVRO.Run.Scoring;

/// <summary>What events add to the score of characters, or of boards. Their ids count without regard to case.</summary>
public sealed class ItemScoreMultiplierMap
{
    private readonly Dictionary<string, List<EventScoreMultiplier>> _multipliers = new(StringComparer.OrdinalIgnoreCase);

    public void AddScoreMultiplier(string itemId, EventScoreMultiplier multiplier)
    {
        if (!_multipliers.TryGetValue(itemId, out var list)) _multipliers[itemId] = list = [];
        // Additions for one item stack: events with 2 and 3 make 5.
        list.Add(multiplier);
    }

    /// <summary>
    /// Drops the lists without emptying them, so a list handed out earlier keeps its entries.
    /// </summary>
    public void ClearMultipliers() => _multipliers.Clear();
    /// <summary>
    /// A copy, so the map may change while a caller goes through the keys.
    /// </summary>
    public string[] GetAllKeys() => [.. _multipliers.Keys];
    public IReadOnlyList<EventScoreMultiplier> GetMultipliers(string? itemId) => itemId != null && _multipliers.TryGetValue(itemId, out var list) ? list : [];
    public int GetTotalMultiplierValue(string? itemId) => GetMultipliers(itemId).Sum(multiplier => multiplier.Value);
    public int GetEventMultiplierValue(string? itemId, string eventId) => GetMultipliers(itemId).FirstOrDefault(multiplier => multiplier.EventId == eventId)?.Value ?? 0;
}

public class AddedScoreMultiplier
{
    public int Value { get; init; }
}

/// <summary>Lasts as long as its event.</summary>
public sealed class EventScoreMultiplier(string eventId) : AddedScoreMultiplier
{
    public string EventId { get; } = eventId;

    public string GetEventName() => AppManagers.LiveEvents.GetEventDisplayName(EventId) ?? "";
    public DateTime GetExpiryDate() => AppManagers.LiveEvents.GetTimeStatusForEvent(EventId).EndTime;
}
