/*
 * Shows the balance of one currency and follows the wallet's updates, except while Locked holds
 * the old number. UnlockText reads the wallet afresh, so whatever changed under the lock appears
 * at once.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;

namespace MAVRO.Screens.Rewards;

/// <summary>A balance that stands still until the player has seen what was won.</summary>
public sealed class IntValueWidget : Component
{
    [Authored] private CurrencyType _currencyType;
    [Authored] private Label _currencyValueText;

    /// <summary>
    /// Setting this to false doesn't redraw; UnlockText does.
    /// </summary>
    public bool Locked { get; set; }

    public void LockText() => Locked = true;

    public void UnlockText()
    {
        Locked = false;
        ShowBalance();
    }

    protected override void OnCreated()
    {
        // Without a profile there is nothing to listen to, and the balance reads 0.
        if (AppManagers.Profiles.Current is { } profile) Listen(profile.Wallet.OnCurrencyUpdated, OnCurrencyUpdated);
        ShowBalance();
    }

    private void OnCurrencyUpdated(Currency currency, int change, RewardOrigin origin)
    {
        if (currency.CurrencyType == _currencyType && !Locked) ShowBalance();
    }

    private void ShowBalance() => _currencyValueText.Text = (AppManagers.Profiles.Current?.Wallet.GetCurrency(_currencyType) ?? 0).ToFormattedNumber();
}
