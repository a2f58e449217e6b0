using MAVRO.App;
using MAVRO.Economy.Shop;

namespace MAVRO.Screens.Shop.Products;

/// <summary>Sells what makes runs yield more for good, until one has it.</summary>
public sealed class CoinDoublerShopWidget : ShopWidget
{
    [Authored] private ProductWidget _productWidget;

    public override bool ShouldShowWidget(ShopWidgetData? data) => data?.Product?.GetMainItem() is { ID: { } id } && !AppManagers.Profiles.Current.Upgrades.HasModifierFor(id);

    public override void RefreshWidget()
    {
        ProductData = ShopWidgetData!.Product;
        _productWidget.SetData(ProductData);
    }
}
