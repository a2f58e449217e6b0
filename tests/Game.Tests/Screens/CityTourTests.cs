/*
 * Plays through the city tour with the shipped screens, on a clock that stands at noon of a fixed
 * day. The constructor rebuilds the challenges for that day, starts them, copies the interface
 * root and queues the tour. Tests then reach a card through GetCard, which waits until the tour is
 * complete and can be touched, and compare button names, views or access states. Challenges,
 * profile and multiplier are shared through the managers, so Dispose has to put them back for the
 * next test.
 */
using MAVRO.App;
using MAVRO.Challenges;
using MAVRO.Content;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Game.Tests.Challenges;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Screens;
using MAVRO.Screens.Challenges;
using MAVRO.Screens.CityTour;
using MAVRO.Screens.Collection;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.Screens;

public sealed class CityTourTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the clock is already set when the screens are
    /// made.
    /// </summary>
    private readonly WallClock _clock = new("2026-12-29 12:00");
    private readonly ShippedScreens _screens = new();

    public CityTourTests()
    {
        AppManagers.ScoreMultiplier.MissionSetMultiplier = 12;
        Household.Profile.Wallet.AddCurrency(CurrencyType.Tickets, 2, RewardOrigin.Default);
        // Emptied before ProcessData, so that the lines are built for the day on the test's clock
        // and none is left from another test.
        AppManagers.Challenges.ChallengeInstances.Clear();
        DataProcessor.ProcessData();
        AppManagers.SeasonHunt.ForceRefresh();
        ChallengeTests.Start();
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
        UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiCityTourView, null);
    }

    /// <summary>
    /// The check for failures comes last: if it threw earlier, the multiplier, the profile and the
    /// clock would stay changed for the tests that follow.
    /// </summary>
    public void Dispose()
    {
        _screens.Dispose();
        AppManagers.ScoreMultiplier.RecalculateMissionMultiplier();
        AppManagers.Profiles.SetActiveProfile(new());
        _clock.Dispose();
        Assert.Empty(_screens.Failures);
    }

    /// <summary>The season's line comes first, then that of the harbour and the post of the day.</summary>
    private CityTourEventWidget GetCard(int place)
    {
        // Searches the tree anew at each call, since cards may be replaced while the test waits.
        // Touches could still be swallowed while the blocker is up, so three cards alone aren't
        // enough.
        List<CityTourEventWidget> Find() => _screens.Stage.Root.GetAllBelow<CityTourEventWidget>();
        _screens.Until(() => Find().Count == 3 && !InteractionBlocker.IsBlocking);
        return Find()[place];
    }

    /// <summary>
    /// Names the visible buttons in the order of the tree, joined by spaces, so a card with nothing
    /// to press gives an empty string. ViewButton is left out and has no place in the expected
    /// texts.
    /// </summary>
    private static string Buttons(CityTourEventWidget card)
    {
        var shown = card.SceneObject.GetAllBelow<MAVROButton>().FindAll(button => button.SceneObject.ActiveInHierarchy);
        return string.Join(' ', shown.Select(button => button.SceneObject.Name).Where(name => name != "ViewButton"));
    }

    /// <summary>
    /// Returns once the crew popup is the current view and navigation rests, so callers can look
    /// into the popup straight away.
    /// </summary>
    private void AskForCourier()
    {
        GetCard(1).SceneObject.GetAllBelow<MAVROButton>().Find(button => button.SceneObject.Name == "FreeTravelButton")!.FakeClick();
        _screens.Until(() => UIManager.Instance!.NavigationManager is { IsReadyForNavigation: true, CurrentViewId: ViewConfigIds.UiSelectCrewPopupView });
    }

    [Fact]
    public void One_ticket_opens_a_line_however_often_it_is_touched()
    {
        var line = AppManagers.Challenges.GetActiveMainChallenges().Find(static line => line.ParticipationCost is { IsFreeAccess: false })!;
        // One ticket more than the price. With a price of 1 the purse holds 2, and a second
        // payment would leave 0 instead of the 1 expected below.
        Household.Profile.Wallet.SetCurrency(CurrencyType.Tickets, line.ParticipationCost!.Cost!.Value + 1);
        var card = GetCard(2);
        Assert.Equal("PurchaseButton", Buttons(card));
        var button = card.SceneObject.GetAllBelow<MAVROButton>().Find(button => button.SceneObject.Name == "PurchaseButton")!;
        // No frame runs between the three touches, so the screen gets no time to exchange the
        // button.
        for (var i = 0; i < 3; i++) button.FakeClick();
        Assert.Equal((1, "TravelButton"), (Household.Profile.Wallet.GetCurrency(CurrencyType.Tickets), Buttons(card)));
    }

    [Fact]
    public void An_old_letter_about_a_line_leads_to_those_of_today()
    {
        GetCard(0);
        // No line has this id, so the shortcut has to end at a page whose main button leads on.
        GameShortcut.Open(ShortcutLocation.ChallengePopup, "longGone");
        _screens.Until(() => _screens.Stage.Root.GetAllBelow<MAVROButton>().Exists(button => button is { IsMain: true, SceneObject: { Name: "Way", ActiveInHierarchy: true } }));
    }

    /// <summary>Not the popup on it, in which a film may still have to pay.</summary>
    [Fact]
    public void A_line_of_yesterday_goes_once_nothing_lies_on_it()
    {
        foreach (var line in AppManagers.Challenges.ChallengeInstances.Values) AppManagers.Challenges.MarkChallengeFTUEAsSeen(line); // or its rules open first
        GetCard(2).Open();
        var navigation = UIManager.Instance!.NavigationManager;
        void Reach(string view) => _screens.Until(() => navigation.IsReadyForNavigation && navigation.CurrentViewId == view);
        Reach(ViewConfigIds.UiGenericChallengePopupView);
        navigation.QueueNavigation(ViewConfigIds.UiChallengeInfoPopupView, null);
        Reach(ViewConfigIds.UiChallengeInfoPopupView);
        // Processes the data again while the info popup lies over the line's own popup. After 60
        // frames the upper one must still be there, and going back from it must lead to the tour,
        // past the popup between them.
        DataProcessor.ProcessData();
        _screens.Run(60);
        Assert.Equal(ViewConfigIds.UiChallengeInfoPopupView, navigation.CurrentViewId);
        navigation.GoBack();
        Reach(ViewConfigIds.UiCityTourView);
        _screens.Settle();
    }

    /// <summary>Results that had gone would never begin the next run.</summary>
    [Fact]
    public void Whoever_asks_for_a_courier_is_still_there_for_the_answer()
    {
        AskForCourier();
        _screens.Run(3);
        // GetCard succeeds only if the tour's three cards still exist, although the crew popup was
        // opened over them.
        GetCard(1);
    }

    /// <summary>Or Enter would pay to end the rest.</summary>
    [Fact]
    public void Whoever_rests_makes_way_for_who_may_run()
    {
        var line = AppManagers.Challenges.GetChallenge("longLine")!;
        var crew = line.Requirements!.GetRequiredCharacters()!;
        // The first of the required crew has to rest, so the grid should highlight the second.
        Household.Profile.Challenge.PutItemOnCooldown(line, RequirementType.SelectedCharacter, crew[0], _clock.Now);
        AskForCourier();
        Assert.Equal(crew[1], _screens.Stage.Root.GetAllBelow<CharacterGrid>().Single().GetHighlightedItem()!.ID);
    }

    /// <summary>Or keys would go on among its rows, behind the sheet that covers them. The next stage comes by itself, at whatever hour.</summary>
    [Fact]
    public void A_stage_that_is_done_makes_way_for_the_next()
    {
        var line = AppManagers.Challenges.GetChallenge("longLine")!;
        // The first offset, 37, is a day of 24 hours and 13 more. The clock stands at noon, so the
        // hour added further down is just what opens the next stage.
        line.GroupRewardUnlockOffset = [37, 48, 120]; // at one o'clock
        line.Requirements!.Progress = null; // there is no city here
        ChallengeTests.Count(line, 9_000_000);
        AppManagers.Challenges.MarkChallengeFTUEAsSeen(line);
        ScreenShortcuts.Register();
        GetCard(1).Open();
        List<MAVROButton> Prizes() => _screens.Stage.Root.GetAllBelow<MAVROButton>().FindAll(button => button.SceneObject.Name == "Claim");
        // Counts down with the prizes left: two buttons, then one. A claimed one leaves the list,
        // so index 0 is the next to take.
        for (var waiting = 2; waiting > 0; waiting--)
        {
            _screens.Until(() => Prizes().Count == waiting && !InteractionBlocker.IsBlocking);
            Prizes()[0].FakeClick();
        }
        _screens.Run(3);
        // A closed stage shows no tier rows at all. After the hour has passed both rows of the
        // next stage appear without a touch or a new navigation.
        Assert.Equal((AccessState.Gated, 0), (AppManagers.Challenges.Access.GetAccessState(line), _screens.Stage.Root.GetAllBelow<DailyChallengeTierWidget>().Count));

        _clock.Now = _clock.Now.AddHours(1);
        _screens.Run(3);
        Assert.Equal((AccessState.FreeAccess, 2), (AppManagers.Challenges.Access.GetAccessState(line), _screens.Stage.Root.GetAllBelow<DailyChallengeTierWidget>().Count));
    }

    [Fact]
    public void The_coin_sack_takes_the_place_of_a_post_that_is_done()
    {
        var post = AppManagers.Challenges.GetChallenge("dailyChallenge")!;
        // Goes through GetCard again, so three cards have to be there even after the post is done.
        // The slash tells the progress from other labels of the same name.
        string Progress() => GetCard(0).SceneObject.GetAllBelow<Label>().Find(label => label.SceneObject.Name == "Words" && label.Text.Contains('/'))!.Text;
        ChallengeTests.Count(post, 9_000_000);
        AppManagers.Challenges.GetFreeClaimableRewards(post);
        Assert.Equal("0 / 100", Progress());
    }

    [Fact]
    public void The_long_line_leads_from_stage_to_stage()
    {
        var (card, line, seen) = (GetCard(1), AppManagers.Challenges.GetChallenge("longLine")!, new List<string>());
        line.Requirements!.Progress = null; // no city is loaded
        // Three readings a stage: before the run, with the goal reached, and after the claim. They
        // fill one row of the expected list.
        for (var stage = 0; stage < 3; stage++)
        {
            seen.Add(Buttons(card));
            ChallengeTests.Count(line, 9_000_000);
            seen.Add(Buttons(card));
            AppManagers.Challenges.GetClaimAllRewards(line);
            seen.Add(Buttons(card));
            // Only the third stage needs a later day. The reading just above was taken before the
            // clock moved, which is why the second row ends with an empty string.
            if (stage == 1) _clock.Now = _clock.Now.AddDays(1);
            AppManagers.Challenges.OnChallengeUpdated.Raise("longLine", default); // as the clock on the card does
        }
        Assert.Equal([
            "FreeTravelButton", "ClaimButton DisabledButton", "FreeTravelButton", // the second has opened by then
            "FreeTravelButton", "ClaimButton DisabledButton", "",
            "FreeTravelButton", "ClaimButton DisabledButton", "FreeTravelButton"], seen);
        Assert.True(line.IsCompleteAndClaimed());
    }
}
