using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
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
using MAVRO.Track.Routes;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Pilot;

/// <summary>Orders for who plays, and what they own.</summary>
public sealed partial class PilotedGame
{
    private bool DoPossessions(string[] order)
    {
        switch (order[0])
        {
            case "veteran": BecomeVeteran(); break;
            case "taught": SkipLesson(); break; // has learnt to run, no more
            case "runs": AppManagers.Profiles.Current.Stats.AddTotalRuns(int.Parse(order[1], CultureInfo.InvariantCulture)); break;
            case "days": AppManagers.Profiles.Current.Stats.DaysPlayed = int.Parse(order[1], CultureInfo.InvariantCulture); break;
            case "hour": SetHour(int.Parse(order[1], CultureInfo.InvariantCulture)); break;
            case "coins": AppManagers.Profiles.Current.Wallet.AddCurrency(CurrencyType.Coins, int.Parse(order[1], CultureInfo.InvariantCulture), RewardOrigin.Default); break;
            case "own": // own Keys 0
                var owned = order[1].Split(' ');
                AppManagers.Profiles.Current.Wallet.SetCurrency(Enum.Parse<CurrencyType>(owned[0]), int.Parse(owned[1], CultureInfo.InvariantCulture));
                break;
            case "purse":
                var (wallet, run) = (AppManagers.Profiles.Current.Wallet, AppManagers.CoreRunner.RunSessionData);
                Console.WriteLine($"purse {wallet.GetCurrency(CurrencyType.Coins)} coins, {wallet.GetCurrency(CurrencyType.Keys)} keys; run {run.Coins.Current.Value} coins, {run.AvailableKeysForUse} keys");
                break;
            case "courier": TakeCourier(order[1]); break;
            case "lend": // for one run, or for minutes: lend petra.default, lend petra.default 30
                var (lent, way, end) = order[1].Split(' ') is [var some, var span] ? (some, ExpirationType.Time, AppCore.Time.ClientUnixTime + 60_000 * long.Parse(span, CultureInfo.InvariantCulture)) : (order[1], ExpirationType.Runs, 1);
                AppManagers.Characters.TryCharacter(CharacterOutfitIdentifier.FromID(lent), RewardOrigin.TryAnItem, way, end);
                break;
            case "who": Console.WriteLine($"who {AppManagers.Characters.SelectedCharacter}"); break;
            case "board": TakeBoard(order[1].Split(' ')); break;
            case "store": // one that sells everything for nothing
                AppManagers.IAP.Use(new DebugIAPPurchasesImplementation(IAPPurchasesManager.MakeLog(), new()));
                AppManagers.IAP.FetchProducts();
                break;
            case "parcel": AppManagers.Profiles.Current.Wallet.AddPendingLootBox(order[1], RewardOrigin.Pickup, addToFrontOfQueue: false); break;
            case "unwrap": SystemProvider.Instance.GetSystem<RewardViewSystem>()!.ShowQueuedLootboxRewardView(AppManagers.Rewards.PeekNextLootBoxInQueue()!, RewardPlacement.Default); break;
            case "won": // what the player gets, and sees: won Currency Coins 300, won Character petra.default 1 season
                var prize = order[1].Split(' ') is [var kind, var id, var amount, ..] ? new RewardItemData { Type = Enum.Parse<RewardType>(kind), ID = id, Value = int.Parse(amount, CultureInfo.InvariantCulture) } : throw new ArgumentException("won TYPE ID AMOUNT");
                AppManagers.Rewards.AddReward(prize, RewardOrigin.Default);
                SystemProvider.Instance.GetSystem<RewardViewSystem>()!.QueueRewardView(prize, RewardPlacement.Default, extraStateInfo: order[1].EndsWith(" season", StringComparison.Ordinal) ? new MAVRO.Screens.Season.SeasonHuntRewardStateInfo() : null);
                break;
            case "medal": // from its bag: medal 3 (diamond)
                var medal = AppManagers.Achievements.AllAchievements.First(static one => !one.IsTrophy);
                (medal.CurrentTier, medal.NextReward) = (int.Parse(order[1], CultureInfo.InvariantCulture), medal.Definition.Tiers[int.Parse(order[1], CultureInfo.InvariantCulture)].Reward);
                AchievementsStatusOverview.CollectReward(medal);
                break;
            case "result": // how a week of racing ended: result champion
                UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiGetResultView, new GetResultStateInfo { Result = new() { CountryID = "is", BracketId = order[1], Score = 1_234_567, Week = 27, Rewards = [new() { Type = RewardType.Currency, ID = "Coins", Value = 800 }] } });
                break;
            case "fly": // from the middle of the window, then into the purse: fly EventCoins 100
                var flying = order[1].Split(' ') is [var currency, var many] ? new RewardItemData { Type = RewardType.Currency, ID = currency, Value = int.Parse(many, CultureInfo.InvariantCulture) } : throw new ArgumentException("fly ID AMOUNT");
                var sky = UIManager.Instance!.FlyingSpriteController!;
                sky.TriggerFlyingSprite(flying, sky.Transform);
                AppManagers.Rewards.AddReward(flying, RewardOrigin.Default);
                break;
            case "miss": // the letter for what is missing: miss Keys 5, miss Coins 3550 board_lilypad
                var missing = order[1].Split(' ');
                var desk = SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>()!;
                desk.ShowWithProduct(Enum.Parse<CurrencyType>(missing[0]), int.Parse(missing[1], CultureInfo.InvariantCulture), GameDataManager.Instance.Products!.GetProduct(missing.ElementAtOrDefault(2)), bought =>
                {
                    Console.WriteLine($"bought {bought}");
                    desk.Dismiss(unpause: true);
                });
                break;
            case "inspect": // inspect pellor oilskin, inspect shutter bellows
                var thing = order[1].Split(' ');
                UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiNonConsumableInspectPopupView,
                    new SkinnableItemPurchasePopupStateInfo { Item = (SkinnableItem?)AppManagers.Characters.GetCharacter(thing[0]) ?? AppManagers.Boards.GetBoard(thing[0]), SelectedSkinId = thing[1] });
                Until(() => CurrentView == ViewConfigIds.UiNonConsumableInspectPopupView);
                break;
            case "album": // open at somebody: album petra.default
                UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiCharactersPopupView, new ItemPanelStateInfo { AutoSelectItem = CharacterOutfitIdentifier.FromID(order[1]) });
                Until(() => CurrentView == ViewConfigIds.UiCharactersPopupView);
                Pass(0.5f);
                break;
            case "seen": AppManagers.AdPlacements.NotifyRewardedAdShown(AppManagers.AdPlacements.GetAdPlacementData(order[1])!); break; // a film: seen dailyVideo
            case "away": // hours since the last letter of that kind
                AppManagers.Profiles.Current.RewardedPopups.ResetOfflineEarningsDate(AppCore.Time.ClientTime.AddHours(-int.Parse(order[1], CultureInfo.InvariantCulture)));
                break;
            default: return false;
        }
        return true;
    }

    private static void SetHour(int n)
    {
        var stats = AppManagers.Profiles.Current.Stats;
        stats.AddTotalRuns((n - stats.TotalRuns % 4 + 4) % 4);
    }

    /// <summary>In a new folder it is laid out already, and another street has to take its place.</summary>
    private void SkipLesson()
    {
        var lesson = AppManagers.Profiles.Current.Tutorial;
        if (lesson.RunTutorialCompleted) return;
        lesson.SkipTutorialOverride(new DateTime(2026, 1, 1));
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
        profile.Stats.AddTotalRuns(9);
        foreach (var currency in (CurrencyType[])[CurrencyType.Keys, CurrencyType.HeadStarts, CurrencyType.ScoreBoosters, CurrencyType.Hoverboards]) profile.Wallet.AddCurrency(currency, 20, RewardOrigin.Default);
    }

    private void TakeCourier(string id)
    {
        var who = CharacterOutfitIdentifier.FromID(id);
        AppManagers.Characters.AddCharacter(who, RewardOrigin.Default);
        AppManagers.Characters.SelectCharacter(who);
        Pass(1);
    }

    /// <summary><c>board oar bell rowlock</c>: owns and chooses it, with these extras fitted.</summary>
    private static void TakeBoard(string[] ids)
    {
        AppManagers.Boards.AddBoardOrUpgrade(new(ids[0], HoverboardConstants.NoUpgrades), RewardOrigin.Default);
        foreach (var extra in ids[1..]) AppManagers.Boards.AddBoardOrUpgrade(new(ids[0], extra), RewardOrigin.Default);
        AppManagers.Boards.SelectBoard(ids[0]);
    }
}
