/*
 * Lays the products of a promotion over a fixed row of widgets and sells them singly through the
 * purchase flow of the base popup. ApplyStateInfo fills the row once the base has set the
 * promotion. After a purchase the popup and its widgets refresh in place, so a pack that is now
 * owned turns pale and gets its mark.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Shop;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Offers;

/// <summary>Several packs side by side: the player takes one, or all. A bought one keeps its place.</summary>
public sealed class MultipleBundlesPromotionPopup : PromotionPopup
{
    [Authored] private OfferPackWidget[] _productWidgets = [];
    /// <summary>
    /// When true, a differing count is logged and no widget is filled. When false, three products
    /// on four widgets hide the last one, and a fifth product would not be shown.
    /// </summary>
    [Authored] private bool _mustMatchProductCount = true;

    /// <summary>The one that the promotion says more about.</summary>
    [Authored] private int _moreValueBundleIndex;

    protected override void ApplyStateInfo(ProductPromotionStateInfo info)
    {
        // Must come first: it sets PromotionData, which SetProducts reads.
        base.ApplyStateInfo(info);
        SetProducts();
    }

    /// <summary>
    /// The label speaks for one pack, so it goes when that pack is owned or the index lies beyond
    /// the products. The base still asks for an amount above zero.
    /// </summary>
    protected override bool ShouldShowAddedValueLabel() =>
        PromotionData.ProductsData is { } products &&
        _moreValueBundleIndex < products.Count &&
        !AppManagers.Shop.IsProductOwned(products[_moreValueBundleIndex]) &&
        base.ShouldShowAddedValueLabel();

    private void SetProducts()
    {
        if (PromotionData.ProductsData is not { } products)
        {
            AppLegacyLoggers.Instance.Meta.Error($"Promotion {PromotionData.ID} has not been initialized.");
            return;
        }
        if (_mustMatchProductCount && products.Count != _productWidgets.Length)
        {
            AppLegacyLoggers.Instance.Meta.Error(string.Format(CultureInfo.InvariantCulture, "Promotion {0} should have {1} products for popup: {2}.", PromotionData.ID, _productWidgets.Length, SceneObject.Name));
            return;
        }
        for (var i = 0; i < _productWidgets.Length; i++)
        {
            _productWidgets[i].SceneObject.Active = i < products.Count;
            if (i < products.Count) _productWidgets[i].SetData(products[i], HandleTryPurchaseProduct);
        }
    }

    private void HandleTryPurchaseProduct(ProductData product) => _purchaseFlowController.DoPurchase(product, () =>
    {
        Refresh();
        // All of them and not just the one bought, since a pack that holds everything can change
        // what counts as owned in the others.
        foreach (var widget in _productWidgets) widget.Refresh();
    });
}

/// <summary>One of several packs: what is in it, and its price or a mark.</summary>
public sealed class OfferPackWidget : Component
{
    [Authored] private RichTextLocalized _productName;
    [Authored] private ThumbnailsLayoutWidget _things;
    [Authored] private CanvasGroup _thingsGroup;
    [Authored] private SceneObject _ownedGroup;
    [Authored] private PurchaseDisplay _price;
    [Authored] private MAVROButton _purchaseButton;
    private ProductData? _product;

    public void SetData(ProductData product, Action<ProductData> onTryPurchase)
    {
        _product = product;
        _productName.SetText(() => ProductLook.GetName(product));
        // Without this, a widget filled a second time would start a purchase for the old product
        // as well.
        _purchaseButton.RemoveAllListeners();
        _purchaseButton.OnClick.Add(() => onTryPurchase(product));
        _things.SetData(product.Items);
        Refresh();
    }

    public void Refresh()
    {
        // Before SetData, or for a product without a cost, the look stays as it is.
        if (_product?.Cost is not { } cost) return;
        var isOwned = AppManagers.Shop.IsProductOwned(_product);
        (_ownedGroup.Active, _thingsGroup.Alpha) = (isOwned, isOwned ? 0.5f : 1);
        _price.Refresh(PurchaseDisplayState.None, cost, isOwned);
    }
}
