/*
 * Changes who plays and what they own, and opens the views that go with it. DoPossessions writes
 * to the current profile and its managers directly, mostly without waiting, while Show queues a
 * view and waits until it is the current one. Some orders build on others: BecomeVeteran skips the
 * lesson first, and unwrap needs a parcel in the queue. Orders that both give and show something
 * make two separate calls, one for the possession and one for the view. An unknown word returns
 * false.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Challenges.TopRun;
using MAVRO.DevTools.FakeStore;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.Profile.Expiring;
using MAVRO.Screens.Collection;
using MAVRO.Screens.FlyingSprites;
using MAVRO.Screens.Medals;
using MAVRO.Screens.Offers;
using MAVRO.Screens.RoofRace;
using MAVRO.Screens.Season;
using MAVRO.Track.Routes;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Pilot;

/// <summary>Orders for who plays, and what they own.</summary>
public sealed partial class PilotedGame
{
    private static RewardViewSystem RewardViews => SystemProvider.Instance.GetSystem<RewardViewSystem>()!;

    private bool DoPossessions(string[] order)
    {
        switch (order[0])
        {
            case "veteran": BecomeVeteran(); break;
            case "taught": SkipLesson(); break; // has learnt to run, no more
            case "runs": AppManagers.Profiles.Current.Stats.AddTotalRuns(Whole(order[1])); break;
            case "days": AppManagers.Profiles.Current.Stats.DaysPlayed = Whole(order[1]); break;
            case "hour": SetHour(Whole(order[1])); break;
            case "coins": AppManagers.Profiles.Current.Wallet.AddCurrency(CurrencyType.Coins, Whole(order[1]), RewardOrigin.Default); break;
            case "own": // own Keys 0
                var owned = order[1].Split(' ');
                // Replaces the amount, where the coins order adds to it, so own Keys 0 empties the
                // purse of keys.
                AppManagers.Profiles.Current.Wallet.SetCurrency(Enum.Parse<CurrencyType>(owned[0]), Whole(owned[1]));
                break;
            case "purse":
                var (wallet, run) = (AppManagers.Profiles.Current.Wallet, AppManagers.CoreRunner.RunSessionData);
                // The wallet belongs to the profile and the second pair of numbers to the run, so
                // the two can be compared while coins are being collected.
                Console.WriteLine($"purse {wallet.GetCurrency(CurrencyType.Coins)} coins, {wallet.GetCurrency(CurrencyType.Keys)} keys; "
                    + $"run {run.Coins.Current.Value} coins, {run.AvailableKeysForUse} keys");
                break;
            case "courier": TakeCourier(order[1]); break;
            case "lend": Lend(order[1].Split(' ')); break;
            case "who": Console.WriteLine($"who {AppManagers.Characters.SelectedCharacter}"); break;
            case "board": TakeBoard(order[1].Split(' ')); break;
            case "store": // one that sells everything for nothing
                AppManagers.IAP.Use(new DebugIAPPurchasesImplementation(IAPPurchasesManager.MakeLog(), new()));
                // The products are fetched after the store has been exchanged, so that the request
                // goes to the new one.
                AppManagers.IAP.FetchProducts();
                break;
            case "parcel": AppManagers.Profiles.Current.Wallet.AddPendingLootBox(order[1], RewardOrigin.Pickup, addToFrontOfQueue: false); break;
            // This looks at the next box in the queue and shows it, so there has to be one: give a
            // parcel first.
            case "unwrap": RewardViews.ShowQueuedLootboxRewardView(AppManagers.Rewards.PeekNextLootBoxInQueue()!, RewardPlacement.Default); break;
            case "won": // what the player gets, and sees: won Currency Coins 300, won Character petra.default 1 season
                // The first three words are required and any others land in rest. In won Character
                // petra.default 1 season, rest holds "season", and the view gets the season's
                // state because that is the last word.
                if (order[1].Split(' ') is not [var kind, var id, var amount, .. var rest]) throw new ArgumentException("won TYPE ID AMOUNT");
                var prize = new RewardItemData { Type = Enum.Parse<RewardType>(kind), ID = id, Value = Whole(amount) };
                // Gives the prize; the line after it queues the view that shows it.
                AppManagers.Rewards.AddReward(prize, RewardOrigin.Default);
                RewardViews.QueueRewardView(prize, RewardPlacement.Default, extraStateInfo: rest is [.., "season"] ? new SeasonHuntRewardStateInfo() : null);
                break;
            case "medal": // from its bag: medal 3 (diamond)
                // Takes the first achievement that is not a trophy, whichever that is. The number
                // is an index into its tiers from zero, so medal 3 is the fourth tier.
                var medal = AppManagers.Achievements.AllAchievements.First(static one => !one.IsTrophy);
                medal.CurrentTier = Whole(order[1]);
                // Has to follow the new tier, because the reward is looked up by it. Otherwise the
                // bag would hold what belonged to the tier before.
                medal.NextReward = medal.Definition.Tiers[medal.CurrentTier].Reward;
                AchievementsStatusOverview.CollectReward(medal);
                break;
            case "result": // how a week of racing ended: result champion
                // An invented week in which the bracket alone comes from the order. It is handed
                // to the view as state and is not stored in the profile here.
                var week = new TopRunResult
                {
                    CountryID = "is",
                    BracketId = order[1],
                    Score = 1_234_567,
                    Week = 27,
                    Rewards = [new() { Type = RewardType.Currency, ID = "Coins", Value = 800 }],
                };
                UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiGetResultView, new GetResultStateInfo { Result = week });
                break;
            case "fly": // from the middle of the window, then into the purse: fly EventCoins 100
                if (order[1].Split(' ') is not [var currency, var many]) throw new ArgumentException("fly ID AMOUNT");
                var flying = new RewardItemData { Type = RewardType.Currency, ID = currency, Value = Whole(many) };
                var sky = UIManager.Instance!.FlyingSpriteController!;
                // The flight starts from the controller's own transform. The reward is added right
                // after the start, without waiting for the sprites to land.
                sky.TriggerFlyingSprite(flying, sky.Transform);
                AppManagers.Rewards.AddReward(flying, RewardOrigin.Default);
                break;
            case "miss": // the popup for what is missing: miss Keys 5, miss Coins 3550 board_lilypad
                var missing = order[1].Split(' ');
                var desk = SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>()!;
                // The third word is optional: miss Keys 5 asks for no product, miss Coins 3550
                // board_lilypad names the one that was wanted.
                var wanted = GameDataManager.Instance.Products!.GetProduct(missing.ElementAtOrDefault(2));
                // The callback runs when the popup reports back, which may be long after this
                // order has ended. It prints the answer and dismisses the popup, letting the game
                // go on.
                desk.ShowWithProduct(Enum.Parse<CurrencyType>(missing[0]), Whole(missing[1]), wanted, bought =>
                {
                    Console.WriteLine($"bought {bought}");
                    desk.Dismiss(unpause: true);
                });
                break;
            case "inspect": // inspect pellor oilskin, inspect shutter bellows
                var thing = order[1].Split(' ');
                // A courier of that name comes before a board. The cast gives both sides of ?? a
                // common type, as the two classes are otherwise unrelated to the compiler.
                var item = (SkinnableItem?)AppManagers.Characters.GetCharacter(thing[0]) ?? AppManagers.Boards.GetBoard(thing[0]);
                Show(ViewConfigIds.UiNonConsumableInspectPopupView, new SkinnableItemPurchasePopupStateInfo { Item = item, SelectedSkinId = thing[1] });
                break;
            case "album": // open at somebody: album petra.default
                Show(ViewConfigIds.UiCharactersPopupView, new ItemPanelStateInfo { AutoSelectItem = CharacterOutfitIdentifier.FromID(order[1]) });
                Pass(0.5f);
                break;
            case "seen": // a film: seen dailyVideo
                // Reports the film as shown without playing one, so whatever depends on that
                // report can be tried at once.
                AppManagers.AdPlacements.NotifyRewardedAdShown(AppManagers.AdPlacements.GetAdPlacementData(order[1])!);
                break;
            case "away": // hours since the last popup of that kind
                // The date is put back by so many hours from the game's clock: away 8 makes it
                // eight hours ago.
                AppManagers.Profiles.Current.RewardedPopups.ResetOfflineEarningsDate(AppCore.Time.ClientTime.AddHours(-Whole(order[1])));
                break;
            default: return false;
        }
        return true;
    }

    private void Show(string view, StateInfo info)
    {
        UIManager.Instance!.NavigationManager.QueueNavigation(view, info);
        // Queueing alone doesn't change the view, so the next order could otherwise meet the old
        // one.
        Until(() => CurrentView == view);
    }

    /// <summary>For one run, or for minutes: <c>lend petra.default</c>, <c>lend petra.default 30</c>.</summary>
    private static void Lend(string[] order)
    {
        var who = CharacterOutfitIdentifier.FromID(order[0]);
        // The last argument changes its meaning with the type: for runs it is how many, for time
        // it is the moment when the loan ends.
        if (order.Length == 1)
        {
            AppManagers.Characters.TryCharacter(who, RewardOrigin.TryAnItem, ExpirationType.Runs, 1);
            return;
        }
        // The game's time is in milliseconds here, so 30 minutes add 30 * 60,000 = 1,800,000. The
        // L makes the product 64 bits wide.
        var end = AppCore.Time.ClientUnixTime + 60_000L * Whole(order[1]);
        AppManagers.Characters.TryCharacter(who, RewardOrigin.TryAnItem, ExpirationType.Time, end);
    }

    private static void SetHour(int n)
    {
        var stats = AppManagers.Profiles.Current.Stats;
        // Adds the fewest runs that bring the total, divided by 4, to the remainder n. With 9 runs
        // and n = 0 that is (0 - 1 + 4) % 4 = 3, which makes 12. The added 4 keeps the difference
        // from going negative for n from 0 to 3, and a total that already fits gets none.
        stats.AddTotalRuns((n - stats.TotalRuns % 4 + 4) % 4);
    }

    /// <summary>In a new folder it is laid out already, and another street has to take its place.</summary>
    private void SkipLesson()
    {
        var lesson = AppManagers.Profiles.Current.Tutorial;
        // A profile that has done the lesson keeps its street, so the order can be repeated
        // without effect.
        if (lesson.RunTutorialCompleted) return;
        lesson.SkipTutorialOverride(new DateTime(2026, 1, 1));
        // Handed to the route system as the signal that the new street is ready. The lesson is
        // marked as skipped before the route is asked for, and Seed waits until it is laid out.
        var street = new TaskCompletionSource<bool>();
        RouteSystem.Instance.GenerateRoute(enableOverlay: false, street);
        Until(() => street.Task.IsCompleted);
        Seed();
    }

    /// <summary>Somebody who knows the game and has some of everything.</summary>
    private void BecomeVeteran()
    {
        SkipLesson();
        var profile = AppManagers.Profiles.Current;
        // Runs and currencies are added to what is there, so a second veteran order gives 9 more
        // runs and 20 more of each.
        profile.Stats.AddTotalRuns(9);
        foreach (var currency in (CurrencyType[])[CurrencyType.Keys, CurrencyType.HeadStarts, CurrencyType.ScoreBoosters, CurrencyType.Hoverboards])
            profile.Wallet.AddCurrency(currency, 20, RewardOrigin.Default);
    }

    private void TakeCourier(string id)
    {
        var who = CharacterOutfitIdentifier.FromID(id);
        // Owned first, then selected, and a second passes for the change before the next order.
        AppManagers.Characters.AddCharacter(who, RewardOrigin.Default);
        AppManagers.Characters.SelectCharacter(who);
        Pass(1);
    }

    /// <summary><c>board oar bell rowlock</c>: owns and chooses it, with these extras fitted.</summary>
    private static void TakeBoard(string[] ids)
    {
        // The bare board comes first and the extras go onto it one at a time, so board oar bell
        // rowlock makes three calls. With a name alone the loop has nothing to do.
        AppManagers.Boards.AddBoardOrUpgrade(new(ids[0], HoverboardConstants.NoUpgrades), RewardOrigin.Default);
        foreach (var extra in ids[1..]) AppManagers.Boards.AddBoardOrUpgrade(new(ids[0], extra), RewardOrigin.Default);
        AppManagers.Boards.SelectBoard(ids[0]);
    }
}
