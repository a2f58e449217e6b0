/*
 * Shows a whole promotion as one shop card and runs its action on a tap. RefreshWidget clears the
 * old data and calls BuildPromotion, which finds the scheduled promotion, lets
 * TryValidatePromotion check it and fetch its display data, fills texts, price, background, badge
 * and timer, and leaves the product cards to BuildProducts in the subclass. A failed check ends
 * the build there. After a purchase the card decides anew whether to be shown and, if so,
 * refreshes.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.Engine.UI;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Schemas;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>A card for a whole promotion. A tap does what the promotion calls for.</summary>
public abstract class BasePromotionShopWidget : ShopWidget
{
    [Authored] private RichTextLocalized? _promotionHeaderText, _promotionBodyText, _badgeText;
    [Authored] private Image? _backgroundImage;
    [Authored] private ImageLoader? _backgroundImageLoader;
    [Authored] private UITimeIndicator? _timeIndicator;
    [Authored] private SceneObject? _badgeRoot;
    [Authored] private MAVROButton? _widgetButton;
    [Authored] private PurchaseDisplay? _purchaseDisplay;
    [Authored] private UIElementColorReceiver? _colorSchemaReceiver;

    /// <summary>
    /// Kept from the build, so that OnUpdate can hand it to the timer without asking the scheduler
    /// again.
    /// </summary>
    private DateTime _endTime;

    public ScheduledPromotionData? ScheduledPromotionData { get; private set; }
    public PromotionData? PromotionData { get; private set; }
    public ShopPromotionDisplayData? PromotionDisplayData { get; private set; }

    /// <summary>There is still something in it to buy.</summary>
    public override bool ShouldShowWidget(ShopWidgetData? data) => data != null && FindValidPromotionData(data)?.PromotionData is { } promotion
        && RequirementsFactory.Validate(promotion.Requirements, defaultValue: true) && !AppManagers.Shop.ArePromotionProductsOwned(promotion);

    /// <summary>
    /// Both are cleared first because a subclass may reject the promotion before the base check
    /// assigns PromotionDisplayData; a tap then finds null and does nothing, rather than act on the
    /// old display.
    /// </summary>
    public override void RefreshWidget()
    {
        (PromotionData, PromotionDisplayData) = (null, null);
        BuildPromotion();
    }

    protected virtual void BuildPromotion()
    {
        ScheduledPromotionData = FindValidPromotionData(ShopWidgetData!);
        PromotionData = ScheduledPromotionData?.PromotionData;
        if (PromotionData == null || !TryValidatePromotion()) return;
        var shared = PromotionDisplayData!.SharedDisplayData;
        Show(_promotionHeaderText, shared?.HeadlineTextKey);
        Show(_promotionBodyText, shared?.DescriptionTextKey);
        // The pattern fails on a missing or empty list and on a first product without a cost, and
        // the purchase display is then left alone. With several products, the first one sets price
        // and ownership.
        if (PromotionData.ProductsData is [{ Cost: { } cost } product, ..])
            _purchaseDisplay.OrNull()?.Refresh(PromotionsHelper.GetButtonVisualState(PromotionDisplayData, PromotionData), cost, AppManagers.Shop.IsProductOwned(product));
        ShowBackground(PromotionDisplayData.BackgroundImageId);
        ShowBadge(shared?.AddedValueTextKey);
        if (!string.IsNullOrEmpty(shared?.ColorSchema)) _colorSchemaReceiver.OrNull()?.ApplySchema(shared.ColorSchema);
        if (_timeIndicator.IsAlive())
        {
            _timeIndicator.SceneObject.Active = PromotionData.ShowTimer;
            _endTime = AppManagers.Scheduler.GetTimeSlotStatus(ScheduledPromotionData!.TimeSlot).EndTime;
            _timeIndicator.SetTargetTime(_endTime);
        }
        BuildProducts();
    }

    protected virtual bool TryValidatePromotion()
    {
        // A display of another type turns into null through the cast and is reported like a
        // missing one. Overrides finish by calling this, as BuildPromotion relies on
        // PromotionDisplayData after success.
        PromotionDisplayData = PromotionData!.GetDisplayOfType(DisplayInfoType.ShopWidget) as ShopPromotionDisplayData;
        return PromotionDisplayData != null || Complain("There is not a valid display of type SHOP for {0}", PromotionData.ID);
    }

    protected abstract void BuildProducts();

    protected virtual bool ShouldShowAddedValueLabel() => PromotionData!.AdvertisedAddedValueAmount > 0;

    protected virtual void HandleOnClickPromotionButton()
    {
        if (PromotionDisplayData != null && ScheduledPromotionData != null)
            PromotionsHelper.GetAction(_purchaseFlowController, PromotionDisplayData, ScheduledPromotionData, queuePopup: false)?.Invoke();
    }

    /// <summary>
    /// Returns false so that a check can log and fail in one expression.
    /// </summary>
    protected static bool Complain(string format, params object[] arguments)
    {
        AppLegacyLoggers.Instance.UI.Error(string.Format(CultureInfo.InvariantCulture, format, arguments));
        return false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (_widgetButton.IsAlive()) _widgetButton.OnClick.Add(HandleOnClickPromotionButton);
    }

    protected override void OnUpdate()
    {
        if (PromotionData is { ShowTimer: true }) _timeIndicator.OrNull()?.SetTargetTime(_endTime);
    }

    /// <summary>Any purchase may have brought what is in it.</summary>
    protected override void HandlePurchaseCompleted(ProductData product)
    {
        // Without data there is nothing to judge, and BuildPromotion would need it.
        if (ShopWidgetData == null) return;
        SceneObject.Active = ShouldShowWidget(ShopWidgetData);
        // A card with nothing left to buy is hidden and not rebuilt.
        if (SceneObject.Active) RefreshWidget();
    }

    private static void Show(RichTextLocalized? text, string? key)
    {
        if (!text.IsAlive()) return;
        text.SceneObject.Active = !string.IsNullOrEmpty(key);
        if (!string.IsNullOrEmpty(key)) text.SetText(() => AppManagers.Localization.GetString(key));
    }

    private void ShowBackground(string? id)
    {
        if (!_backgroundImage.IsAlive()) return;
        // Without an id the image is switched off and no picture is requested.
        _backgroundImage.Enabled = !string.IsNullOrEmpty(id);
        if (_backgroundImage.Enabled) _backgroundImageLoader.OrNull()?.Request(id, null);
    }

    private void ShowBadge(string? key)
    {
        if (!_badgeRoot.IsAlive()) return;
        // Subclasses can narrow this: MultipleBundlesPromotionShopWidget also wants the praised
        // product to be unowned.
        _badgeRoot.Active = ShouldShowAddedValueLabel();
        if (!_badgeRoot.Active) return;
        // Read now and captured by the function below, so the text keeps the amount of this build.
        var amount = PromotionData!.AdvertisedAddedValueAmount;
        if (string.IsNullOrEmpty(key)) AppLegacyLoggers.Instance.UI.Warning("You are trying to refresh the text of the badge but the config doesn't contain a localization key");
        else _badgeText.OrNull()?.SetText(() => AppManagers.Localization.FormatString(key, amount));
    }
}
