using MAVRO.Core.Json;
using MAVRO.Economy.Rewards;

namespace MAVRO.Economy.Wallet;

/// <summary>Boxes to open, the next one first.</summary>
public sealed class PendingLootboxes
{
    [SerializedAs("unopenedLootboxes")] public List<PendingLootboxItem> UnopenedLootBoxes = [];

    /// <summary>All of the other queue come behind these. Nobody can tell which of them are the same boxes.</summary>
    public void Merge(PendingLootboxes? otherQueue) => UnopenedLootBoxes.AddRange(otherQueue?.UnopenedLootBoxes ?? []);
}

public sealed class PendingLootboxItem
{
    [SerializedAs("lootboxId")] public string? LootboxID;

    /// <summary>Lower ones are opened first.</summary>
    [SerializedAs("priority")] public int Priority;
    [SerializedAs("origin"), EnumAsString] public RewardOrigin Origin;
    [SerializedAs("analyticsOrigin"), EnumAsString] public RewardOrigin AnalyticsOrigin;
}
