/*
 * Draws the one product named in the navigation context and draws it again whenever game data has
 * been processed while the popup is open. A purchase goes through PurchaseFlowController and a
 * watched ad through OnAdWatchSuccess; both end in PopupCloser. Show may bring event coins into
 * the top bar, and PrepareHide takes them out again. A second, smaller popup only leads on to the
 * mini store.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Purchase;
using MAVRO.Screens.Shop;
using MAVRO.Screens.TopBar;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Offers;

/// <summary>Sells one thing to use up: coins, a parcel, tokens of the season. It closes after the purchase.</summary>
public sealed class ConsumableItemPurchasePopup : Slice
{
    /// <summary>
    /// Either widget may be missing from a layout; Show then passes over it.
    /// </summary>
    [Authored] private ModularRewardWidget? _rewardWidget;
    [Authored] private ProductWidget? _productWidget;
    [Authored] private UITimeIndicator _offerTimer;
    [Authored] private bool _autoCloseOnPurchase = true;

    private readonly PurchaseFlowController _purchaseFlowController;

    public ConsumableItemPurchasePopup() => _purchaseFlowController = new(this);

    private static TopMenuBar? TopBar => UIManager.Instance?.TopBar as TopMenuBar;

    public override void PrepareShow()
    {
        base.PrepareShow();
        // The comparison with true also catches a missing context; the popup is then left undrawn
        // and does not listen for new data.
        if (NavigationContext?.TryGet<ConsumableItemPurchasePopupStateInfo>(out var info) != true) return;
        Show(info!.Product);
        ListenWhileShown(GameDataManager.Instance.OnGameDataProcessed, () => Show(info.Product)); // a sale may put more into it, or take that out again
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        TopBar?.ShowEventCoinsTemporary(show: false, immediate: true);
    }

    private void Show(ProductData product)
    {
        _rewardWidget.OrNull()?.SetData(product.GetMainItem());
        _productWidget.OrNull()?.SetData(product, OnTryToPurchase, OnAdWatchSuccess);
        var isOffer = AppManagers.Shop.IsPromotionProduct(product, out var promotion) && promotion != null;
        _offerTimer.SceneObject.Active = isOffer;
        if (isOffer && AppManagers.Scheduler.GetTimeSlotStatus(promotion!.TimeSlot) is { Happening: true } slot) _offerTimer.SetTargetTime(slot.EndTime);
        // Event coins are shown for two reasons: the pack contains them, or the product can be
        // paid for with them.
        var isPackOfEventCoins = product.ProductType == ProductType.CurrencyPack && product.GetMainItem()?.GetCurrencyType() == CurrencyType.EventCoins;
        TopBar?.ShowEventCoinsTemporary(isPackOfEventCoins || product.IsBuyableWith(CurrencyType.EventCoins), immediate: true);
    }

    private void OnTryToPurchase(ProductData product)
    {
        // Held from the press on, so the callback closes the popup that was open then, even if
        // NavigationContext has changed when the purchase is done.
        var popup = _autoCloseOnPurchase ? NavigationContext : null;
        _purchaseFlowController.DoPurchase(product, () => PopupCloser.Close(popup));
    }

    /// <summary>The card has handed it over.</summary>
    private void OnAdWatchSuccess(RewardItemData reward)
    {
        PopupCloser.CloseAfterRewards(_autoCloseOnPurchase ? NavigationContext : null, views => views?.QueueRewardView(reward, RewardPlacement.Store));
    }
}

/// <summary>Shows who comes along with the first purchase for money, and leads to where that can be made.</summary>
public sealed class BuyFirstCharacterPopup : Slice
{
    [Authored] public void OnBuyPressed() => UIManager.Instance?.NavigationManager.QueueNavigation(UI.Navigation.ViewConfigIds.UiMiniStoreView, null);
}
