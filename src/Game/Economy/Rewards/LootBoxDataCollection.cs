namespace MAVRO.Economy.Rewards;

/// <summary>The boxes there are.</summary>
public sealed class LootBoxDataCollection;
