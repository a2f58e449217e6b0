namespace MAVRO.Economy.Shop;

/// <summary>How the popup of a promotion is laid out.</summary>
public enum PromotionPopupType { Default, BundleWithHighlight, SingleProduct, ThreeSeparateItems, TwoBundles }
