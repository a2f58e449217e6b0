/*
 * Checks the two letter hunts: the daily word with its streak, and the weekend hunt in which
 * several characters are spelled out one after the other. The tests move _clock, call Refresh, and
 * for the character hunt first process the game data that carry the event; then they pick up
 * letters and compare the manager with the profile, where progress, streak and pending rewards are
 * kept. The streak tests for travel and wrong dates drive WordHuntModel directly, without a
 * manager.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Promotions;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.Profile;
using MAVRO.LiveEvents.CharacterHunt;
using MAVRO.LiveEvents.WordHunt;

namespace MAVRO.Game.Tests.LiveEvents;

public sealed class HuntTests : IDisposable
{
    private readonly WallClock _clock = new("2027-01-04 09:00", "Asia/Tokyo"); // a Monday
    private readonly Household _household = new();

    private static WordHuntManager Words => AppManagers.WordHunt;
    private static CharacterHuntManager Lost => AppManagers.CharacterHunt;

    public void Dispose()
    {
        _household.Dispose();
        _clock.Dispose();
        // The manager is reached through a static and would carry the event into the next test.
        Lost.ClearEventData();
    }

    /// <summary>Days with a whole word count in a row, also over a day without one. Only a day away ends them.</summary>
    [Fact]
    public void Each_day_has_its_word()
    {
        var words = new HashSet<string>();
        // Each entry has the days to go forward, whether the whole word is found, and the streak
        // expected. The unfinished third day leaves the streak at 2 and the fourth makes it 3;
        // then a whole day is skipped, which ends it at 0, and the last word starts again with 1.
        foreach (var (days, isFound, streak) in ((int, bool, int)[])[(0, true, 1), (1, true, 2), (1, false, 2), (1, true, 3), (2, false, 0), (1, true, 1)])
        {
            _clock.Now = _clock.Now.AddDays(days);
            Words.Refresh();
            var word = Words.WordHuntInstance.CurrentWord!;
            // Add gives false for a word that was there before, so the six words must all differ.
            Assert.True(words.Add(word));
            Assert.Equal(_clock.Now.Date.AddDays(1), Words.WordHuntInstance.NextWordTime);
            // Three pickups more than the word has letters, where the current letter is null, or
            // just two, which leave the word unfinished.
            for (var i = 0; i < (isFound ? word.Length + 3 : 2); i++)
            {
                Assert.Equal(i < word.Length ? char.ToLowerInvariant(word[i]) : null, Words.WordHuntInstance.GetCurrentLetter());
                Words.WordHuntLetterPickedUp(); // what comes too late changes nothing
            }
            Assert.Equal((_clock.Now, streak), (_clock.Now, Household.Profile.WordHunt.CurrentStreak));
        }
    }

    /// <summary>All but the last, which brings the prize.</summary>
    [Fact]
    public async Task Letters_that_two_devices_have_found_add_up()
    {
        Words.Refresh();
        var length = Words.WordHuntInstance.CurrentWord!.Length;
        // Two letters found here, for the merges below to add to.
        for (var found = 0; found < 2; found++) Words.WordHuntLetterPickedUp();
        // One letter there and two here make 3, and merging the same state again adds nothing.
        // Nearly the whole word there is capped at one short of the end, so that the last letter
        // is still picked up and brings its prize; only a device that has the whole word makes it
        // whole.
        foreach (var (theirs, together) in ((int, int)[])[(1, 3), (1, 3), (length - 1, length - 1), (length, length)])
        {
            await Household.MergeFromElsewhere(other => other.WordHunt.CurrentLetterIndex = theirs);
            Assert.Equal(together, Household.Profile.WordHunt.CurrentLetterIndex);
        }
    }

    /// <summary>Midnight at home is another hour there.</summary>
    [Theory]
    [InlineData(-8)]
    [InlineData(8)]
    public void Who_travels_keeps_the_streak(int hours)
    {
        var model = new WordHuntModel();
        for (var day = 0; day < 6; day++)
        {
            model.SetCurrentWord("word", _clock.Now.AddDays(day));
            // On the day of the journey the word isn't finished, and both remembered dates,
            // today's and the one before, move by the same hours. Six days with one unfinished
            // make 5; a shifted date taken for a skipped day would have started the count anew.
            if (day == 3) (model.LastCheckedDate, model.Before!.LastCheckedDate) = (model.LastCheckedDate.AddHours(hours), model.Before.LastCheckedDate.AddHours(hours));
            else model.IncrementStreak();
        }
        Assert.Equal(5, model.CurrentStreak);
    }

    /// <summary>Whether the day has begun before, or with it.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(-1, true)]
    public void A_start_on_a_wrong_day_costs_none_of_the_streak(int wrong, bool hasBegun)
    {
        var (model, today) = (new WordHuntModel(), _clock.Now);
        for (var day = 0; day < 4; day++)
        {
            // On the third day the clock is first off by a day and then right again. For the row
            // (1, true) the dates seen are day 2, day 3 and day 2, and the detour must leave
            // neither a gap nor a second day in the streak of 4.
            if (day == 2 && hasBegun) model.SetCurrentWord("word", today.AddDays(day));
            if (day == 2) model.SetCurrentWord("word", today.AddDays(day + wrong));
            model.SetCurrentWord("word", today.AddDays(day));
            model.IncrementStreak();
        }
        Assert.Equal(4, model.CurrentStreak);
    }

    [Fact]
    public void At_the_weekend_somebody_is_missing()
    {
        // From Monday the 4th to Saturday the 9th. The event comes with the game data, so these
        // are processed before the refresh.
        _clock.Now = _clock.Now.AddDays(5);
        DataProcessor.ProcessData();
        Lost.Refresh();
        var set = Lost.GetCharacterSet().ToArray();
        Assert.InRange(set.Length, 3, 8);
        var boxes = 0;
        foreach (var character in set)
        {
            // The characters are missing in the order of the set: finishing one makes the next the
            // current word, and each leaves one reward waiting in the profile.
            Assert.Equal((character, true), (Lost.CharacterHuntInstance.CurrentWord, Lost.IsCurrentHuntCharacter(character)));
            for (var i = 0; i < character.Length; i++) Lost.CharacterHuntLetterPickedUp();
            Assert.Equal((character, ++boxes), (Lost.LastCharacterCompleted, Household.Profile.CharacterHunt.PendingCharacterRewards!.Count));
        }
        // One letter too many, after the last character, must not add another reward.
        Lost.CharacterHuntLetterPickedUp();
        Assert.Equal((true, boxes), (Lost.CharacterHuntInstance.HasCompletedHunt, Household.Profile.CharacterHunt.PendingCharacterRewards!.Count));

        _clock.Now = _clock.Now.AddDays(1); // the same weekend
        DataProcessor.ProcessData();
        Lost.Refresh();
        Assert.True(Lost.CharacterHuntInstance.HasCompletedHunt);
        // The next Saturday is a new hunt: it isn't completed, and the rewards that were still
        // pending are no longer in the list.
        _clock.Now = _clock.Now.AddDays(6);
        DataProcessor.ProcessData();
        Lost.Refresh();
        Assert.Equal((false, 0), (Lost.CharacterHuntInstance.HasCompletedHunt, Household.Profile.CharacterHunt.PendingCharacterRewards!.Count));
    }

    [Fact]
    public void A_hunt_that_comes_daily_begins_anew_each_day()
    {
        var selection = new CharacterSetSelectionData { Set = GameDataManager.Instance.Hunts!.CharacterHunt!.Sets[0].ID };
        for (var day = 0; day < 3; day++)
        {
            var start = new DateTime(2027, 1, 4).AddDays(day);
            // Applied twice, as data may be processed more than once a day. The index is 0 at the
            // start of each day, although the day before left it at 1.
            for (var processed = 0; processed < 2; processed++) Lost.ApplyEventData(selection, new(true, day, start, start.AddDays(1)), "daily");
            Assert.Equal(0, Household.Profile.CharacterHunt.CurrentWordIndex.Value);
            Lost.Refresh();
            Lost.CharacterHuntCharacterSkipped();
            // The same day again, now with one character skipped: the index must stay at 1, for
            // only a new start begins the hunt anew.
            Lost.ApplyEventData(selection, new(true, day, start, start.AddDays(1)), "daily");
            Assert.Equal(1, Household.Profile.CharacterHunt.CurrentWordIndex.Value);
        }
    }

    [Theory]
    [InlineData("2027-01-09 16:00", "Pacific/Honolulu")]
    [InlineData("2027-01-10 23:00", "Pacific/Auckland")]
    public void Who_travels_keeps_what_was_found(string arrival, string zone)
    {
        // Saturday morning in Tokyo. Both arrivals are later in real time and still on the weekend
        // by the local calendar, so it is the same hunt, though its hours begin and end at other
        // moments there.
        _clock.Now = _clock.Now.AddDays(5);
        DataProcessor.ProcessData();
        Lost.Refresh();
        // As many letters as the first name has, which finishes one character and leaves one
        // reward.
        foreach (var _ in Lost.GetCharacterSet()[0]) Lost.CharacterHuntLetterPickedUp();
        var save = new LastSave();
        save.Write();
        using var abroad = new WallClock(arrival, zone);
        using var household = new Household(); // the game data are read there
        // Restored into the new household before the data are processed, so that the event meets
        // the old progress and has to recognise it as its own.
        save.Restore();
        DataProcessor.ProcessData();
        Assert.Equal((1, 1), (Household.Profile.CharacterHunt.CurrentWordIndex.Value, Household.Profile.CharacterHunt.PendingCharacterRewards!.Count));
    }
}
