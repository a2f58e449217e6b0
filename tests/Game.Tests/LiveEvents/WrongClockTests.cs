/*
 * Simulates starts of the game on a machine whose date is wrong for a while, and checks that
 * progress survives. Begin makes a new player and takes the first daily gift, Start moves the
 * clock and repeats the refreshes of a start, and GetProgress puts everything of interest into one
 * line. The tests compare such lines, so a change in any hunt, calendar or offer shows up as a
 * difference in text.
 */
using MAVRO.App;
using MAVRO.Economy.Promotions;
using MAVRO.Game.Tests.Economy;
using MAVRO.LiveEvents.Calendars;

namespace MAVRO.Game.Tests.LiveEvents;

/// <summary>As on a machine that doesn't always know the date when it is switched on.</summary>
public sealed class WrongClockTests : IDisposable
{
    private readonly WallClock _clock = new("2027-01-03 09:00", "Europe/Berlin"); // a Sunday
    private readonly Household _household = new();

    public void Dispose()
    {
        _household.Dispose();
        _clock.Dispose();
        AppManagers.CharacterHunt.ClearEventData();
    }

    /// <summary>In the first week, at its weekend, when most is on.</summary>
    [Theory]
    [InlineData(-365)]
    [InlineData(-7)]
    [InlineData(-1)]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(364)]
    public void One_start_with_a_wrong_clock_costs_nothing(int days)
    {
        Begin();
        for (var day = 1; day < 7; day++)
        {
            // One pickup for each letter of the word, whose characters themselves don't matter.
            // Six days of this, each followed by a start on the next day, make the streak of 6 on
            // Saturday, January 9th.
            foreach (var _ in AppManagers.WordHunt.WordHuntInstance.CurrentWord!) AppManagers.WordHunt.WordHuntLetterPickedUp();
            Start(daysLater: 1);
        }
        AppManagers.WordHunt.WordHuntLetterPickedUp();
        AppManagers.SeasonHunt.AddSeasonTokens(30, isPurchase: false);
        AppManagers.SeasonHunt.ClaimTierRewards(AppManagers.SeasonHunt.CurrentSeasonHunt!.Tiers[0], skipConsumables: false);
        // The added character gives one pickup more than the first word has letters: that word is
        // finished, one reward is pending, and the second word has its first letter. Hence "found
        // 1 1 1".
        foreach (var _ in AppManagers.CharacterHunt.GetCharacterSet()[0] + "-") AppManagers.CharacterHunt.CharacterHuntLetterPickedUp();
        var progress = GetProgress();
        Assert.StartsWith("word 6 1, found 1 1 1, season 30 1, welcome 1, month_2027_01 0, ", progress);
        Assert.Contains(" firstDoubleScore firstMagnet", progress); // others depend on the city

        Start(days);
        // The wrong date must show some effect; otherwise the comparison after the way back would
        // prove nothing.
        Assert.NotEqual(progress, GetProgress());
        Start(-days);
        Assert.Equal(progress, GetProgress());
    }

    /// <summary>What was taken while it was wrong isn't given again.</summary>
    [Fact]
    public void Who_began_with_a_wrong_clock_has_a_first_week_all_the_same()
    {
        // The newcomer is created on 2028-01-03, and the next start is on 2027-01-03, before the
        // recorded creation date.
        _clock.Now = _clock.Now.AddDays(365);
        using var newcomer = new Household();
        Begin();
        Start(-365);
        Start(daysLater: 1);
        Assert.Contains("welcome 1, firstDoubleScore firstMagnet", GetProgress());
        // After the second start with the right date, creation is expected to be that day,
        // 2027-01-04, and the gift index is back at 0. The one gift taken earlier still counts, as
        // "welcome 1" above shows.
        Assert.Equal((0, _clock.Now), (AppManagers.Calendars.GetDailyGiftIndex(AppManagers.Calendars.GetActiveCalendar()!), Household.Profile.Identity.CreationDate));
    }

    private void Begin()
    {
        // Set before the start, because the welcome calendar depends on how old the profile is,
        // and the claim below needs an active calendar.
        Household.Profile.Identity.CreationDate = _clock.Now;
        Household.Profile.Tutorial.MarkTutorialAsCompleted(_clock.Now);
        Start(daysLater: 0);
        AppManagers.Calendars.ClaimDailyGift(AppManagers.Calendars.GetActiveCalendar()!, 0, CalendarClaimMethod.Regular);
    }

    private void Start(int daysLater)
    {
        // A negative number goes back in time. The profile follows the clock before anything is
        // refreshed, so that the hunts and calendars work with dates already put right.
        _clock.Now = _clock.Now.AddDays(daysLater);
        Household.Profile.FollowClock(_clock.Now);
        AppManagers.SeasonHunt.ForceRefresh(); // offers ask for it
        DataProcessor.ProcessData();
        AppManagers.WordHunt.Refresh();
        AppManagers.CharacterHunt.Refresh();
        AppManagers.Calendars.ProcessCalendars();
        Household.Profile.Stats.CountNewSession(_clock.Now);
    }

    private static string GetProgress()
    {
        var (profile, season) = (Household.Profile, AppManagers.SeasonHunt.CurrentSeasonHunt!);
        var (words, lost) = (profile.WordHunt, profile.CharacterHunt);
        // Calendars keep the order of their dictionary, while the offers below are sorted by ID,
        // so that their order in the shop can't make two lines differ.
        var calendars = profile.Calendar.CalendarInstances.Values.Select(calendar => $"{calendar.CalendarID} {calendar.TotalRegularRewardsClaimed}, ");
        return $"word {words.CurrentStreak} {words.CurrentLetterIndex}, found {lost.CurrentWordIndex.Value} {lost.CurrentLetterIndex.Value} {lost.PendingCharacterRewards!.Count}, "
            + $"season {season.CurrentTokens} {season.Tiers.Count(tier => tier.IsMainRewardClaimed)}, {string.Concat(calendars)}"
            + string.Join(' ', AppManagers.Shop.GetActivePromotions().Select(offer => offer.ID).Order());
    }
}
