using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Items;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.LiveEvents.SeasonHunt;

namespace MAVRO.Economy.Shop;

/// <summary>Answers what is on offer now, and where it shows itself.</summary>
public partial class ShopManager
{
    private const string CoinDoublerId = "coin_doubler";

    /// <summary>By product, the promotion that offers it.</summary>
    private Dictionary<string, string> _productPromotionMapping = [];

    /// <summary>The promotions that were due when the game data was processed last. Ask <see cref="IsPromotionActive"/>, too: they may be over.</summary>
    public List<ScheduledPromotionData> ResolvedPromotions { get; private set; } = [];

    private static PromotionDataCollection? AllPromotions => GameDataManager.Instance.Promotions;

    /// <summary>Both are filled later by whoever processes the game data.</summary>
    public void SetNewProductPromotionMapping(Dictionary<string, string> mapping, List<ScheduledPromotionData> resolved) =>
        (_productPromotionMapping, ResolvedPromotions) = (mapping, resolved);

    /// <summary>Forgets offers of promotions that the game data no longer has. Without any promotion something else is wrong: then all is kept.</summary>
    public void CleanupResolvedPromotions()
    {
        if (AllPromotions is not { AllPromotions: { Count: > 0 } all }) return;
        Model.DeleteResolvedPromotions([.. Model.ResolvedPromotions.Keys.Where(id => !all.Exists(promotion => promotion.ID == id))]);
    }

    public bool IsPromotionProduct(string? productId) => !string.IsNullOrEmpty(productId) && _productPromotionMapping.ContainsKey(productId);

    /// <inheritdoc cref="IsPromotionProduct(string)"/>
    public bool IsPromotionProduct(string? productId, out ScheduledPromotionData? promotion)
    {
        promotion = IsPromotionProduct(productId) ? AllPromotions?.GetScheduledDataPromotion(_productPromotionMapping[productId!], activeOnly: true) : null;
        return IsPromotionProduct(productId);
    }

    /// <inheritdoc cref="IsPromotionProduct(string)"/>
    public bool IsPromotionProduct(ProductData product, out ScheduledPromotionData? promotion)
    {
        promotion = (product as DynamicProductData)?.ContainerPromotion;
        return promotion != null || IsPromotionProduct(product.Id, out promotion);
    }

    public bool IsPromotionActive(ScheduledPromotionData? promotion) =>
        promotion is { PromotionData: not null } && AppManagers.Scheduler.GetTimeSlotStatus(promotion.TimeSlot).Happening;

    /// <summary>It is on, and shows itself in this place.</summary>
    public bool IsValidPromotion(ScheduledPromotionData? promotion, DisplayInfoType type) =>
        promotion?.PromotionData?.GetDisplayOfType(type) != null && IsPromotionActive(promotion);

    public List<ScheduledPromotionData> GetActivePromotions() => ResolvedPromotions.FindAll(IsPromotionActive);

    /// <summary>Those that will be on then, as far as their present time goes.</summary>
    public List<ScheduledPromotionData> GetActivePromotionsForTime(DateTime time) =>
        AllPromotions?.AllPromotions.FindAll(promotion => AppManagers.Scheduler.GetTimeSlotStatus(promotion.TimeSlot).Contains(time)) ?? [];

    public List<ScheduledPromotionData> FindPromotionsByGroupId(string? groupId) =>
        ResolvedPromotions.FindAll(promotion => promotion.PromotionGroupID == groupId && IsValidPromotion(promotion, DisplayInfoType.ShopWidget));

    /// <summary>None if nothing is on that the card could show.</summary>
    public ScheduledPromotionData? FindValidPromotionForWidget(ShopWidgetData widget) =>
        ResolvedPromotions.Find(promotion => promotion.MatchesId(widget.Promotion) && IsValidPromotion(promotion, DisplayInfoType.ShopWidget));

    public bool IsAnyPromotionShopWidgetActive(PromotionShopWidgetType type) => ResolvedPromotions.Exists(promotion =>
        IsValidPromotion(promotion, DisplayInfoType.ShopWidget) && promotion.PromotionData!.GetShopDisplayDataBySubtype(type) != null);

