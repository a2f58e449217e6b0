/*
 * Holds what promotion popups have in common: PrepareShow takes the state info from the navigation
 * context, ApplyStateInfo stores it and looks up the time slot, and Refresh draws texts, banner,
 * pictures and timer from it. Subclasses override these steps and sell through the shared purchase
 * flow. The promotion properties are null until ApplyStateInfo has run, so an override calls the
 * base before it reads them. Refresh may run again while the popup is open, and each of its steps
 * has to bear that.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Schedule;
using MAVRO.Notices.Popups;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Offers;

/// <summary>A promotion as a popup: what it says, how long it lasts, its colours. The kinds add what is sold.</summary>
public abstract class PromotionPopup : Slice
{
    [Authored] private UITimeIndicator? _timeIndicator;
    [Authored] protected RichTextLocalized? _descriptionText;
    [Authored] private RichTextLocalized? _headlineText, _additionalText, _saleText;
    [Authored] private SceneObject? _saleLabelRoot;

    /// <summary>Pictures of the offer itself, if it has any.</summary>
    [Authored] private ImageLoader? _icon, _background;
    [Authored] private SceneObject? _bannerRoot;
    [Authored] private PromotionPopupBanner[] _availableBanners = [];
    [Authored] private PromotionColorSchemaReceiver? _colorSchemaReceiver;
    [Authored] protected MAVROButton? _purchaseButton;

    protected readonly PurchaseFlowController _purchaseFlowController;
    private TimeSlotStatus _timeSlotStatus;
    /// <summary>
    /// The copy now in the popup, which owns it and destroys it before making another.
    /// </summary>
    private PromotionPopupBanner? _banner;

    protected PromotionPopup() => _purchaseFlowController = new(this);

    protected ScheduledPromotionData ScheduledPromotionData { get; private set; } = null!;
    protected PromotionData PromotionData { get; private set; } = null!;
    protected PopupPromotionDisplayData PromotionDisplayData { get; private set; } = null!;
    /// <summary>
    /// May be null; the texts that depend on it are then hidden, and the receiver is given a null
    /// schema.
    /// </summary>
    protected SharedPromotionDisplayData? CommonDisplayData => PromotionDisplayData.SharedDisplayData;

    public override void PrepareShow()
    {
        base.PrepareShow();
        // Without this info nothing is drawn, and the popup is not marked as seen either.
        if (NavigationContext != null && NavigationContext.TryGet<ProductPromotionStateInfo>(out var info))
        {
            ApplyStateInfo(info);
            PopupManager.MarkAsSeen(PopupType.Promotions, updateTime: true, updateCounts: false);
        }
    }

    [Authored] public void CloseView() => UIManager.Instance?.NavigationManager.QueueGoBackNavigation();

    /// <summary>
    /// The order matters: the data is stored first, then the time slot is read, because Refresh
    /// takes its texts from the one and the end of the timer from the other.
    /// </summary>
    protected virtual void ApplyStateInfo(ProductPromotionStateInfo info)
    {
        (ScheduledPromotionData, PromotionData, PromotionDisplayData) = (info.ScheduledPromotionData, info.ScheduledPromotionData.PromotionData!, info.PromotionDisplayData);
        _timeSlotStatus = AppManagers.Scheduler.GetTimeSlotStatus(ScheduledPromotionData.TimeSlot);
        HoldsUntil = _timeSlotStatus.EndTime;
        Refresh();
        ApplyColorSchema();
    }

    protected virtual void ApplyColorSchema()
    {
        if (_colorSchemaReceiver.IsAlive()) _colorSchemaReceiver.ApplySchema(CommonDisplayData?.ColorSchema);
        else AppLegacyLoggers.Instance.UI.Warning("[BasePromotionShopWidget] Missing reference for the ColorSchemaReceiver. Please, check the widget and fix the null ref in case you want to apply color schemas!");
    }

    protected virtual void Refresh()
    {
        SetTexts();
        SetBanner();
        Show(_icon, PromotionDisplayData.IconId);
        Show(_background, PromotionDisplayData.BackgroundImageId);
        // Leaves the method when the layout has no timer, so a step added below this line would be
        // skipped there.
        if (!_timeIndicator.IsAlive()) return;
        _timeIndicator.SceneObject.Active = PromotionData.ShowTimer;
        if (PromotionData.ShowTimer) _timeIndicator.SetTargetTime(_timeSlotStatus.EndTime);
    }

    protected virtual void SetTexts()
    {
        Show(_headlineText, CommonDisplayData?.HeadlineTextKey);
        Show(_descriptionText, CommonDisplayData?.DescriptionTextKey);
        Show(_additionalText, CommonDisplayData?.AdditionalTextKey);
        // The label needs both its root and its text; with one missing, neither is touched.
        if (!_saleLabelRoot.IsAlive() || !_saleText.IsAlive()) return;
        // Asked anew at each refresh, so an override can take the label away after a purchase.
        _saleLabelRoot.Active = ShouldShowAddedValueLabel();
        if (_saleLabelRoot.Active && CommonDisplayData?.AddedValueTextKey is { Length: > 0 } key)
            _saleText.SetText(() => AppManagers.Localization.FormatString(key, PromotionData.AdvertisedAddedValueAmount));
    }

    /// <summary>
    /// An amount of zero means there is nothing to boast of. Overrides narrow this down further.
    /// </summary>
    protected virtual bool ShouldShowAddedValueLabel() => PromotionData.AdvertisedAddedValueAmount > 0;

    protected virtual void SetBanner()
    {
        // Goes before the checks below, so a second refresh does not stack banners, and an old one
        // does not stay when no new one fits.
        _banner.OrNull()?.SceneObject.Destroy();
        if (!_bannerRoot.IsAlive()) return;
        // The banner type is compared with the name of the scene object, so renaming a banner
        // breaks the match. No match means no banner.
        if (Array.Find(_availableBanners, banner => banner.SceneObject.Name == PromotionDisplayData.BannerType) is not { } template) return;
        // A copy is filled and not the template, which stays unchanged for the next refresh.
        _banner = template.Copy(_bannerRoot);
        _banner.SetData(PromotionData);
    }

    private static void Show(RichTextLocalized? text, string? key)
    {
        if (!text.IsAlive()) return;
        // An empty key hides the text, so that no leftover wording from the layout is seen.
        text.SceneObject.Active = !string.IsNullOrEmpty(key);
        if (text.SceneObject.Active) text.SetText(() => AppManagers.Localization.GetString(key!));
    }

    private static void Show(ImageLoader? picture, string? id)
    {
        if (!picture.IsAlive()) return;
        // A picture without an id is hidden in the same way, so no empty frame remains.
        picture.SceneObject.Active = !string.IsNullOrEmpty(id);
        picture.Request(id);
    }
}

/// <summary>Stands in a popup, for what else is on beside the offer.</summary>
public class PromotionPopupBanner : Component
{
    /// <summary>
    /// Does nothing by itself: a banner that depends on the promotion overrides it, and a fixed one
    /// need not.
    /// </summary>
    public virtual void SetData(PromotionData promotion) { }
    public void Hide() => SceneObject.Active = false;
}
