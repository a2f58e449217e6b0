/*
 * Rebuilds the offers in a fixed order: clean up, live events, promotions, then the price changes
 * gathered from them. ProcessData does so with notice to listeners, ProcessPreparedData without,
 * and both end in ProcessGameData. For each promotion that is due, a strategy chosen by type fills
 * its products and adds to a common list of sales, which is applied after the last promotion. The
 * passes change the game data in place, so a step that adds something depends on the clean-up at
 * the beginning.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Shop;

namespace MAVRO.Economy.Promotions;

/// <summary>
/// Makes of the game data what is on offer now: undoes what the last pass changed, then applies events, promotions and sales.
/// Runs at the start, whenever a time slot begins or ends, and at midnight.
/// </summary>
public static class DataProcessor
{
    /// <summary>
    /// Has to stand above the strategies: static fields are initialised from top to bottom, and
    /// further down they would be handed null.
    /// </summary>
    private static readonly MavroRandom _random = new();

    /// <summary>By type. Dictionaries of enums would cost the first pass some milliseconds.</summary>
    private static readonly AbstractPromotionStrategy[] _strategies =
    [
        new DefaultPromotionStrategy(),
        new RecurringPromotionStrategy(),
        new RandomNotOwnedPromotionStrategy(_random),
        new RandomNotOwnedNestedPromotionStrategy(_random),
        new RandomNotOnSalePromotionStrategy(_random),
        new AllNestedPromotionStrategy()
    ];

    /// <summary>Those who hear of a pass may not start another.</summary>
    public static bool ProcessInProgress { get; private set; }

    /// <summary>Works everything out anew and tells everybody. Managers forget who owns what before, and must hear that it is over, whatever fails.</summary>
    public static void ProcessData()
    {
        ProcessInProgress = true;
        // ProcessPreparedData catches its own errors, so the finally is there for what Reprocess
        // or its listeners throw. Without it the flag would stay set after such a failure.
        try { GameDataManager.Instance.Reprocess(ProcessPreparedData); }
        finally { ProcessInProgress = false; }
    }

    /// <summary>Tells nobody: at the start, everybody asks anyway.</summary>
    public static void ProcessPreparedData()
    {
        if (GameDataManager.Instance.DataObject is not { } data) return;
        // An error ends the pass and is logged, and the game goes on with what had been applied by
        // then.
        try { ProcessGameData(data); }
        catch (Exception e) { CrashReportWrapper.LogVantorException("The offers could not be worked out", e); }
    }

    public static void ProcessGameData(VantorGameData data)
    {
        data.Shop?.CollectGroups();
        // Must come before new sales: ApplyIndividualSale skips a product that still carries
        // ProductSalesInfo.
        data.Products?.CleanSalesInfo();
        // Events go first, so a product offered by an event and a promotion in the same group
        // keeps the origin Event.
        ProcessLiveEvents(data);
        ProcessPromotions(data);
    }

    /// <summary>
    /// The number of the type is the index, so the order of the array has to match the enum, and a
    /// new type needs its entry at the right place. A number outside the array throws.
    /// </summary>
    public static IPromotionResolutionStrategy GetStrategy(PromotionType type) => _strategies[(int)type];

    public static void AddProductToGroup(ProductData product, ProductGroupData group, ProductOrigin origin)
    {
        // A product already in the group stays as it is and keeps its origin.
        if (group.ContainsProduct(product)) return;
        group.Products.Add(product);
        product.Origin = origin;
    }

    private static void ProcessLiveEvents(VantorGameData data)
    {
        AppManagers.ScoreMultiplier.ClearContentMultipliers();
        AppManagers.CharacterHunt.ClearEventData();
        // Tables are restored before the overrides of this pass, or those of events that are over
        // would remain.
        data.LootTables?.RestoreEntries();
        AppManagers.LiveEvents.FindEventsHappening(data);
        foreach (var live in AppManagers.LiveEvents.GetEventsHappening())
        {
            // Stands before the check for an occurrence, so the tables change even if the event
            // has none at the moment.
            foreach (var change in live.Data.LootTableOverrides) data.LootTables?.GetLootTableData(change.LootTableId)?.Override(change);
            if (live.GetCurrentOccurrenceData() is not { } occurrence) continue;
            foreach (var entry in occurrence.ProductToGroups ?? [])
                if (entry is { Product: { } product, Group: { } group }) AddProductToGroup(product, group, ProductOrigin.Event);
            foreach (var multiplier in occurrence.Multipliers ?? []) AppManagers.ScoreMultiplier.AddEventScoreMultiplier(live.EventId, multiplier);
            if (occurrence.CharacterSetSelection is { } selection) AppManagers.CharacterHunt.ApplyEventData(selection, live.TimeSlot, live.EventId);
        }
    }

    private static void ProcessPromotions(VantorGameData data)
    {
        if (data is not { Promotions: { } promotions, Products: { } products }) return;
        promotions.CollectAllPromotions();
        if (promotions.AllPromotions.Count == 0) return;
        foreach (var strategy in _strategies) strategy.SetProductCollection(products);
        // The mapping and the list of resolved promotions are handed to the shop while still empty
        // and filled in the loop. They must stay the same objects, or the strategies would ask an
        // outdated state.
        var (sales, mapping, resolved) = (new List<SalesData>(), new Dictionary<string, string>(), new List<ScheduledPromotionData>());
        AppManagers.Shop.CleanupResolvedPromotions();
        AppManagers.Shop.SetNewProductPromotionMapping(mapping, resolved); // the next ones ask what the first ones chose
        foreach (var promotion in promotions.AllPromotions)
        {
            if (promotions.GetPromotionData(promotion.ID) is not { } offer || !IsDue(promotion, offer, out var status)) continue;
            // Done before the strategy runs, because that adds products to the offer.
            promotion.InitPromotionData(offer);
            promotion.ResolveProductSales(GetStrategy(offer.PromotionType), sales, status);
            if (offer.ProductsData!.Count == 0 && Array.Exists(offer.ProductSales!, sale => sale.IsProductSale)) continue; // the player has it all: nothing to show
            resolved.Add(promotion);
            foreach (var product in offer.ProductsData)
            {
                // Should two promotions offer the same product, the later one is entered as its
                // source.
                mapping[product.Id] = promotion.ID;
                AddToGroups(product, data.Shop);
            }
        }
        ProcessShopSales(data, sales);
    }

    private static bool IsDue(ScheduledPromotionData promotion, PromotionData offer, out TimeSlotStatus status)
    {
        status = TimeSlotStatus.NotHappening;
        if (!promotion.InitTimeSlotData()) return false;
        status = AppManagers.Scheduler.GetTimeSlotStatus(promotion.TimeSlot);
        // Slots with an event-based start are let through even when they aren't happening; the
        // strategy gets the status and can decide for itself.
        var canBeOn = status.Happening || promotion.TimeSlot!.TimeSlotType == TimeSlotType.EventBasedStartTime;
        return canBeOn && RequirementsFactory.Validate(offer.Requirements, defaultValue: true);
    }

    /// <summary>Menus of characters and boards show what is offered elsewhere, too.</summary>
    private static void AddToGroups(ProductData product, ShopData? shop)
    {
        // A bundle counts by its content, so one with a character and a board goes into both
        // groups.
        var isBundle = product.ProductType == ProductType.Bundle;
        if (Offers(ProductType.Character, RewardType.Character)) Add(CharactersManager.CharactersProductGroupId);
        if (Offers(ProductType.Hoverboard, RewardType.Hoverboard)) Add(BoardsManager.BoardsProductGroupId);

        bool Offers(ProductType type, RewardType item) => product.ProductType == type || (isBundle && product.ContainsItemOfType(item));

        void Add(string id)
        {
            // Where the shop or the group is missing, the product is left out of that menu but
            // stays in the promotion.
            if (shop?.GetProductGroup(id) is { } group) AddProductToGroup(product, group, isBundle ? ProductOrigin.PromotionBundle : ProductOrigin.Promotion);
        }
    }

    /// <summary>The first sale of a product counts, and one that names it comes before one of its whole group.</summary>
    private static void ProcessShopSales(VantorGameData data, List<SalesData> sales)
    {
        // False sorts before true, so sales that name a product come first. The sort is stable:
        // group sale A, product sale B, product sale C are applied as B, C, A.
        foreach (var sale in sales.OrderBy(sale => !sale.IsProductSale))
        {
            // Null if there is no such product, in which case a sale that brings neither price nor
            // percentage changes nothing.
            sale.ReplacementProduct = data.Products!.GetProduct(sale.ReplacementProductID);
            if (sale.IsProductSale) ApplyIndividualSale(sale, data.Products.GetProduct(sale.ProductID));
            else data.Shop?.GetProductGroup(sale.ProductGroupID)?.Products.ForEach(product => ApplyIndividualSale(sale, product));
        }
    }

    private static void ApplyIndividualSale(SalesData sale, ProductData? product)
    {
        // ProductSalesInfo marks a product that has its sale already, and this is how the first
        // one wins. Dynamic products got their price from the strategy, and one without a price
        // has nothing to reduce.
        if (product is not { ProductSalesInfo: null, IsDynamic: false, Cost: { } usual }) return;
        var slot = sale.TimeSlot?.ID;
        // A price of its own goes before a percentage, and a percentage before a replacement. If
        // the chosen way gives up, the others aren't tried.
        if (sale.DiscountPrice is { } discount)
        {
            var (hasOwnId, hasUsualId) = (!string.IsNullOrEmpty(discount.IAPId), !string.IsNullOrEmpty(usual.IAPId));
            if (discount.IsIAP && !hasOwnId && !hasUsualId) return; // the store wouldn't know what is sold
            product.ProductSalesInfo = new() { SaleTimeSlotID = slot, ReplacedPrice = usual, DiscountType = DiscountType.DiscountPrice, Discount = usual.Value };
            // A clone, because the store ID may be written into it below and one sale can serve a
            // whole group.
            product.Cost = discount.Clone();
            product.Cost.AdPlacement = discount.AdPlacement;
            // Without an ID of its own, the reduced price is sold under the usual one.
            if (!hasOwnId && hasUsualId) (product.Cost.IAPId, product.Cost.IAPType) = (usual.IAPId, usual.IAPType);
        }
        else if (sale.DiscountPercentage > 0)
        {
            if (usual.IsIAP) return;
            product.ProductSalesInfo = new() { SaleTimeSlotID = slot, ReplacedPrice = usual, DiscountType = DiscountType.DiscountPercentage, Discount = sale.DiscountPercentage };
            product.Cost = usual.Clone();
            product.Cost.AdPlacement = usual.AdPlacement;
            // The percentage is a fraction and says what is left to pay, not what is taken off:
            // 0.5 of 25 is 12.5, rounded down to 12.
            product.Cost.Value = (int)MathF.Floor(sale.DiscountPercentage * usual.Value); // in single precision, or 70 % of 100 would be 69
        }
        else if (sale.ReplacementProduct is { } replacement)
        {
            // The former content is copied out before the replacement overwrites the product,
            // otherwise there would be nothing left to restore. The product object itself stays,
            // so groups and promotions that hold it show the new content.
            var former = new ProductData();
            former.OverwriteProductContent(product);
            product.ProductSalesInfo = new() { SaleTimeSlotID = slot, ReplacedProduct = former };
            product.OverwriteProductContent(replacement);
        }
    }
}
