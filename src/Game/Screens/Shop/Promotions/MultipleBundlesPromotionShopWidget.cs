/*
 * Spreads the promotion's products over a given set of cards, one product to a card, and hides the
 * cards left over.
 */
using MAVRO.App;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>A promotion of several products, side by side.</summary>
public sealed class MultipleBundlesPromotionShopWidget : BasePromotionShopWidget
{
    [Authored] private ProductWidget[] _productWidgets = [];
    [Authored] private bool _mustMatchProductCount = true;

    /// <summary>The one that the badge praises.</summary>
    [Authored] private int _moreValueBundleIndex;

    public override void CleanupElement()
    {
        base.CleanupElement();
        foreach (var widget in _productWidgets) widget.OrNull()?.Cleanup();
    }

    protected override bool TryValidatePromotion()
    {
        if (PromotionData!.ProductsData is not { } products) return Complain("Promotion {0} has not been initialized.", PromotionData.ID);
        // With the match required, 2 products for 3 cards are refused. Without it they fill the
        // first two cards and hide the third, while 4 products would leave the last one without a
        // card.
        if (_mustMatchProductCount && products.Count != _productWidgets.Length)
            return Complain("Promotion {0} should have {1} products for popup: {2}.", PromotionData.ID, _productWidgets.Length, SceneObject.Name);
        return base.TryValidatePromotion();
    }

    protected override void BuildProducts()
    {
        var products = PromotionData!.ProductsData!;
        for (var i = 0; i < _productWidgets.Length; i++)
        {
            _productWidgets[i].SceneObject.Active = i < products.Count;
            if (i < products.Count) _productWidgets[i].SetData(products[i]);
        }
    }

    /// <summary>
    /// The index is checked against the count first, because the ownership test below reads the
    /// list at that index. The badge goes once the praised product is owned, even if others are
    /// still for sale.
    /// </summary>
    protected override bool ShouldShowAddedValueLabel() =>
        _moreValueBundleIndex < PromotionData!.ProductsData!.Count &&
        !AppManagers.Shop.IsProductOwned(PromotionData.ProductsData[_moreValueBundleIndex]) &&
        base.ShouldShowAddedValueLabel();
}
