/*
 * Handles what single-product tiles share: finding product and promotion, the owned state,
 * colours, the notification badge and the tap. RefreshWidget loads ProductData and _promotionData,
 * then calls ShowProduct, ShowOwned and ApplyColors in that order, so subclasses can count on a
 * product there. HandleOnClickButton works from the same two fields and does nothing until a
 * refresh has filled them.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.Notices.Badges;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>A tile for one thing of a promotion. A tap does what the promotion calls for.</summary>
public abstract class SingleItemWidget : ShopWidget
{
    [Authored] protected PriceDisplay _priceDisplay;
    [Authored] protected bool _showWhenOwned = true;
    [Authored] private SceneObject[] _objectsToActivateOnOwned = [], _objectsToDeactivateOnOwned = [];
    [Authored] private MAVROButton _button;
    [Authored] private BreadcrumbNotificationNode? _notificationNode;
    [Authored] protected PromotionSingleItemColorReceiver? _colorReceiver;

    protected PromotionData? _promotionData;

    /// <summary>
    /// Without _showWhenOwned a tile needs a product that isn't owned yet; missing data or a
    /// missing product hides it.
    /// </summary>
    public override bool ShouldShowWidget(ShopWidgetData? data) => _showWhenOwned || (data?.Product is { } product && !AppManagers.Shop.IsProductOwned(product));

    public override void RefreshWidget()
    {
        ProductData = ShopWidgetData!.Product;
        _promotionData = AppManagers.Shop.GetPromotionData(ShopWidgetData.Promotion);
        if (ProductData == null)
        {
            AppLegacyLoggers.Instance.UI.Error(string.Format(CultureInfo.InvariantCulture, "[SingleNonConsumableWidget] No Product set for promotion in group {0}", ShopWidgetData.PromotionGroupId));
            return;
        }
        ShowProduct(ProductData);
        if (_showWhenOwned) ShowOwned(AppManagers.Shop.IsProductOwned(ProductData));
        ApplyColors();
        // The path depends on the product's id, so it is set again on each refresh, before the
        // check that uses it.
        if (!_notificationNode.IsAlive()) return;
        _notificationNode.SetPath(GetNotificationPath());
        _notificationNode.CheckForNotifications();
    }

    protected abstract void ShowProduct(ProductData product);

    protected string GetNotificationPath() => InGameNotificationsHelper.OffersFreeNonConsumable(ProductData!.Id);

    protected virtual void ShowOwned(bool isOwned)
    {
        foreach (var shown in _objectsToActivateOnOwned) shown.Active = isOwned;
        foreach (var hidden in _objectsToDeactivateOnOwned) hidden.Active = !isOwned;
    }

    /// <returns>True if that was all there is to say.</returns>
    protected virtual bool ExplainOwned(ProductData product) => false;

    protected virtual void ApplyColors()
    {
        // The first display entry decides. With no entry the colours stay as they are; an entry
        // without a schema gives the receiver's default.
        if (!_colorReceiver.IsAlive() || _promotionData?.ShopPromotionDisplayData is not [var display, ..]) return;
        _colorReceiver.ApplySchema(display.SharedDisplayData?.ColorSchema ?? _colorReceiver.DefaultColorSchemaId);
    }

    protected override void OnEnabled() => Listen(_button.OnClick, HandleOnClickButton);

    private void HandleOnClickButton()
    {
        // A tap needs product, display entry, schedule and action in turn; the first one missing
        // ends it without a word.
        if (ProductData == null || _promotionData?.ShopPromotionDisplayData is not [var display, ..]) return;
        if (AppManagers.Shop.GetScheduledPromotionData(ShopWidgetData!.Promotion) is not { } scheduled) return;
        if (PromotionsHelper.GetAction(_purchaseFlowController, display.GetCallActionType(), ProductData, scheduled, queuePopup: false) is not { } action) return;
        // Asked only once an action is known. If ExplainOwned has said it all, the action isn't
        // run and the notification stays.
        if (AppManagers.Shop.IsProductOwned(ProductData) && ExplainOwned(ProductData)) return;
        action();
        AppManagers.InGameNotifications.ClearNotifications(GetNotificationPath());
    }
}
