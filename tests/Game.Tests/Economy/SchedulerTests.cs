/*
 * Checks when time slots open, which of their repetitions is running, and when the next change is
 * due. Slots are short pieces of JSON that Read completes and deserializes, and a WallClock sets
 * the time and, where needed, the time zone the scheduler sees. Because the clock is replaced only
 * for as long as it isn't disposed, each case creates its own or moves the one it has. The last
 * test moves the clock across midnight and counts how often the game data is processed again.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Schedule;

namespace MAVRO.Game.Tests.Economy;

public sealed class SchedulerTests : IDisposable
{
    /// <summary>
    /// Pieces of JSON in single quotes, without the outer braces or the ID, both of which Read
    /// adds. Durations are in seconds. Although the times end in Z, they are meant as local time:
    /// the same cases must hold in each zone tested.
    /// </summary>
    private const string
        Hour = "'startTime':'2027-03-01T10:00:00Z','duration':3600",
        Daily = Hour + ",'repeats':{'frequency':'Daily'}",
        Weekly = Hour + ",'repeats':{'frequency':'Weekly'}",
        ThreeTimes = Hour + ",'repeats':{'frequency':'Daily','maxOccurrences':3}",
        UntilThe4th = Hour + ",'repeats':{'frequency':'Daily','repeatUntil':'2027-03-04T00:00:00Z'}",
        The31st = Hour + ",'repeats':{'frequency':'Monthly','dayInMonth':31}",
        LastFriday = Hour + ",'repeats':{'frequency':'Monthly','weekDay':'Friday','weekDayInMonth':'Last'}",
        LeapDay = "'startTime':'2028-02-29T00:00:00Z','duration':86400,'repeats':{'frequency':'Yearly'}",
        Steps = "'timeSlotType':'TimeLevelled','startTime':'2027-03-01T00:00:00Z','endTime':'2027-03-08T00:00:00Z','stepDuration':7200,'stepCooldown':3600",
        Tutorial = "'timeSlotType':'EventBasedStartTime','eventId':'TutorialCompleted','duration':86400";

    private readonly Household _household = new();
    private static SchedulerManager Scheduler => AppManagers.Scheduler;

    public void Dispose() => _household.Dispose();

    /// <summary>What is written is what the clock on the wall shows: east, west, and where summer time begins on 14 or 28 March.</summary>
    [Theory]
    [InlineData("UTC")]
    [InlineData("Pacific/Auckland")]
    [InlineData("America/New_York")]
    [InlineData("Europe/Berlin")]
    public void Slots_open_by_the_clock_on_the_wall(string zone)
    {
        (string Slot, string Now, int Occurrence)[] cases =
        [
            (Hour, "2027-03-01 09:59", -1), (Hour, "2027-03-01 10:00", 0), (Hour, "2027-03-01 11:00", 0), (Hour, "2027-03-01 11:01", -1), (Hour, "2027-03-02 10:30", -1),
            (Daily, "2027-03-04 10:30", 3), (Daily, "2027-03-04 12:00", -1), (Daily, "2027-03-28 10:01", 27), (Daily, "2027-03-28 10:59", 27),
            (Weekly, "2027-03-07 10:30", -1), (Weekly, "2027-03-15 10:30", 2),
            (ThreeTimes, "2027-03-03 10:30", 2), (ThreeTimes, "2027-03-04 10:30", -1),
            (UntilThe4th, "2027-03-03 10:30", 2), (UntilThe4th, "2027-03-05 10:30", -1),
            (The31st, "2027-03-31 10:30", 0), (The31st, "2027-05-01 10:30", -1), (The31st, "2027-05-31 10:30", 2),
            (LastFriday, "2027-04-23 10:30", -1), (LastFriday, "2027-04-30 10:30", 1),
            (LeapDay, "2029-03-01 10:30", -1), (LeapDay, "2032-02-29 10:30", 4)
        ];
        // Occurrences count from 0, and those that can't take place count too: 30 April is no
        // 31st, so 31 May has number 2, and 29 February 2032 has number 4, after 2028. The end
        // belongs to the window: 11:00 is still open, 11:01 is not.
        foreach (var (slot, now, occurrence) in cases)
        {
            using var clock = new WallClock(now, zone);
            var status = Scheduler.GetTimeSlotStatus(Read(slot));
            // A closed slot is written as -1. The time is on both sides only so that a failure
            // shows which case it was.
            Assert.Equal((now, occurrence), (now, status.Happening ? status.Occurrence : -1));
            Assert.Equal(status.Happening, Scheduler.IsHappening(status));
        }
    }

    /// <summary>Open windows are to end, closed ones to open. Where nothing comes any more, nobody waits.</summary>
    [Theory]
    [InlineData(Hour, "2027-03-01 09:00", "2027-03-01 10:00")]
    [InlineData(Hour, "2027-03-01 10:30", "2027-03-01 11:00")]
    [InlineData(Hour, "2027-03-01 12:00", null)]
    [InlineData(Daily, "2027-03-04 10:30", "2027-03-04 11:00")]
    [InlineData(Daily, "2027-03-04 12:00", "2027-03-05 10:00")]
    [InlineData(Weekly, "2027-03-04 12:00", "2027-03-08 10:00")]
    [InlineData(ThreeTimes, "2027-03-03 12:00", null)]
    [InlineData(The31st, "2027-04-01 00:00", "2027-05-31 10:00")]
    [InlineData(LastFriday, "2027-04-30 11:01", "2027-05-28 10:00")]
    [InlineData(LeapDay, "2028-03-02 00:00", "2032-02-29 00:00")]
    [InlineData(Steps, "2027-03-09 00:00", null)]
    public void The_next_change_is_known(string slot, string now, string? next)
    {
        using var clock = new WallClock(now, "Europe/Berlin");
        // DateTime.MinValue means that no change is to come, as after the third of three
        // repetitions or after the end of a stepped slot.
        Assert.Equal(next == null ? DateTime.MinValue : WallClock.At(next), new NextEventHandler(Scheduler, Log.Null).ComputeNextChange(clock.Now, Read(slot), Household.Profile, isGameDataTime: true));
    }

    [Fact]
    public void Some_begin_for_each_player_at_another_time()
    {
        using var clock = new WallClock("2027-03-02 08:00");
        Assert.True(Scheduler.GetTimeSlotStatus(Read(Tutorial)).Happening); // as long as it isn't done
        // From here the tutorial slot has its 86,400 seconds, which are over on 3 March at 08:00.
        Household.Profile.Tutorial.MarkTutorialAsCompleted(clock.Now);
        // The steps count from the offer at 08:00, found by the ID "slot" that Read gives. Each
        // lasts 7,200 seconds and is followed by a pause of 3,600: 08:00 to 10:00, 11:00 to 13:00,
        // 14:00 to 16:00. At 13:30 the status already names step 2 without being open, whereas the
        // pause at 10:30 gives the default. After the end on 8 March there is nothing more.
        Household.Profile.Shop.ResolvedPromotions["a"] = new() { TimeSlotId = "slot", OfferTime = clock.Now };
        (string Now, TimeSlotStatus Status)[] steps =
        [
            ("2027-03-02 09:00", new(true, 0, WallClock.At("2027-03-02 08:00"), WallClock.At("2027-03-02 10:00"))), ("2027-03-02 10:30", default),
            ("2027-03-02 13:30", new(false, 2, WallClock.At("2027-03-02 14:00"), WallClock.At("2027-03-02 16:00"))), ("2027-03-08 01:00", default)
        ];
        foreach (var (now, status) in steps)
        {
            clock.Now = WallClock.At(now);
            Assert.Equal(status, Scheduler.GetTimeSlotStatus(Read(Steps)));
        }
        // The clock still stands on 8 March, long after the tutorial's day has run out.
        Assert.False(Scheduler.GetTimeSlotStatus(Read(Tutorial)).Happening);
    }

    /// <summary>Also on the days on which the clocks change, and at once when somebody sets them back.</summary>
    [Theory]
    [InlineData("UTC", "2027-06-01")]
    [InlineData("Europe/Berlin", "2027-03-28")]
    [InlineData("Europe/Berlin", "2027-10-31")]
    [InlineData("America/New_York", "2027-11-07")]
    [InlineData("Pacific/Auckland", "2027-04-04")]
    public void Everything_is_worked_out_anew_at_midnight(string zone, string day)
    {
        using var clock = new WallClock($"{day} 23:59:55", zone);
        // Created after the clock and therefore disposed before it, so the zone still applies
        // while it is cleared away.
        using var household = new Household(); // whose game data is read in that zone
        // Done before the counter is attached, so this first pass isn't counted.
        DataProcessor.ProcessData();
        var passes = 0;
        void Count() => passes++;
        GameDataManager.Instance.OnPostGameDataProcessed.Add(Count);
        // The seconds add up: 23:59:57, 00:00:02 (first pass), 00:00:04, back to 23:00:04 on the
        // day before (second), 23:00:06, then 23:59:54 a day later (third) and 00:00:04 (fourth).
        // Updates within the same day must not add a pass.
        foreach (var (seconds, expected) in ((int, int)[])[(2, 0), (5, 1), (2, 1), (-3600, 2), (2, 2), (3600 + 86388, 3), (10, 4)])
        {
            clock.Now = clock.Now.AddSeconds(seconds);
            Scheduler.Update();
            Assert.Equal((seconds, expected), (seconds, passes));
        }
        // The counter belongs to this test alone and must not stay attached to the shared
        // instance.
        GameDataManager.Instance.OnPostGameDataProcessed.Remove(Count);
    }

    /// <summary>
    /// Every single quote becomes a double one, so a slot's values can't contain apostrophes.
    /// </summary>
    private static TimeSlotData Read(string slot) => JsonApi.Deserialize<TimeSlotData>($"{{'id':'slot',{slot}}}".Replace('\'', '"'))!;
}
