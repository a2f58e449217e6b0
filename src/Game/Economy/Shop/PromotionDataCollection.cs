namespace MAVRO.Economy.Shop;

/// <summary>Special offers.</summary>
public sealed class PromotionDataCollection;
