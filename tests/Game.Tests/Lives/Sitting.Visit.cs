/*
 * Plays one visit to the game as a shuffled row of deeds, such as taking gifts, reading mail,
 * buying and running. Visit hands them to Do, which performs one, finds the way home, promises
 * finished mission rounds and lets the ledger settle. Deeds that move currency write the expected
 * amounts into _ledger before Do settles it, so a gift that fails to come, or comes twice, turns
 * into a fault. Some deeds also check the game's own state, such as a claimed status or a level.
 * Waiting is done by running frames, and a screen that can't be reached or left throws
 * StuckException, which cuts the visit short.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Ads;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Items;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Input;
using MAVRO.Engine.UI.Controls;
using MAVRO.LiveEvents.Calendars;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Screens.Calendar;
using MAVRO.Screens.Collection;
using MAVRO.Screens.Mailbox;
using MAVRO.Screens.Medals;
using MAVRO.Screens.Popups;
using MAVRO.Screens.Shop;
using MAVRO.Screens.Shop.Boosts;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;

namespace MAVRO.Game.Tests.Lives;

// What somebody does between two runs. Each deed says first what the screen promises.
internal sealed partial class Sitting
{
    /// <summary>
    /// Seconds of game time let pass before Enter is pressed to leave the film.
    /// </summary>
    private const float WholeFilm = 7;

    /// <summary>
    /// Fault puts this into its line, so a fault before the first deed reads "after somebody
    /// started it".
    /// </summary>
    private string _deed = "started it";

    /// <summary>
    /// Asked anew at each use, since the active calendar may change during a visit; null when there
    /// is none.
    /// </summary>
    private static CalendarInstanceData? Post => AppManagers.Calendars.GetActiveCalendar();

    private void Visit()
    {
        Do("looks around", ComeHome);
        Do("looks at the day", new Daybook(Fault).Look);
        List<(string, Action)> deeds =
        [
            ("takes the gift of the day", TakeGift),
            ("takes prizes of the season", TakePrizes),
            ("reads mail", ReadMail),
            ("looks at missions", LookAtMissions),
            ("fetches medals", FetchMedals),
            ("takes what was reached", TakeWhatWasReached),
            ("rides a line", RideLine),
            ("buys a courier", BuyCourier),
            ("buys a board", BuyBoard),
            ("buys an upgrade", BuyUpgrade),
            ("looks into the shop", Shop),
            ("changes clothes", ChangeClothes),
            ("changes their mind", ChangeMind),
            .. Enumerable.Repeat<(string, Action)>(("runs", Run), _person.Runs),
        ];
        // Order and choice come from the seeded _chance. Runs are always kept, while each of the
        // other 13 deeds has an even chance, so the average person does two runs and six or seven
        // other things.
        var order = deeds.ToArray();
        _chance.Shuffle(order);
        foreach (var (name, deed) in order)
            if (name == "runs" || _chance.Next(2) == 0) Do(name, deed);
    }

    /// <summary>
    /// The order matters: the name is set first so that faults can cite it, and the books are
    /// settled last, when the way home has brought whatever was still waiting. Settle empties the
    /// books, so a difference is reported under the deed that caused it.
    /// </summary>
    private void Do(string name, Action deed)
    {
        _deed = name;
        Tell("deed", name);
        deed();
        ComeHome();
        PromiseRounds();
        foreach (var fault in _ledger!.Settle()) Fault(fault);
    }

    /// <summary>As a player does who has had enough: back, and again back, and a tap for what wants to be opened first. On the way they take what is offered, mostly.</summary>
    private void ComeHome()
    {
        // Home counts only when three looks in a row, 0.4 seconds apart, find it; a popup in
        // between sets the count back to 0.
        var (end, calm) = (_time + LongestWayHome, 0);
        for (var tries = 0; calm < 3; tries++)
        {
            if (_time > end) throw new StuckException($"no way home from '{View}'");
            calm = IsHome ? calm + 1 : 0; // what waits for the player comes up a moment later
            if (calm == 0) Answer(tries);
            Pass(0.4f);
        }
    }

    private void Answer(int tries)
    {
        if (AdManager.Instance.IsAdPlaying) // on the way home, now and then
        {
            Press(Key.Enter);
            return;
        }
        // Nothing is pressed while the screen moves or is covered; ComeHome lets time pass and
        // asks again.
        if (!IsFree) return;
        switch (View)
        {
            case ViewConfigIds.UiPauseView: Press("Quit"); break;
            case ViewConfigIds.UiDialogWindowPopupView: Press("No"); break;
            // Three times out of four the earnings are claimed. Otherwise the guard fails and the
            // default case leaves the popup with a key, with nothing promised.
            case ViewConfigIds.UiOfflineEarningsRewardedPopupView when _chance.Next(4) > 0:
                var earned = RewardedPopupHelper.GetOfflineEarnings(GameDataManager.Instance.RewardedPopups!.OfflineEarningsPopup!);
                _ledger!.Promise("the wind", CurrencyType.Coins, earned);
                Press("ClaimButton");
                break;
            case ViewConfigIds.UiSeasonEndPopupView:
                // The exchange makes two entries, event coins out and coins in, and both amounts
                // are read before Back closes the popup.
                var (left, coins) = SeasonHuntManager.GetEventCoinsToExchange();
                _ledger!.Promise("the end of the season", CurrencyType.EventCoins, -left);
                _ledger.Promise("the end of the season", CurrencyType.Coins, coins);
                Press(Key.Back);
                break;
            // Tries 0 and 1 press Back, try 2 presses Space, and so on, for screens that don't
            // give way to Back.
            default: Press(tries % 3 == 2 ? Key.Space : Key.Back); break;
        }
    }

    /// <summary>Rewards are looked at, one by one, until this screen is back.</summary>
    private void ComeBack(string view)
    {
        var end = _time + LongestWait;
        // Nothing is pressed if the screen is there and at rest. Otherwise the keys go Space,
        // Space, Back, in turn.
        for (var tries = 1; View != view || !Navigation!.IsReadyForNavigation || Navigation.HasNavigationQueued; tries++)
        {
            if (_time > end) throw new StuckException($"no way back to '{view}' from '{View}'");
            Press(tries % 3 == 0 ? Key.Back : Key.Space);
            Pass(0.3f);
        }
    }

    private void TakeGift()
    {
        if (Post is { CanCollectMegaReward: true } full) TakeLastGift(full);
        // The calendar is fetched again, as taking the last gift may have changed it. A negative
        // index means there is no gift for today.
        if (Post is not { } post || AppManagers.Calendars.GetDailyGiftIndex(post) is not (>= 0 and var today)) return;
        // The same state object is read before and after the claim, so its Status shows whether
        // the press worked.
        var day = post.DailyRewardStates[today];
        Open(ViewConfigIds.UiCalendarPopupView);
        if (day.Status == CalendarRewardStatus.Unclaimed)
        {
            _ledger!.Promise($"day {today + 1} of {post.CalendarID}", AppManagers.Calendars.GetValidRewards(day.Rewards));
            if (!Press("ClaimToday")) Fault("today's gift can't be taken");
            // If the second press gave the gift again, Settle would find an amount that nobody
            // promised.
            if (_chance.Next(3) == 0) Press("ClaimToday"); // impatient
            if (day.Status != CalendarRewardStatus.Claimed) Fault("today's gift was not given");
            Pass(0.5f);
            ComeBackOrHome(ViewConfigIds.UiCalendarPopupView);
        }
        else if (Press("ClaimToday")) Fault("today's gift is offered twice");
        if (_chance.Next(2) == 0 && !post.IsCompleted) CatchUp(post);
    }

    private void TakeLastGift(CalendarInstanceData post)
    {
        Open(ViewConfigIds.UiCalendarPopupView);
        _ledger!.Promise($"the last gift of {post.CalendarID}", [AppManagers.Calendars.ResolveMegaReward(post.MegaReward)!]);
        // The widget is looked up for each touch; once it is gone, the second touch does nothing.
        // One gift is promised for both.
        for (var touches = 0; touches < 2; touches++) _game.Stage.Root.GetBelow<MegaRewardWidget>()?.SceneObject.GetBelow<MAVROButton>()?.FakeClick();
        if (post.HasUnclaimedMegaReward) Fault($"the last gift of {post.CalendarID} was not given");
        ComeHome();
    }

    /// <summary>A day that was missed, for its price.</summary>
    private void CatchUp(CalendarInstanceData post)
    {
        // ComeBackOrHome may have ended at home instead of in the calendar, and the widgets needed
        // below are in the calendar.
        if (View != ViewConfigIds.UiCalendarPopupView) return;
        if (AppManagers.Calendars.GetUnclaimedDailyRewards(post).Find(day => !day.IsDailyGift(Now)) is not { } missed) return;
        var price = AppManagers.Calendars.GetUnclaimedRewardCost(post, missed.Index).Find(cost => cost.CurrencyType != CurrencyType.None);
        if (price == null || !AppManagers.Profiles.Current.Wallet.CanAfford(price)) return;
        // The day's index picks the widget, so this relies on the widgets lying in the order of
        // the days.
        _game.Stage.Root.GetAllBelow<DailyRewardWidget>()[missed.Index].HandleButtonClick();
        Until("the missed day", () => View == ViewConfigIds.UiClaimCalendarRewardView && Navigation!.IsReadyForNavigation);
        // Catching up has two sides, a price that leaves and a gift that comes. Each is promised
        // once, so a second payment by the second press would be reported in a counted currency.
        _ledger!.Promise("catching up", price.CurrencyType, -price.Value);
        _ledger.Promise($"missed day {missed.Index + 1} of {post.CalendarID}", AppManagers.Calendars.GetValidRewards(missed.Rewards));
        Press("Pay");
        Press("Pay");
        if (missed.Status != CalendarRewardStatus.Claimed) Fault("the missed day was paid for, and not given");
    }

    private void TakePrizes()
    {
        if (AppManagers.SeasonHunt.CurrentSeasonHunt is not { IsExpired: false } season) return;
        Open(ViewConfigIds.UiSeasonHuntView);
        ComeBack(ViewConfigIds.UiSeasonHuntView); // a new season introduces itself
        // One to five prizes. The next tier is asked for after each claim, while the variable
        // keeps the one just claimed for the check below.
        for (var most = _chance.Next(1, 6); most > 0 && season.NextClaimableTier is { } tier; most--)
        {
            Until("the next prize", () => Sees("Claim")); // the ladder moves there
            _ledger!.Promise($"prize {tier.TierIndex} of {season.ID}", AppManagers.SeasonHunt.GetActualSeasonHuntRewards(tier.MainRewardData, out _));
            if (!Press("Claim")) Fault($"prize {tier.TierIndex} of {season.ID} can't be taken");
            if (!tier.IsMainRewardClaimed) Fault($"prize {tier.TierIndex} of {season.ID} was not given");
            Pass(0.5f);
            ComeBack(ViewConfigIds.UiSeasonHuntView);
        }
    }

    private void ReadMail()
    {
        // The list is fixed beforehand, because reading changes IsRead, on which the filter
        // depends.
        foreach (var mail in AppManagers.MailBox.Mailbox.Where(mail => !mail.IsRead).Take(3).ToList())
        {
            Open(ViewConfigIds.UiMailboxView);
            ComeBack(ViewConfigIds.UiMailboxView); // today's gift may come in between
            if (_game.Stage.Root.GetAllBelow<MailBoxEntryWidget>().Find(entry => entry.Data?.ID == mail.ID) is not { } entry)
            {
                Fault($"the mail '{mail.ID}' isn't in the box");
                continue;
            }
            entry.Select();
            Until("the mail", () => View == ViewConfigIds.UiMailboxPopupView && Navigation!.IsReadyForNavigation);
            if (mail.HasAttachments)
            {
                _ledger!.Promise($"the mail '{mail.ID}'", mail.Attachments!);
                // Pressed twice although the attachments are promised once, so a double payout
                // would show in the books.
                Press("Claim");
                Press("Claim");
            }
            else Press("Close");
            Until("the end of the mail", () => mail.IsRead);
            Pass(0.5f);
            ComeHome();
            // A mail that has left the box gives null here and is no fault; one that is there and
            // unread is.
            if (AppManagers.MailBox.Get(mail.ID) is { IsRead: false }) Fault($"the mail '{mail.ID}' came again");
        }
    }

    /// <summary>Looking is what claims. Whoever has the coins has one done now and then, or watches a film for it.</summary>
    private void LookAtMissions()
    {
        var missions = AppManagers.Missions;
        Open(ViewConfigIds.UiMissionsView, new TabbedSliceStateInfo { SelectedIndex = 0 });
        Pass(3);
        if (AppManagers.Profiles.Current.Missions.ActiveMissions.Count == 0) Fault("there are no missions");
        // None to two missions, and the purse is checked again before each, since the last one may
        // have emptied it.
        for (var most = _chance.Next(3); most > 0 && AppManagers.Profiles.Current.Wallet.CanAfford(missions.GetMissionSkipCost()); most--)
        {
            // Read before the press, as the cost may be another once the mission is skipped.
            var price = missions.GetMissionSkipCost();
            // The condition acts as well as looks: each time it is asked, it clears away what lies
            // over the missions.
            Until("help with a mission", () =>
            {
                ComeBack(ViewConfigIds.UiMissionsView); // a finished round is celebrated first, and its prize unpacked
                return Sees("Film") || Sees("Cost");
            });
            // A film is preferred and costs nothing, so only the other way is promised. That
            // happens after the press, which is early enough for Settle.
            if (Press("Film")) WatchFilm();
            else if (Press("Cost")) _ledger!.Promise("a mission", price.CurrencyType, -price.Value);
            Pass(3);
        }
    }

    /// <summary>Looking at a finished round is what claims it, after a run too.</summary>
    private void PromiseRounds()
    {
        // Catches up with the game's count: with _round at 3 and the current set at 5, rounds 3
        // and 4 are promised. As _round moves along, no round is promised twice.
        for (; _round < AppManagers.Missions.CurrentMissionSetIndex; _round++)
            if (AppManagers.Missions.GetMissionSet(_round)?.Reward is { } reward) _ledger!.Promise($"round {_round} of missions", [reward]);
    }

    private void FetchMedals()
    {
        Open(ViewConfigIds.UiMissionsView, new TabbedSliceStateInfo { SelectedIndex = 1 });
        Pass(0.5f);
        // The first medal with a finished tier that still has tiers to go; without one the deed
        // ends.
        var row = _game.Stage.Root.GetAllBelow<AchievementWidget>().Find(row => row.Achievement is { IsTierCompleted: true, IsAchievementCompleted: false });
        if (row?.Achievement is not { } medal) return;
        _ledger!.Promise($"the medal '{medal.Definition.Type}'", [medal.NextReward!]);
        // Remembered before collecting, because only a higher tier proves that the medal was
        // given; Space is pressed until then.
        var tier = medal.CurrentTier;
        row.HandleOnCollectButtonClicked();
        Until("the medal", () =>
        {
            Press(Key.Space);
            return medal.CurrentTier > tier;
        });
    }

    private void TakeWhatWasReached()
    {
        foreach (var challenge in AppManagers.Challenges.GetAllChallenges()) TakeTiers(challenge);
    }

    /// <summary>All that was reached.</summary>
    private void TakeTiers(ChallengeInstanceData challenge)
    {
        // The promises come first, for the claim below takes the tiers out of this filter.
        foreach (var tier in challenge.RewardTiers.Where(tier => tier.IsNonAdsUnclaimed()))
            _ledger!.Promise($"{challenge.ChallengeID} at {tier.RequiredScore}", AppManagers.Rewards.GetClaimableRewardsForTier(tier, -1));
        // This call is what claims, though its result is dropped. A second call must therefore
        // come back empty, or the challenge would pay again.
        AppManagers.Challenges.GetFreeClaimableRewards(challenge, eliteTiers: false);
        if (AppManagers.Challenges.GetFreeClaimableRewards(challenge, eliteTiers: false).Count > 0) Fault($"{challenge.ChallengeID} pays twice");
    }

    private void WatchFilm()
    {
        Until("the film", () => AdManager.Instance.IsAdPlaying);
        Pass(WholeFilm); // who leaves earlier gets nothing
        // Enter is pressed again on each look until no film is playing, for at most 60 seconds of
        // game time.
        Until("the end of the film", () =>
        {
            if (AdManager.Instance.IsAdPlaying) Press(Key.Enter);
            return !AdManager.Instance.IsAdPlaying;
        });
        Pass(1);
    }

    private void BuyCourier() => BuyItem(
        ViewConfigIds.UiCharactersPopupView, AppManagers.Characters.GetAvailableCharacters(), (courier, outfit) => new CharacterOutfitIdentifier(courier, outfit));

    private void BuyBoard() => BuyItem(
        ViewConfigIds.UiBoardsPopupView, AppManagers.Boards.GetAvailableBoards(), (board, extra) => new BoardUpgradeIdentifier(board, extra));

    /// <summary>Somebody or something new, or an outfit or an extra for what is there.</summary>
    private void BuyItem(string album, IEnumerable<SkinnableItem> items, Func<string, string, IItemSkinIdentifier> identify)
    {
        // One entry for each item and skin, for example three for a courier with three outfits.
        // Skins without an id are left out, and the cost is null where there is no product.
        var all = items.SelectMany(
            item => Enumerable.Range(0, item.SkinCount).Select(item.GetSkinId).OfType<string>(),
            (item, skin) => (Item: item, Skin: skin, item.GetProduct(skin)?.Cost));
        // A further skin needs its item to be owned; for an item not yet owned only the first
        // skin, which brings the item itself, can be wished for.
        var wishes = all.Where(wish => !wish.Item.IsSkinOwned(wish.Skin) && (wish.Item.IsOwned || wish.Skin == wish.Item.GetSkinId(0)) && CanPay(wish.Cost)).ToList();
        if (wishes.Count == 0) return;
        var (wanted, skin, cost) = wishes[_chance.Next(wishes.Count)];
        Open(album, new ItemPanelStateInfo { AutoSelectItem = identify(wanted.ID, skin) });
        // Neither button means no sale and no promise. After a press the price is promised, and
        // the ledger passes over currencies it doesn't count.
        if (!Press("Cost") && !Press("Tokens")) return; // what can be won just now isn't sold
        _ledger!.Promise($"{wanted.ID}.{skin}", cost!.CurrencyType, -cost.Value);
        Until(wanted.ID, () => wanted.IsSkinOwned(skin));
    }

    /// <summary>
    /// No cost at all can't be paid. Coins, keys and event coins need a price above zero, tokens
    /// don't, and in both cases the wallet must suffice.
    /// </summary>
    private static bool CanPay(Currency? cost) =>
        cost is { CurrencyType: CurrencyType.Coins or CurrencyType.Keys or CurrencyType.EventCoins, Value: > 0 } or { IsToken: true }
        && AppManagers.Profiles.Current.Wallet.CanAfford(cost);

    /// <summary>A power-up lasts longer from then on.</summary>
    private void BuyUpgrade()
    {
        var profile = AppManagers.Profiles.Current;
        Open(ViewConfigIds.UiBoostsView);
        var rows = Top.GetAllBelow<PowerupUpgradeProductWidget>().FindAll(row => row is { IsOwned: false, ProductData.Cost: { } cost } && profile.Wallet.CanAfford(cost));
        if (rows.Count == 0) return;
        var row = rows[_chance.Next(rows.Count)];
        // Product, power and level are noted before the purchase, since the row may show the next
        // level afterwards.
        var (product, power) = (row.ProductData!, row.ProductData!.GetMainItem()!.ID!);
        var level = profile.Upgrades.GetPowerupLevel(power);
        _ledger!.Promise(product.Id, product.Cost!.CurrencyType, -product.Cost.Value);
        // Sought within the chosen row, as Press would take the first button of that name on the
        // screen.
        row.SceneObject.GetAllBelow<MAVROButton>().Find(button => button.SceneObject.Name == "Cost")!.FakeClick();
        Pass(1);
        var reached = profile.Upgrades.GetPowerupLevel(power);
        if (reached != level + 1) Fault($"{product.Id} was paid for, and {power} has level {reached}");
    }

    /// <summary>One card among the offers or in the store, whether the purse can pay it or not.</summary>
    private void Shop()
    {
        Open(ViewConfigIds.UiStoreView, new TabbedSliceStateInfo { SelectedIndex = _chance.Next(2) });
        Top.GetBelow<ScrollView>()?.VerticalPosition = _chance.NextSingle(); // only cards in sight are there
        Pass(1);
        var all = _game.Stage.Root.GetAllBelow<ShopWidget>();
        if (all.Count == 0) Fault("the shop is empty");
        // Left out are cards that cost nothing, ask for a film or for a purchase outside the
        // wallet, or offer what is owned already.
        var cards = all.FindAll(card =>
            card is { ShopWidgetData.Action: ShopWidgetAction.Purchase, ProductData: { IsFree: false, IsBuyableWithAds: false, Cost.IsIAP: false } }
            && !AppManagers.Shop.IsProductOwned(card.ProductData));
        if (cards.Count == 0) return;
        var card = cards[_chance.Next(cards.Count)];
        // A card that is too dear is clicked below all the same, but nothing is promised, so any
        // counted currency that moves is reported.
        if (card.ProductData is var product && AppManagers.Profiles.Current.Wallet.CanAfford(product!.Cost!))
        {
            _ledger!.Promise(product.Id, product.Cost!.CurrencyType, -product.Cost.Value);
            _ledger.Promise(product.Id, product.Items);
        }
        card.HandleOnClickPurchaseButton();
        Pass(1);
    }

    private void ChangeClothes()
    {
        // Relies on at least one courier being owned, since an empty list has no first entry to
        // pick.
        var owned = AppManagers.Characters.GetAvailableCharacters().Where(courier => courier.IsOwned).ToList();
        AppManagers.Characters.SelectCharacter(owned[_chance.Next(owned.Count)].Data.ID, "default");
    }

    /// <summary>Opens something, and leaves before it is there.</summary>
    private void ChangeMind()
    {
        string[] views =
        [
            ViewConfigIds.UiSeasonHuntView, ViewConfigIds.UiStoreView, ViewConfigIds.UiCityTourView, ViewConfigIds.UiTopRunAndLeaderboardsView,
            ViewConfigIds.UiSettingsView, ViewConfigIds.UiWordHuntView, ViewConfigIds.UiBoardsPopupView,
        ];
        // Only queued, not waited for as Open does. Less than a second later Do sends the player
        // home, perhaps in the middle of the change.
        Navigation!.QueueNavigation(views[_chance.Next(views.Length)], null);
        Pass(_chance.NextSingle());
    }

    /// <summary>
    /// Unlike ComeBack this doesn't throw when time runs out, so the caller has to look at View
    /// before relying on it, as CatchUp does.
    /// </summary>
    private void ComeBackOrHome(string view)
    {
        for (var end = _time + LongestWait; View != view && !IsHome && _time < end; Pass(0.3f)) Press(Key.Space);
    }
}
