using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Content.Localization;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;

namespace MAVRO.Notices.Reminders;

/// <summary>
/// Chooses of all that will happen what is worth a reminder: four a day at most, for a week.
/// It runs whenever the player turns to another window, so texts are only written for those that stay.
/// </summary>
public sealed partial class NotificationsScheduler(DeviceNotificationsManager manager)
{
    // Higher ones stay.
    private const int
        InactivityPriority = 100,
        DailyEventPriority = 99,
        SpendEventCurrencyPriority = 80,
        TokensLeftPriority = 71,
        SeasonHuntStartPriority = 70,
        CalendarMegaRewardsPriority = 69,
        ChallengeStartPriority = 67,
        NewCalendarPriority = 65,
        ChallengeEndPriority = 58,
        ChallengeLivePriority = 57,
        CalendarRewardsPriority = 45,
        DailyVideoPriority = 15,
        ShopPriority = 10,
        CollectEventCurrencyPriority = 9,
        WordHuntPriority = 0;

    private const int NumDaysLookahead = 7, MaxDailyNotifications = 4;

    private readonly List<Candidate> _candidates = [];
    private DateTime _now;

    private static NotificationsData Data => GameDataManager.Instance.Notifications!;
    private static LocalizationManager Texts => AppManagers.Localization;
    private static string? PlayerName => AppManagers.Profiles.Current.Identity.Name;

    public void ScheduleNotifications()
    {
        if (GameDataManager.Instance.Notifications == null) return;
        _now = AppCore.Time.ClientLocalTime;
        _candidates.Clear();
        AddDailyEvents();
        AddWordHunt();
        TryToEnqueue(ClampDeliveryTime(_now.AddDays(Data.InactivityReminderDays)), InactivityPriority, LocalizationHelper.GetNotificationBodyInactivity);
        AddSeasonHunt();
        AddDailyVideo();
        AddCalendars();
        AddChallenges();
        AddShop();
        SortAndScheduleNotifications();
    }

    /// <summary>Reminders that fall into the same hour are spread over it.</summary>
    private void SortAndScheduleNotifications()
    {
        foreach (var day in _candidates.GroupBy(candidate => candidate.Time.Date))
        {
            var kept = day.OrderByDescending(candidate => candidate.Priority).Take(MaxDailyNotifications).ToList();
            foreach (var hour in kept.GroupBy(candidate => candidate.Time.Hour))
            {
                var (count, place) = (hour.Count(), 0);
                foreach (var candidate in hour)
                {
                    var time = count == 1 ? candidate.Time : day.Key.AddHours(hour.Key).AddMinutes(60 / count * place);
                    manager.Create(candidate.GetText(), time);
                    place++;
                }
            }
        }
    }

    /// <summary>What is past or far away isn't even looked at.</summary>
    private void TryToEnqueue(DateTime time, int priority, Func<string> getText)
    {
        if (time >= _now && time <= _now.AddDays(NumDaysLookahead)) _candidates.Add(new(time, priority, getText));
    }

    private void TryToEnqueue(DateTime time, int priority, string text) => TryToEnqueue(time, priority, () => Texts.GetString(text));

    /// <summary>Moved into the hours in which nobody is woken.</summary>
    private static DateTime ClampDeliveryTime(DateTime time)
    {
        var (earliest, latest) = (At(Data.EarliestReminderTime, time), At(Data.LatestReminderTime, time));
        return time < earliest ? earliest : time > latest ? latest : time;
    }

    /// <summary>The time of day as the game data writes it, on the clock on the player's wall.</summary>
    private static DateTime At(DateTime timeOfDay, DateTime date) => timeOfDay.ToGameDataLocal().ToLocalDate(date);

    private static bool HasOffer(List<ScheduledPromotionData> promotions, Predicate<ProductData> isWorthIt) =>
        promotions.Exists(promotion => promotion.PromotionData?.ProductsData is { } products && products.Any(product => isWorthIt(product)));

    private readonly record struct Candidate(DateTime Time, int Priority, Func<string> GetText);
}
