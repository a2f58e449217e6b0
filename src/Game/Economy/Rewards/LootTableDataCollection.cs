namespace MAVRO.Economy.Rewards;

/// <summary>What is inside of boxes, and how likely.</summary>
public sealed class LootTableDataCollection;
