/*
 * Offers one price, either to be paid from the purse or by watching an advert, and reports the
 * outcome through a single callback. SetData comes first: it stores price and callback, settles
 * the advert placement, and has InitializeButtons show the matching button and wire its events. A
 * press on the currency button goes through Purse.TryPay, while the advert button brings back
 * success or failure.
 */
using MAVRO.App;
using MAVRO.Economy.Wallet;
using MAVRO.Screens.Films;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Purchase;

/// <summary>Takes the payment for what is no product of the shop, such as the end of a waiting time.</summary>
public class PurchaseButton : Component
{
    public enum PurchaseButtonResult { Default, Failure, SuccessByAd, RequestedByCurrency }

    [Authored] private PriceDisplay? _priceDisplay;
    [Authored] private MAVROButton? _purchaseByCurrencyButton;
    [Authored] private AdsButtonWidget? _purchaseByAdButton;

    private string? _adPlacement;
    private Action<PurchaseButtonResult>? _callback;
    private Currency _price = new();

    /// <param name="callback">Hears once for each payment, when it has been made, and for each advert that failed. Not while the purse holds too little.</param>
    public void SetData(Currency price, Action<PurchaseButtonResult> callback)
    {
        (_price, _callback) = (price, callback);
        // Null when the price is no advert or its placement is unknown. An advert price without a
        // placement leaves both buttons hidden, as does one whose placement is capped.
        _adPlacement = price.IsAdCost && AppManagers.AdPlacements.GetAdPlacementData(price.AdPlacement!) != null ? price.AdPlacement : null;
        InitializeButtons();
        if (!price.IsAdCost) SetPrice();
    }

    protected virtual void InitializeButtons()
    {
        var isForAd = _purchaseByAdButton.IsAlive() && _adPlacement != null && !AppManagers.AdPlacements.IsAdPlacementCapped(_adPlacement);
        if (_purchaseByCurrencyButton.IsAlive())
        {
            _purchaseByCurrencyButton.SceneObject.Active = !isForAd && !_price.IsAdCost;
            // SetData can run again on the same button, so the handler comes off first; added
            // twice, it would pay twice for one press.
            _purchaseByCurrencyButton.OnClick.Remove(PayByCurrency);
            _purchaseByCurrencyButton.OnClick.Add(PayByCurrency);
        }
        if (!_purchaseByAdButton.IsAlive()) return;
        _purchaseByAdButton.OnWatchedAdSuccess.Remove(OnAdWatched);
        _purchaseByAdButton.OnWatchedAdFailure.Remove(OnAdFailed);
        _purchaseByAdButton.OnWatchedAdSuccess.Add(OnAdWatched);
        _purchaseByAdButton.OnWatchedAdFailure.Add(OnAdFailed);
        if (isForAd) _purchaseByAdButton.Initialize(_adPlacement!);
        else _purchaseByAdButton.Hide();
    }

    protected virtual void SetPrice() => _priceDisplay.OrNull()?.SetPrice(_price);

    private void PayByCurrency()
    {
        if (Purse.TryPay(_price)) _callback.Raise(PurchaseButtonResult.RequestedByCurrency);
    }

    private void OnAdWatched() => _callback.Raise(PurchaseButtonResult.SuccessByAd);

    private void OnAdFailed()
    {
        // Readies the button before the callback runs, so that a SetData made from the callback
        // has the last word.
        _purchaseByAdButton!.Initialize(_adPlacement!);
        _callback.Raise(PurchaseButtonResult.Failure);
    }
}