    /// <summary>How the sale looks that sells one product in the place of another.</summary>
    public ShopPromotionDisplayData? GetPromotionDisplayDataBySubtypeForProduct(PromotionShopWidgetType type, string? productId, string? replacedProductId)
    {
        var promotion = ResolvedPromotions.Find(promotion => IsValidPromotion(promotion, DisplayInfoType.ShopWidget)
            && Array.Exists(promotion.PromotionData!.ProductSales ?? [], sale => sale.ProductID == productId && sale.ReplacementProductID == replacedProductId));
        return promotion?.PromotionData?.GetShopDisplayDataBySubtype(type);
    }

    /// <summary>The most important one that shows itself there and has something to buy. A later one wins against an equal.</summary>
    public ScheduledPromotionData? GetActivePromotionByDisplayType(DisplayInfoType type)
    {
        var (best, priority) = ((ScheduledPromotionData?)null, 0);
        foreach (var promotion in ResolvedPromotions)
        {
            if (!IsValidPromotion(promotion, type) || promotion.PromotionData is not { } data || data.Priority < priority) continue;
            if (!RequirementsFactory.Validate(data.Requirements, defaultValue: true) || ArePromotionProductsOwned(data)) continue;
            if (data.ProductsData?.TrueForAll(CanBePaid) == false) continue;
            (best, priority) = (promotion, data.Priority);
        }
        return best;
    }

    public PromotionData? GetPromotionData(string? id) => AllPromotions?.GetPromotionData(id);

    /// <summary>Whether it is on or not.</summary>
    public ScheduledPromotionData? GetScheduledPromotionData(string? id) => AllPromotions?.GetScheduledDataPromotion(id, activeOnly: false);

    /// <summary>What the characters and boards of a card add for the crew of the season.</summary>
    public List<CrewBonusEntryData> BonusEntriesForWidgetData(ShopWidgetData widget)
    {
        if (AppManagers.SeasonHunt.CurrentSeasonHunt?.CrewBonus is not { } crew) return [];
        var products = FindPromotionsByGroupId(widget.PromotionGroupId).SelectMany(promotion => promotion.PromotionData?.ProductsData ?? []);
        var entries = products.Select(product => product.ProductType switch
        {
            ProductType.Character => crew.BonusEntryForCharacter(product.GetMainItem()?.ID),
            ProductType.Hoverboard => crew.BonusEntryForBoard(product.GetMainItem()?.ID),
            _ => null
        });
        return [.. entries.OfType<CrewBonusEntryData>().Where(entry => entry.Bonus > 0)];
    }

    public ProductData? GetCoinDoublerProduct() => GameDataManager.Instance.Products?.GetProduct(CoinDoublerId);

    /// <summary>How the item can be bought in any of its skins, alone or in a bundle. A bundle with several skins stands there several times.</summary>
    /// <param name="list">Is emptied and used again.</param>
    public List<ProductData> GetProductsWithItemInGroup(ISkinnableItemData item, string groupId, List<ProductData>? list = null)
    {
        list ??= [];
        list.Clear();
        foreach (var product in GameDataManager.Instance.Shop?.GetProductGroup(groupId)?.Products ?? [])
        {
            for (var i = 0; i < item.SkinCount; i++)
                if (item.GetSkinData(i)?.SkinProductId is { Length: > 0 } id && id.Equals(product.Id, StringComparison.OrdinalIgnoreCase)) list.Add(product);
            if (product.ProductType != ProductType.Bundle) continue;
            foreach (var content in product.Items)
                if (content.Type == item.ItemType && item.ContainsSkinWithId(content.ID!)) list.Add(product);
        }
        return list;
    }

    /// <summary>How one skin can be bought. The first skin stands for all of them.</summary>
    /// <returns>None if there is no such group.</returns>
    public List<ProductData>? GetProductsWithItemInGroup(ISkinnableItemData item, string skinId, string groupId)
    {
        var isAnySkin = item.GetSkinData(0)?.SkinId == skinId;
        return GameDataManager.Instance.Shop?.GetProductGroup(groupId)?.Products.FindAll(product => product.Items.Exists(IsWanted));

        bool IsWanted(RewardItemData content)
        {
            if (content.Type != item.ItemType) return false;
            var id = ItemSkinIdentifier.FromId(content.ID!);
            return id.ItemId == item.ItemId && (isAnySkin || id.SkinId == skinId);
        }
    }
}
