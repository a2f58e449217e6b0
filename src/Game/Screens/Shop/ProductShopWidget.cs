/*
 * Shows one product with its price button, or the first product of a promotion with its texts and
 * a countdown. RefreshWidget chooses between the two by whether the data names a promotion.
 * BuildPromotion looks it up and leaves PromotionDisplayData null if it can't be shown, and
 * UpdatePromotionInfo then does nothing. OnUpdate counts _timeLeft down, and subclasses share that
 * field and replace single steps.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Shop;

/// <summary>Sells one product, or the first one of a promotion, with words of its own and the time that is left.</summary>
public class ProductShopWidget : ShopWidget
{
    [Authored] protected ProductWidget _productWidget;
    [Authored] protected SceneObject? _alreadyOwned;
    [Authored] private RichTextLocalized? _promotionHeaderText, _promotionBodyText;
    [Authored] protected Label? _timeLeftText;
    [Authored] protected MAVROButton? _purchaseButton, _viewButton;

    /// <summary>
    /// In seconds. At zero or below, the countdown in OnUpdate rests.
    /// </summary>
    protected float _timeLeft;
    /// <summary>
    /// Starts at a value that no shown time can equal, as FormatTimeLeft doesn't go below zero.
    /// </summary>
    private TimeSpan _previousTimeLeft = TimeSpan.MinValue;

    public ScheduledPromotionData? ScheduledPromotionData { get; private set; }
    public PromotionData? PromotionData { get; private set; }
    public ShopPromotionDisplayData? PromotionDisplayData { get; private set; }

    /// <summary>What is owned says so, in place of a price.</summary>
    protected virtual bool IsAlreadyOwned => _productWidget.IsOwned;

    /// <summary>
    /// A promotion that is named but not valid now doesn't count, so the widget then needs a
    /// product of its own.
    /// </summary>
    public override bool ShouldShowWidget(ShopWidgetData? data) => data != null && (data.Product != null || FindValidPromotionData(data) != null);

    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange) =>
        _productWidget.SetRenderElements(renderCamera, modelRoot);

    public override void CleanupElement()
    {
        base.CleanupElement();
        _productWidget.OrNull()?.Cleanup();
    }

    public override void RefreshWidget()
    {
        (ProductData, PromotionData, PromotionDisplayData) = (null, null, null);
        // The named promotion takes precedence over a product in the same data. The fields were
        // emptied above because BuildPromotion can leave early, and an old product would then
        // still be for sale.
        if (!string.IsNullOrEmpty(ShopWidgetData!.Promotion))
        {
            BuildPromotion();
            UpdatePromotionInfo();
            return;
        }
        ProductData = ShopWidgetData.Product;
        if (ProductData != null) BuildProduct();
        // Has to follow BuildProduct, since IsAlreadyOwned asks the card about the product it was
        // just given.
        Show(_purchaseButton, !IsAlreadyOwned);
        if (_alreadyOwned.IsAlive()) _alreadyOwned.Active = IsAlreadyOwned;
    }

    protected static void Show(MAVROButton? button, bool shown)
    {
        if (button.IsAlive()) button.SceneObject.Active = shown;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Added once at creation; refreshes just show or hide the buttons, so handlers don't pile
        // up.
        if (_purchaseButton.IsAlive()) _purchaseButton.OnClick.Add(HandleOnClickPurchaseButton);
        if (_viewButton.IsAlive()) _viewButton.OnClick.Add(HandleOnClickViewButton);
    }

    protected override void OnUpdate()
    {
        if (_timeLeft <= 0 || !_timeLeftText.IsAlive()) return;
        FormatTimeLeft();
        // Unscaled, so that slowed or halted game time doesn't hold up the countdown.
        _timeLeft -= VantorTime.unscaledDeltaTime;
    }

    protected void FormatTimeLeft()
    {
        // The last step can go below zero, as when 0.01 is left and a frame takes 0.02; the text
        // then shows zero.
        var timeLeft = TimeSpan.FromSeconds(Math.Max(_timeLeft, 0));
        // When there is no new text to show, the label keeps its old one.
        if (_timeLeftText.IsAlive() && UIHelper.TryFormatTime(_previousTimeLeft, timeLeft, out var text)) _timeLeftText.Text = text;
        _previousTimeLeft = timeLeft;
    }

    protected virtual void BuildProduct() => _productWidget.SetData(ProductData);

    protected virtual void BuildPromotion()
    {
        ScheduledPromotionData = FindValidPromotionData(ShopWidgetData!);
        PromotionData = ScheduledPromotionData?.PromotionData;
        // Covers both a promotion that isn't valid now and one without products.
        if (PromotionData?.ProductsData is not { } products) return;
        if (PromotionData.ShopPromotionDisplayData == null)
        {
            ReportNoDisplay(PromotionData.ID);
            return;
        }
        // Has to come before products[0] is read below, which would throw on an empty list.
        if (products.Count == 0) return;
        // A display of another type becomes null here and is reported like a missing one.
        PromotionDisplayData = PromotionData.GetDisplayOfType(DisplayInfoType.ShopWidget) as ShopPromotionDisplayData;
        if (PromotionDisplayData == null)
        {
            ReportNoDisplay(products[0].Id);
            return;
        }
        // Set last, so that each early exit above leaves ProductData null.
        ProductData = products[0];
        BuildProduct();
    }

    protected virtual void HandleOnClickViewButton()
    {
        // Does something just for a promotion that was built; a plain product has no view action.
        if (PromotionDisplayData != null && ScheduledPromotionData != null)
            PromotionsHelper.GetAction(_purchaseFlowController, PromotionDisplayData, ScheduledPromotionData, queuePopup: false)?.Invoke();
    }

    private static void ReportNoDisplay(string id) => AppLegacyLoggers.Instance.UI.Error(string.Format(CultureInfo.InvariantCulture, "There is not a valid display of type SHOP for {0}", id));

    private static void Show(RichTextLocalized? text, string? key)
    {
        // Without a key the text keeps what it had.
        if (text.IsAlive() && !string.IsNullOrEmpty(key)) text.SetText(() => AppManagers.Localization.GetString(key));
    }

    private void UpdatePromotionInfo()
    {
        if (PromotionDisplayData is not { } display) return;
        Show(_promotionHeaderText, display.SharedDisplayData?.HeadlineTextKey);
        Show(_promotionBodyText, display.SharedDisplayData?.DescriptionTextKey);
        // ScheduledPromotionData can't be null here, as the display was found through it. A slot
        // that is already over gives a negative number, which is shown as zero and doesn't count
        // down.
        _timeLeft = (float)(AppManagers.Scheduler.GetTimeSlotStatus(ScheduledPromotionData!.TimeSlot).EndTime - AppCore.Time.ClientTime).TotalSeconds;
        FormatTimeLeft();
        var state = PromotionsHelper.GetButtonVisualState(display, PromotionData!);
        // One state drives all three: Purchase shows the purchase button, View shows the view
        // button and the owned mark, and another state hides them all.
        Show(_purchaseButton, state == PurchaseDisplayState.Purchase);
        Show(_viewButton, state == PurchaseDisplayState.View);
        if (_alreadyOwned.IsAlive()) _alreadyOwned.Active = state == PurchaseDisplayState.View;
    }
}
