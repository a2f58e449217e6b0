namespace MAVRO.Economy.Shop;

/// <summary>What the shop shows, and where.</summary>
public sealed class ShopData;
