using MAVRO.Economy.Shop;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>A card that a group of cards has made.</summary>
public sealed record PromotionWidgetInfo(ShopWidget WidgetTemplate, ShopWidgetData WidgetData)
{
    public ShopWidget? WidgetInstance { get; set; }

    /// <summary>Among those of its size.</summary>
    public int LocalIndex { get; set; } = -1;
}
