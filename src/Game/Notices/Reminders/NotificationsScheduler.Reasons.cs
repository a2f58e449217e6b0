using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Screens.Challenges;

namespace MAVRO.Notices.Reminders;

// What there is to remind of.
public sealed partial class NotificationsScheduler
{
    private const int SeasonHuntTokenNotificationThreshold = 30, SeasonEndWarningHours = 60, LastHoursOfSeason = 12, NumCollectECToSchedule = 3;

    private void AddDailyEvents()
    {
        for (var day = 0; day <= NumDaysLookahead; day++)
        {
            var time = _now.AddDays(day).Date.AddHours(Data.DailyEventOffsetHours);
            if (time >= _now && AppManagers.LiveEvents.EventHappeningAt(time) is { } live) TryToEnqueue(time, DailyEventPriority, () => GetDailyEventText(live, time));
        }
    }

    private static string GetDailyEventText(LiveEventInstance live, DateTime time)
    {
        var text = Texts.GetString(live.Data.NotificationText);
        if (live.EventId != GameDataManager.Instance.LiveEvents?.DefaultEvents.CharacterDayEventId) return text;
        if (live.GetCurrentOccurrenceData() is not { } occurrence)
        {
            EngineLog.Error("recurring live event data is null. This shouldn't happen.");
            return Texts.FormatString(live.Data.NotificationText!, Texts.GetString("notifications.characterFallback.name"));
        }
        if (occurrence.Multipliers is not [var multiplier, ..]) return text;
        return Texts.FormatString(time.DayOfWeek == DayOfWeek.Wednesday ? "notifications.dailyEvent.characterWednesday" : "notifications.dailyEvent.characterDayOneDayLeft", LocalizationHelper.GetCharacterName(multiplier.Id));
    }

    private void AddWordHunt()
    {
        if (AppManagers.WordHunt.GetWordHuntRewards() is not { Length: > 0 } rewards) return;
        var (time, isDone) = (At(Data.WordHuntReminderTime, _now), AppManagers.WordHunt.WordHuntInstance.HasCompletedHunt);
        if (_now.Hour >= time.Hour || isDone) time = time.AddDays(1);
        time = DeviceNotificationsManager.GetDeliveryTime(time);
        var streak = AppManagers.Profiles.Current.WordHunt.CurrentStreak + (time.Date != _now.Date && !isDone ? 1 : 0);
        TryToEnqueue(time, WordHuntPriority, () => LocalizationHelper.GetNotificationBodyWordHunt(PlayerName, rewards[streak % rewards.Length]));
    }

    private void AddSeasonHunt()
    {
        if (AppManagers.SeasonHunt.CurrentSeasonHunt is not { IsExpired: false, Data.SeasonParts: [.., var last] } season) return;
        var (start, end) = (DeviceNotificationsManager.GetDeliveryTime(At(Data.SeasonHuntStartReminderTime, season.TimeSlot.StartTime)), season.TimeSlot.EndTime);
        if (start > _now) TryToEnqueue(start, SeasonHuntStartPriority, static () => Texts.GetString("notifications.seasonHunt.start"));
        var (left, beforeEnd) = (last.TotalTokens - season.CurrentTokens, ClampDeliveryTime(DeviceNotificationsManager.GetDeliveryTime(end.AddHours(-Data.SeasonHuntEndReminderHours))));
        if (left is > 0 and < SeasonHuntTokenNotificationThreshold && beforeEnd > _now && beforeEnd > start) TryToEnqueue(beforeEnd, TokensLeftPriority, () => Texts.FormatString("notifications.seasonHunt.end", left));

        var soon = ClampDeliveryTime(_now.Date.AddHours(_now.Hour + 1));
        if (soon > end.AddHours(-SeasonEndWarningHours) && soon < end.AddHours(-LastHoursOfSeason) && HasOffer(AppManagers.Shop.GetActivePromotions(), static product => product.IsBuyableWith(CurrencyType.EventCoins) && (product.IsConsumableType || !AppManagers.Shop.IsProductOwned(product))))
            TryToEnqueue(soon, SpendEventCurrencyPriority, static () => Texts.GetString("notifications.eventCurrency.spendEC"));
        for (var i = 1; i <= NumCollectECToSchedule; i++)
            TryToEnqueue(ClampDeliveryTime(_now.AddDays(i * (double)NumDaysLookahead / (NumCollectECToSchedule + 1))), CollectEventCurrencyPriority, static () => Texts.GetString("notifications.eventCurrency.collectEC"));
    }

