/*
 * Decides which sales of a promotion are put on offer, and remembers the choice in the profile
 * where purchases must be counted. DataProcessor hands over the products with
 * SetProductCollection, then calls ResolveProductSales with a list that is shared by the
 * promotions of one pass. A strategy picks sales and passes them to TryAdd, which adds products to
 * the promotion and price changes to that list. The two strategies here differ in what they pick
 * and in when a remembered offer is out of date.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Shop;

namespace MAVRO.Economy.Promotions;

/// <summary>Chooses what a promotion offers now.</summary>
public interface IPromotionResolutionStrategy
{
    /// <param name="activeSales">Gets what changes prices or content.</param>
    void ResolveProductSales(ScheduledPromotionData promotion, List<SalesData> activeSales, TimeSlotStatus status);
}

/// <summary>What all ways of choosing share.</summary>
public abstract class AbstractPromotionStrategy : IPromotionResolutionStrategy
{
    private ProductDataCollection _products = new();

    protected static ShopModel Model => AppManagers.Profiles.Current.Shop;

    public void SetProductCollection(ProductDataCollection products) => _products = products;

    public abstract void ResolveProductSales(ScheduledPromotionData promotion, List<SalesData> activeSales, TimeSlotStatus status);

    protected static ResolvedPromotionInstance? GetResolvedPromotionInstance(ScheduledPromotionData promotion) => Model.GetResolvedPromotion(promotion.ID);
    protected static void SaveToProfile(ScheduledPromotionData promotion) => Model.SaveResolvedPromotion(promotion, AppCore.Time.ClientTime);

    /// <summary>Puts the sale on offer.</summary>
    protected virtual void TryAdd(SalesData sale, ScheduledPromotionData promotion, List<SalesData> activeSales)
    {
        // A product is offered even if its sale changes nothing, so this comes before the check
        // for a valid sale. It relies on ProductsData being there, which is why InitPromotionData
        // has to run first.
        if (sale.IsProductSale) TryAddProductFromSale(promotion.PromotionData!.ProductsData!, sale, promotion);
        if (!sale.IsValidSale || activeSales.Contains(sale)) return;
        // The sale takes over the time slot of its promotion, and the product's sales info later
        // gets its ID from there.
        sale.TimeSlot = promotion.TimeSlot;
        activeSales.Add(sale);
    }

    /// <summary>The offer that is remembered is still this one.</summary>
    protected virtual bool IsInstanceActive(ScheduledPromotionData promotion, ResolvedPromotionInstance? known, TimeSlotStatus status) => known?.TimeSlotId == promotion.TimeSlotId;

    /// <summary>Only what can be bought a number of times, or at a price of its own, must be remembered.</summary>
    protected bool ShouldSaveToProfile(ScheduledPromotionData promotion, TimeSlotStatus status)
    {
        var mustBeRemembered = Array.Exists(promotion.PromotionData!.ProductSales!, sale => sale.PurchaseCap > 0 || sale.ItemAmount > 0);
        // A pass can run many times within one slot. The offer is saved in the first and left
        // alone afterwards, so its time stays that of the first.
        return mustBeRemembered && !IsInstanceActive(promotion, GetResolvedPromotionInstance(promotion), status);
    }

    protected ProductData? GetProduct(SalesData sale) => _products.GetProduct(sale.ProductID);

    private void TryAddProductFromSale(List<ProductData> offered, SalesData sale, ScheduledPromotionData promotion)
    {
        if (GetProduct(sale) is not { } product)
        {
            AppLegacyLoggers.Instance.Meta.Error($" Trying to retrieve a ProductData from an unexisting/non-valid productId: {sale.ProductID}");
            return;
        }
        if (product.IsDynamic)
        {
            // Price and amount come from the sale: with an ItemAmount of 500, the first item gets
            // the Value 500. The price is set on a new object, not on the product in the
            // collection, which other sales may refer to.
            product = new DynamicProductData(product) { Cost = sale.DiscountPrice, ContainerPromotion = promotion };
            if (product.Items.Count > 0) product.Items[0].Value = sale.ItemAmount;
        }
        offered.Add(product);
    }
}

/// <summary>Offers all that there is.</summary>
public sealed class DefaultPromotionStrategy : AbstractPromotionStrategy
{
    public override void ResolveProductSales(ScheduledPromotionData promotion, List<SalesData> activeSales, TimeSlotStatus status)
    {
        // Needs ProductSales to be there; an empty array just offers nothing.
        foreach (var sale in promotion.PromotionData!.ProductSales!) TryAdd(sale, promotion, activeSales);
        if (ShouldSaveToProfile(promotion, status)) SaveToProfile(promotion);
    }
}

/// <summary>Offers one, and the next one the next time.</summary>
public sealed class RecurringPromotionStrategy : AbstractPromotionStrategy
{
    public override void ResolveProductSales(ScheduledPromotionData promotion, List<SalesData> activeSales, TimeSlotStatus status)
    {
        // Without sales there is nothing to choose, and the remainder below would divide by zero.
        if (promotion.PromotionData!.ProductSales is not { Length: > 0 } sales) return;
        // Goes round in a circle: with 3 sales, occurrence 4 gives 4 % 3 = 1, the second sale, and
        // occurrence 6 starts again with the first.
        TryAdd(sales[status.Occurrence % sales.Length], promotion, activeSales);
        if (ShouldSaveToProfile(promotion, status)) SaveToProfile(promotion);
    }

    /// <summary>
    /// The slot keeps its ID when it recurs, so the time of the offer has to lie in the present
    /// occurrence as well; otherwise the next one is saved anew. The check for null is needed
    /// because two missing IDs count as equal in the base method.
    /// </summary>
    protected override bool IsInstanceActive(ScheduledPromotionData promotion, ResolvedPromotionInstance? known, TimeSlotStatus status) =>
        base.IsInstanceActive(promotion, known, status) && known != null && status.Contains(known.OfferTime);
}
