/*
 * Follows prizes from the moment they are won until the player stands before the empty view again,
 * along with the popups, letters and counters around them. The constructor registers the visuals
 * and reward systems, copies the interface root and waits for the first view, so tests start from
 * UiEmptyView. They queue a prize or a view, wait with Until for Shown or ShownAmount, and move on
 * with Tap or Press. Wallet, managers and event hub are shared, so what a test adds to them must
 * be taken back or cleared.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Challenges;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Device;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Game.Tests.Challenges;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.LiveEvents.Calendars;
using MAVRO.LiveEvents.MailBox;
using MAVRO.Presentation.Menus;
using MAVRO.Screens;
using MAVRO.Screens.Calendar;
using MAVRO.Screens.Collection;
using MAVRO.Screens.FlyingSprites;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Mailbox;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Popups;
using MAVRO.Screens.Purchase;
using MAVRO.Screens.Rewards;
using MAVRO.Screens.Settings;
using MAVRO.Screens.Shop.Multipliers;
using MAVRO.Screens.TopBar;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Game.Tests.Screens;

public sealed class PrizeTests : IDisposable
{
    private readonly ShippedScreens _screens = new();
    private readonly SharedUIItemVisualsSystem _visuals = new();
    private readonly SharedRewardViewSystem _rewards = new();
    /// <summary>
    /// Registrations of the constructor and of the tests that set up a desk. Dispose unregisters
    /// what is listed here, so a system registered without an entry would outlive its test.
    /// </summary>
    private readonly List<int> _systems = [];

    public PrizeTests()
    {
        var settings = new SceneObject("Settings").Add<SystemDataContainer>();
        // Both parts hang below one settings object, so that a single container serves both
        // systems.
        foreach (var part in (string[])["menus/visuals", "menus/reward_views"]) GameContent.Library.Get<SceneObject>(part).Copy(settings.SceneObject);
        // Data first, then the registration, then Setup, which may count on both.
        foreach (var system in (IGenericSystem[])[_visuals, _rewards])
        {
            system.InitializeData(settings);
            _systems.Add(SystemProvider.Instance.Register(system));
            system.Setup();
        }
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
        // The empty view is the ground that others open on and return to. Tests take its return as
        // the sign that everything above it is closed.
        Navigation.QueueNavigation(ViewConfigIds.UiEmptyView, null);
        Until(() => Navigation.HasCurrentView);
    }

    private static WalletModel Wallet => Household.Profile.Wallet;
    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;
    /// <summary>
    /// Null while a navigation is under way or waiting. A test that sees a view here can touch it,
    /// and one that asks for "not the empty view" must rule out null as well.
    /// </summary>
    private static string? Shown => Navigation.IsReadyForNavigation && !Navigation.HasNavigationQueued ? Navigation.CurrentViewId : null;

    public void Dispose()
    {
        _systems.ForEach(SystemProvider.Instance.Unregister);
        _screens.Dispose();
        // Comes after the clean-up, so a failure found here doesn't leave systems registered for
        // the next test.
        Assert.Empty(_screens.Failures);
    }

    /// <summary>What is inside belongs to the player as soon as the lid flies, and the finger goes on within 0.8 s.</summary>
    [Fact]
    public void Ten_parcels_open_one_after_the_other_under_an_impatient_finger()
    {
        // The fifth id is known to no table. It must leave the queue without holding up the five
        // behind it, and it doesn't count as opened, hence nine below.
        for (var i = 0; i < 10; i++) Wallet.AddPendingLootBox(i == 4 ? "unheard_of" : RewardsManager.MiniMysteryBoxId, RewardOrigin.Pickup, addToFrontOfQueue: false);
        var isOver = false;
        _rewards.OnLastRewardShown += () => isOver = true;
        _rewards.ShowQueuedLootboxRewardView(Wallet.PeekNextPendingLootBox()!, RewardPlacement.EndRun);
        Until(() => Shown == ViewConfigIds.UiOpenLootboxView);

        // Parcels still unopened, frames since the last one went, and the longest such wait so
        // far.
        var (left, frames, longest) = (10, 0, 0);
        while (!isOver)
        {
            Tap();
            // Tap runs three frames for the finger down and three for the finger up.
            frames += 6;
            var waiting = Wallet.LootboxQueue.UnopenedLootBoxes.Count;
            // A shorter queue ends the current wait: it is compared with the longest, and counting
            // starts again at 0.
            if (waiting < left) (left, longest, frames) = (waiting, Math.Max(longest, frames), 0);
            // Two seconds without a parcel going fail the test here, instead of looping for ever
            // on a stuck screen.
            Assert.InRange(frames, 0, 120);
        }
        Assert.Equal(0, left);
        // Frames become seconds at 60 a second, so 48 frames are just within the limit. The lower
        // bound shows that the wait was measured at all.
        Assert.InRange(longest / 60f, 0.1f, 0.8f);
        Assert.Equal(9, Wallet.GetLootBoxesOpened(RewardsManager.MiniMysteryBoxId));
        Until(() => Shown == ViewConfigIds.UiEmptyView);
    }

    /// <summary>They were won in another order than they are shown.</summary>
    [Fact]
    public void Every_parcel_that_was_won_opens_as_what_it_looks_like()
    {
        List<RewardItemData> won = [Parcel(RewardsManager.SuperMysteryBoxId, 2), Parcel(RewardsManager.MiniMysteryBoxId, 1)];
        AppManagers.Rewards.AddRewardsToWallet(won, RewardOrigin.TopRun);
        var isOver = false;
        _rewards.OnLastRewardShown += () => isOver = true;
        _rewards.ShowMultipleRewardViews(won, RewardPlacement.TopRunResult);
        var opened = new List<string>();
        EventProvider.Game_StateBoxOpened.AddListener(Note);
        // The condition taps as well as asks, so waiting is what moves the views on.
        Until(() =>
        {
            if (Shown is ViewConfigIds.UiOpenLootboxView or ViewConfigIds.UiGetCharacterView) Tap(); // with luck keepsakes bring a courier
            return isOver;
        });
        // The event hub outlives the test. The listener goes before the assertion, so it is
        // removed even when that fails.
        EventProvider.Game_StateBoxOpened.RemoveListener(Note);
        // A value of 2 stands for two parcels, so two entries won make three openings, in the
        // order they were handed to the views.
        Assert.Equal([RewardsManager.SuperMysteryBoxId, RewardsManager.SuperMysteryBoxId, RewardsManager.MiniMysteryBoxId], opened);

        static RewardItemData Parcel(string id, int count) => new() { Type = RewardType.LootBox, ID = id, Value = count };
        void Note(BoxOpenedEventData box) => opened.Add(box.Id);
    }

    [Fact]
    public void A_tin_that_brought_a_courier_does_not_come_back_closed()
    {
        var tin = GameDataManager.Instance.LootTables!.GetLootTableData("token_box")!;
        tin.Entries = Array.FindAll(tin.Entries, static entry => entry.Type == LootTableEntryType.Token); // rarely there are coins in it
        foreach (var keepsake in Enum.GetValues<CurrencyType>().Where(Currency.IsTokenType))
        {
            AppManagers.Characters.GetNextTokenUnlockableOutfit(keepsake, out var wanted);
            // One short of the next outfit, so whichever keepsake the tin brings completes a
            // courier.
            Wallet.SetCurrency(keepsake, wanted - 1);
        }
        Wallet.AddPendingLootBox("token_box", RewardOrigin.Shop, addToFrontOfQueue: false);
        var (ends, seen) = (0, new List<string>());
        _rewards.OnLastRewardShown += () => ends++;
        _rewards.ShowQueuedLootboxRewardView(Wallet.PeekNextPendingLootBox()!, RewardPlacement.Default);
        Until(() =>
        {
            // Notes a view only when it differs from the one before, and skips the null between
            // views. A tin that came back closed would thus appear as a further entry.
            if (Shown is { } view && seen.LastOrDefault() != view) seen.Add(view);
            if (Shown is ViewConfigIds.UiOpenLootboxView or ViewConfigIds.UiGetCharacterView) Tap();
            // The empty view also stands there before the tin opens, so its return counts only
            // once something else has been seen.
            return seen.Count > 1 && Shown == ViewConfigIds.UiEmptyView;
        });
        Assert.Equal([ViewConfigIds.UiOpenLootboxView, ViewConfigIds.UiGetCharacterView], seen.Where(static view => view != ViewConfigIds.UiEmptyView));
        // Tin and courier belong to one showing, so its end is told once and not after either of
        // them.
        Assert.Equal(1, ends);
    }

    /// <summary>What is rarely won has colours of its own, and a celebration that merely turns makes no garbage.</summary>
    [Theory]
    [InlineData(RewardType.Character, "petra.default", "ground_rare")]
    [InlineData(RewardType.Currency, "Coins", "ground_warm")]
    public void A_prize_stands_before_the_ground_it_deserves(RewardType type, string id, string ground)
    {
        _rewards.ShowRewardView(new() { Type = type, ID = id, Value = 300 }, RewardPlacement.Default);
        Until(() => Shown is not (null or ViewConfigIds.UiEmptyView));
        var glows = _screens.Stage.Root.GetAllBelow<Image>().FindAll(image => image.SceneObject is { Name: "Glow", ActiveInHierarchy: true });
        Assert.Contains(glows, glow => glow.Sprite!.Name.Contains(ground, StringComparison.Ordinal));

        // Five seconds for the entrance to pass, whose allocations aren't the matter here.
        _screens.Run(300);
        var wasteful = 0;
        for (var frame = 0; frame < 100; frame++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            _screens.Run(1);
            // Counts frames that allocate on this thread, however little. Two of the hundred are
            // allowed, as something else may fall due now and then.
            if (GC.GetAllocatedBytesForCurrentThread() > before) wasteful++;
        }
        _screens.Settle();
        Assert.InRange(wasteful, 0, 2);
    }

    [Fact]
    public void The_next_post_comes_once_the_prizes_of_the_last_are_collected()
    {
        using var clock = new WallClock("2026-12-29 12:00");
        AppManagers.Challenges.ChallengeInstances.Clear();
        DataProcessor.ProcessData();
        ChallengeTests.Start();
        var post = AppManagers.Challenges.GetChallenge(ChallengeManager.DailyChallengeId)!;
        ChallengeTests.Count(post, 9_000_000);
        // Yesterday's post is finished but its prizes aren't collected, and they have to be taken
        // before a new one can run.
        clock.Now = clock.Now.AddDays(1);
        GameShortcut.Open(ShortcutLocation.ChallengePopup, post.ChallengeID);
        Until(() => Shown == ViewConfigIds.UiGenericChallengePopupView);
        _screens.Stage.Root.GetAllBelow<MAVROButton>().Find(static button => button is { IsMain: true, SceneObject: { Name: "Way", ActiveInHierarchy: true } })!.FakeClick();
        Until(() =>
        {
            if (Shown is not (null or ViewConfigIds.UiEmptyView)) Tap();
            // Looks the post up by id at each turn, so that an instance put in its place is found
            // too.
            return AppManagers.Challenges.IsRunning(AppManagers.Challenges.GetChallenge(post.ChallengeID)!);
        });
    }

    [Fact]
    public void Prizes_are_shown_in_turn_and_whoever_waits_is_called_once()
    {
        var calls = 0;
        void Count() => calls++;
        _rewards.OnLastRewardShown += Count;
        _rewards.ShowMultipleRewardViews([new() { Type = RewardType.Powerup, ID = "magnet" }], RewardPlacement.Default); // has no screen
        // With nothing to show, the end is told within the call, and whoever waits isn't left
        // waiting.
        Assert.Equal(1, calls);

        _rewards.ShowMultipleRewardViews([Coins(5), Coins(6)], RewardPlacement.Default);
        // Joins the two that are already queued, so 5, 6 and 7 form one row with one end.
        _rewards.QueueRewardView(Coins(7), RewardPlacement.Default); // before the first one is there
        foreach (var amount in (int[])[5, 6, 7])
        {
            Until(() => ShownAmount == amount);
            // Still the call from the powerup above: the end must not be told while a prize of
            // this row is to be seen.
            Assert.Equal(1, calls);
            // Taps until the amount changes or the widget is gone. More than twenty taps would
            // mean that the prize can't be closed.
            for (var taps = 0; ShownAmount == amount; taps++)
            {
                Assert.InRange(taps, 0, 20);
                Tap();
            }
        }
        Until(() => Shown == ViewConfigIds.UiEmptyView);
        // One call for the powerup and one for the whole row of three.
        Assert.Equal(2, calls);
    }

    /// <summary>A finger that comes down just then doesn't have it said again.</summary>
    [Fact]
    public void A_prize_says_once_what_it_is()
    {
        var (screen, said) = (default(GetSingleRewardSlice), 0);
        _rewards.QueueRewardView(Coins(100), RewardPlacement.Default);
        // Takes the slice as soon as it exists, before it has announced its prize, or the handler
        // below would miss the event it counts.
        Until(() => (screen = _screens.Stage.Root.GetBelow<GetSingleRewardSlice>()) != null);
        screen!.RewardDisplayed += () => said++;
        Until(() => said > 0);
        Tap();
        // The tap neither repeats the announcement nor closes the prize: 100 is still on show.
        Assert.Equal((1, 100), (said, ShownAmount));
    }

    /// <summary>The one below it had led on into the next run.</summary>
    [Fact]
    public void Back_closes_only_the_popup_on_top()
    {
        var (desk, ledOn) = (new SharedNotEnoughCurrencySystem(), false);
        _systems.Add(SystemProvider.Instance.Register(desk));
        desk.Setup();
        var offers = GameDataManager.Instance.RewardedPopups!.TryItemPopups;
        // Puts the popup into the state in which it offers a purchase, with the product it last
        // offered, before it is opened.
        Household.Profile.RewardedPopups.TryItemPopupStates[offers[0].ID] = new() { ShouldOfferPurchase = true, LastOfferedProducts = [offers[0].AvailableProducts[0].ProductId] };
        Navigation.QueueNavigation(offers[0].ViewId!, new RewardedPopupStateInfo { RewardedPopupData = offers[0], ResultCallback = () => ledOn = true });
        Until(() => Shown == offers[0].ViewId);
        // The desk opens over the offer. The first escape must reach the desk alone, and the
        // second the offer, whose callback is the one that leads on.
        desk.Show(CurrencyType.Coins, _ => desk.Dismiss(unpause: true), showRewardScreen: true);
        Until(() => Shown == ViewConfigIds.UiNotEnoughCoinsOrKeysView);
        EventProvider.Game_StateEscapeInput.DispatchEvent();
        Until(() => Shown == offers[0].ViewId);
        Assert.False(ledOn);
        EventProvider.Game_StateEscapeInput.DispatchEvent();
        Until(() => Shown == ViewConfigIds.UiEmptyView);
        Assert.True(ledOn);
    }

    /// <summary>The popup below had offered once more what was bought in the one above.</summary>
    [Fact]
    public void Keys_for_missing_festival_coins_buy_what_they_were_missing_for()
    {
        using var clock = new WallClock("2026-12-29 12:00");
        AppManagers.SeasonHunt.ForceRefresh();
        var desk = new SharedNotEnoughCurrencySystem();
        _systems.Add(SystemProvider.Instance.Register(desk));
        desk.Setup();
        var products = GameDataManager.Instance.Products!;
        // The price is set in festival coins and converted here into keys. Six more go into the
        // purse, so what remains shows exactly what was taken.
        var price = GameDataManager.Instance.Hunts!.SeasonHuntConfiguration!.KeysToEventCoins!.Convert(Household.PriceOf("token_doubler_day"));
        Wallet.SetCurrency(CurrencyType.Keys, price + 6);
        Navigation.QueueNavigation(ViewConfigIds.UiMultiplierUpgradePopupView, new MultiplierUpgradeStateInfo { Product = products.GetProduct("token_doubler_day") });
        Until(() => Shown == ViewConfigIds.UiMultiplierUpgradePopupView);

        // Opened first for another product and left again. The later purchase must then go by the
        // doubler's price and not by what this visit was about.
        desk.ShowWithProduct(CurrencyType.EventCoins, Household.PriceOf("event_parcel"), products.GetProduct("event_parcel"), _ => desk.Dismiss(unpause: true));
        Until(() => Shown == ViewConfigIds.UiNotEnoughEventCoinsView);
        // Pictures load over some frames, so the sprite can be asked for only after the screen has
        // settled.
        _screens.Settle();
        var pictures = Top<NotEnoughEventCoinsSlice>().SceneObject.GetAllBelow<ImageLoader>();
        var shown = pictures.Find(picture => picture.SceneObject is { Name: "Flat", ActiveInHierarchy: true });
        Assert.NotNull(shown?.SceneObject.Get<Image>()?.Sprite);
        EventProvider.Game_StateEscapeInput.DispatchEvent();
        Until(() => Shown == ViewConfigIds.UiMultiplierUpgradePopupView);

        // The popup finds the coins missing and opens the desk by itself, this time for its own
        // product.
        Top<MultiplierUpgradeSlice>().OnPurchasedClicked();
        Until(() => Shown == ViewConfigIds.UiNotEnoughEventCoinsView);
        Top<NotEnoughEventCoinsSlice>().OnBuyMissingEventCoins();
        Until(() => Shown == ViewConfigIds.UiEmptyView);
        // Six keys are left, the festival coins are spent again at once, and the doubler is owned.
        // A purchase that stopped at the coins would leave them in the purse.
        Assert.Equal((6, 0, true), (Wallet.GetCurrency(CurrencyType.Keys), Wallet.GetCurrency(CurrencyType.EventCoins), Household.Profile.Upgrades.HasModifierFor("token_multiplier_low")));
        _screens.Settle();

        static T Top<T>() where T : Slice => Navigation.SliceManager.ActiveSlices.OfType<T>().First();
    }

    /// <summary>The keys that come with it are shown over the page, which goes on below.</summary>
    [Fact]
    public void Keys_that_were_missing_leave_out_a_courier_as_soon_as_they_are_bought()
    {
        using var clock = new WallClock("2027-01-09 09:00", "Europe/Berlin"); // a Saturday
        DataProcessor.ProcessData();
        var desk = new SharedNotEnoughCurrencySystem();
        _systems.Add(SystemProvider.Instance.Register(desk));
        desk.Setup();
        // One key short, so that the skip has to lead to the desk.
        var keys = AppManagers.CharacterHunt.GetCharacterHuntSkipCost()!.Value - 1;
        Wallet.SetCurrency(CurrencyType.Keys, keys);
        Wallet.SetCurrency(CurrencyType.Coins, 1_000_000);
        GameShortcut.Open(ShortcutLocation.DailyEvents, null);
        Until(() => Shown == ViewConfigIds.UiWordHuntView);
        var (hunt, set) = (AppManagers.CharacterHunt, AppManagers.CharacterHunt.GetCharacterSet());

        Press("KeysSkip");
        Until(() => Shown == ViewConfigIds.UiNotEnoughCoinsOrKeysView);
        // Pressing in vain takes nothing: the hunt is still at its first entry and the keys are
        // whole.
        Assert.Equal((set[0], keys), (hunt.CharacterHuntInstance.CurrentWord, Wallet.GetCurrency(CurrencyType.Keys)));
        _screens.Stage.Root.GetBelow<CurrencyPackWidget>()!.SceneObject.GetAllBelow<MAVROButton>().Find(static button => button.SceneObject.Name == "Cost")!.FakeClick();
        Until(() => ShownAmount != null);
        // Read from the prize itself, so the test doesn't depend on how many keys the pack holds.
        var bought = ShownAmount!.Value;
        Until(() =>
        {
            if (ShownAmount != null) Tap();
            return Shown == ViewConfigIds.UiWordHuntView;
        });
        _screens.Run(60);
        // The purse held the cost less one, the pack was added and the cost taken. With a cost of
        // 5 and a pack of 10 that is 4 + 10 - 5 = 9, one less than the pack.
        Assert.Equal((set[1], bought - 1), (hunt.CharacterHuntInstance.CurrentWord, Wallet.GetCurrency(CurrencyType.Keys)));
        hunt.ClearEventData();
    }

    /// <summary>Festival coins for keys are no product of the shop: what the template shows to authors had stayed.</summary>
    [Fact]
    public void What_is_missing_says_what_it_is_for()
    {
        var desk = new SharedNotEnoughCurrencySystem();
        _systems.Add(SystemProvider.Instance.Register(desk));
        desk.Setup();
        // Made up on the spot and absent from the product list, so the popup can learn what it is
        // for only from the object it is given.
        var coins = new ProductData { Cost = new() { CurrencyType = CurrencyType.Keys, Value = 2 }, Items = [new() { Type = RewardType.Currency, ID = nameof(CurrencyType.EventCoins), Value = 150 }] };
        desk.ShowWithProduct(CurrencyType.Keys, 1, coins, null);
        Until(() => Shown == ViewConfigIds.UiNotEnoughCoinsOrKeysView);
        var popup = Navigation.SliceManager.ActiveSlices[^1].SceneObject;
        // Compares the sprite itself and not its name. The parent is checked too, to tell this
        // icon from others in the popup.
        Assert.Same(ModularRewardWidget.FindPicture(coins.Items[0]), popup.GetAllBelow<Image>().Find(static picture => picture.SceneObject is { Name: "Icon", Parent.Name: "Thing" })!.Sprite);
    }

    /// <summary>They went by its place at home, and changed when another offer ended.</summary>
    [Theory, InlineData("button_pink", "button_pink"), InlineData("button_of_next_year", "button_buy"), InlineData(null, "button_buy")]
    public void An_offer_has_colours_of_its_own(string? background, string shown)
    {
        var sign = GameContent.Library.Get<SceneObject>("menus/prizes/offer_sign").Copy().Get<PromotionMenuButton>()!;
        // The first data leaves a colour behind that the second has to replace, even when it names
        // an unknown picture or none, which both fall back to button_buy.
        sign.SetData(new() { BackgroundImageId = "button_sky" }, new());
        sign.SetData(new() { BackgroundImageId = background }, new());
        Assert.Contains(sign.SceneObject.GetAllBelow<Image>(), image => image.Sprite?.Name == shown);
    }

    /// <summary>As when the end of a race is told while a gift is looked at.</summary>
    [Fact]
    public void Prizes_that_come_over_another_one_leave_a_way_back()
    {
        _rewards.QueueRewardView(Coins(5), RewardPlacement.Default);
        Until(() => ShownAmount == 5);
        // Lies between the two prizes, so the way back has three steps: the prize of 6, the
        // mailbox, the prize of 5.
        Navigation.QueueNavigation(ViewConfigIds.UiMailboxView, null);
        Until(() => Shown == ViewConfigIds.UiMailboxView);
        _rewards.QueueRewardView(Coins(6), RewardPlacement.TopRunResult);
        Until(() => ShownAmount == 6);
        foreach (var place in (string[])[ViewConfigIds.UiMailboxView, ViewConfigIds.UiEmptyView])
        {
            Until(() =>
            {
                if (ShownAmount != null) Tap();
                return Shown == place;
            });
            // Left by hand once reached. The second round then taps the first prize away, down to
            // the empty view.
            if (place == ViewConfigIds.UiMailboxView) Navigation.GoBack();
        }
    }

    /// <summary>Closing it unclaimed costs nothing. After the prize the player stands before the box again, and the letter doesn't open by itself any more.</summary>
    [Fact]
    public void A_letter_keeps_its_gift_until_it_is_claimed()
    {
        var mails = AppManagers.MailBox;
        Wallet.SetCurrency(CurrencyType.Coins, 0);
        OpenLetter(new() { ID = "gift", Attachments = [Coins(70)] });
        Press("Close");
        Until(() => Shown == ViewConfigIds.UiMailboxView);
        // Closed without a claim, the letter has paid nothing and still counts as unread.
        Assert.Equal((0, 1), (Wallet.GetCurrency(CurrencyType.Coins), mails.GetUnreadCount()));

        _screens.Stage.Root.GetBelow<MailBoxEntryWidget>()!.Select();
        Until(() => Shown == ViewConfigIds.UiMailboxPopupView);
        Press("Claim");
        Until(() => ShownAmount == 70);
        Until(() =>
        {
            if (ShownAmount != null) Tap();
            return Shown == ViewConfigIds.UiMailboxView;
        });
        // Half a second in which a letter that opened by itself would show up.
        _screens.Run(30);
        Assert.Equal((ViewConfigIds.UiMailboxView, 70, 0), (Shown, Wallet.GetCurrency(CurrencyType.Coins), mails.GetUnreadCount()));
        mails.Mailbox.Clear();
    }

    [Fact]
    public void A_missed_day_is_paid_once_however_often_one_presses()
    {
        using var clock = new WallClock("2027-02-10 09:00");
        var calendars = AppManagers.Calendars;
        // The calendar counts from the day the profile was made. Two days later the first two
        // rewards have been missed.
        Household.Profile.Identity.CreationDate = clock.Now;
        calendars.ProcessCalendars();
        clock.Now = clock.Now.AddDays(2);
        calendars.RefreshCalendar();
        var calendar = calendars.GetActiveCalendar()!;
        var prices = calendars.GetUnclaimedRewardCost(calendar, 0);
        // Four keys more than the price of the first day, and the same four must be left at the
        // end.
        Wallet.SetCurrency(CurrencyType.Keys, prices[0].Value + 4);
        Navigation.QueueNavigation(ViewConfigIds.UiClaimCalendarRewardView, new ClaimMissedRewardStateInfo
        {
            Index = 0,
            CalendarInstanceData = calendar,
            Rewards = [Coins(1)],
            SkipPrices = prices,
        });
        Until(() => Shown == ViewConfigIds.UiClaimCalendarRewardView);
        Press("Pay");
        // Follows without a frame between, while the view is still open and its button can be
        // found.
        Press("Pay");
        Assert.Equal(4, Wallet.GetCurrency(CurrencyType.Keys));
        // Only the day that was paid for changes, and the other missed day stays open.
        Assert.Equal([CalendarRewardStatus.Claimed, CalendarRewardStatus.Unclaimed], calendar.DailyRewardStates.Take(2).Select(day => day.Status));
        Until(() =>
        {
            if (ShownAmount != null) Tap();
            return Shown == ViewConfigIds.UiEmptyView;
        });
    }

    [Fact]
    public void A_letter_asks_before_it_leads_out_of_the_game()
    {
        var opened = new List<string>();
        // Notes the address instead of opening it. True tells the caller that the link was opened.
        _screens.Stage.Part<WebLinks>().Opener = address =>
        {
            opened.Add(address);
            return true;
        };
        OpenLetter(new() { ID = "far", Link = "https://post.test/timetable", LinkLabel = "Timetable" });
        // "Yes" means to stay: the letter is back and, as the check at the start of the second
        // round shows, nothing was opened. "No" leads out and closes the letter.
        foreach (var (answer, next) in ((string, string)[])[("Yes", ViewConfigIds.UiMailboxPopupView), ("No", ViewConfigIds.UiMailboxView)])
        {
            Assert.Empty(opened);
            Press("OpenLink");
            Until(() => Shown == ViewConfigIds.UiDialogWindowPopupView);
            Press(answer);
            Until(() => Shown == next);
        }
        Assert.Equal(["https://post.test/timetable"], opened);
        Assert.Equal(0, AppManagers.MailBox.GetUnreadCount());
        AppManagers.MailBox.Mailbox.Clear();
    }

    /// <summary>The balance has long been higher, but the counter waits for the coins.</summary>
    [Fact]
    public void Coins_fly_to_their_counter_which_ends_at_the_balance()
    {
        GameContent.Library.Get<SceneObject>("ui/set_up").Copy();
        var bar = GameContent.Library.Get<SceneObject>("menus/top_bar").Copy();
        _screens.Run(3);
        Wallet.SetCurrency(CurrencyType.Coins, 900);
        var shown = bar.GetAllBelow<CurrencyCounter>().Find(counter => counter.SceneObject.Name == "Coins")!.SceneObject.GetBelow<Label>()!;
        Assert.Equal("900", shown.Text);

        // The flight starts before the wallet is paid, so the counter already knows of the coins
        // on their way when the balance rises.
        UIManager.Instance!.FlyingSpriteController!.TriggerFlyingSprite(Coins(107), bar.Transform);
        Wallet.AddCurrency(CurrencyType.Coins, 107, RewardOrigin.Default);
        _screens.Run(5);
        Assert.Equal("900", shown.Text);
        _screens.Run(200);
        // 900 and 107, written with a comma for the thousand.
        Assert.Equal("1,007", shown.Text);
        // With nothing in the air the counter follows the wallet within the call.
        Wallet.SetCurrency(CurrencyType.Coins, 5);
        Assert.Equal("5", shown.Text);
    }

    /// <summary>A merge changes the profile without a word, and tells of it at its end.</summary>
    [Fact]
    public void Open_screens_show_at_once_what_another_device_has_brought()
    {
        Wallet.SetCurrency(CurrencyType.Coins, 100);
        var price = GameContent.Library.Get<PriceDisplay>("ui/price").Copy();
        price.SetPrice(new Currency { CurrencyType = CurrencyType.Coins, Value = 500 });
        var settings = GameContent.Library.Get<SettingsSlice>("slices/slice_settings").Copy();
        settings.PrepareShow();
        _screens.Run(1);
        (string, bool) Shown() => (price.SceneObject.GetAllBelow<MAVROButton>()[1].Name, settings.SceneObject.GetAllBelow<ToggleButton>().Find(button => button.Name == "MusicOn")!.ToggleState);
        // 100 coins don't pay a price of 500, so the second button reads "Missing". At 900 they
        // do.
        Assert.Equal(("Missing", true), Shown());

        // Written past SetCurrency and the settings' own methods, so the notification below is the
        // one thing that can tell the open screens.
        Wallet.Currencies[CurrencyType.Coins].Value = 900;
        Household.Profile.Settings.MusicEnabled = false;
        AppManagers.Profiles.NotifyProfileMerged();
        Assert.Equal(("Buy", false), Shown());
    }

    [Fact]
    public void The_purse_of_the_season_comes_down_for_coins_that_fly()
    {
        GameContent.Library.Get<SceneObject>("ui/set_up").Copy();
        var bar = GameContent.Library.Get<SceneObject>("menus/top_bar").Copy();
        _screens.Run(3);
        var purse = bar.GetBelow<EventCoinsMiniBar>()!;
        // Starts hidden, so the flight alone can bring it down. Five frames later it has to be
        // there for the coins to reach.
        purse.Hide();
        UIManager.Instance!.FlyingSpriteController!.TriggerFlyingSprite(new() { Type = RewardType.Currency, ID = nameof(CurrencyType.EventCoins), Value = 50 }, bar.Transform);
        _screens.Run(5);
        Assert.True(purse.IsShown);
        _screens.Run(300);
        Assert.False(purse.IsShown);
    }

    /// <summary>The same thing stands there once, and what the player has no use for not at all.</summary>
    [Fact]
    public void The_chances_of_a_parcel_are_told()
    {
        // The weights add up to 100. The two entries for coins become one with 10 + 30 = 40 and a
        // range from 100 to 1000. The keepsakes are of no use, so their 40 goes to the fallback,
        // two keys. The boards keep 20 and, with no amounts given, read 1-1.
        var table = new LootTableData
        {
            ID = "told",
            FallbackBehaviours = [new() { Behaviour = RollFallbackBehaviour.Reward, Reward = new() { Type = LootTableEntryType.Currency, ID = "Keys", Min = 2, Max = 2 } }],
            Entries =
            [
                new() { Type = LootTableEntryType.Currency, ID = "Hoverboards", Weight = 20, VisualizationCategory = EntryVisualizationCategory.Rare },
                new() { Type = LootTableEntryType.Currency, ID = "Coins", Weight = 10, Min = 100, Max = 200 },
                new() { Type = LootTableEntryType.Token, ID = nameof(CurrencyType.TokenBrush), Weight = 40 },
                new() { Type = LootTableEntryType.Currency, ID = "Coins", Weight = 30, Min = 500, Max = 1000 },
            ]
        };
        // So many brushes that no outfit needs another, which is what makes the token entry fall
        // back.
        Wallet.SetCurrency(CurrencyType.TokenBrush, 10_000);
        Assert.Equal(["Entry: Coins Currency 100-1000 Chance: 0.4", "Entry: Keys Currency 2-2 Chance: 0.4", "Entry: Hoverboards Currency 1-1 Chance: 0.2"],
            LootTableVisualizationHelper.GetLootTableVisualization(table).Select(entry => entry.ToString()));
    }

    [Fact]
    public void Whatever_a_parcel_may_hold_has_a_picture_and_a_model()
    {
        foreach (var box in GameDataManager.Instance.LootBoxes!.LootBoxes.Values)
        {
            Assert.True(_visuals.GetLootBoxIcon(box.VisualId) != null && _visuals.GetLootBoxMenuModel(box.VisualId) != null, box.ID);
            foreach (var entry in box.LootTable!.Entries)
            {
                foreach (var (id, amount) in ((string, int)[])[.. Contents(entry)])
                {
                    // Trophies are found by id alone. Packs also depend on the amount, as a few
                    // coins may look different from many.
                    var (icon, model) = entry.Type == LootTableEntryType.Trophy
                        ? (_visuals.GetTrophyIcon(id), _visuals.GetTrophyModel(id))
                        : (_visuals.GetCurrencyPackIcon(Currency.ToCurrency(id), amount), _visuals.GetCurrencyPackMenuModel(Currency.ToCurrency(id), amount));
                    Assert.True(icon != null && model != null, $"{box.ID}: {amount} {id}");
                }
            }
        }
    }

    [Fact]
    public void A_city_can_be_a_prize()
    {
        var shown = GameContent.Library.Get<SceneObject>("ui/reward").Copy();
        shown.GetBelow<ModularRewardWidget>()!.SetData(new() { Type = RewardType.City, ID = "hollowpine" });
        var picture = shown.GetBelow<CityRewardContainer>()!.SceneObject.GetBelow<Image>()!;
        // The sprite arrives some frames after the data is set, so its arrival is the test.
        Until(() => picture.Sprite != null);
        _screens.Run(5); // where it was shown before, the news of it are still to come
    }

    /// <summary>The album that sold him has given way to a new one by then.</summary>
    [Fact]
    public void Who_was_bought_cheers_when_the_player_is_back()
    {
        Wallet.SetCurrency(CurrencyType.Coins, 100_000);
        var basil = new CharacterOutfitIdentifier("basil", "default");
        Navigation.QueueNavigation(ViewConfigIds.UiCharactersPopupView, new ItemPanelStateInfo { AutoSelectItem = basil });
        Until(() => Shown == ViewConfigIds.UiCharactersPopupView);
        Press("Cost");
        // Null and the album itself don't count: the prize has to be there before the tapping
        // starts.
        Until(() => Shown is { } prize && prize != ViewConfigIds.UiCharactersPopupView);
        Until(() =>
        {
            if (Shown is { } prize && prize != ViewConfigIds.UiCharactersPopupView) Tap();
            // Walks from the panel up to its slice and down to the figure at each turn, since the
            // album may have been replaced. A missing link gives null, and the waiting goes on.
            return _screens.Stage.Root.GetBelow<CharactersPanel>()?.SceneObject.GetAbove<Slice>()?.SceneObject.GetBelow<MenuCharacter>()?.CharacterGraphics.Animator.GetState()?.Name == "Cheer";
        });
        _screens.Stage.Root.Clear(); // or it hears of the next player
        _screens.Run(1);
    }

    /// <summary>
    /// Turns an entry into the things that may be seen: a trophy set into its targets, one piece
    /// each, a token entry into the weighted tokens at the highest amount. Others give both ends of
    /// their range, since the pack's picture goes by the amount.
    /// </summary>
    private static IEnumerable<(string Id, int Amount)> Contents(LootTableEntryData entry) => entry.Type switch
    {
        LootTableEntryType.Trophy => GameDataManager.Instance.TrophySets!.GetDataById(entry.ID)!.Targets.Select(target => (target, 1)),
        LootTableEntryType.Token => GameDataManager.Instance.LootTables!.GetWeightedTokens().Select(token => (token.ID!, entry.Max)),
        _ => [(entry.ID!, entry.Min), (entry.ID!, entry.Max)]
    };

    private static RewardItemData Coins(int amount) => new() { Type = RewardType.Currency, ID = nameof(CurrencyType.Coins), Value = amount };
    /// <summary>
    /// Null when no reward widget is there or it has displayed nothing yet, so tests use it both to
    /// ask for an amount and to tell whether a prize is open.
    /// </summary>
    private int? ShownAmount => _screens.Stage.Root.GetBelow<RewardDetailsWidget>()?.DisplayedReward?.Value;

    /// <summary>
    /// Leaves the letter open as the only one in the box. It is dated two hours back and kept after
    /// reading, and the shortcuts must be registered before one can lead to it.
    /// </summary>
    private void OpenLetter(Mail mail)
    {
        (mail.Sent, mail.MailSourceType, mail.ReadStrategy) = (AppCore.Time.ClientTime.AddHours(-2), MailSourceType.Local, MailReadStrategy.KeepAfterRead);
        AppManagers.MailBox.Mailbox.Clear();
        AppManagers.MailBox.AddMailManually(mail);
        ScreenShortcuts.Register();
        GameShortcut.Open(ShortcutLocation.MailBox, mail.ID);
        Until(() => Shown == ViewConfigIds.UiMailboxPopupView);
    }

    /// <summary>
    /// Takes the first visible button of that name and touches it within the call. Nothing is
    /// waited for, so the view that holds it must already be shown.
    /// </summary>
    private void Press(string button) => _screens.Stage.Root.GetAllBelow<MAVROButton>()
        .Find(found => found.SceneObject.Name == button && found.SceneObject.ActiveInHierarchy)!.FakeClick();

    /// <summary>
    /// A press at one point of the screen, sent as input and not to a widget, so whatever lies on
    /// top gets it. The frames after each phase let the screen see down and up apart.
    /// </summary>
    private void Tap()
    {
        foreach (var phase in (PointerPhase[])[PointerPhase.Down, PointerPhase.Up])
        {
            _screens.Stage.Part<InputEvents>().Send(new PointerEvent(1, phase, new(540, 900), 0));
            _screens.Run(3);
        }
    }

    private void Until(Func<bool> reached) => _screens.Until(reached);
}
