/*
 * Forms the base for shop widgets whose product carries a modifier. ShouldShowWidget decides
 * whether the widget appears, and RefreshWidget redraws it: it stores the product, asks the
 * virtual methods for the active state and the time left, then sets the timer, the card and the
 * price. Left as they are, those methods give a widget that is not active. A change of upgrades or
 * the end of the timer leads back to RefreshWidget.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Upgrades;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Shop.Multipliers;

/// <summary>Sells something that works for a while, and counts down while it does. It goes when one has it for good.</summary>
public class TimeLimitedShopWidget : ShopWidget
{
    [Authored] private MAVROButton? _mainButton;
    [Authored] protected ProductWidget _productWidget;
    [Authored] private UITimeUpdater? _uiTimer;
    [Authored] private SceneObject? _activeState, _normalState;
    [Authored] private PurchaseDisplay? _purchaseDisplay;

    protected bool ShowsActiveState { get; private set; }

    public override void InitializeElement()
    {
        // Comes before the test of the button, so that a widget without one still follows the
        // upgrades.
        Listen(AppManagers.Profiles.Current.Upgrades.OnUpgradesChanged, RefreshIfBuilt);
        if (!_mainButton.IsAlive()) return;
        // Cleared first, so that a second initialization doesn't make one click buy twice.
        _mainButton.RemoveAllListeners();
        _mainButton.OnClick.Add(HandleOnClickPurchaseButton);
    }

    public override bool ShouldShowWidget(ShopWidgetData? data)
    {
        if (GetModifier(data?.Product) is not { } modifier) return false;
        // Each entry must be owned for good to hide the widget: with one of two it stays. An empty
        // list hides it too, as TrueForAll is then true.
        if (Array.TrueForAll(modifier.Modifiers, entry => AppManagers.Profiles.Current.Upgrades.HasPermanentModifierFor(entry.ID))) return false;
        // Without a promotion group there is nothing more to check. With one, missing promotion
        // data hides the widget.
        return data!.PromotionGroupId == null || GameDataManager.Instance.Promotions?.HasActivePromotion(data.PromotionGroupId) == true;
    }

    public override void RefreshWidget()
    {
        ProductData = ShopWidgetData!.Product;
        // Needs ProductData from the line above, and has to be stored before OnActiveStateChanged
        // and the visibility below.
        ShowsActiveState = ShouldShowActiveState();
        OnActiveStateChanged();
        if (_activeState.IsAlive()) _activeState.Active = ShowsActiveState;
        if (_normalState.IsAlive()) _normalState.Active = !ShowsActiveState;
        if (ShowsActiveState && _uiTimer.IsAlive() && GetRemainingActiveTime() is > 0 and var left)
        {
            _uiTimer.Init(AppCore.Time.ClientTime.AddMilliseconds(left), showBackground: true, null, updateTimer: true, usesLocalTime: false);
            // Repeated refreshes would otherwise pile up handlers on the same timer.
            _uiTimer.OnTimeExpired.Remove(OnTimerExpired);
            _uiTimer.OnTimeExpired.Add(OnTimerExpired);
        }
        _productWidget.SetData(ProductData);
        if (ProductData?.Cost is { } cost) _purchaseDisplay.OrNull()?.Refresh(PurchaseDisplayState.Purchase, cost, AppManagers.Shop.IsProductOwned(ProductData));
    }

    /// <summary>What a product does.</summary>
    public static ProductModifier? GetModifier(ProductData? product) =>
        product?.GetMainItem()?.ID is { } id ? GameDataManager.Instance.Products?.Modifiers.GetValueOrDefault(id) : null;

    /// <summary>The player has what it sells, and it works now.</summary>
    protected virtual bool ShouldShowActiveState() => false;

    /// <summary>In milliseconds. -1: not at all.</summary>
    protected virtual long GetRemainingActiveTime() => -1;

    protected virtual void OnActiveStateChanged() { }

    /// <summary>It may be waiting for its next use.</summary>
    private void RefreshIfBuilt()
    {
        if (ShopWidgetData != null) RefreshWidget();
    }

    private void OnTimerExpired()
    {
        // Removed before the refresh, which may subscribe again for time that is still left. The
        // other way round, that new subscription would be lost.
        _uiTimer!.OnTimeExpired.Remove(OnTimerExpired);
        RefreshWidget();
    }
}
