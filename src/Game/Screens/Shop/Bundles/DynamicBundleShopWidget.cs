/*
 * Keeps one card on the next value pack that the shop offers, whatever product its own data names.
 * RefreshWidget asks for that pack and rebuilds the card; after a completed purchase it refreshes
 * for the following pack, or leaves when there is none.
 */
using MAVRO.App;
using MAVRO.Economy.Shop;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Shop.Bundles;

/// <summary>Offers the next pack of a row that one doesn't have.</summary>
public sealed class DynamicBundleShopWidget : ProductShopWidget
{
    [Authored] private PurchaseDisplay _purchaseDisplay;
    [Authored] private MAVROButton _purchaseFlowButton;

    public override bool ShouldShowWidget(ShopWidgetData? data) => AppManagers.Shop.GetNextValuePackProduct() != null;

    public override void RefreshWidget()
    {
        base.RefreshWidget();
        ProductData = AppManagers.Shop.GetNextValuePackProduct();
        if (ProductData == null) return;
        BuildProduct();
        // A refresh also follows a purchase, so old listeners go first; otherwise one click could
        // call the handler several times.
        _purchaseFlowButton.RemoveAllListeners();
        _purchaseFlowButton.OnClick.Add(HandleOnClickPurchaseButton);
        _purchaseDisplay.Refresh(PurchaseDisplayState.Purchase, ProductData.Cost!, AppManagers.Shop.IsProductOwned(ProductData));
    }

    public override void CleanupElement()
    {
        base.CleanupElement();
        if (_purchaseFlowButton != null) _purchaseFlowButton.OnClick.Remove(HandleOnClickPurchaseButton);
    }

    protected override void HandlePurchaseCompleted(ProductData product)
    {
        if (ShouldShowWidget(ShopWidgetData)) RefreshWidget();
        else Leave();
    }
}
