/*
 * Runs the season screens with the game's content at chosen dates and checks what a player would
 * see or receive. Typically a test sets the clock, calls Open to give the season its tokens and
 * queue a view, then lets frames pass until Find sees the wanted prize. The clock has to be set
 * before Open, which processes the data and refreshes the season at once. Claims are read from the
 * season manager, while texts, colours and buttons are read from the widgets themselves.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Run.Display;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Purchase;
using MAVRO.Screens.Season;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.Screens;

public sealed class SeasonScreenTests : IDisposable
{
    private readonly WallClock _clock = new("2027-01-05 12:00", "Europe/Berlin");
    private readonly ShippedScreens _screens = new();

    public void Dispose()
    {
        _screens.Dispose();
        _clock.Dispose();
        // Static, so a look set by one test would otherwise reach the next.
        SeasonLook.Current = static () => default;
        // Comes last because a failed assertion throws, and the clean-up above must have happened
        // by then.
        Assert.Empty(_screens.Failures);
    }

    /// <summary>There is no next rung to show, and the prize that waits is far below.</summary>
    [Theory]
    [InlineData(ViewConfigIds.UiSeasonHuntView)]
    [InlineData(ViewConfigIds.UiWordHuntView)]
    public void Whoever_climbs_beyond_the_last_rung_finds_the_prize_that_waits(string view)
    {
        _clock.Now = WallClock.At("2027-01-17 12:00");
        // Seen stays at 2 although 3000 tokens reach much further, which leaves unlocks for the
        // sequence to play.
        var manager = Open(tokens: 3000, seen: 2, view);
        if (view == ViewConfigIds.UiWordHuntView) // and turns to the season there
        {
            _screens.Run(90);
            _screens.Stage.Root.GetAllBelow<ToggleButton>().Find(static tab => tab.SceneObject.Name == "ToSeason")!.Toggle();
        }
        bool Plays() => _screens.Stage.Root.GetAllBelow<SeasonHuntUnlockTierSequence>() is [{ HasAnimationToPlay: true }];
        _screens.Until(Plays);
        // Waiting for the start first is necessary: before the sequence exists Plays is false too,
        // and this wait alone would end at once.
        _screens.Until(() => !Plays());
        _screens.Run(120);
        Assert.True(manager.CurrentSeasonHunt!.CurrentTier.IsRepeatingTier);
        // Prize 0 was never claimed, so the page has to come back down to it although the player
        // stands on the repeating tier.
        Assert.NotNull(Find(0));
    }

    /// <summary>A touch on a later prize says so, and takes nothing.</summary>
    [Fact]
    public void Prizes_of_the_season_are_taken_from_the_lowest_on()
    {
        var manager = Open(tokens: 45);
        _screens.Until(() => Find(2) != null);
        var taken = new List<int>();
        // Touch 2 comes too early and leaves the count at 0. Touch 0 makes it 1, and touching it
        // again changes nothing. Then 1 and 2 follow in order, giving 2 and 3, and with 45 tokens
        // the touch on 3 adds nothing.
        foreach (var touched in (int[])[2, 0, 0, 1, 2, 3])
        {
            Find(touched)!.OnMainRewardClicked();
            _screens.Run(2);
            taken.Add(manager.CurrentSeasonHunt!.Tiers.Count(tier => tier.IsMainRewardClaimed));
        }
        Assert.Equal([0, 1, 1, 2, 3, 3], taken);
    }

    /// <summary>Once all of today's are reached.</summary>
    [Fact]
    public void Prizes_to_come_name_their_day()
    {
        _clock.Now = WallClock.At("2026-12-28 12:00");
        // English culture and texts are installed before the page is built, since the labels are
        // compared word for word.
        AppManagers.Localization.Install(CultureInfo.GetCultureInfo("en"), new LanguageTables(GameContent.Library).Read("en")!);
        Open(tokens: 40);
        _screens.Until(() => Find(0) != null);
        // Find knows just the widgets present on the page, so the list is moved to bring tiers 3
        // to 5 in together. The wait before it ensures that the panel exists.
        _screens.Stage.Root.GetAllBelow<SeasonHuntPanel>()[0].ScrollToTier(4, immediate: true);
        _screens.Until(() => Find(5) != null);
        string When(int tier) => Find(tier)!.SceneObject.GetAllBelow<Label>().Find(static label => label.SceneObject.Name == "When")!.Text;
        // Seen from December 28, tiers 3 and 4 open on the 29th and read "tomorrow"; tier 5 is two
        // days away and gets its date.
        Assert.Equal(["tomorrow", "tomorrow", "December 30"], Array.ConvertAll([3, 4, 5], When));
    }

    /// <summary>Tokens beyond those of today count tomorrow.</summary>
    [Fact]
    public void The_way_to_a_prize_gets_no_fuller_than_full()
    {
        _clock.Now = WallClock.At("2026-12-28 12:00");
        Open(tokens: 75);
        var home = GameContent.Library.Get<SceneObject>("menus/season/home_hunts").Copy();
        var run = GameContent.Library.Get<SceneObject>("menus/season/found_tokens").Copy();
        _screens.Run(2);
        // The display used in a run is told to refresh, while the home one has to fill itself
        // within the two frames.
        run.GetBelow<SeasonTokenDisplayWidget>()!.UpdateSeasonHuntDisplay(isPickup: false);
        // 75 tokens are held, yet both must stop at 20/20 instead of counting past the goal.
        Assert.All([home, run], static shown => Assert.Contains(shown.GetAllBelow<Label>(true), static label => label.Text == "20/20"));
        _screens.Settle();
    }

    [Fact]
    public void Each_season_has_colours_and_a_coin_of_its_own()
    {
        var settings = new SceneObject("Settings").Add<SystemDataContainer>();
        // Copied below the settings object before InitializeData receives it, so the visuals are
        // in place when the system reads them.
        GameContent.Library.Get<SceneObject>("menus/visuals").Copy(settings.SceneObject);
        var visuals = new SharedUIItemVisualsSystem();
        visuals.InitializeData(settings);
        var system = SystemProvider.Instance.Register(visuals);
        visuals.Setup();
        _clock.Now = WallClock.At("2027-02-09 12:00"); // not the one whose colours the templates have
        // Evaluated on each call, so it can be set before Open creates the season; until there is
        // one it yields null.
        SeasonLook.Current = static () => (null, AppManagers.SeasonHunt.CurrentSeasonHunt?.Data?.CurrencyVisualsId, null);
        var season = Open(tokens: 45).CurrentSeasonHunt!.Data!;
        _screens.Until(() => Find(0) != null);
        Assert.Contains(Find(0)!.SceneObject.GetAllBelow<Image>(), part => part.SceneObject.Name == "Way" && part.Color == Color.Parse(season.UIColors[2], null));
        _screens.Until(() => visuals.GetCurrencyIcon(CurrencyType.EventCoins)?.Name == season.CurrencyVisualsId);
        _screens.Until(() => visuals.GetCurrencyPackIcon(CurrencyType.EventCoins, 60) != null);
        GameDataManager.Instance.NotifyGameDataProcessed(); // as at midnight: pages are built anew in this very frame
        // No frame runs after the notification, so an icon that had to be loaded again would be
        // missing here.
        Assert.NotNull(visuals.GetCurrencyPackIcon(CurrencyType.EventCoins, 60));
        SystemProvider.Instance.Unregister(system);
        _screens.Settle();
    }

    /// <summary>Neither for coins nor for money.</summary>
    [Fact]
    public void Nobody_sells_what_the_season_gives()
    {
        DataProcessor.ProcessData();
        AppManagers.SeasonHunt.ForceRefresh();
        var person = GameContent.Library.Get<SceneObject>("menus/prizes/offer_person").Copy();
        bool IsSold(string product)
        {
            // Both products go through the same widget, so a button left over from "nessa" would
            // make "sorrel" look sold.
            person.GetBelow<OfferPersonWidget>()!.SetData(GameDataManager.Instance.Products!.GetProduct(product)!, eventMultiplier: 0, onPurchased: () => { }, new(person));
            return person.GetAllBelow<PriceDisplay>().Exists(price => price.SceneObject.Name == "PurchaseButton");
        }
        Assert.Equal([true, false], [IsSold("nessa"), IsSold("sorrel")]);
        _screens.Settle();
    }

    /// <param name="seen">How many prizes the player has been shown. None given: all.</param>
    private static SeasonHuntManager Open(int tokens, int? seen = null, string view = ViewConfigIds.UiSeasonHuntView)
    {
        DataProcessor.ProcessData();
        var manager = AppManagers.SeasonHunt;
        manager.ForceRefresh();
        manager.NewSeasonHuntPopupShown();
        manager.SeasonTokenPickedUp(tokens);
        // Without a given number this uses the tier index reached after the tokens were added, so
        // no unlock remains to be shown. It must therefore follow SeasonTokenPickedUp.
        manager.MarkUnlockedSeasonTierAsSeen(seen ?? manager.CurrentSeasonHunt!.CurrentTierIndex);
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
        // The view is merely queued, and UIManager is reached after the root was copied. Callers
        // have to run frames before they look for widgets.
        UIManager.Instance!.NavigationManager.QueueNavigation(view, null);
        return manager;
    }

    /// <summary>
    /// Tiers count from 0. Null means that no widget shows this tier at the moment, which the waits
    /// above rely on; a widget without a tier never matches.
    /// </summary>
    private SeasonHuntTierWidget? Find(int tier) => _screens.Stage.Root.GetAllBelow<SeasonHuntTierWidget>().Find(widget => widget.Tier?.TierIndex == tier);
}
