/*
 * Adds a live balance to a product card for a currency. Setting the product stores its currency
 * type and shows the wallet's amount; while the card is enabled, wallet updates of that type
 * change the number, and a gain also plays a clip.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;

namespace MAVRO.Screens.Shop;

/// <summary>The card of something one has a number of: it says how many.</summary>
public sealed class CurrencyProductWidget : ProductWidget
{
    [Authored] private Label? _ownedCurrencyText;
    [Authored] private ClipPlayer? _bought;

    private CurrencyType _currencyType;

    protected override void SetProductItemVisuals(ProductData product)
    {
        base.SetProductItemVisuals(product);
        _currencyType = product.GetMainItem()?.GetCurrencyType() ?? CurrencyType.None;
        if (_ownedCurrencyText.IsAlive()) ShowOwned(AppManagers.Profiles.Current.Wallet.GetCurrency(_currencyType));
    }

    protected override void OnEnabled()
    {
        // Without a label nothing is listened to, which is why ShowOwned can use the label
        // unchecked.
        if (_ownedCurrencyText.IsAlive()) Listen(AppManagers.Profiles.Current.Wallet.OnCurrencyUpdated, HandleCurrencyUpdated);
    }

    private void HandleCurrencyUpdated(Currency currency, int change, RewardOrigin origin)
    {
        // Updates of other currencies come through the same event and are ignored.
        if (currency.CurrencyType != _currencyType) return;
        ShowOwned(currency.Value);
        if (change > 0) _bought.OrNull()?.Play();
    }

    private void ShowOwned(int amount) => _ownedCurrencyText!.Text = amount.ToFormattedNumber();
}
