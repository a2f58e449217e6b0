/*
 * Shows a localized line of text in the shop, with a variant that appears only while the shop
 * reports an active promotion widget of the default type.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;

namespace MAVRO.Screens.Shop.Banners;

/// <summary>A line of text between cards.</summary>
public class BannerShopWidget : ShopWidget
{
    [Authored] private RichTextLocalized? _bannerText;

    public override void RefreshWidget() => _bannerText.OrNull()?.SetText(() => AppManagers.Localization.GetString(ShopWidgetData?.Text ?? ""));
}

/// <summary>Only there while there is an offer.</summary>
public sealed class LimitedDealsBannerWiget : BannerShopWidget
{
    public override bool ShouldShowWidget(ShopWidgetData? data) => AppManagers.Shop.IsAnyPromotionShopWidgetActive(PromotionShopWidgetType.Default);
}
