/*
 * Shows one multiplier product, starts its purchase and closes after it. PrepareShow takes the
 * product from the navigation context, finds out what kind of loot it multiplies, and fills the
 * texts, the picture, the factor and the price to match. OnPurchaseComplete goes back at once if
 * this popup is the current one. Otherwise it sets a flag, and UpdateSlice closes the popup when
 * it is on top again.
 */
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Upgrades;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Shop.Multipliers;

/// <summary>The popup that sells what multiplies the loot of a run. It closes once that is bought.</summary>
public sealed class MultiplierUpgradeSlice : Slice
{
    [Authored] private RichTextLocalized _headerText, _descriptionText, _durationTimeField;
    [Authored] private PriceDisplay _priceDisplay;
    [Authored] private MultiplierUpgradeWidget _multiplierWidget;
    [Authored] private SeasonHuntTokenImageLoader _tokenLoader;
    [Authored] private SceneObject _iconContainer;
    [Authored] private ImageLoader _iconLoader;

    private readonly PurchaseFlowController _purchaseFlowController;
    private MultiplierUpgradeStateInfo? _info;

    /// <summary>In the popup about what was missing, which has to close first.</summary>
    private bool _wasBoughtAbove;

    /// <summary>
    /// Made here because a field initializer cannot refer to this.
    /// </summary>
    public MultiplierUpgradeSlice() => _purchaseFlowController = new(this);

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenWhileShown(AppManagers.Shop.PurchaseComplete, OnPurchaseComplete);
        // A context without this info sets the field to null, so a product from an earlier showing
        // can't be bought by a click.
        _info = NavigationContext!.TryGet<MultiplierUpgradeStateInfo>(out var info) ? info : null;
        if (_info?.Product is not { } product) return;
        _headerText.SetText(() => AppManagers.Localization.GetString(_info.Text ?? ""));
        _descriptionText.SetText(() => AppManagers.Localization.GetString(_info.Description ?? ""));
        var modifier = TimeLimitedShopWidget.GetModifier(product);
        // The first entry alone decides. A product without a modifier, or with an empty list of
        // them, is treated as one for coins.
        var subType = modifier?.Modifiers.FirstOrDefault()?.ModifierSubType ?? ModifierSubType.Coin;
        if (subType == ModifierSubType.SeasonToken)
        {
            _tokenLoader.SceneObject.Active = _durationTimeField.SceneObject.Active = true;
            _tokenLoader.LoadToken();
            _durationTimeField.SetText(() => MultiplierDuration.GetRemainingTime(modifier));
        }
        else if (subType == ModifierSubType.Coin)
        {
            _iconContainer.Active = true;
            _durationTimeField.SceneObject.Active = false;
            _iconLoader.Request(product.Icon, null);
        }
        _multiplierWidget.ForceShowProduct(product.Id, subType);
        _priceDisplay.SetPrice(product);
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        if (!_wasBoughtAbove || !IsOnTop) return;
        // Reset before closing, so that the next update doesn't close a second time.
        _wasBoughtAbove = false;
        PopupCloser.Close(NavigationContext);
    }

    [Authored] public void OnPurchasedClicked() => _purchaseFlowController.DoPurchase(_info?.Product);

    private void OnPurchaseComplete(ProductData product)
    {
        // PurchaseComplete also reports other products, which must not close this popup.
        if (product.Id != _info?.Product?.Id) return;
        if (PopupCloser.IsCurrent(NavigationContext)) UIManager.Instance!.NavigationManager.GoBack();
        else _wasBoughtAbove = true;
    }
}
