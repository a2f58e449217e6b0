/*
 * Lets a year or more pass on a hand-set WallClock and checks what the shop, the live events, the
 * hunts and the calendars offer along the way. Every test builds a clock and then a Household,
 * sets up the profile, and moves clock.Now forward in steps; Scheduler.Update or
 * DataProcessor.ProcessData then brings the managers up to that time. The managers and
 * GameDataManager are reached through statics, so handlers added to its events have to be removed
 * at the end.
 */
using System.Diagnostics;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Economy.Promotions;
using MAVRO.LiveEvents.Calendars;
using Xunit.Abstractions;

namespace MAVRO.Game.Tests.Economy;

public sealed class YearTests(ITestOutputHelper output)
{
    /// <summary>
    /// Indexed by DayOfWeek, which begins with Sunday as 0; that is why the weekend event stands
    /// both first and last. 2027-01-01 is a Friday, index 5, and gives fabulousFriday.
    /// </summary>
    private static readonly string[] _days = ["weekendWordEvent", "mysteryMonday", "jackpotDay", "productDay", "characterDay", "fabulousFriday", "weekendWordEvent"];

    /// <summary>A player who looks in every few hours meets one event a day, and offers that come and go when they should. Nothing is left behind.</summary>
    [Fact]
    public void A_year_goes_by_as_it_is_written()
    {
        using var clock = new WallClock("2027-01-01 00:01", "Europe/Berlin");
        using var household = new Household();
        Household.Profile.Tutorial.MarkTutorialAsCompleted(clock.Now.AddMinutes(-30));
        var (stats, identity) = (Household.Profile.Stats, Household.Profile.Identity);
        (stats.TotalRuns, stats.DaysPlayed, identity.CreationDate) = (100, 30, clock.Now.AddDays(-30));
        // Processed once before the handlers below are added, so this first pass is not among
        // those measured.
        DataProcessor.ProcessData();
        var (passes, start) = (new List<double>(), 0L);
        void Begin() => start = Stopwatch.GetTimestamp();
        void End() => passes.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        // The two handlers bracket a pass: Begin notes the time and End adds the milliseconds
        // since then. The loop doesn't process data itself, so what they measure are passes that
        // Scheduler.Update sets off.
        GameDataManager.Instance.OnPreGameDataProcessed.Add(Begin);
        GameDataManager.Instance.OnPostGameDataProcessed.Add(End);
        // Steps of three hours on the wall clock: 00:01, 03:01 and so on, eight a day and 2920 in
        // the year. The first step of a day comes one minute after midnight, so an event or offer
        // that changes late is caught.
        for (var first = clock.Now; clock.Now < first.AddYears(1); clock.Now = clock.Now.AddHours(3))
        {
            AppManagers.Scheduler.Update();
            var wanted = GetOffers(clock.Now, first);
            // Offers that GetOffers doesn't name are left out of the comparison; the named ones
            // must match exactly, so one that stays too long fails as much as one that is missing.
            var offers = AppManagers.Shop.GetActivePromotions().Select(offer => offer.ID).Intersect(wanted.Keys);
            var events = AppManagers.LiveEvents.GetEventsHappening().Select(live => live.EventId);
            // The time stands on both sides only so that a failure shows when it happened. Joining
            // the events means that a second one, or none, fails too.
            Assert.Equal((clock.Now, _days[(int)clock.Now.DayOfWeek]), (clock.Now, string.Join(" ", events)));
            var certain = wanted.Where(offer => offer.Value).Select(offer => offer.Key);
            Assert.Equal((clock.Now, string.Join(" ", certain.Order())), (clock.Now, string.Join(" ", offers.Order())));
        }
        // GameDataManager outlives this test, and later passes would otherwise still call the two
        // local functions.
        GameDataManager.Instance.OnPreGameDataProcessed.Remove(Begin);
        GameDataManager.Instance.OnPostGameDataProcessed.Remove(End);
        // Sorted so that an index gives a rank: the middle one is the median, and with 366 passes
        // the index 362 is the one that about 99 of 100 don't exceed.
        passes.Sort();
        output.WriteLine($"{passes.Count} passes took {passes[passes.Count / 2]:0.0} ms, the slowest few {passes[passes.Count * 99 / 100]:0.0} ms");
        // About one pass a day. More would mean that data are processed without need, fewer that a
        // change of day was missed.
        Assert.InRange(passes.Count, 364, 400);
    }

    /// <summary>Each has a parcel for everybody: one, and another a year later.</summary>
    [Fact]
    public void Feasts_come_again_every_year()
    {
        using var clock = new WallClock("2027-01-01 12:00");
        using var household = new Household();
        Household.Profile.Stats.TotalRuns = 100;
        // The four feasts of two years running. The second round shows that a parcel bought in
        // 2027 doesn't count as owned in 2028.
        foreach (var day in new[] { "2027-03-21", "2027-06-21", "2027-09-23", "2027-12-21", "2028-03-21", "2028-06-21", "2028-09-23", "2028-12-21" })
        {
            clock.Now = WallClock.At(day + " 10:00");
            DataProcessor.ProcessData();
            // With no promotion on the home button this is null, and the comparison below fails
            // with the day in its message instead of a null reference.
            var offer = AppManagers.Shop.GetActivePromotionByDisplayType(DisplayInfoType.HomeButton)?.PromotionData!.ProductsData![0];
            Assert.Equal((day, "holiday_parcel"), (day, offer?.Id));
            AppManagers.Shop.ProcessPurchasedProduct(offer!);
            // Bought at 10:00, then looked at again at 13:00 and, with the clock turned back, at
            // 11:00. Neither a new pass nor a clock that goes backwards may offer the parcel
            // again.
            foreach (var hours in (int[])[3, -2])
            {
                clock.Now = clock.Now.AddHours(hours);
                DataProcessor.ProcessData();
                Assert.True(AppManagers.Shop.IsProductOwned(offer!), $"{day} gives a second one");
            }
        }
    }

