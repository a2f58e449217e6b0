using MAVRO.Base.Json;
using MAVRO.Economy.Rewards;

namespace MAVRO.Economy.Wallet;

/// <summary>Boxes to open, the next one first.</summary>
public sealed class PendingLootboxes
{
    [SerializedAs("unopenedLootboxes")] public List<PendingLootboxItem> UnopenedLootBoxes = [];

    /// <summary>What the other queue has more of comes behind. The same boxes come back from every copy, so nothing is added up.</summary>
    public void Merge(PendingLootboxes? otherQueue)
    {
        foreach (var same in (otherQueue?.UnopenedLootBoxes ?? []).GroupBy(box => (box.LootboxID, box.Origin)).ToList())
            UnopenedLootBoxes.AddRange(same.Skip(UnopenedLootBoxes.Count(box => (box.LootboxID, box.Origin) == same.Key)));
    }

    /// <summary>Behind those of the same priority, unless it is to be the next one.</summary>
    public void AddPendingLootBox(string id, RewardOrigin origin, int priority, bool addToFront)
    {
        var behind = addToFront ? 0 : UnopenedLootBoxes.FindIndex(box => box.Priority > priority);
        var box = new PendingLootboxItem { LootboxID = id, Priority = priority, Origin = origin, AnalyticsOrigin = origin };
        UnopenedLootBoxes.Insert(behind < 0 ? UnopenedLootBoxes.Count : behind, box);
    }

    public void ClearAll() => UnopenedLootBoxes.Clear();
}

public sealed class PendingLootboxItem
{
    [SerializedAs("lootboxId")] public string? LootboxID;

    /// <summary>Lower ones are opened first.</summary>
    [SerializedAs("priority")] public int Priority;
    [SerializedAs("origin"), EnumAsString] public RewardOrigin Origin;
    [SerializedAs("analyticsOrigin"), EnumAsString] public RewardOrigin AnalyticsOrigin;
}
