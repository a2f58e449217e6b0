using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;

namespace MAVRO.Screens.Purchase;

/// <summary>Pays for what is no product of the shop: <c>if (Purse.TryPay(price)) Skip();</c></summary>
public static class Purse
{
    /// <param name="onRefilled">Goes on after what was missing has been bought, even if the screen that asked is gone by then. Without it the player stands before the price again, and decides.</param>
    /// <returns>The price has been taken: hand over at once what it was for. False: a popup offers what is missing.</returns>
    public static bool TryPay(Currency price, RewardOrigin origin = RewardOrigin.Default, Action? onRefilled = null)
    {
        var wallet = AppManagers.Profiles.Current.Wallet;
        if (!wallet.CanAfford(price))
        {
            OfferMissing(wallet.GetMissingCurrency(price), onRefilled);
            return false;
        }
        wallet.RemoveCurrency(price, origin);
        return true;
    }

    /// <summary>For those who have looked into the purse themselves.</summary>
    public static void OfferMissing(Currency missing, Action? onRefilled = null)
    {
        if (SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>() is { } more) more.Show(missing.CurrencyType, missing.Value, isRefilled =>
        {
            more.Dismiss(unpause: true);
            if (isRefilled) onRefilled?.Invoke();
        }, showRewardScreen: true);
    }
}
