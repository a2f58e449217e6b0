/*
 * Fills a popup with a promotion's first product: its picture or model, name, amount, former
 * amount and price, and button. ApplyStateInfo runs SetProducts and then SetButton, which asks
 * PromotionsHelper for both the button's state and its action. PrepareShow listens for completed
 * purchases, and a matching one closes the popup after the rewards. BundleWithHighlightPopup
 * extends SetProducts to spread the items of that one product over a highlight widget and a row of
 * others.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Offers;

/// <summary>One product. Once it is bought and has been shown, the popup closes.</summary>
public class SingleProductPromotionPopup : PromotionPopup
{
    [Authored] private ImageLoader? _promotionIconLoader;

    /// <summary>Shows in the round what it has a container for, in place of the picture.</summary>
    [Authored] private ModularRewardWidget? _alive;
    /// <summary>
    /// Has to be authored together with _modelRoot wherever _alive is, because ShowAlive hands both
    /// on without a null check.
    /// </summary>
    [Authored] private Camera? _renderCamera;
    [Authored] private SceneObject? _modelRoot;

    /// <summary>What it is called, or what it does where the title names it.</summary>
    [Authored] private RichTextLocalized? _productName, _productEffect;

    /// <summary>For packs: how much is in them.</summary>
    [Authored] private Label? _amount;

    /// <summary>What the sale has changed.</summary>
    [Authored] private SceneObject? _formerAmount, _formerPrice;
    [Authored] private Label? _formerAmountText, _formerPriceText;
    [Authored] private PriceDisplay _priceDisplay;
    [Authored] private MAVROButton _viewButton;

    /// <summary>
    /// Read from PromotionData at each use; null when the promotion has no products.
    /// </summary>
    protected ProductData? Product => PromotionData.ProductsData?.FirstOrDefault();

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenWhileShown(AppManagers.Shop.PurchaseComplete, OnPurchasedItem);
    }

    public override void Hide()
    {
        base.Hide();
        // SetButton only adds listeners, so they are cleared here; otherwise a popup shown again
        // would also run the action of its earlier showing.
        _purchaseButton.OrNull()?.RemoveAllListeners();
        _viewButton.RemoveAllListeners();
        _alive.OrNull()?.Cleanup();
    }

    protected override void ApplyStateInfo(ProductPromotionStateInfo info)
    {
        base.ApplyStateInfo(info);
        SetProducts();
        SetButton();
    }

    protected virtual void SetProducts()
    {
        if (Product is not { } product) return;
        // A configured icon wins and ShowAlive is not even tried. Without one the model comes
        // next, and the product's own picture is used only when the widget has no container for
        // it.
        if (PromotionDisplayData.IconId is { Length: > 0 } icon) _promotionIconLoader.OrNull()?.Request(icon);
        else if (!ShowAlive(product) && _promotionIconLoader.IsAlive()) ProductLook.Show(product, _promotionIconLoader);
        if (_productName.IsAlive()) ShowName(product, _productName);
        var amount = GetAmount(product);
        if (_amount.IsAlive())
        {
            // An amount of 1 is not worth a number, so the label appears from 2 upwards.
            _amount.SceneObject.Active = amount > 1;
            _amount.Text = amount.ToFormattedNumber();
        }
        // Zero stands for nothing replaced, and Show hides the former value then.
        Show(_formerAmount, _formerAmountText, product.ProductSalesInfo?.ReplacedProduct is { } replaced ? GetAmount(replaced) : 0);
        Show(_formerPrice, _formerPriceText, product.ProductSalesInfo?.ReplacedPrice?.Value ?? 0);
    }

    /// <summary>
    /// Returns true when a model stands in place of the picture. CurrentContainer is read only
    /// after SetData, since it tells whether the widget found a container for the main item, and
    /// the picture is active exactly when it did not.
    /// </summary>
    private bool ShowAlive(ProductData product)
    {
        if (!_alive.IsAlive()) return false;
        _alive.SetRenderElements(_renderCamera!, _modelRoot!);
        _alive.SetData(product.GetMainItem());
        _promotionIconLoader.OrNull()?.SceneObject.Active = _alive.CurrentContainer == null;
        return _alive.CurrentContainer != null;
    }

    /// <summary>If the title says it already, what it does stands there.</summary>
    private void ShowName(ProductData product, RichTextLocalized text)
    {
        var (texts, title, description) = (AppManagers.Localization, CommonDisplayData?.HeadlineTextKey, CommonDisplayData?.DescriptionTextKey);
        // True only when headline and description keys are both set and the headline's text equals
        // the product name. If both read "Night Rider", the name gives way to the description in
        // _productEffect, and _descriptionText is hidden so that the same words do not stand
        // twice.
        var isTitle = !string.IsNullOrEmpty(title) && !string.IsNullOrEmpty(description) && texts.GetString(title) == ProductLook.GetName(product);
        text.SetText(() => ProductLook.GetName(product));
        // Without an effect label nothing could take the name's place, so the name stays even if
        // the title repeats it.
        text.SceneObject.Active = !isTitle || !_productEffect.IsAlive();
        if (!_productEffect.IsAlive()) return;
        _productEffect.SceneObject.Active = isTitle;
        if (isTitle) _productEffect.SetText(() => texts.GetString(description!));
        if (isTitle) _descriptionText.OrNull()?.SceneObject.Active = false;
    }

    /// <summary>
    /// Root and text are checked separately, as either may be missing. A former value of 0 hides
    /// the root.
    /// </summary>
    private static void Show(SceneObject? root, Label? text, int former)
    {
        if (root.IsAlive()) root.Active = former > 0;
        if (text.IsAlive()) text.Text = former.ToFormattedNumber();
    }

    /// <summary>
    /// Only currency has an amount: 500 coins give 500, while a character, a board or a product
    /// without a main item gives 1.
    /// </summary>
    private static int GetAmount(ProductData product) => product.GetMainItem() is { Type: RewardType.Currency } item ? item.Value : 1;

    private void SetButton()
    {
        var state = PromotionsHelper.GetButtonVisualState(PromotionDisplayData, PromotionData);
        // With queuePopup false, no GoBack closes this popup before the next view is queued.
        var action = PromotionsHelper.GetAction(_purchaseFlowController, PromotionDisplayData, ScheduledPromotionData, queuePopup: false);
        _priceDisplay.SceneObject.Active = state == PurchaseDisplayState.Purchase;
        _viewButton.SceneObject.Active = state == PurchaseDisplayState.View;
        if (state == PurchaseDisplayState.Purchase && Product is { } product) _priceDisplay.SetPrice(product);
        if (state == PurchaseDisplayState.Purchase) _purchaseButton!.OnClick.Add(action);
        else _viewButton.OnClick.Add(action);
    }

    private void OnPurchasedItem(ProductData product)
    {
        // Counts a purchase that belongs to this promotion's sales or equals the product shown;
        // others leave the popup open.
        if (PromotionData?.FindSalesFromProductId(product.Id) != null || Product == product)
            PopupCloser.CloseAfterRewards(NavigationContext, static _ => { }); // whoever sold it shows it
    }
}

/// <summary>Several things for one price: the first is the largest.</summary>
public sealed class BundleWithHighlightPopup : SingleProductPromotionPopup
{
    [Authored] private RichTextLocalized _productDescription;
    [Authored] private ModularRewardWidget _highlightedItemWidget;
    [Authored] private ModularRewardWidget[] _otherItemWidgets = [];

    protected override void SetProducts()
    {
        base.SetProducts();
        // Of items A, B and C, A becomes the highlight and B and C the others. A missing product
        // or an empty item list only logs a warning, and the widgets keep what they had.
        if (Product is not { Items: [var highlight, .. var others] })
        {
            AppLegacyLoggers.Instance.Meta.Warning(Product == null
                ? "BundleWithHighlightPopup - Promotion contains no products or haven't been initialized."
                : "BundleWithHighlightPopup - Promotion product needs at least 1 item!");
            return;
        }
        // A product without a description key shows its name instead.
        _productDescription.SetText(() => string.IsNullOrEmpty(Product.Description) ? ProductLook.GetName(Product) : AppManagers.Localization.GetString(Product.Description));
        _highlightedItemWidget.SetData(highlight);
        for (var i = 0; i < _otherItemWidgets.Length; i++)
        {
            // With three widgets and two others, two are filled and the third is hidden. Items
            // beyond the last widget are not shown.
            _otherItemWidgets[i].SceneObject.Active = i < others.Count;
            if (i < others.Count) _otherItemWidgets[i].SetData(others[i]);
        }
    }
}
