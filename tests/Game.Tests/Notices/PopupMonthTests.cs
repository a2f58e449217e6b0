/*
 * Writes down which popups a new player gets over thirty evenings and compares the first week word
 * for word. In each run the first-time popups from the content library have their turn before the
 * manager's placements, and both go into one list of time, day and text. Read and Answer stand for
 * the player: they change the profile and the managers, on which the later choices rest. The
 * remaining tests take single rules by themselves, such as gifts left lying, trial characters and
 * popups asked for by a link.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Game.Tests.Ads;
using MAVRO.Game.Tests.Challenges;
using MAVRO.Game.Tests.Economy;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Notices.Popups;
using MAVRO.Profile;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;

namespace MAVRO.Game.Tests.Notices;

/// <summary>Popups that open by themselves.</summary>
public sealed class PopupMonthTests : IDisposable
{
    private readonly WallClock _clock = new("2027-03-01 18:00", "Europe/Berlin");
    private readonly Household _household = new();
    private readonly AdStage _ads = new();

    /// <summary>
    /// The order counts: the tests take the first of these that is due.
    /// </summary>
    private static readonly string[] _firstPopups = ["boards", "missions", "tin", "festival_coins"];

    private static PopupManager Popups => AppManagers.Popups;
    private static ProfileModel Profile => Household.Profile;

    public void Dispose()
    {
        _clock.Dispose();
        _ads.Dispose();
        _household.Dispose();
    }

    /// <summary>What opens by itself for somebody new, who runs twelve times every evening and takes what comes: run, and popup.</summary>
    [Fact]
    public void The_first_month_brings_the_popups_that_it_should()
    {
        Popups.Initialize();
        AppManagers.Calendars.Initialize();
        // The assignment also yields its value, so the player is created and finishes the tutorial
        // at the same moment.
        Profile.Tutorial.SkipTutorialOverride(Profile.Identity.CreationDate = _clock.Now);
        AppManagers.Calendars.ClearActivations(); // somebody older had others
        var opened = new List<(DateTime Time, int Day, string Popup)>();
        var firsts = Array.ConvertAll(_firstPopups, name => GameContent.Library.Get<FTUEPopupItem>("menus/first/" + name));
        for (var day = 1; day <= 30; day++)
        {
            ChallengeTests.Start();
            DataProcessor.ProcessData();
            AppManagers.SeasonHunt.ForceRefresh();
            Profile.Stats.TryToCountNewDay(_clock.Now);
            // Sets count from 0, so day 1 plays set 0 and day 30 set 29. The multiplier is worked
            // out again after the change, as it rests on the set.
            Profile.Missions.CurrentMissionSet = day - 1; // a round at the end of each evening
            AppManagers.ScoreMultiplier.RecalculateMissionMultiplier();
            for (var run = 1; run <= 12; run++)
            {
                Profile.Stats.AddTotalRuns(1);
                _clock.Now = _clock.Now.AddMinutes(3);
                // These popups do not come through the manager's placements, so NotePopup tells it
                // about them. They keep no distance from the others: on day 1 hoverboards comes in
                // run 2 and the calendar three minutes later in run 3.
                if (!Popups.HasOpenedSinceRun && Array.Find(firsts, popup => popup.ShouldShow()) is { } first)
                {
                    Popups.NotePopup();
                    Read(first);
                    // The empty time marks a first-time popup, so that the check of the gaps can
                    // leave it out.
                    opened.Add((default, day, $"{run} {first.ID}"));
                }
                foreach (var placement in (PopupPlacement[])[PopupPlacement.EndRun, PopupPlacement.Pre, PopupPlacement.Post])
                {
                    // A run that has had its popup skips the placements that are left.
                    if (Popups.HasOpenedSinceRun) continue;
                    var popups = Popups.GetEligiblePopups(placement);
                    // The type has to be read before the opening, which returns only whether it
                    // succeeded.
                    var type = popups.GetPopupTypes().FirstOrDefault();
                    if (!popups.TryOpenFirstOfPlacement(placement)) continue;
                    // Building the text also answers the popup, since Answer changes the state and
                    // returns the rest of the name. Run 3 with the welcome calendar gives "3
                    // Calendar welcome".
                    opened.Add((_clock.Now, day, $"{run} {type}{Answer(type)}"));
                }
            }
            _clock.Now = _clock.Now.Date.AddDays(1).AddHours(18);
        }
        // One string for each of the first seven days. Runs 1 and 8 recur because they fall at
        // 18:03 and 18:24, the first moment that is 20 minutes later. Run 3 of day 2 is the
        // fifteenth run in all, which is when festivalCoins is due.
        Assert.Equal(
        [
            "2 hoverboards, 3 Calendar welcome, 5 missions, 9 tokenBox", "1 Calendar welcome, 3 festivalCoins, 8 Rewarded_OfflineEarnings",
            "1 Calendar welcome, 8 ChallengeStarted", "1 Rewarded_TryItem, 8 Calendar welcome",
            "1 SeasonStarted, 8 Calendar welcome", "1 Calendar welcome, 8 Rewarded_SurpriseGift", "1 Calendar welcome, 8 Rewarded_OfflineEarnings"
        ], opened.Where(popup => popup.Day <= 7).GroupBy(popup => popup.Day, popup => popup.Popup).Select(day => string.Join(", ", day)));
        // Find returns the first entry of that day, so the calendar of the month has to open the
        // evening once the welcome calendar is over.
        Assert.Equal("1 Calendar month_2027_03", opened.Find(popup => popup.Day == 8).Popup);
        // After two weeks no new kind may turn up: what is left after taking away the kinds of
        // days 1 to 14 must be empty.
        Assert.Empty(opened.Where(popup => popup.Day > 14).Select(Kind).Except(opened.Where(popup => popup.Day <= 14).Select(Kind)));
        var planned = opened.FindAll(popup => popup.Time != default); // what explains something waits for nobody
        Assert.All(planned.Zip(planned.Skip(1)), pair => Assert.True(pair.Second.Time - pair.First.Time >= TimeSpan.FromMinutes(20)));

        // The second word is the kind, so "1 Calendar welcome" and "1 Calendar month_2027_03" are
        // both Calendar.
        static string Kind((DateTime Time, int Day, string Popup) popup) => popup.Popup.Split(' ')[1];
    }

    /// <summary>The screen after a run waits for it.</summary>
    [Theory, InlineData("ftue_hoverboards"), InlineData("ftue_missions"), InlineData("ftue_token_box"), InlineData("tutorial_event_coins")]
    public void A_first_popup_tells_when_it_closes(string popup) => Assert.IsAssignableFrom<InfoSlice>(GameContent.Library.Get<ViewConfig>($"views/ui_{popup}_view").Slice);

    /// <summary>A gift that nobody takes comes again, but leaves the others their turn.</summary>
    [Theory, InlineData(true, new[] { 2, 5, 9, 15 }), InlineData(false, new[] { 2, 5, 9, 15, 22, 42 })]
    public void New_players_are_told_one_thing_after_a_run(bool takesGifts, int[] expected)
    {
        // Both cases agree up to run 15. If gifts are left, popups come again in runs 22 and 42,
        // and then no more up to run 50.
        var (popups, told) = (Array.ConvertAll(_firstPopups, name => GameContent.Library.Get<FTUEPopupItem>("menus/first/" + name)), new List<int>());
        for (var run = 1; run <= 50; run++)
        {
            Profile.Stats.AddTotalRuns(1);
            if (Array.Find(popups, popup => popup.ShouldShow()) is not { } due) continue;
            told.Add(run);
            if (takesGifts) Read(due);
            else due.MarkAsSeen();
        }
        Assert.Equal(expected, told);
    }

    /// <summary>
    /// Two records are needed: being seen alone lets a popup with a gift return, as the case
    /// without taken gifts shows.
    /// </summary>
    private static void Read(FTUEPopupItem popup)
    {
        popup.MarkAsSeen();
        Profile.UISeen.AddFTUEPopup(popup.ID); // its gift was taken
    }

    /// <summary>Whoever was lent for a run may be kept, unless the player got them in another way.</summary>
    [Fact]
    public void Who_was_tried_is_offered_once()
    {
        Popups.Initialize();
        var model = Profile.RewardedPopups;
        // Bram is owned before the offer is checked, so it rests on petra alone and falls away
        // once she is added, too.
        AppManagers.Characters.AddCharacter(CharacterOutfitIdentifier.DefaultFromCharacter("bram"), RewardOrigin.Default);
        (model.LastTriedPopupIndex, model.TryItemPopupStates["tryCourier"]) = (0, new() { ShouldOfferPurchase = true, LastOfferedProducts = ["petra", "bram"] });
        Assert.True(Popups.Validate(PopupPlacement.EndRun, PopupType.BuyTrialItems));
        AppManagers.Characters.AddCharacter(CharacterOutfitIdentifier.DefaultFromCharacter("petra"), RewardOrigin.Default);
        Assert.False(Popups.Validate(PopupPlacement.EndRun, PopupType.BuyTrialItems));
        // Validate has to cope with an index that points at nothing: it refuses and resets the
        // index to -1.
        model.LastTriedPopupIndex = 9; // the game data has fewer by now
        Assert.False(Popups.Validate(PopupPlacement.EndRun, PopupType.BuyTrialItems));
        Assert.Equal(-1, model.LastTriedPopupIndex);
    }

    [Fact]
    public void A_link_asks_for_a_popup_once()
    {
        Popups.Initialize();
        // Name and parameter are divided by colons. Case does not matter in the name, and the
        // parameter ends before the next colon.
        AppCore.Instance.UserAttribution.FakeTrigger(new Dictionary<string, string> { [PopupManager.ExternalPopupRequestAttributionKey] = "Calendar_View:gone:more" });
        Assert.Equal((true, "gone"), (Popups.HasExternalPopupRequest("calendar_view"), Popups.GetExternalPopupRequest("calendar_view")));
        var popups = Popups.GetEligiblePopups(PopupPlacement.Pre);
        Assert.Equal(PopupType.External_Request_Calendar, popups.GetPopupTypes().First());
        Assert.True(popups.TryOpenFirstOfPlacement(PopupPlacement.Pre));
        Assert.False(Popups.HasAnyExternalPopupRequests);

        // One minute is well within the quiet time after the calendar, so the placement offers
        // nothing, not even what was requested.
        _clock.Now = _clock.Now.AddMinutes(1);
        Popups.AddOrReplaceExternalPopupRequest("mailbox_view", null);
        Assert.Empty(Popups.GetEligiblePopups(PopupPlacement.Pre).GetPopupTypes()); // a popup has only just come
        // A request opened in this way does not wait for the quiet time to end, and it is used up
        // as well.
        Assert.True(Popups.TryOpenRequested());
        Assert.False(Popups.HasAnyExternalPopupRequests);
    }

    /// <returns>Which one of its kind it was.</returns>
    private static string Answer(PopupType type)
    {
        // A guarded case that finds no challenge or no calendar falls through to the default, so
        // nothing changes and the name gets no addition.
        switch (type)
        {
            case PopupType.SeasonStarted: AppManagers.SeasonHunt.FlagFeaturedCityPopupAsShown(); return "";
            case PopupType.Rewarded_OfflineEarnings: Profile.RewardedPopups.ResetOfflineEarningsDate(AppCore.Time.ClientTime); return "";
            case PopupType.ChallengeStarted when AppManagers.Challenges.GetNextChallengeToShow() is { } line:
                AppManagers.Challenges.MarkChallengeFTUEAsSeen(line);
                return ""; // whichever of those that begin
            case PopupType.Calendar when AppManagers.Calendars.GetActiveCalendar() is { } calendar:
                // Claims all open days at once, so the calendar has nothing left to hand out that
                // evening.
                foreach (var day in AppManagers.Calendars.GetUnclaimedDailyRewards(calendar)) calendar.SetRegularRewardStatus(day.Index, CalendarRewardStatus.Claimed);
                // The leading space divides the ID from the type, and Kind relies on that when it
                // splits the text.
                return " " + calendar.CalendarID;
            default: return "";
        }
    }
}
