/*
 * Decides whether a scheduled promotion may open its popup unprompted, opens it and starts its
 * cooldown. Both TryShowPromotionPopup overloads go through CanShowPromotionPopup and then Open,
 * which queues the popup before ResetCooldownForPopup records the next time in the profile and in
 * _nextShowTimes. Later checks read that dictionary first and ask the profile only for an ID it
 * lacks.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Economy.Promotions;

namespace MAVRO.Screens.Offers;

/// <summary>Opens a promotion by itself on the main screen, each only now and then.</summary>
public static partial class PromotionsHelper
{
    /// <summary>By promotion, when it may open again. Counts before the profile, which may be replaced by an older one.</summary>
    private static readonly Dictionary<string, DateTime> _nextShowTimes = [];

    public static bool CanShowPromotionPopups() => Shop.ResolvedPromotions.Exists(CanShowPromotionPopup);

    public static bool CanShowPromotionPopup(ScheduledPromotionData scheduled)
    {
        // The slot is checked before the data, so a promotion outside its time is refused without
        // a warning in the log.
        if (!AppManagers.Scheduler.GetTimeSlotStatus(scheduled.TimeSlot).Happening) return false;
        if (scheduled.PromotionData is not { } promotion)
        {
            AppLegacyLoggers.Instance.Meta.Warning("Trying to show a promotion with no data - " + scheduled.ID);
            return false;
        }
        // Missing popup display data and a cooldown of zero or less both fail this pattern, and
        // such a promotion does not open by itself.
        var opensByItself = promotion.PopupPromotionDisplayData is { MainScreenCooldownSeconds: > 0 };
        return opensByItself && CanShowPopup(promotion) && !Shop.ArePromotionProductsOwned(promotion);
    }

    public static bool CanShowPopup(PromotionData promotion) => IsMainMenuCooldownOverForPopup(promotion);
    public static bool IsMainMenuCooldownOverForPopup(PromotionData promotion) => GetMainPromotionTimestamp(promotion) <= AppCore.Time.ClientTime;

    /// <summary>When it may open by itself again.</summary>
    public static DateTime GetMainPromotionTimestamp(PromotionData promotion) =>
        _nextShowTimes.TryGetValue(promotion.ID, out var time)
            ? time
            : AppManagers.Profiles.Current.UISeen.GetOrCreatePromotionSeenInfo(promotion.ID).NextShowTime;

    /// <summary>It has been seen just now.</summary>
    public static void ResetCooldownForPopup(PopupPromotionDisplayData display, PromotionData promotion)
    {
        var seen = AppManagers.Profiles.Current.UISeen;
        var info = seen.CreateOrUpdatePromotionSeenInfo(promotion.ID, AppCore.Time.ClientTime, display.MainScreenCooldownSeconds);
        _nextShowTimes[promotion.ID] = info.NextShowTime;
    }

    /// <summary>The first that may.</summary>
    public static bool TryShowPromotionPopup() => Shop.ResolvedPromotions.Find(CanShowPromotionPopup) is { } promotion && Open(promotion);

    public static bool TryShowPromotionPopup(string promotionId)
    {
        if (Shop.GetScheduledPromotionData(promotionId) is not { } promotion || !Shop.IsPromotionActive(promotion)) return false;
        return CanShowPromotionPopup(promotion) && Open(promotion);
    }

    private static bool Open(ScheduledPromotionData promotion)
    {
        // Without a mapped view there is no action, so nothing opens and the cooldown does not
        // start.
        if (OpenPopupCallAction(promotion, product: null, queuePopup: true) is not { } open) return false;
        open();
        // Both callers have passed CanShowPromotionPopup, which demands promotion data with popup
        // display data, hence the null-forgiving marks.
        ResetCooldownForPopup(promotion.PromotionData!.PopupPromotionDisplayData!, promotion.PromotionData);
        return true;
    }
}
