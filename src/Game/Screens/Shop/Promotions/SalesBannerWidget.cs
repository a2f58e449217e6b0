/*
 * Chooses the promotion for a banner of one currency: what the base class finds comes first, and
 * the ad hoc promotions are searched only when it finds none.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>Finds the sale of its currency by itself.</summary>
public sealed class SalesBannerWidget : PromotionBannerWidget
{
    [Authored] private CurrencyType _currencyType = CurrencyType.Coins;

    public override ScheduledPromotionData? FindValidPromotionData(ShopWidgetData data) => base.FindValidPromotionData(data) ?? GameDataManager.Instance.Promotions?.AdHocPromotions.Find(IsSale);

    /// <summary>
    /// One product whose main item is of _currencyType is enough; a missing product list or main
    /// item counts as no match.
    /// </summary>
    private bool IsSale(ScheduledPromotionData scheduled) => AppManagers.Shop.IsValidPromotion(scheduled, DisplayInfoType.ShopWidget)
        && GetPromotionDisplayData(scheduled.PromotionData!) != null
        && scheduled.PromotionData!.ProductsData?.Exists(product => product.GetMainItem() is { } item && item.GetCurrencyType() == _currencyType) == true;
}
