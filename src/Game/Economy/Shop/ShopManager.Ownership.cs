using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Shop;

/// <summary>Knows what the player has already, and need not be offered.</summary>
public partial class ShopManager
{
    /// <summary>Things to use up that can run out of use.</summary>
    public static bool IsLimitedConsumable(RewardItemData item)
    {
        if (item.Type == RewardType.SeasonHuntToken) return true;
        return item.IsCurrency && item.GetCurrencyType() is var type && (Currency.IsTokenType(type) || type == CurrencyType.EventCoins);
    }

    public bool IsProductOwned(ProductData product) => product.CanOnlyBeBoughtOnce ? IsOwnedForGood(product)
        : product.ContainsNonConsumable ? product.Items.TrueForAll(IsProductItemOwned)
        : IsConsumableOwned(product);

    /// <summary>What can be used up is never owned, unless the player has had as much of it as there is.</summary>
    public bool IsConsumableOwned(ProductData product)
    {
        if (IsPromotionProduct(product, out var promotion) && promotion?.PromotionData is { } offer)
        {
            var cap = offer.GetPurchaseCapForProduct(product);
            if (cap > 0 && Model.GetPurchaseCount(promotion.ID, product) >= cap) return true;
        }
        return product.GetMainItem() is { } main && IsLimitedConsumable(main) && product.Items.TrueForAll(IsProductItemOwned);
    }

    public bool IsProductItemOwned(RewardItemData item) => RewardKind.Of(item.Type).IsOwned(item);

    /// <summary>There is no use for more of it.</summary>
    public bool IsCurrencyOwned(CurrencyType type)
    {
        if (Currency.IsTokenType(type)) return !AppManagers.Rewards.HasTokensToReceive(type);
        return type == CurrencyType.EventCoins && !AppManagers.SeasonHunt.IsWithinActiveSeason;
    }

    /// <summary>True for what can be used up, too.</summary>
    public bool HasNotOwnedItems(ProductData product)
    {
        if (product.CanOnlyBeBoughtOnce && IsOwnedForGood(product)) return false;
        var items = product.Items.FindAll(item => !item.IsConsumable || IsLimitedConsumable(item));
        return items.Count == 0 || items.Exists(item => !IsProductItemOwned(item));
    }

    public bool ArePromotionProductsOwned(string? promotionId) => GetPromotionData(promotionId) is { } promotion && ArePromotionProductsOwned(promotion);

    /// <summary>There is nothing left to buy in it.</summary>
    public bool ArePromotionProductsOwned(PromotionData promotion)
    {
        if (promotion.ProductSales is not { Length: > 0 }) return false;
        if (promotion.ProductsData is not { Count: > 0 } products)
        {
            _logger.Error($"None product added to Promotion {promotion.ID}");
            return false;
        }
        var isAnyUsedUp = false;
        foreach (var product in products)
        {
            if (product is { ProductType: ProductType.Bundle, CanOnlyBeBoughtOnce: true } && IsOwnedForGood(product)) continue;
            if (!product.ContainsNonConsumable && promotion.GetPurchaseCapForProduct(product) is > 0 and var cap)
            {
                if (Model.GetPurchaseCount(promotion.ID, product) < cap) return false;
                isAnyUsedUp = true;
            }
            else if (!isAnyUsedUp && HasNotOwnedItems(product)) return false;
        }
        return true;
    }

    /// <summary>True also if none is on.</summary>
    public bool AllPromotionsInGroupOwned(string groupId) => FindPromotionsByGroupId(groupId).TrueForAll(promotion => ArePromotionProductsOwned(promotion.ID));

    /// <summary>Some promotion offers the same character or board.</summary>
    public bool AreProductItemsInPromotion(ProductData product)
    {
        if (product.Items.Count == 0 || AllPromotions is not { } all) return false;
        return all.AllPromotions.Exists(promotion => IsPromotionActive(promotion) && promotion.IsPromotingAnyNonConsumables(product.Items));
    }

    /// <summary>Packs that are sold one after the other. None after the last one.</summary>
    public ProductData? GetNextValuePackProduct() =>
        GameDataManager.Instance.Shop?.GetValuePacksProductsGroup()?.Products.Find(product => !IsOwnedForGood(product));

    /// <summary>Another product may have brought the same upgrade, which does nothing a second time.</summary>
    private bool IsOwnedForGood(ProductData product) =>
        Wallet.OwnsProduct(product.Id) || product.Items.Exists(item => item.Type == RewardType.Upgrade && IsProductItemOwned(item));
}
