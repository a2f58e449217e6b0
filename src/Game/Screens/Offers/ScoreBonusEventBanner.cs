/*
 * Shows the live event linked to a promotion, with its name, its description and an indicator
 * aimed at the end of its time slot, or hides itself when no such event is happening.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Promotions;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Offers;

/// <summary>Names an event that is on beside the offer, and says how long it lasts.</summary>
public sealed class ScoreBonusEventBanner : PromotionPopupBanner
{
    [Authored] private UITimeIndicator _timeIndicator;
    [Authored] private RichTextLocalized _eventNameLabel, _eventDescriptionLabel;

    /// <summary>For events without words of their own.</summary>
    [Authored] private string _defaultNameKey = "", _defaultDescriptionKey = "";

    public override void SetData(PromotionData promotion)
    {
        base.SetData(promotion);
        var events = AppManagers.LiveEvents;
        // A missing link, missing event data or a slot that is not happening is each enough to
        // hide the banner.
        if (promotion.LinkedEventId is not { Length: > 0 } id || events.GetEventData(id) is not { } live || events.GetTimeStatusForEvent(id) is not { Happening: true } slot)
        {
            Hide();
            return;
        }
        _timeIndicator.SetTargetTime(slot.EndTime);
        // An event without a display name falls back to the authored default key.
        _eventNameLabel.SetText(() => events.GetEventDisplayName(id) is { Length: > 0 } name ? name : AppManagers.Localization.GetString(_defaultNameKey));
        var favoured = events.GetEventCharacterMultiplierData(id);
        var description = string.IsNullOrEmpty(live.DescriptionKey) ? _defaultDescriptionKey : live.DescriptionKey;
        // The format takes the multiplier first and the character's name second. Without a
        // favoured character the multiplier is 0.
        _eventDescriptionLabel.SetText(() => AppManagers.Localization.FormatString(description, favoured?.Value ?? 0, LocalizationHelper.GetCharacterName(favoured?.Id ?? "")));
    }
}
