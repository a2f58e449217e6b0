using MAVRO.App;
using MAVRO.Economy.Shop;

namespace MAVRO.Screens.Shop.Bundles;

/// <summary>Sells a bundle. One of a row of packs is only there when it is the next.</summary>
public sealed class BundleShopWidget : ProductShopWidget
{
    [Authored] private bool _isValuePack;

    public override bool ShouldShowWidget(ShopWidgetData? data) =>
        !_isValuePack ? base.ShouldShowWidget(data) : AppManagers.Shop.GetNextValuePackProduct() is { } next && next.Id == data?.Product?.Id;
}
