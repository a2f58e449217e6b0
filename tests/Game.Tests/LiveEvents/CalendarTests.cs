/*
 * Follows gift calendars from the first day to the last prize: the welcome week of a new player,
 * the two posts of each month, and what merging, travelling or a killed game does to them. The
 * tests set the creation date to choose between welcome week and posts, move _clock, and let
 * ProcessCalendars or RefreshCalendar catch up before they claim anything. Active asks the manager
 * afresh each time, so it can be another calendar after a claim or a refresh. Days are counted
 * from 0 in the code.
 */
using MAVRO.App;
using MAVRO.Base.Json;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.Profile;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Profile.Storage;

namespace MAVRO.Game.Tests.LiveEvents;

public sealed class CalendarTests : IDisposable
{
    private readonly WallClock _clock = new("2027-02-03 09:00", "Pacific/Auckland");
    private readonly Household _household = new();

    private static CalendarManager Calendars => AppManagers.Calendars;
    private static CalendarInstanceData Active => Calendars.GetActiveCalendar()!;

    public void Dispose()
    {
        // In reverse order of creation, so the household is taken down while the test's clock is
        // still in place.
        _household.Dispose();
        _clock.Dispose();
    }

    /// <summary>Day 1 is today, whenever one comes. After nine days it makes way, and never comes again.</summary>
    [Fact]
    public void A_newcomer_gets_a_week_of_gifts()
    {
        Household.Profile.Identity.CreationDate = _clock.Now;
        Calendars.ProcessCalendars();
        Assert.Equal(("welcome", 7, 0), (Active.CalendarID, Active.DailyRewardStates.Count, Calendars.GetDailyGiftIndex(Active)));
        // Emptied first, so that the balance afterwards is exactly what the three claims paid: one
        // gift. The second claim finds it taken, and the third is for tomorrow.
        Household.Profile.Wallet.SetCurrency(CurrencyType.Coins, 0);
        Calendars.ClaimDailyGift(Active, 0, CalendarClaimMethod.Regular);
        Calendars.ClaimDailyGift(Active, 0, CalendarClaimMethod.Regular);
        Calendars.ClaimDailyGift(Active, 1, CalendarClaimMethod.Regular); // not yet
        Assert.Equal(Assert.Single(Calendars.GetValidRewards(Active.DailyRewardStates[0].Rewards)).Value, Household.Profile.Wallet.GetCurrency(CurrencyType.Coins));

        // Feb 3 was index 0, so this is index 3. Days 1 and 2 were missed: with today's gift three
        // are unclaimed in a row, without it two. A missed day can still be had, but for keys.
        _clock.Now = WallClock.At("2027-02-06 00:00");
        Calendars.RefreshCalendar();
        Assert.Equal(3, Calendars.UnclaimedRewardsStreak(Active, includeDailyGift: true));
        Assert.Equal(2, Calendars.UnclaimedRewardsStreak(Active, includeDailyGift: false));
        Assert.Equal(CurrencyType.Keys, Calendars.GetUnclaimedRewardCost(Active, 1)[0].CurrencyType);

        _clock.Now = WallClock.At("2027-02-09 00:00");
        Calendars.RefreshCalendar();
        // Feb 9 is index 6, the last day. Its rewards are read before and after the claim, because
        // they must still show what was given once the player owns it.
        var last = Active.DailyRewardStates[6];
        var board = Calendars.GetValidRewards(last.Rewards);
        Calendars.ClaimDailyGift(Active, 6, CalendarClaimMethod.Regular);
        Assert.Equal(board, Calendars.GetValidRewards(last.Rewards)); // not what those get who have it

        // Two weeks after the start. The instance is gone, but AssignedCalendars still has its
        // name, and that entry outlives the calendar.
        _clock.Now = _clock.Now.AddDays(8);
        Calendars.ProcessCalendars();
        Assert.NotEqual("welcome", Calendars.GetActiveCalendar()?.CalendarID);
        Assert.True(Household.Profile.Calendar.AssignedCalendars["welcome"]);
    }

    /// <summary>With its last gift it goes, but what has been taken is taken everywhere.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_calendar_that_was_finished_on_one_device_gives_nothing_on_another(bool isFinishedHere)
    {
        Household.Profile.Identity.CreationDate = _clock.Now;
        Calendars.ProcessCalendars();
        // Six days on, the last gift is due, so the calendar can be finished.
        _clock.Now = _clock.Now.AddDays(6);
        Calendars.RefreshCalendar();
        // Finished either in this profile before the merge or in the other one. Both ways the
        // merged profile must not bring the calendar back from the side that still had it.
        await Household.MergeFromElsewhere(other => Finish(isFinishedHere ? Household.Profile.Calendar : other.Calendar));
        Calendars.ProcessCalendars();
        Assert.Null(Calendars.GetCalendar("welcome"));

        // Marks each day and the mega reward as claimed before removing the calendar, so the model
        // has seen all of it taken and not merely lost the instance.
        void Finish(CalendarModel model)
        {
            var calendar = model.GetById("welcome")!;
            foreach (var day in calendar.DailyRewardStates) model.SetRegularRewardState(calendar, day.Index, CalendarRewardStatus.Claimed, _clock.Now);
            model.SetMegaRewardState(calendar, CalendarRewardStatus.Claimed);
            model.RemoveCalendar("welcome");
        }
    }

