using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Tweens;
using MAVRO.Events;
using MAVRO.Screens.Banners;
using MAVRO.Screens.Shop.Boosts;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Purchase;

/// <summary>
/// Buys for a screen, and shows what came of it: the prize, the way to what is missing, or a word of regret. Every owner has one of its own, for one purchase at a time:
/// <c>_purchases = new(this); _purchases.DoPurchase(product, onPurchaseSucceeded: Refresh);</c>
/// </summary>
/// <param name="owner">If it goes while a purchase runs, the overlay goes with it.</param>
public sealed class PurchaseFlowController(EngineObject owner)
{
    /// <summary>Real seconds that the player is kept waiting.</summary>
    private const float _thinkingOverlayTimeout = 60;

    private bool _isThinking, _purchaseInProgress;
    private float _thinkingOverlayTimer;
    private Tween? _thinking;

    /// <summary>Whether a run that was stopped for the popup of what is missing goes on when that closes.</summary>
    public bool ShouldUnpauseAfterFlow { get; set; } = true;

    /// <param name="onPurchaseSucceeded">After the last reward screen, if they are shown. By then a slice that bought has given way to a new one: what must happen all the same may not be a method of it.</param>
    /// <param name="onPurchaseFailed">In every other case, also if another purchase is still running here. Exactly one of the two is called.</param>
    /// <param name="origin">For the reward screens. Default: the price decides.</param>
    public void DoPurchase(
        ProductData? product, Action? onPurchaseSucceeded = null, Action? onPurchaseFailed = null,
        RewardOrigin origin = RewardOrigin.Default, RewardPlacement rewardPlacement = RewardPlacement.Store, bool showRewardViewAfterPurchase = true)
    {
        if (_purchaseInProgress)
        {
            AppLegacyLoggers.Instance.Meta.Warning($" Attempt to purchase product {product?.Id} when there is another purchase in progress");
            onPurchaseFailed.Raise();
            return;
        }
        _purchaseInProgress = true;
        ShowOverlay();
        AppManagers.Shop.TryPurchaseProduct(product, result => EndPurchaseFlow(
            result,
            () => ConcludePurchaseSuccessfully(result.Product!, onPurchaseSucceeded, origin, rewardPlacement, showRewardViewAfterPurchase),
            onPurchaseFailed));
    }

    /// <summary>The tin that every player gets once. It counts as taken once it is there.</summary>
    public void FetchFreeTokenBox()
    {
        var box = GameDataManager.Instance.Products?.GetProduct(ShopManager.FreeTokenBoxId);
        DoPurchase(box, static () => AppManagers.Shop.SetFreeTokenBoxClaimed(true), origin: RewardOrigin.FreeUnlock);
    }

    public void ShowOverlay()
    {
        HideOverlay();
        ThinkingOverlay.Show();
        InteractionBlocker.IsBlocking = true;
        (_isThinking, _thinkingOverlayTimer) = (true, 0);
        _thinking = Tween.To(
            this, static flow => flow._thinkingOverlayTimer, static (flow, seconds) => flow._thinkingOverlayTimer = seconds,
            _thinkingOverlayTimeout, _thinkingOverlayTimeout).Unscaled().OnStep(HideForTheDead).OnComplete(HideOverlay);
    }

    /// <summary>Only what this one holds: others may be waiting too.</summary>
    public void HideOverlay()
    {
        if (!_isThinking) return;
        _isThinking = false;
        _thinking?.Kill();
        ThinkingOverlay.Hide();
        InteractionBlocker.IsBlocking = UIManager.Instance is { NavigationManager.IsBlockingInteraction: true };
    }

    private void HideForTheDead()
    {
        if (!owner.IsAlive()) HideOverlay();
    }

    private void EndPurchaseFlow(PurchaseEventData result, Action conclude, Action? onPurchaseFailed)
    {
        _purchaseInProgress = false;
        HideOverlay();
        if (result.Status == PurchaseStatus.Success)
        {
            conclude();
            return;
        }
        if (result.Status != PurchaseStatus.Deferred && result.Product != null)
            CrashReportWrapper.Log($"[PurchaseFlowController] Error purchasing a product: {result.Product.Id}. Status: {result.Status}");
        TellFailure(result);
        onPurchaseFailed.Raise();
    }

    private void TellFailure(PurchaseEventData result)
    {
        var texts = AppManagers.Localization;
        switch (result.Status)
        {
            case PurchaseStatus.Deferred:
                SystemProvider.Instance.GetSystem<ViewConfigSystem>()?.ShowDialog(UIDialogWindowStateInfo.AsMessage(
                    texts.GetString("ui.deferrediap.report_title_google"), texts.GetString("ui.deferrediap.report_body_google"),
                    UIDialogWindowHelper.DefaultOKText, showCornerButton: false, UIDialogWindowResult.Positive, null));
                break;
            case PurchaseStatus.InsufficientFunds when result.MissingCurrency is { } missing && SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>() is { } more:
                more.ShowWithProduct(missing.CurrencyType, missing.Value, result.Product, _ => more.Dismiss(ShouldUnpauseAfterFlow));
                break;
            case PurchaseStatus.Error:
                UIManager.Instance?.DropdownPanel?.HandleUserWarning(new(texts.GetString(result.Error.HeaderLocalizationKey),
                    string.Format(CultureInfo.InvariantCulture, "{0} {1}", texts.GetString(result.Error.DescriptionLocalizationKey), result.Error.GetInternalCodeFormatted())));
                break;
        }
    }

    /// <summary>What has nothing in it has nothing to show.</summary>
    private static void ConcludePurchaseSuccessfully(ProductData product, Action? onPurchaseSucceeded, RewardOrigin origin, RewardPlacement placement, bool showRewardView)
    {
        if (product.Cost is { IsIAP: false, Value: > 0 }) EventProvider.Audio_SpendingCoins.DispatchEvent();
        if (showRewardView && DescribeUnseen(product) is { } gain) EventProvider.Ui_DropdownShown.DispatchEvent(gain);
        if (!showRewardView || product.Items.Count == 0)
        {
            if (product.Items.Exists(static item => item.IsCurrency)) EventProvider.Audio_GuiCash.DispatchEvent();
            onPurchaseSucceeded.Raise();
            return;
        }
        if (origin == RewardOrigin.Default) origin = product.Cost is { IsIAP: true } ? RewardOrigin.RealCurrencyPurchase : RewardOrigin.IngameCurrencyPurchase;
        RewardViewSystem.ShowThen(views => views?.ShowRewardViewForProduct(product, placement, default, origin), then: onPurchaseSucceeded);
    }

    /// <summary>No screen shows what counts from now on.</summary>
    private static string? DescribeUnseen(ProductData product) => product switch
    {
        { ProductType: ProductType.Powerup, Items: [{ ID: { } powerup } level] } =>
            $"{ProductLook.GetName(product)}: {PowerupUpgradeProductWidget.DescribeDuration(powerup, level.Value)}",
        { Description: { Length: > 0 } gain } when product.Items.Exists(static item => item.Type == RewardType.Upgrade) => AppManagers.Localization.GetString(gain),
        _ => null
    };
}
