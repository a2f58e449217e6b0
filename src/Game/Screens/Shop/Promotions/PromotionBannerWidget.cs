/*
 * Shows a headline and a description for a scheduled sale, with its colours and the time left.
 * RefreshWidget finds the promotion, takes its banner display through GetPromotionDisplayData and
 * stores the end time, which OnUpdate passes to the timer. If either lookup fails, it logs a
 * warning and leaves the texts as they were.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.UI.Schemas;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>A line about a sale, above what is on sale.</summary>
public class PromotionBannerWidget : ShopWidget
{
    [Authored] private RichTextLocalized _headerText, _descriptionText;
    [Authored] private UITimeIndicator? _timeIndicator;
    [Authored] private UIElementColorReceiver? _colorSchemaReceiver;

    private DateTime _endTime;

    /// <summary>
    /// Asks only for a scheduled promotion; whether it has data and a banner display comes out in
    /// RefreshWidget.
    /// </summary>
    public override bool ShouldShowWidget(ShopWidgetData? data) => data != null && FindValidPromotionData(data) != null;

    public override void RefreshWidget()
    {
        var scheduled = FindValidPromotionData(ShopWidgetData!);
        // Null covers two cases, nothing scheduled or a schedule without promotion data, and the
        // warning says which.
        if (scheduled?.PromotionData is not { } promotion)
        {
            var missing = scheduled == null ? "ScheduledPromotionData" : "Promotion Data";
            AppLegacyLoggers.Instance.UI.Warning($"{missing} for this {ShopWidgetData!.Widget} is null. This message shouldn't be seen");
            return;
        }
        if (GetPromotionDisplayData(promotion)?.SharedDisplayData is not { } display)
        {
            AppLegacyLoggers.Instance.Meta.Warning($"Promotion {promotion.ID} has no banner for the shop");
            return;
        }
        _headerText.SetText(() => AppManagers.Localization.GetString(display.HeadlineTextKey ?? ""));
        _descriptionText.SetText(() => AppManagers.Localization.GetString(display.DescriptionTextKey ?? ""));
        if (!string.IsNullOrEmpty(display.ColorSchema)) _colorSchemaReceiver.OrNull()?.ApplySchema(display.ColorSchema);
        _endTime = AppManagers.Scheduler.GetTimeSlotStatus(scheduled.TimeSlot).EndTime;
    }

    /// <summary>
    /// A subclass can override this to take its texts from another kind of display.
    /// </summary>
    protected virtual ShopPromotionDisplayData? GetPromotionDisplayData(PromotionData promotion) => promotion.GetShopDisplayDataBySubtype(PromotionShopWidgetType.CurrencyBanner);

    protected override void OnUpdate() => _timeIndicator.OrNull()?.SetTargetTime(_endTime);
}
