/*
 * Sells the missing event coins for keys and then buys the wanted product in one go. PrepareShow
 * works out the missing amount and its price in keys, and OnBuyMissingEventCoins turns both into a
 * product of its own. BuyProduct follows as the callback of that exchange, and the late answer of
 * the base class follows the second purchase.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Shop;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Purchase;

/// <summary>The coins of the season that are missing can be paid in keys. What they were for is bought at once.</summary>
public sealed class NotEnoughEventCoinsSlice : NotEnoughCurrencySlice
{
    private const string ExchangeId = "EventCoinsForKeys";

    [Authored] private MeshPreviewController _previewController;
    [Authored] private PriceDisplay _priceDisplay;
    [Authored] private RichTextLocalized _missingCoinsLocalized, _footerText;
    [Authored] private UITimeIndicator _timeIndicator;

    /// <summary>For what can't be shown alive.</summary>
    [Authored] private ImageLoader _picture;

    private readonly PurchaseFlowController _purchaseFlowController;
    /// <summary>
    /// The price in keys, set at the end of PrepareShow. While it is null, the buy button does
    /// nothing.
    /// </summary>
    private Currency? _currency;
    private int _missingEventCoins;

    public NotEnoughEventCoinsSlice() => _purchaseFlowController = new(this);

    protected override CurrencyType UsualType => CurrencyType.EventCoins;
    /// <summary>
    /// Closing by hand means no purchase was made. Success doesn't pass through here: GetLateAnswer
    /// reports true by itself.
    /// </summary>
    protected override bool HasWhatWasMissing => false;

    public override void PrepareShow()
    {
        base.PrepareShow();
        HoldsUntil = AppManagers.SeasonHunt.SeasonEnd;
        _timeIndicator.SceneObject.Active = AppManagers.SeasonHunt.SeasonEnd != null;
        if (AppManagers.SeasonHunt.SeasonEnd is { } end) _timeIndicator.SetTargetTime(end);
        // Without a product that has items and a cost, only the season timer is set up, and no
        // price is worked out.
        if (StateInfo.Product is not { Items.Count: > 0, Cost: { } cost } product) return;
        // The picture steps in only if the preview declines the product and there is an icon name
        // to request.
        if (!_previewController.ShowFromRewardItem(product) && ProductWidget.GetIcon(product) is { Length: > 0 } icon)
        {
            _picture.SceneObject.Active = true;
            _picture.Request(icon, null);
        }
        _footerText.SetText(() => AppManagers.Localization.FormatString("ui.eventCoins.restFor", ProductLook.GetName(product)));
        _missingEventCoins = AppManagers.Profiles.Current.Wallet.GetMissingCurrency(cost).Value;
        _missingCoinsLocalized.SetText(() => AppManagers.Localization.FormatString("ui.eventCoins.eventCoinsNeeded", _missingEventCoins.ToFormattedNumber()));
        if (GameDataManager.Instance.Hunts?.SeasonHuntConfiguration?.KeysToEventCoins is not { } exchange) return;
        // Price and delivered amount both come from _missingEventCoins, so they stay in step
        // between what is shown and what is bought.
        _currency = new() { CurrencyType = CurrencyType.Keys, Value = exchange.Convert(_missingEventCoins), IAPType = IAPType.Consumable };
        _priceDisplay.SetPrice(_currency);
    }

    [Authored]
    public void OnBuyMissingEventCoins()
    {
        if (_currency == null) return;
        var exchange = new ProductData
        {
            Id = ExchangeId,
            Cost = _currency,
            Items = [new() { Type = RewardType.Currency, ID = nameof(CurrencyType.EventCoins), Value = _missingEventCoins, Multiplier = 1 }],
        };
        // No reward screen for the coins, as the next purchase spends them at once.
        _purchaseFlowController.DoPurchase(exchange, BuyProduct, showRewardViewAfterPurchase: false);
    }

    /// <summary>
    /// The late answer is taken before the purchase starts, while StateInfo and the navigation
    /// context still belong to this popup.
    /// </summary>
    private void BuyProduct() => _purchaseFlowController.DoPurchase(StateInfo.Product, GetLateAnswer());
}