    [Theory]
    [InlineData("Pacific/Auckland", "Australia/Sydney")]
    [InlineData("Pacific/Auckland", "America/Los_Angeles")]
    [InlineData("Pacific/Pago_Pago", "Pacific/Pago_Pago")]
    [InlineData("Pacific/Kiritimati", "Pacific/Kiritimati")]
    public void Who_comes_back_finds_the_gift_of_the_day_wherever_that_is(string home, string there)
    {
        // Saved under the zone of home and read under that of the other place; the two clocks are
        // undone in reverse order, each restoring the zone it found.
        using var before = new WallClock("2027-02-03 09:00", home);
        Household.Profile.Identity.CreationDate = before.Now;
        Calendars.ProcessCalendars();
        var saved = ProfileSerializer.SerializeAsString(Household.Profile.Calendar);

        using var clock = new WallClock("2027-02-05 09:00", there);
        var calendar = JsonApi.Deserialize<CalendarModel>(saved)!;
        CommonSense.PutRight(calendar);
        // From 3 to 5 February is two days, so index 2, whatever the distance between the zones.
        // The last two rows stay at home, but in zones eleven hours behind and fourteen ahead of
        // UTC, where the local date and the UTC date differ for much of the day.
        Assert.Equal(2, calendar.GetById("welcome")!.DailyRewardStates.Find(day => day.IsDailyGift(clock.Now))!.Index);
    }

    [Fact]
    public Task A_killed_game_pays_a_day_once()
    {
        Household.Profile.Identity.CreationDate = _clock.Now;
        Calendars.ProcessCalendars();
        // Active and the wallet are looked up inside the lambdas, at each call, so they belong to
        // the profile that is current then and not to one from before.
        return new LastSave().AssertPaidOnce(() =>
        {
            Calendars.ClaimDailyGift(Active, 0, CalendarClaimMethod.Regular);
            return Task.CompletedTask;
        }, () => Household.Profile.Wallet.GetCurrency(CurrencyType.Coins));
    }

    /// <summary>Two posts a month, without a gap and never two at once. Enough days bring the last gift, once.</summary>
    [Fact]
    public void Each_month_has_its_posts()
    {
        // An account of a hundred days gets no welcome week, so only the monthly posts turn up.
        Household.Profile.Identity.CreationDate = _clock.Now.AddDays(-100);
        var (seen, mega) = (new List<string>(), 0);
        // Ninety days from 3 February end before 4 May. The post of May has then begun but can't
        // be finished, which is why seven posts are seen and only six bring a mega reward.
        for (var end = _clock.Now.AddDays(90); _clock.Now < end; _clock.Now = _clock.Now.AddDays(1))
        {
            Calendars.ProcessCalendars();
            Assert.InRange(Household.Profile.Calendar.CalendarInstances.Count, 0, 1);
            if (Calendars.GetActiveCalendar() is not { } calendar) continue;
            if (!seen.Contains(calendar.CalendarID!)) seen.Add(calendar.CalendarID!);
            foreach (var day in Calendars.GetUnclaimedDailyRewards(calendar)) Calendars.ClaimDailyGift(calendar, day.Index, CalendarClaimMethod.Regular);
            if (!calendar.CanCollectMegaReward) continue;
            // Resolved before the claim and again after it: the prize shown must still be the one
            // that was given.
            var prize = Calendars.ResolveMegaReward(calendar.MegaReward);
            Calendars.ClaimMegaReward(calendar);
            // The left tuple is evaluated first, so the mega on the right already has the raised
            // count and the number serves only to show which post failed.
            Assert.Equal((CalendarRewardStatus.Claimed, ++mega, prize), (calendar.MegaRewardStatus, mega, Calendars.ResolveMegaReward(calendar.MegaReward)));
        }
        Assert.Equal(["month_2027_02", "month_2027_02_late", "month_2027_03", "month_2027_03_late", "month_2027_04", "month_2027_04_late", "month_2027_05"], seen);
        Assert.Equal(6, mega);
    }

    /// <summary>Or it would stand before the new post until midnight, and cost the player the gift of that day.</summary>
    [Fact]
    public void A_last_gift_taken_late_makes_way_for_the_next_post()
    {
        Household.Profile.Identity.CreationDate = _clock.Now.AddDays(-100);
        _clock.Now = WallClock.At("2027-02-14 20:00");
        Calendars.ProcessCalendars();
        // Twelve gifts taken in one evening, as late claims, since only one of them is that day's.
        for (var day = 0; day < 12; day++) Calendars.ClaimDailyGift(Active, day, CalendarClaimMethod.LateCurrency);
        _clock.Now = WallClock.At("2027-02-16 08:00");
        Calendars.ProcessCalendars();
        // On the 16th the old post still stands, because its mega reward hasn't been taken.
        // Claiming it must bring the next one at once, without another ProcessCalendars, and with
        // that day's gift still open.
        Assert.Equal("month_2027_02", Active.CalendarID);
        Calendars.ClaimMegaReward(Active);
        Assert.Equal(("month_2027_02_late", false), (Active.CalendarID, Calendars.IsDailyGiftCollected(Active)));
    }
}