    /// <summary>Whoever comes now and then always finds a season, a word and a post, each season and post only once, and is never given anything for a day that hasn't come.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(24)]
    public void There_is_always_a_reason_to_come_back(int mostDaysAway)
    {
        using var clock = new WallClock("2027-01-05 19:30", "America/New_York");
        using var household = new Household();
        // The fixed seed makes the visits the same in each run, so a failure can be repeated.
        var (profile, visits) = (Household.Profile, new MavroRandom(3u));
        profile.Identity.CreationDate = clock.Now.AddDays(-100);
        // Both are hooked to the processing of game data, so that a pass set off by
        // Scheduler.Update also renews the season and the calendars before the checks below look
        // at them.
        GameDataManager.Instance.OnGameDataProcessed.Add(AppManagers.SeasonHunt.ForceRefresh);
        GameDataManager.Instance.OnGameDataProcessed.Add(AppManagers.Calendars.ProcessCalendars);
        DataProcessor.ProcessData();
        var (seasons, posts) = (new List<string>(), new List<string>());
        // The time away is drawn in minutes, from one hour up to the given number of days: for 7
        // that is 60 to 10080.
        for (var end = clock.Now.AddYears(1); clock.Now < end; clock.Now = clock.Now.AddMinutes(visits.Range(60, mostDaysAway * 1440)))
        {
            AppManagers.Scheduler.Update();
            AppManagers.SeasonHunt.Refresh();
            AppManagers.WordHunt.Refresh();
            var (season, post) = (AppManagers.SeasonHunt.CurrentSeasonHunt!, AppManagers.Calendars.GetActiveCalendar());
            Assert.Equal((clock.Now, false, true), (clock.Now, season.IsExpired, AppManagers.Scheduler.IsHappening(season.TimeSlot)));
            // The next word is due at the coming midnight, and the word of the day is still open,
            // since no letter is picked up in this test.
            Assert.Equal((clock.Now.Date.AddDays(1), false), (AppManagers.WordHunt.WordHuntInstance.NextWordTime, AppManagers.WordHunt.WordHuntInstance.HasCompletedHunt));
            // Only a repeat of the latest one is skipped. A season that came back after another
            // would be added again: A, B, A makes three entries but two distinct ones, and the
            // count at the end fails.
            if (seasons.LastOrDefault() != season.ID) seasons.Add(season.ID);
            if (post != null && posts.LastOrDefault() != post.CalendarID) posts.Add(post.CalendarID!);
            // A day that is still ahead must be locked. Between two posts there may be none, and
            // then there is nothing to check.
            Assert.DoesNotContain(post?.DailyRewardStates ?? [], day => day.Status != CalendarRewardStatus.Locked && day.ClaimDate > clock.Now);
            // The tokens of one visit may open several tiers, so they are claimed until none is
            // left. A claim that gives null fails at once and can't keep the loop going for ever.
            AppManagers.SeasonHunt.SeasonTokenPickedUp(visits.Range(0, 60));
            while (season.NextClaimableTier is { } tier) Assert.NotNull(AppManagers.SeasonHunt.ClaimTierRewards(tier, skipConsumables: false));
            // Only today's gift is taken; days that were missed between two visits stay unclaimed.
            foreach (var day in AppManagers.Calendars.GetUnclaimedDailyRewards(post).Where(day => day.IsDailyGift(clock.Now)))
                AppManagers.Calendars.ClaimDailyGift(post!, day.Index, CalendarClaimMethod.Regular);
        }
        GameDataManager.Instance.OnGameDataProcessed.Remove(AppManagers.SeasonHunt.ForceRefresh);
        GameDataManager.Instance.OnGameDataProcessed.Remove(AppManagers.Calendars.ProcessCalendars);
        Assert.Equal((seasons.Count, posts.Count), (seasons.Distinct().Count(), posts.Distinct().Count()));
        output.WriteLine($"{seasons.Count} seasons, {posts.Count} posts");
    }

    /// <summary>
    /// Says for each offer under test whether it must be on at that time. The first two go by
    /// weekday, the next ones by day of the month or date, and the last two by the time since the
    /// start, whose end is excluded: firstDelivery is still there on 7 January at 21:01 and gone on
    /// 8 January at 00:01.
    /// </summary>
    private static Dictionary<string, bool> GetOffers(DateTime now, DateTime first) => new()
    {
        ["courierDays"] = now.DayOfWeek is DayOfWeek.Monday or DayOfWeek.Tuesday,
        ["nightDays"] = now.DayOfWeek is DayOfWeek.Thursday or DayOfWeek.Friday,
        ["yardDays"] = now.Day is >= 1 and <= 3,
        ["stallDays"] = now.Day is >= 11 and <= 13,
        ["sackDays"] = now.Day is >= 24 and <= 26,
        ["windDay"] = now is { Month: 3, Day: 21 },
        ["longMarket"] = now is { Month: 6, Day: 21 },
        ["lanternNight"] = now is { Month: 9, Day: 23 },
        ["firstBell"] = now is { Month: 12, Day: 21 },
        ["firstDelivery"] = now < first.AddDays(7),
        ["freshBreeze"] = now < first.AddDays(14)
    };
}
