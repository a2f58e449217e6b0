using MAVRO.Economy.Promotions;

namespace MAVRO.Economy.Shop;

/// <summary>What an offer makes of a template: its own amount at its own price.</summary>
public sealed class DynamicProductData : ProductData
{
    public DynamicProductData(ProductData template)
    {
        OverwriteProductContent(template);
        (AlternativeCost, IsDynamic, CanOnlyBeBoughtOnce) = (template.AlternativeCost, template.IsDynamic, template.CanOnlyBeBoughtOnce);
        Items = template.Items.ConvertAll(item => item.Clone());
    }

    /// <summary>The offer that it belongs to.</summary>
    public ScheduledPromotionData? ContainerPromotion { get; set; }

    public override bool MatchesSale(SalesData sale) => base.MatchesSale(sale) && GetMainQuantity() == sale.ItemAmount && Equals(Cost, sale.DiscountPrice);
}
