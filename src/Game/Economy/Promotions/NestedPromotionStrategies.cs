/*
 * Fills sales that point to another promotion with that promotion's first product, then offers all
 * of them or one drawn by chance. Both strategies start in ResolveProductSales and share TryFill,
 * which writes the product into the sale itself. Their TryAdd overrides then replace the outer
 * promotion's looks with those of the nested one.
 */
using MAVRO.App;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Economy.Schedule;

namespace MAVRO.Economy.Promotions;

/// <summary>Offers the first product of each of several promotions, and looks like the last of them.</summary>
public sealed class AllNestedPromotionStrategy : AbstractPromotionStrategy
{
    public override void ResolveProductSales(ScheduledPromotionData promotion, List<SalesData> activeSales, TimeSlotStatus status)
    {
        // A sale that can't be filled is logged and left out, and the rest still go on. Each one
        // that passes replaces the looks again, so the order of ProductSales decides whose looks
        // remain.
        foreach (var sale in promotion.PromotionData!.ProductSales!)
            if (TryFill(sale, promotion.ID, nameof(AllNestedPromotionStrategy))) TryAdd(sale, promotion, activeSales);
        SaveToProfile(promotion);
    }

    /// <summary>Takes the first product of the promotion that the sale names.</summary>
    internal static bool TryFill(SalesData sale, string promotionId, string strategy)
    {
        if (string.IsNullOrEmpty(sale.NestedPromotionID))
        {
            EngineLog.Error($"Sales in {promotionId} should have a importFromPromotionID defined to use a {strategy} type.");
            return false;
        }
        // Kept in the sale once found. A failed lookup leaves null, so the next call tries again.
        sale.NestedPromotion ??= AppManagers.Shop.GetPromotionData(sale.NestedPromotionID);
        if (sale.NestedPromotion is not { } nested)
        {
            EngineLog.Error($"No promotion with id {sale.NestedPromotionID} found to import for sales in {promotionId}.");
            return false;
        }
        // Null and an empty array both fail this pattern.
        if (nested.ProductSales is not [var first, ..])
        {
            EngineLog.Error($"Nested promotion {sale.NestedPromotionID} has no product sales to import inside {promotionId}.");
            return false;
        }
        sale.ProductID = first.ProductID;
        return true;
    }

    protected override void TryAdd(SalesData sale, ScheduledPromotionData promotion, List<SalesData> activeSales)
    {
        base.TryAdd(sale, promotion, activeSales);
        promotion.PromotionData!.ImportVisuals(sale.NestedPromotion!);
    }
}

/// <summary>Offers the first product of one of several promotions, something that the player doesn't have, and looks like that promotion.</summary>
public sealed class RandomNotOwnedNestedPromotionStrategy(MavroRandom random) : RandomNotOwnedPromotionStrategy(random)
{
    public override void ResolveProductSales(ScheduledPromotionData promotion, List<SalesData> activeSales, TimeSlotStatus status)
    {
        // This has to come before the base call, which finds the remembered sale by its ProductID
        // and drops sales without one.
        foreach (var sale in promotion.PromotionData!.ProductSales!) AllNestedPromotionStrategy.TryFill(sale, promotion.ID, nameof(RandomNotOwnedNestedPromotionStrategy));
        base.ResolveProductSales(promotion, activeSales, status);
    }

    protected override void TryAdd(SalesData sale, ScheduledPromotionData promotion, List<SalesData> activeSales)
    {
        base.TryAdd(sale, promotion, activeSales);
        // A sale whose fill failed still gets here if it had a ProductID of its own, so there may
        // be no nested promotion.
        if (sale.NestedPromotion != null) promotion.PromotionData!.ImportVisuals(sale.NestedPromotion);
    }
}
