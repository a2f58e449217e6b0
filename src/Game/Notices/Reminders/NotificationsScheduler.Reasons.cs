/*
 * Gathers the candidates from which ScheduleNotifications later picks. The Add methods work out
 * times from _now, which must be set before they run, and pass them to TryToEnqueue, which drops
 * what is past or more than seven days off. Texts are mostly passed as functions, because they are
 * called only for candidates that survive the daily limit. Times that may fall into the night go
 * through ClampDeliveryTime first, while those with a set hour of their own are used without it.
 */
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
    /// <summary>
    /// In order: tokens still missing, hours before the end at which the spending reminder opens
    /// and closes, and how many collecting reminders are spread over the week.
    /// </summary>
    private const int SeasonHuntTokenNotificationThreshold = 30, SeasonEndWarningHours = 60, LastHoursOfSeason = 12, NumCollectECToSchedule = 3;

    private void AddDailyEvents()
    {
        // Day 7 is included on purpose. With an offset of 10 hours and now at 15:00, today's time
        // has passed and day 7 supplies the seventh reminder; at 08:00 today's counts and
        // TryToEnqueue drops day 7.
        for (var day = 0; day <= NumDaysLookahead; day++)
        {
            var time = _now.AddDays(day).Date.AddHours(Data.DailyEventOffsetHours);
            if (time >= _now && AppManagers.LiveEvents.EventHappeningAt(time) is { } live)
                TryToEnqueue(time, DailyEventPriority, () => GetDailyEventText(live, time));
        }
    }

    /// <summary>
    /// Only the character day names a character, taken from the first multiplier of the occurrence.
    /// The weekday is that of the delivery, not of the planning.
    /// </summary>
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
        var id = time.DayOfWeek == DayOfWeek.Wednesday ? "notifications.dailyEvent.characterWednesday" : "notifications.dailyEvent.characterDayOneDayLeft";
        return Texts.FormatString(id, LocalizationHelper.GetCharacterName(multiplier.Id));
    }

    private void AddWordHunt()
    {
        if (AppManagers.WordHunt.GetWordHuntRewards() is not { Length: > 0 } rewards) return;
        var (time, isDone) = (At(Data.WordHuntReminderTime, _now), AppManagers.WordHunt.WordHuntInstance.HasCompletedHunt);
        // Compares hours only: for a reminder at 18:30, 18:05 is already too late and it moves to
        // tomorrow.
        if (_now.Hour >= time.Hour || isDone) time = time.AddDays(1);
        time = DeviceNotificationsManager.GetDeliveryTime(time);
        // A reminder for a later day assumes that today's unfinished hunt will still be done. A
        // streak of 3 then counts as 4, and with four rewards 4 % 4 leads back to the first. The
        // check for Length above keeps the divisor from being zero.
        var streak = AppManagers.Profiles.Current.WordHunt.CurrentStreak + (time.Date != _now.Date && !isDone ? 1 : 0);
        TryToEnqueue(time, WordHuntPriority, () => LocalizationHelper.GetNotificationBodyWordHunt(PlayerName, rewards[streak % rewards.Length]));
    }

    private void AddSeasonHunt()
    {
        if (AppManagers.SeasonHunt.CurrentSeasonHunt is not { IsExpired: false, Data.SeasonParts: [.., var last] } season) return;
        var end = season.TimeSlot.EndTime;
        var start = DeviceNotificationsManager.GetDeliveryTime(At(Data.SeasonHuntStartReminderTime, season.TimeSlot.StartTime));
        if (start > _now) TryToEnqueue(start, SeasonHuntStartPriority, "notifications.seasonHunt.start");

        var beforeEnd = ClampDeliveryTime(DeviceNotificationsManager.GetDeliveryTime(end.AddHours(-Data.SeasonHuntEndReminderHours)));
        // Measured against the last part, so it is what the whole season still lacks. With 500 in
        // total, 480 collected leaves 20 and reminds; 470 leaves 30 and doesn't, nor does a
        // finished season.
        var left = last.TotalTokens - season.CurrentTokens;
        if (left is > 0 and < SeasonHuntTokenNotificationThreshold && beforeEnd > _now && beforeEnd > start)
            TryToEnqueue(beforeEnd, TokensLeftPriority, () => Texts.FormatString("notifications.seasonHunt.end", left));

        // The next full hour: 14:20 gives 15:00, and 23:20 gives midnight of the next day, before
        // clamping.
        var soon = ClampDeliveryTime(_now.Date.AddHours(_now.Hour + 1));
        // For an end on Sunday at 12:00 this holds after Friday 00:00 and before Sunday 00:00.
        var isEnding = soon > end.AddHours(-SeasonEndWarningHours) && soon < end.AddHours(-LastHoursOfSeason);
        if (isEnding && HasOffer(AppManagers.Shop.GetActivePromotions(), TakesEventCoins))
            TryToEnqueue(soon, SpendEventCurrencyPriority, "notifications.eventCurrency.spendEC");
        for (var i = 1; i <= NumCollectECToSchedule; i++)
        {
            // Gives 1.75, 3.5 and 5.25 days from now. Without the cast whole numbers would be
            // divided, leaving 1, 3 and 5.
            var time = ClampDeliveryTime(_now.AddDays(i * (double)NumDaysLookahead / (NumCollectECToSchedule + 1)));
            TryToEnqueue(time, CollectEventCurrencyPriority, "notifications.eventCurrency.collectEC");
        }
    }

    private void AddDailyVideo()
    {
        var time = DeviceNotificationsManager.GetDeliveryTime(At(Data.DailyVideoReminderTime, _now));
        // GetDeliveryTime judges by ClientTime, this check by the local _now, so a time that has
        // passed on the player's clock still moves on a day.
        TryToEnqueue(time > _now ? time : time.AddDays(1), DailyVideoPriority, static () => LocalizationHelper.GetNotificationBodyDailyVideo(PlayerName));
    }

    private void AddCalendars()
    {
        foreach (var future in AppManagers.Calendars.GetFutureCalendars(_now))
            TryToEnqueue(ClampDeliveryTime(future.LocalStartTime), NewCalendarPriority, "notifications.genericCalendar.calendarStart");
        // Without a running calendar only the starts of future ones are reminded of.
        if (AppManagers.Calendars.GetActiveCalendar() is not { } calendar) return;
        foreach (var day in AppManagers.Calendars.GetLockedDailyRewards(calendar))
            TryToEnqueue(ClampDeliveryTime(day.ClaimDate), CalendarRewardsPriority, "notifications.genericCalendar.calendarReminder");
        if (calendar is { MegaReward: not null, MegaRewardStatus: CalendarRewardStatus.Locked })
            TryToEnqueue(ClampDeliveryTime(calendar.EndTime), CalendarMegaRewardsPriority, "notifications.genericCalendar.calendarEndReward");
    }

    private void AddChallenges()
    {
        foreach (var challenge in GameDataManager.Instance.Challenges?.Challenges ?? [])
        {
            if (challenge.Default || !challenge.ChallengeEnabled) continue;
            if (!RequirementsFactory.Validate(challenge.VisibilityRequirement, defaultValue: true)) continue;
            if (!RequirementsFactory.Validate(challenge.AccessRequirement, defaultValue: true)) continue;
            foreach (var set in challenge.SeasonChallengeSets)
            {
                if (set.TimeSlot is not { } slot) continue;
                // Cut to midnight, and a slot already running counts, so its later entries are
                // still found.
                var start = AppManagers.Scheduler.GetNextOccurrence(_now, slot, includeHappening: true).StartTime.Date;
                foreach (var entry in set.Challenges)
                {
                    if (entry == null) continue;
                    // For 72 hours from Monday, middle is Tuesday and ending Wednesday, a day
                    // apart, so both remind. For 48 hours both fall on Tuesday and the middle one
                    // is left out.
                    var (middle, ending) = (start.AddHours(entry.DurationHours / 2d).Date, (start + entry.Duration).AddDays(-1));
                    if (start > _now) Remind("newEventStart", start, ChallengeStartPriority);
                    if (middle > _now && ending - middle >= TimeSpan.FromDays(1)) Remind("newEventReminder", middle, ChallengeLivePriority);
                    if (ending > _now) Remind("newEventEnding", ending, ChallengeEndPriority);
                    // Entries follow one another, so the next starts where this one ends; a null
                    // entry takes up no time.
                    start += entry.Duration;
                }
            }

            void Remind(string kind, DateTime time, int priority) => TryToEnqueue(ClampDeliveryTime(time), priority,
                () => Texts.FormatString($"notifications.newSpecialEvent.{kind}", ChallengeUIHelper.GetChallengeTitle(challenge)));
        }
    }

    /// <summary>Free things, festival coins and offers take turns.</summary>
    private void AddShop()
    {
        for (var day = 0; day < NumDaysLookahead; day++)
        {
            // Clamped twice, because the hour added today could lead past the latest time again.
            var time = ClampDeliveryTime(ClampDeliveryTime(_now.AddDays(day)).AddHours(day == 0 ? 1 : 0));
            // Days 0, 3 and 6 prefer the gift if it will be free by then, days 1 and 4 the coins.
            // What isn't available falls through to the next branch, and the flash deals take the
            // rest.
            if (day % 3 == 0 && time > _now && (time - _now).TotalSeconds >= AppManagers.Shop.GetTimeToNextFreeLootBox())
                TryToEnqueue(time, ShopPriority, static () => LocalizationHelper.GetNotificationBodyDailyGift(PlayerName));
            else if (day % 3 != 2 && CanGetEventCoins(time))
                TryToEnqueue(time, ShopPriority, "notifications.eventCurrency.freeEC");
            else
                TryToEnqueue(time, ShopPriority, "notifications.flashDeals.flashDealsDaily");
        }
    }

    private static bool CanGetEventCoins(DateTime time) =>
        HasOffer(AppManagers.Shop.GetActivePromotions(), GivesEventCoins)
        || HasOffer(AppManagers.Shop.GetActivePromotionsForTime(time), GivesEventCoins);

    private static bool GivesEventCoins(ProductData product) =>
        (product.IsFree || product.IsBuyableWithAds)
        && product.Items.Exists(static item => item.IsCurrency && item.GetCurrencyType() == CurrencyType.EventCoins);

    /// <summary>
    /// A lasting product that is already owned gives no reason to spend; a consumable can be bought
    /// again.
    /// </summary>
    private static bool TakesEventCoins(ProductData product) =>
        product.IsBuyableWith(CurrencyType.EventCoins) && (product.IsConsumableType || !AppManagers.Shop.IsProductOwned(product));
}
