/*
 * Holds how a promotion looks on one shop card; a promotion may have several, looked up by their
 * SubType.
 */
using MAVRO.Base.Json;

namespace MAVRO.Economy.Promotions;

public sealed class ShopPromotionDisplayData : BasePromotionDisplayData
{
    [SerializedAs("subType"), EnumAsString] public PromotionShopWidgetType SubType;

    /// <summary>The template of the card.</summary>
    [SerializedAs("widget")] public string? Widget;

    public override DisplayInfoType DisplayInfoType => DisplayInfoType.ShopWidget;
}