    private void AddDailyVideo()
    {
        var time = DeviceNotificationsManager.GetDeliveryTime(At(Data.DailyVideoReminderTime, _now));
        TryToEnqueue(time > _now ? time : time.AddDays(1), DailyVideoPriority, static () => LocalizationHelper.GetNotificationBodyDailyVideo(PlayerName));
    }

    private void AddCalendars()
    {
        foreach (var future in AppManagers.Calendars.GetFutureCalendars(_now)) TryToEnqueue(ClampDeliveryTime(future.LocalStartTime), NewCalendarPriority, static () => Texts.GetString("notifications.genericCalendar.calendarStart"));
        if (AppManagers.Calendars.GetActiveCalendar() is not { } calendar) return;
        foreach (var day in AppManagers.Calendars.GetLockedDailyRewards(calendar)) TryToEnqueue(ClampDeliveryTime(day.ClaimDate), CalendarRewardsPriority, static () => Texts.GetString("notifications.genericCalendar.calendarReminder"));
        if (calendar is { MegaReward: not null, MegaRewardStatus: CalendarRewardStatus.Locked }) TryToEnqueue(ClampDeliveryTime(calendar.EndTime), CalendarMegaRewardsPriority, static () => Texts.GetString("notifications.genericCalendar.calendarEndReward"));
    }

    private void AddChallenges()
    {
        foreach (var challenge in GameDataManager.Instance.Challenges?.Challenges ?? [])
        {
            if (challenge.Default || !challenge.ChallengeEnabled || !RequirementsFactory.Validate(challenge.VisibilityRequirement, defaultValue: true) || !RequirementsFactory.Validate(challenge.AccessRequirement, defaultValue: true)) continue;
            foreach (var set in challenge.SeasonChallengeSets)
            {
                if (set.TimeSlot is not { } slot) continue;
                var start = AppManagers.Scheduler.GetNextOccurrence(_now, slot, includeHappening: true).StartTime.Date;
                foreach (var entry in set.Challenges)
                {
                    if (entry == null) continue;
                    var (middle, ending) = (start.AddHours(entry.DurationHours / 2d).Date, (start + entry.Duration).AddDays(-1));
                    if (start > _now) Remind("newEventStart", start, ChallengeStartPriority);
                    if (middle > _now && ending - middle >= TimeSpan.FromDays(1)) Remind("newEventReminder", middle, ChallengeLivePriority);
                    if (ending > _now) Remind("newEventEnding", ending, ChallengeEndPriority);
                    start += entry.Duration;
                }
            }

            void Remind(string kind, DateTime time, int priority) => TryToEnqueue(ClampDeliveryTime(time), priority, () => Texts.FormatString($"notifications.newSpecialEvent.{kind}", ChallengeUIHelper.GetChallengeTitle(challenge)));
        }
    }

    /// <summary>Free things, festival coins and offers take turns.</summary>
    private void AddShop()
    {
        for (var day = 0; day < NumDaysLookahead; day++)
        {
            var time = ClampDeliveryTime(ClampDeliveryTime(_now.AddDays(day)).AddHours(day == 0 ? 1 : 0));
            if (day % 3 == 0 && time > _now && (time - _now).TotalSeconds >= AppManagers.Shop.GetTimeToNextFreeLootBox()) TryToEnqueue(time, ShopPriority, static () => LocalizationHelper.GetNotificationBodyDailyGift(PlayerName));
            else if (day % 3 != 2 && (HasOffer(AppManagers.Shop.GetActivePromotions(), GivesEventCoins) || HasOffer(AppManagers.Shop.GetActivePromotionsForTime(time), GivesEventCoins))) TryToEnqueue(time, ShopPriority, static () => Texts.GetString("notifications.eventCurrency.freeEC"));
            else TryToEnqueue(time, ShopPriority, static () => Texts.GetString("notifications.flashDeals.flashDealsDaily"));
        }
    }

    private static bool GivesEventCoins(ProductData product) => (product.IsFree || product.IsBuyableWithAds) && product.Items.Exists(static item => item.IsCurrency && item.GetCurrencyType() == CurrencyType.EventCoins);
}
