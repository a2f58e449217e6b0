/*
 * Offers a product that doubles coins at the end of a run: Initialize shows the owned group or the
 * priced offer, and the callback handed to DoPurchase calls it again as owned.
 */
using MAVRO.App;
using MAVRO.Economy.Shop;
using MAVRO.Screens.Purchase;

namespace MAVRO.Run.Results;

/// <summary>Coins that count twice from now on: to be bought, or bought.</summary>
public sealed class EndRunCoinDoubler : Component
{
    [Authored] private SceneObject _purchaseCoinDoublerGroup, _coinDoublerOwnedGroup;
    [Authored] private PriceDisplay _buyDoubleCoinsPriceDisplay;
    private readonly PurchaseFlowController _purchaseFlowController;
    private ProductData? _doubleCoinsProduct;

    public EndRunCoinDoubler() => _purchaseFlowController = new(this);

    public void Initialize(bool isOwned)
    {
        // Without a product and without ownership both groups stay off, and the price is left
        // alone.
        _doubleCoinsProduct = AppManagers.Shop.GetCoinDoublerProduct();
        (_coinDoublerOwnedGroup.Active, _purchaseCoinDoublerGroup.Active) = (isOwned, !isOwned && _doubleCoinsProduct != null);
        if (_doubleCoinsProduct != null) _buyDoubleCoinsPriceDisplay.SetPrice(_doubleCoinsProduct);
    }

    [Authored] public void DoubleCoinsButton_Clicked() => _purchaseFlowController.DoPurchase(_doubleCoinsProduct, () => Initialize(isOwned: true));
}
