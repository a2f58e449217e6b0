/*
 * Plays the popups of a new player, here called letters, against a clock that the tests move by
 * hand, and checks what opens, when, and how far apart. The month test counts runs in the profile,
 * asks the shared Popups manager for each placement in turn, and lets Answer change the profile as
 * a player would by dealing with the letter. The other tests set up the profile or a link
 * themselves and then question the manager or the first-time letters from the content library.
 * Where the manager is used, Initialize comes first.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Game.Tests.Ads;
using MAVRO.Game.Tests.Economy;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Notices.Popups;
using MAVRO.Profile;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;

namespace MAVRO.Game.Tests.Notices;

/// <summary>Letters that open by themselves.</summary>
public sealed class LetterTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so clock, household and adverts start afresh
    /// and Dispose ends them after it.
    /// </summary>
    private readonly WallClock _clock = new("2027-03-01 18:00", "Europe/Berlin");
    private readonly Household _household = new();
    private readonly AdStage _ads = new();

    private static PopupManager Popups => AppManagers.Popups;
    private static ProfileModel Profile => Household.Profile;

    public void Dispose()
    {
        _clock.Dispose();
        _ads.Dispose();
        _household.Dispose();
    }

    /// <summary>Twelve runs every evening, by somebody who takes what comes.</summary>
    [Fact]
    public void A_month_of_letters_never_begs()
    {
        Popups.Initialize();
        AppManagers.Calendars.Initialize();
        AppManagers.SeasonHunt.ForceRefresh();
        Profile.Tutorial.SkipTutorialOverride(_clock.Now);
        var (opened, firsts) = (new List<(DateTime Time, int Day)>(), new Dictionary<PopupType, (int Day, int Run)>());
        for (var day = 1; day <= 30; day++)
        {
            DataProcessor.ProcessData();
            AppManagers.SeasonHunt.ForceRefresh();
            Profile.Stats.TryToCountNewDay(_clock.Now);
            for (var run = 1; run <= 12; run++)
            {
                Profile.Stats.AddTotalRuns(1);
                // Three minutes a run put the twelve runs between 18:03 and 18:36, so with a gap
                // of 20 minutes an evening has room for two letters at most.
                _clock.Now = _clock.Now.AddMinutes(3);
                foreach (var placement in (PopupPlacement[])[PopupPlacement.EndRun, PopupPlacement.Pre, PopupPlacement.Post])
                {
                    // The type is read before the opening, as the opening call returns only
                    // whether it worked. A letter that has already opened in this run ends the
                    // condition at its first part, so later placements are not even asked.
                    if (Popups.HasOpenedSinceRun || Popups.GetEligiblePopups(placement) is var letters && letters.GetPopupTypes().FirstOrDefault() is var type && !letters.TryOpenFirstOfPlacement(placement)) continue;
                    opened.Add((_clock.Now, day));
                    // TryAdd leaves an existing entry alone, so the first day and run of a type
                    // stay.
                    firsts.TryAdd(type, (day, run));
                    Answer(type);
                }
            }
            // Counting from midnight brings every evening back to 18:00, however many minutes the
            // runs took.
            _clock.Now = _clock.Now.Date.AddDays(1).AddHours(18);
        }
        // Zipping the list with itself shifted by one compares neighbours, across evenings too.
        Assert.All(opened.Zip(opened.Skip(1)), pair => Assert.True(pair.Second.Time - pair.First.Time >= TimeSpan.FromMinutes(20)));
        Assert.InRange(opened.DistinctBy(letter => letter.Day).Count(), 25, 30);
        // Run 3 is 18:09 and run 12 is 18:36, 27 minutes apart, so both fit into the first
        // evening.
        Assert.Equal(((1, 3), (1, 12)), (firsts[PopupType.Calendar], firsts[PopupType.SeasonStarted]));
        // A type may come up to a week after its day, such as day 12 to 19 for
        // Rewarded_TimedRiches. One that never opened has no entry, and the lookup throws.
        foreach (var (type, day) in (Dictionary<PopupType, int>)new() { [PopupType.Promotions] = 2, [PopupType.Rewarded_OfflineEarnings] = 3, [PopupType.Rewarded_TryItem] = 4, [PopupType.Rewarded_TimedRiches] = 12 }) Assert.InRange(firsts[type].Day, day, day + 7);
        Assert.DoesNotContain(PopupType.RateUs, firsts.Keys);
    }

    /// <summary>The screen after a run waits for it.</summary>
    [Theory, InlineData("ftue_hoverboards"), InlineData("ftue_missions"), InlineData("ftue_token_box"), InlineData("tutorial_event_coins")]
    public void A_first_letter_tells_when_it_closes(string letter) => Assert.IsAssignableFrom<InfoSlice>(GameContent.Library.Get<ViewConfig>($"views/ui_{letter}_view").Slice);

    [Fact]
    public void New_players_are_told_one_thing_after_a_run()
    {
        var (letters, told) = (Array.ConvertAll(["boards", "missions", "tin", "festival_coins"], name => GameContent.Library.Get<FTUEPopupItem>("menus/first/" + name)), new List<int>());
        for (var run = 1; run <= 20; run++)
        {
            Profile.Stats.AddTotalRuns(1);
            // Array.Find takes the first letter that is due, so the order of the names decides
            // when several are, and a run tells one thing at most.
            if (Array.Find(letters, letter => letter.ShouldShow()) is not { } due) continue;
            told.Add(run);
            due.MarkAsSeen();
        }
        Assert.Equal([2, 5, 9, 15], told);
    }

    /// <summary>Whoever was lent for a run may be kept, unless the player got them in another way.</summary>
    [Fact]
    public void Who_was_tried_is_offered_once()
    {
        Popups.Initialize();
        var model = Profile.RewardedPopups;
        // Of the two on offer, bram is now owned and petra is not, so one is left and the offer
        // still stands.
        AppManagers.Characters.AddCharacter(CharacterOutfitIdentifier.DefaultFromCharacter("bram"), RewardOrigin.Default);
        (model.LastTriedPopupIndex, model.TryItemPopupStates["tryCourier"]) = (0, new() { ShouldOfferPurchase = true, LastOfferedProducts = ["petra", "bram"] });
        Assert.True(Popups.Validate(PopupPlacement.EndRun, PopupType.BuyTrialItems));
        AppManagers.Characters.AddCharacter(CharacterOutfitIdentifier.DefaultFromCharacter("petra"), RewardOrigin.Default);
        Assert.False(Popups.Validate(PopupPlacement.EndRun, PopupType.BuyTrialItems));
        // An index past the end must not throw: Validate refuses and sets it back to -1, as the
        // last line checks.
        model.LastTriedPopupIndex = 9; // the game data has fewer by now
        Assert.False(Popups.Validate(PopupPlacement.EndRun, PopupType.BuyTrialItems));
        Assert.Equal(-1, model.LastTriedPopupIndex);
    }

    [Fact]
    public void A_link_asks_for_a_letter_once()
    {
        Popups.Initialize();
        // The request is split at the colons: the view's name is matched without regard to case,
        // "gone" is its parameter, and "more" is left out of it.
        AppCore.Instance.UserAttribution.FakeTrigger(new Dictionary<string, string> { [PopupManager.ExternalPopupRequestAttributionKey] = "Calendar_View:gone:more" });
        Assert.Equal((true, "gone"), (Popups.HasExternalPopupRequest("calendar_view"), Popups.GetExternalPopupRequest("calendar_view")));
        var letters = Popups.GetEligiblePopups(PopupPlacement.Pre);
        Assert.Equal(PopupType.External_Request_Calendar, letters.GetPopupTypes().First());
        // Opening the letter uses up the request, which is why none is left afterwards.
        Assert.True(letters.TryOpenFirstOfPlacement(PopupPlacement.Pre));
        Assert.False(Popups.HasAnyExternalPopupRequests);
    }

    /// <summary>
    /// Records in the profile or the managers that the letter was dealt with. Types without a
    /// branch change nothing, nor does a Calendar letter when no calendar is active.
    /// </summary>
    private static void Answer(PopupType type)
    {
        if (type == PopupType.SeasonStarted) AppManagers.SeasonHunt.FlagFeaturedCityPopupAsShown();
        else if (type == PopupType.Rewarded_OfflineEarnings) Profile.RewardedPopups.ResetOfflineEarningsDate(AppCore.Time.ClientTime);
        else if (type == PopupType.Calendar && AppManagers.Calendars.GetActiveCalendar() is { } calendar)
            foreach (var day in AppManagers.Calendars.GetUnclaimedDailyRewards(calendar)) calendar.SetRegularRewardStatus(day.Index, CalendarRewardStatus.Claimed);
    }
}
