/*
 * Hands the same product and callbacks to its own base and to two child cards, then on each update
 * shows one child and hides the other, going by the current shape of its own rectangle.
 */
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.UI;

namespace MAVRO.Screens.Shop;

/// <summary>A card that stands beside others, and lies down where it has a row to itself.</summary>
public sealed class FoldingProductWidget : ProductWidget
{
    [Authored] private ProductWidget _standing, _lying;

    public override void SetData(ProductData? product, Action<ProductData>? onTryPurchase = null, Action<RewardItemData>? onWatchAdSuccess = null, Action? onWatchAdFailure = null)
    {
        base.SetData(product, onTryPurchase, onWatchAdSuccess, onWatchAdFailure);
        _standing.SetData(product, onTryPurchase, onWatchAdSuccess, onWatchAdFailure);
        _lying.SetData(product, onTryPurchase, onWatchAdSuccess, onWatchAdFailure);
    }

    protected override void OnUpdate()
    {
        var rect = (Rect)Transform;
        // The test is strict: 400 by 200 still stands, 401 by 200 lies.
        var lies = rect.Width > rect.Height * 2;
        (_standing.SceneObject.Active, _lying.SceneObject.Active) = (!lies, lies);
    }
}
