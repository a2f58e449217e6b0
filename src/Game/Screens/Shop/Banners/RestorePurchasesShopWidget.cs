using MAVRO.App;
using MAVRO.Economy.Shop;

namespace MAVRO.Screens.Shop.Banners;

/// <summary>Looks up what was bought for good on another device. Only there where there is a store.</summary>
public sealed class RestorePurchasesShopWidget : ShopWidget
{
    public override bool ShouldShowWidget(ShopWidgetData? data) => AppManagers.IAP.CanMakePayments;
    public override void RefreshWidget() { }
}
