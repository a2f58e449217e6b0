/*
 * Keeps a promotion's random offer until it may change, then draws a new one. ResolveProductSales
 * first looks for a remembered product that still matches a sale. If that can't be used again,
 * ChooseRandomProduct in the subclass narrows the sales and hands them to Choose, which draws,
 * adds and saves. The earlier product is passed along even when its time is up, so that the draw
 * can avoid it.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Economy.Schedule;

namespace MAVRO.Economy.Promotions;

/// <summary>Offers one by chance, and remembers which.</summary>
public abstract class BaseRandomPromotionStrategy(MavroRandom random) : AbstractPromotionStrategy
{
    /// <summary>Seconds. If the clock went back further than this, the old choice no longer counts.</summary>
    private const int MIN_OFFER_START_OFFSET = -60;

    public override void ResolveProductSales(ScheduledPromotionData promotion, List<SalesData> activeSales, TimeSlotStatus status)
    {
        var known = GetResolvedPromotionInstance(promotion);
        if (TryUseResolvedPromotion(promotion, known, activeSales, out var previous)) return;
        ChooseRandomProduct(promotion, previous, activeSales);
    }

    /// <param name="previous">What was offered the last time.</param>
    protected abstract void ChooseRandomProduct(ScheduledPromotionData promotion, ResolvedPromotionProduct? previous, List<SalesData> activeSales);

    /// <summary>Something else than the last time, where there is a choice.</summary>
    protected void Choose(List<SalesData> candidates, SalesData? previousSale, ResolvedPromotionProduct? previous, ScheduledPromotionData promotion, List<SalesData> activeSales)
    {
        // The list is a fresh one from the caller, so the promotion keeps all its sales. With a
        // single candidate the same offer comes again, and a previous sale that was narrowed out
        // before makes this a no-op.
        if (previousSale != null && candidates.Count > 1 && previous is { IsDynamicProduct: false }) candidates.Remove(previousSale);
        // When the draw gives nothing, nothing is added or saved.
        if (ChooseRandomSale(candidates) is not { } sale) return;
        TryAdd(sale, promotion, activeSales);
        SaveToProfile(promotion);
    }

    /// <summary>Those that name a product. The others are reported.</summary>
    protected static List<SalesData> GetProductSales(ScheduledPromotionData promotion) => [.. promotion.PromotionData!.ProductSales!.Where(sale =>
    {
        if (!sale.IsProductSale) EngineLog.Error("Empty product id found on sales for " + promotion.ID);
        return sale.IsProductSale;
    })];

    /// <summary>Nothing else offers what is in it.</summary>
    protected bool IsOnlyHere(SalesData sale) => GetProduct(sale) is { } product && !AppManagers.Shop.AreProductItemsInPromotion(product);
    protected bool IsWanted(SalesData sale) => GetProduct(sale) is { } product && AppManagers.Shop.HasNotOwnedItems(product);

    private SalesData? ChooseRandomSale(List<SalesData> sales) => random.WeightedElement(sales);

    /// <summary>
    /// Takes the first remembered product that still has a sale. False with previous set means that
    /// the choice is too old; false with null means that there is nothing to go by.
    /// </summary>
    private bool TryUseResolvedPromotion(ScheduledPromotionData promotion, ResolvedPromotionInstance? known, List<SalesData> activeSales, out ResolvedPromotionProduct? previous)
    {
        previous = null;
        if (known == null) return false;
        SalesData? sale = null;
        foreach (var product in known.ProductsOffered.Values)
        {
            sale = promotion.PromotionData!.FindSalesFromResolvedProduct(product);
            if (sale == null) continue;
            previous = product;
            break;
        }
        if (sale == null) return false;
        var age = (AppCore.Time.ClientTime - known.OfferTime).TotalSeconds;
        // Only catered promotions grow old; others keep their choice. With an OfferFrequency of
        // 3600, an age of 3600 or -60 still holds, while 3601 or -61 leads to a new draw.
        if (promotion is UserCateredPromotionData catered && (age > catered.OfferFrequency || age < MIN_OFFER_START_OFFSET)) return false;
        TryAdd(sale, promotion, activeSales);
        return true;
    }
}

/// <summary>Offers something that the player doesn't have.</summary>
public class RandomNotOwnedPromotionStrategy(MavroRandom random) : BaseRandomPromotionStrategy(random)
{
    protected override void ChooseRandomProduct(ScheduledPromotionData promotion, ResolvedPromotionProduct? previous, List<SalesData> activeSales)
    {
        var candidates = GetProductSales(promotion).FindAll(IsWanted);
        var previousSale = candidates.FindLast(sale => previous?.MatchesSale(sale) == true);
        // Being offered only here is a preference: if no wanted sale passes, all wanted ones stay.
        // From A, B and C with B and C only here and B offered last, C is left.
        if (candidates.FindAll(IsOnlyHere) is { Count: > 0 } narrowed) candidates = narrowed;
        Choose(candidates, previousSale, previous, promotion, activeSales);
    }
}

/// <summary>Offers something that nothing else offers, and rather what the player doesn't have.</summary>
public sealed class RandomNotOnSalePromotionStrategy(MavroRandom random) : BaseRandomPromotionStrategy(random)
{
    protected override void ChooseRandomProduct(ScheduledPromotionData promotion, ResolvedPromotionProduct? previous, List<SalesData> activeSales)
    {
        var sales = GetProductSales(promotion);
        var previousSale = sales.FindLast(sale => previous?.MatchesSale(sale) == true);
        var candidates = sales.FindAll(IsOnlyHere);
        if (candidates.FindAll(IsWanted) is { Count: > 0 } wanted) candidates = wanted;
        // If everything is offered elsewhere too, the draw falls back to all sales, even those the
        // player owns.
        Choose(candidates.Count > 0 ? candidates : sales, previousSale, previous, promotion, activeSales);
    }
}
