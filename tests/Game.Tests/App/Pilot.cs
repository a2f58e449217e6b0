/*
 * Runs the game without a window from orders separated by semicolons. Play splits the script and
 * hands each order to Do, whose switch carries it out or, for a name it doesn't have, asks
 * PlayRun. Game time moves on only when an order runs frames: Pass runs them for a length of time,
 * Until runs them as long as its condition is unmet. Most orders need the loaded game and so come
 * after home. What the stage reports as failed is printed once for each different text.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Launch;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Clocks;
using MAVRO.Base.Files;
using MAVRO.Base.Http;
using MAVRO.Challenges;
using MAVRO.Content;
using MAVRO.DevTools.FakeStore;
using MAVRO.DevTools.Panel;
using MAVRO.DevTools.TestLab;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Controls;
using MAVRO.Engine.Window;
using MAVRO.Events;
using MAVRO.Missions.Sets;
using MAVRO.Notices.Popups;
using MAVRO.Platform.Overlay;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.ThemeEffects;
using MAVRO.Profile;
using MAVRO.Profile.Storage;
using MAVRO.Run;
using MAVRO.Run.Revive;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Powers;
using MAVRO.Runner.Stumble;
using MAVRO.Screens.Collection;
using MAVRO.Screens.Consent;
using MAVRO.Screens.FlyingSprites;
using MAVRO.Screens.Loading;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Rewards;
using MAVRO.Track.Entities;
using MAVRO.Track.Themes;
using MAVRO.Track.World;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.App;

/// <summary>
/// The whole game without a window, played by a script: <c>scripts/pilot /tmp/me "home; run; wait 2; press Left; state; picture run.png"</c>.
/// </summary>
public sealed partial class Pilot : IDisposable
{
    public const string Help = """
        scripts/pilot /tmp/me "home; run; wait 2; press Left; picture run.png"
        plays the game without a window, as fast as it can. The folder keeps the progress. The most useful orders, the others are in tests/Game.Tests/App/Pilot*.cs:

        to begin     home (always), clock 2027-01-04T19:00 (before it), size 1600x900, seed 3, speak de
                     veteran (has some of everything), taught (knows how to run), coins 20000, own Keys 9, runs 5, courier petra.glacier, board oar
        menus        open ui_missions_view, album petra.default, keys Down Down Enter, tap Run, touch 270 800, scroll 300, back ui_main_menu_view
        runs         run, press Up, play 20 (by itself), charm (nothing ends it any more), clear (the street ahead), grant powers/magnet#Level0
                     put track/things/hurdle 0 110 (in the middle lane, so far ahead), ride FOLDER/NAME 100 2000 (a picture every 100 units)
        missions     unfinished, missions (one of each kind), feed Jump OnRightLane: press Up, wait 1 (until it is done), count, counted
        to look      picture a.png, strip FOLDER/NAME 1 (twelve a second), moves a.png 0.9, state, purse, today
        """;

    /// <summary>
    /// One step of game time. Waiting, scripted play and pictures count in it, so a second is 60
    /// frames however long they take to compute.
    /// </summary>
    private const float FrameTime = 1 / 60f;
    /// <summary>
    /// Real time, not game time: Until does not give up before it is over.
    /// </summary>
    private static readonly TimeSpan _longest = TimeSpan.FromMinutes(1);

    private readonly GameStart _game;
    /// <summary>
    /// Texts of failures already told, so that something that throws in each frame is printed once.
    /// </summary>
    private readonly HashSet<string> _failures = [];

    public Pilot(string home)
    {
        Directory.CreateDirectory(home);
        // Set before GameStart is made, so that the game finds its progress in this folder from
        // the start.
        AppFolders.Persistent = home;
        // Places given to touch and scroll are counted in a window of this size until a size order
        // changes it.
        _game = new(LaunchOptions.Parse(["--size", "540x960"]));
        _game.Stage.Failed = (owner, e) =>
        {
            // The text holds the message and the stack, so the same exception from another place
            // is told again.
            if (!_failures.Add(e.ToString())) return;
            Console.WriteLine($"failed: {owner}: {e}");
            if (_monkey != null) Console.WriteLine($"after: {_monkey.Story}");
        };
    }

    /// <summary>
    /// Empty while there is no UI or no view yet, so comparing it with a view's name is harmless
    /// during loading.
    /// </summary>
    private static string CurrentView => UIManager.Instance?.NavigationManager.CurrentViewId ?? "";

    public void Dispose() => _game.Dispose();

    public void Play(string script)
    {
        // Each order is cut into two parts at most: "own Keys 9" becomes "own" and "Keys 9", and
        // the case splits the rest as it needs. An order that stands alone has no order[1].
        foreach (var line in script.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)) Do(line.Split(' ', 2));
    }

    private void Do(string[] order)
    {
        var input = _game.Stage.Part<InputEvents>();
        switch (order[0])
        {
            case "home":
                // Asked before each frame, and in this order: cards are closed first, then consent
                // is given, then the scene has to be ready. While a card is up, the && keeps the
                // later steps from being tried.
                Until(() => CloseCards() && ConsentAnswers.Give(_game.Stage.Root) && AppManagers.Scenes.GetScene<MainRunnerSceneContext>() is { StateMachine: not null, IsActivated: true });
                Seed(); // how many frames that took was the machine's choice
                break;
            case "answer":
                var answer = order[1].Split(' ');
                // The new handler wraps the one that was there, so several answer orders add up
                // and the latest is asked first.
                HttpProxySupport.Innermost = new FalseAnswers(HttpProxySupport.Innermost, answer[0], answer[1]);
                break;
            case "gamedata": Console.WriteLine($"gamedata {GameDataManager.Instance.GamedataHash[..8]}, {GameDataManager.Instance.Products!.Products.Count} products"); break;
            case "ledger": AppManagers.Profiles.OnModelSaved += (model, isWritten) => Console.WriteLine($"{(isWritten ? "saved" : "unsaved")} {model.FileName} {model.LastSaved.ToUniversalTime().Ticks}"); break;
            // Tells of profiles loaded after this order, not of one that is loaded already.
            case "contents": AppManagers.Profiles.OnProfileLoaded.Add(TellContents); break;
            // Announces a change on each model although nothing in it has changed.
            case "rewrite": AppManagers.Profiles.Current.Models.ForEach(model => model.NotifyChanges()); break;
            case "live": Live(); break;
            case "quit": // as the window does it
                _game.Stage.Focus(false);
                _game.Stage.Quit();
                break;
            case "find": AppManagers.CoreRunner.RunSessionData.AddCoins(int.Parse(order[1], CultureInfo.InvariantCulture)); break;
            case "score": AppManagers.CoreRunner.RunSessionData.AddPoints(int.Parse(order[1], CultureInfo.InvariantCulture)); break;
            case "race":
                var (race, mine) = (AppManagers.TopRun.ActiveTopRun, AppManagers.Profiles.Current.TopRun);
                // Without a race the fields that come from it print as nothing. With one,
                // players[20] needs at least 21 players.
                Console.WriteLine($"race {AppCore.Time.ClientTime:ddd dd HH:mm}, week {race?.week}, place {race?.MyRank} of {race?.players.Count}, {race?.Me?.CurrentBracket}, {mine.CurrentScore.Value} points; first {race?.players[0].scores.current}, median {race?.players[20].scores.current}, last {race?.players[^1].scores.current}; {(mine.HasUnclaimedReward ? "over" : "on")}");
                break;
            case "lost": SceneLoading.Instance.LoadScene(Scene.DummyScene, new DefaultLoadingData(), new()); break; // there is no such place
            // The name is optional; left out, it is null and the messages end after "arrived".
            case "travel": SceneLoadingDefault.Load(() => Console.WriteLine($"travel arrived {order.ElementAtOrDefault(1)}"), () => Console.WriteLine($"travel never arrived {order.ElementAtOrDefault(1)}"), null, order.ElementAtOrDefault(1)); break;
            case "arrive": Until(() => !SceneLoading.Instance.Loading); break; // somewhere
            case "clock": AppCore.Time.Client.Clock = new CustomDateTimeClock(DateTime.Parse(order[1], CultureInfo.InvariantCulture)); break; // runs on from there: clock 2027-01-04T23:59:55; real 7; today
            case "today": TellToday(); break;
            case "hour": SetHour(int.Parse(order[1], CultureInfo.InvariantCulture)); break;
            case "run": EventProvider.State_PlayerStartedRun.DispatchEvent(); break;
            case "veteran": BecomeVeteran(); break;
            case "taught": AppManagers.Profiles.Current.Tutorial.SkipTutorialOverride(new DateTime(2026, 1, 1)); break; // has learnt to run, no more
            case "seen": AppManagers.AdPlacements.NotifyRewardedAdShown(AppManagers.AdPlacements.GetAdPlacementData(order[1])!); break; // a film: seen dailyVideo
            case "runs": AppManagers.Profiles.Current.Stats.AddTotalRuns(int.Parse(order[1], CultureInfo.InvariantCulture)); break;
            case "days": AppManagers.Profiles.Current.Stats.DaysPlayed = int.Parse(order[1], CultureInfo.InvariantCulture); break;
            case "round": AppManagers.Profiles.Current.Missions.ActiveMissions.ForEach(mission => AppManagers.Missions.SetMissionAsCompleted(mission, MissionCompletion.Debug)); break;
            // The event is found by the name of its public static field in EventProvider. A field
            // of another type than VantorEvent, such as an event that carries a value, is refused
            // like an unknown name.
            case "event": (typeof(EventProvider).GetField(order[1])?.GetValue(null) as VantorEvent ?? throw new ArgumentException($"There is no event '{order[1]}'.")).DispatchEvent(); break;
            case "tap": Tap(order[1]); break;
            case "purse":
                var (wallet, run) = (AppManagers.Profiles.Current.Wallet, AppManagers.CoreRunner.RunSessionData);
                Console.WriteLine($"purse {wallet.GetCurrency(CurrencyType.Coins)} coins, {wallet.GetCurrency(CurrencyType.Keys)} keys; run {run.Coins.Current.Value} coins, {run.AvailableKeysForUse} keys");
                break;
            case "coins": AppManagers.Profiles.Current.Wallet.AddCurrency(CurrencyType.Coins, int.Parse(order[1], CultureInfo.InvariantCulture), RewardOrigin.Default); break;
            case "own": // own Keys 0
                var owned = order[1].Split(' ');
                AppManagers.Profiles.Current.Wallet.SetCurrency(Enum.Parse<CurrencyType>(owned[0]), int.Parse(owned[1], CultureInfo.InvariantCulture));
                break;
            case "miss": // the letter for what is missing: miss Keys 5, miss Coins 3550 board_lilypad
                var missing = order[1].Split(' ');
                var desk = SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>()!;
                // The third word, the product, may be left out. The callback comes later, once the
                // purchase is decided; it tells the outcome, closes the letter and ends the pause.
                desk.ShowWithProduct(Enum.Parse<CurrencyType>(missing[0]), int.Parse(missing[1], CultureInfo.InvariantCulture), GameDataManager.Instance.Products!.GetProduct(missing.ElementAtOrDefault(2)), bought =>
                {
                    Console.WriteLine($"bought {bought}");
                    desk.Dismiss(unpause: true);
                });
                break;
            case "store": // one that sells everything for nothing
                // The store is exchanged before the products are fetched, so that the list comes
                // from the new one.
                AppManagers.IAP.Use(new DebugIAPPurchasesImplementation(IAPPurchasesManager.MakeLog(), new()));
                AppManagers.IAP.FetchProducts();
                break;
            // The box only joins the end of the queue. The order unwrap shows the first one there,
            // so a parcel has to come before it.
            case "parcel": AppManagers.Profiles.Current.Wallet.AddPendingLootBox(order[1], RewardOrigin.Pickup, addToFrontOfQueue: false); break;
            case "inspect": // inspect pellor oilskin, inspect shutter bellows
                var thing = order[1].Split(' ');
                // A character is looked for first, and a board only if no character has that id.
                // Navigation is merely queued here, so the frames run by Until are what brings the
                // view up.
                UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiNonConsumableInspectPopupView,
                    new SkinnableItemPurchasePopupStateInfo { Item = (SkinnableItem?)AppManagers.Characters.GetCharacter(thing[0]) ?? AppManagers.Boards.GetBoard(thing[0]), SelectedSkinId = thing[1] });
                Until(() => CurrentView == ViewConfigIds.UiNonConsumableInspectPopupView);
                break;
            case "unwrap": SystemProvider.Instance.GetSystem<RewardViewSystem>()!.ShowQueuedLootboxRewardView(AppManagers.Rewards.PeekNextLootBoxInQueue()!, RewardPlacement.Default); break;
            case "won": // what the player gets, and sees: won Currency Coins 300, won Character petra.default 1 season
                // Needs three words and allows more: "won Currency Coins 300" gives 300 coins. A
                // last word "season" changes only how the reward is shown. The reward is added to
                // the profile first and its view is queued after that.
                var prize = order[1].Split(' ') is [var kind, var id, var amount, ..] ? new RewardItemData { Type = Enum.Parse<RewardType>(kind), ID = id, Value = int.Parse(amount, CultureInfo.InvariantCulture) } : throw new ArgumentException("won TYPE ID AMOUNT");
                AppManagers.Rewards.AddReward(prize, RewardOrigin.Default);
                SystemProvider.Instance.GetSystem<RewardViewSystem>()!.QueueRewardView(prize, RewardPlacement.Default, extraStateInfo: order[1].EndsWith(" season", StringComparison.Ordinal) ? new MAVRO.Screens.Season.SeasonHuntRewardStateInfo() : null);
                break;
            case "album": // open at somebody: album petra.default
                UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiCharactersPopupView, new ItemPanelStateInfo { AutoSelectItem = CharacterOutfitIdentifier.FromID(order[1]) });
                Until(() => CurrentView == ViewConfigIds.UiCharactersPopupView);
                Pass(0.5f);
                break;
            case "fly": // from the middle of the window, then into the purse: fly EventCoins 100
                var flying = order[1].Split(' ') is [var currency, var many] ? new RewardItemData { Type = RewardType.Currency, ID = currency, Value = int.Parse(many, CultureInfo.InvariantCulture) } : throw new ArgumentException("fly ID AMOUNT");
                var sky = UIManager.Instance!.FlyingSpriteController!;
                sky.TriggerFlyingSprite(flying, sky.Transform);
                AppManagers.Rewards.AddReward(flying, RewardOrigin.Default);
                break;
            case "away": // hours since the last letter of that kind
                // The date is moved back: "away 5" makes it five hours before the game's own time,
                // which a clock order may have set.
                AppManagers.Profiles.Current.RewardedPopups.ResetOfflineEarningsDate(AppCore.Time.ClientTime.AddHours(-int.Parse(order[1], CultureInfo.InvariantCulture)));
                break;
            case "letter": AppManagers.Popups.Open(GameDataManager.Instance.Popups!.GetForType(Enum.Parse<PopupType>(order[1]))!); break; // as if it opened by itself
            case "tools": DeveloperDoor.Build(); break; // then press F1
            case "speak": // speak ja
                var loading = AppManagers.Localization.Load(AppLanguage.GetCultureInfo(order[1])!);
                // Loading is a task of its own, so frames go on until it has completed, with
                // success or not.
                Until(() => loading.IsCompleted);
                break;
            case "stage": // brings promotions on at once, whoever they are for: stage firstDelivery marketDay
                foreach (var offer in order[1].Split(' '))
                {
                    // With the slot "week" and no requirements, neither the time nor the player's
                    // progress keeps the promotion away. This changes the loaded game data itself,
                    // so it lasts for the rest of the script.
                    GameDataManager.Instance.Promotions!.AllPromotions.Find(promotion => promotion.ID == offer)!.TimeSlotId = "week";
                    GameDataManager.Instance.Promotions.GetPromotionData(offer)!.Requirements = null;
                }
                // The promotions are resolved anew from the changed data; without this, the list
                // printed below would be the one from before.
                DataProcessor.ProcessData();
                Console.WriteLine("offers " + string.Join(' ', AppManagers.Shop.ResolvedPromotions.Select(promotion => promotion.ID)));
                break;
            case "offer": // the letter of one that is on
                // The helper returns an action, and the last pair of brackets runs it. The
                // promotion has to be among the resolved ones, which the order stage sees to.
                PromotionsHelper.OpenPopupCallAction(AppManagers.Shop.ResolvedPromotions.Find(promotion => promotion.ID == order[1])!, product: null, queuePopup: false)!();
                break;
            case "real": Until(RealTime(order[1])); break;
            // Takes the first label whose name fits, alone or behind its parent's name and a
            // point. If none is found, an empty text is printed and the script goes on.
            case "read": Console.WriteLine($"read {_game.Stage.Root.GetAllBelow<Label>().Find(label => order[1] == label.SceneObject.Name || order[1] == $"{label.SceneObject.Parent?.Name}.{label.SceneObject.Name}")?.Text}"); break;
            case "leave": // turns to another window, and tells what would remind the player
                AppManagers.DeviceNotifications.RequestAuthorization().Wait();
                // Losing the focus is what queues the reminders, so they are listed while the
                // focus is away. The count after its return tells how many remain.
                _game.Stage.Focus(false);
                Console.WriteLine($"leave {string.Join("\n  ", AppManagers.DeviceNotifications.EnqueuedNotifications.Select(reminder => $"{reminder.FireTime:ddd HH:mm} {reminder.Title}: {reminder.Text}"))}");
                _game.Stage.Focus(true);
                Console.WriteLine($"leave back, {AppManagers.DeviceNotifications.EnqueuedNotifications.Count} left");
                break;
            case "wait": Pass(float.Parse(order[1], CultureInfo.InvariantCulture)); break;
            // The view's name changes before the view has settled, so half a second more passes
            // for a picture taken next.
            case "open": UIManager.Instance!.NavigationManager.QueueNavigation(order[1], null); Until(() => CurrentView == order[1]); Pass(0.5f); break;
            case "until": Until(() => CurrentView == order[1]); break;
            case "back": // as often as it takes: back ui_end_run_view
                // Pass stands in the step of the loop, so a second goes by after each press before
                // the view is compared again. If the view is there already, nothing is pressed.
                for (var tries = 0; CurrentView != order[1]; Pass(1))
                {
                    if (++tries > 30) throw new System.TimeoutException($"Back never leads to '{order[1]}' from '{CurrentView}'.");
                    // Each third try presses Enter, the others Back.
                    Do(["press", tries % 3 == 0 ? nameof(Key.Enter) : nameof(Key.Back)]); // what was won is taken
                }
                break;
            case "meet": Until(() => _game.Stage.Root.GetAllBelow<MAVROButton>().Exists(button => button.SceneObject.Name == order[1])); break; // where no view has a name yet
            case "press":
                // Down and up lie one frame apart, so that the game sees the key held. Sent within
                // one frame, the press could be over before anything looks at it.
                input.Send(new KeyEvent(Enum.Parse<Key>(order[1]), IsDown: true));
                Pass(FrameTime);
                input.Send(new KeyEvent(Enum.Parse<Key>(order[1]), IsDown: false));
                break;
            case "pad": // a gamepad's button in place of a key: pad Space
                input.Send(new KeyEvent(Enum.Parse<Key>(order[1]), IsDown: true, IsByPad: true));
                Pass(FrameTime);
                input.Send(new KeyEvent(Enum.Parse<Key>(order[1]), IsDown: false, IsByPad: true));
                break;
            case "touch":
                var place = Array.ConvertAll(order[1].Split(' '), float.Parse);
                // The finger stays down for three frames, a twentieth of a second. Both events
                // carry the pointer number 0, which makes them one touch.
                input.Send(new PointerEvent(0, PointerPhase.Down, new(place[0], place[1]), _game.Stage.Clock.Time));
                Pass(FrameTime * 3);
                input.Send(new PointerEvent(0, PointerPhase.Up, new(place[0], place[1]), _game.Stage.Clock.Time));
                Pass(FrameTime);
                break;
            case "scroll": // by so many pixels, in the middle of the window or from a place: scroll 400, scroll 400 270 200
                // "scroll 400" leaves start empty, so the drag begins in the middle of the screen;
                // "scroll 400 270 200" begins at (270, 200). The way is vertical, and its sign
                // gives the direction.
                var (way, from) = Array.ConvertAll(order[1].Split(' '), float.Parse) is [var by, .. var start] ? (new Vector2(0, by), start is [var x, var y] ? new(x, y) : _game.Stage.Part<Screen>().Size / 2) : default;
                // Part 0 puts the finger down, parts 1 to 20 move it by a twentieth of the way
                // each: 20 pixels a frame for 400. Moving in steps makes it a drag and not a jump.
                // After the finger is lifted, a second passes so that the list can come to rest.
                for (var part = 0; part <= 20; part++)
                {
                    input.Send(new PointerEvent(0, part == 0 ? PointerPhase.Down : PointerPhase.Move, from + way * part / 20, _game.Stage.Clock.Time));
                    Pass(FrameTime);
                }
                input.Send(new PointerEvent(0, PointerPhase.Up, from + way, _game.Stage.Clock.Time));
                Pass(1);
                break;
            case "letters": // all that the game ever writes, at once
                foreach (var letter in GameDataManager.Instance.MailBox!.Entries.Values) letter.ReceiverRequirements = null;
                DataProcessor.ProcessData();
                Pass(0.5f);
                break;
            case "mail":
                var mail = new MailBoxService().GetMail();
                // The result is read only when the task has completed, as reading it earlier would
                // block and no frame would run.
                Until(() => mail.IsCompleted);
                Console.WriteLine($"mail {mail.Result.StatusCode}");
                break;
            case "size":
                var size = Array.ConvertAll(order[1].Split('x'), int.Parse);
                _game.Stage.Part<Screen>().Resize(size[0], size[1]);
                // A frame runs before the next order, so that the layout can follow the new size.
                Pass(FrameTime);
                break;
            case "strip": Strip(order[1]); break;
            case "ride": Ride(order[1].Split(' ')); break;
            case "moves":
                var (file, seconds) = order[1].Split(' ') is [var name, var time] ? (name, float.Parse(time, CultureInfo.InvariantCulture)) : throw new ArgumentException("moves FILE SECONDS");
                // The sheet says how many frames it wants between its pictures, and this runs them
                // in the pilot's usual step.
                new MoveSheet(_game.Stage).Write(file, seconds, frames => { for (; frames > 0; frames--) _game.Stage.RunFrame(FrameTime); });
                break;
            case "sound": Record(order[1].Split(' ')); break;
            case "send": // another courier, and how long the run has gone on: send petra 170
                // "send petra" leaves ran at 0, so only the courier is exchanged; "send petra 170"
                // also starts the motor as if the run had gone on for 170 seconds.
                var (courier, ran) = order[1].Split(' ') is [var who, var since] ? (who, float.Parse(since, CultureInfo.InvariantCulture)) : (order[1], 0);
                var runner = SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!;
                runner.Graphics.ReloadCharacter(courier, "default", "default", []);
                // The steps below work on the new courier's graphics, so they wait until these are
                // loaded.
                Until(() => runner.Graphics.LoadingStatus == AssetLoadingStatus.Done);
                if (ran > 0) runner.Motor.StartMotor(ran);
                runner.Graphics.PrepareForRun();
                runner.Graphics.OnStartRunTransition();
                break;
            case "around": // an effect of a city that goes along with the runner
                // A theme made for the occasion, with this one effect, is given to the runner's
                // graphics, while the city around stays as it is.
                var theme = new ThemeConfig();
                theme.ThemeEffects.Add(GameContent.Library.Get<ThemeEffect>(order[1]));
                SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Graphics.SetTheme(theme);
                break;
            case "die": // of what, hit where: die entities/moving_train Frontal Center
                var cause = order[1].Split(' ');
                // Kills through the courier's own Stumble, while the order stumble merely
                // dispatches the event. A word that is no name in its enum throws.
                SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Stumble.Kill(
                    new(DeathCauseType.Entity, GameContent.Library.Get<EntityType>(cause[0]), Enum.Parse<HorizontalImpactType>(cause[1]), Enum.Parse<VerticalImpactType>(cause[2]), null));
                break;
            case "stumble": EventProvider.Motor_Stumble.DispatchEvent(new DeathCause(DeathCauseType.Entity, GameContent.Library.Get<EntityType>("entities/bush"), HorizontalImpactType.Frontal, VerticalImpactType.Center, null)); break;
            case "put": Put(order[1].Split(' ')); break;
            case "clear": SystemProvider.Instance.GetSystem<ReviveSystem>()!.ClearArea(); break;
            case "grant": SystemProvider.Instance.GetSystem<PowerSystem>()!.ActivateOrAddPower(GameContent.Library.Get<PowerConfig>(order[1])); break;
            case "picture": Snapshot.Write(Snapshot.Take(_game.Stage), order[1]); break;
            case "post": CountFor(ChallengeManager.DailyChallengeId, order[1].Split(' ')); break; // counts a run of so many points and coins for the Daily Post: post 45000 800
            case "line": CountFor(order[1].Split(' ')[0], order[1].Split(' ')[1..]); break; // the same for a city: line bellRun 45000 0
            case "lines": TellLines(); break;
            case "astray": AppManagers.Challenges.GetChallenge(order[1])!.TargetCity = "nowhere"; break; // its city cannot be found: astray bellRun
            case "rounds": // of missions that are done
                // The number is set first, then the change is announced, and the multiplier is
                // worked out last because it depends on the number of the set.
                AppManagers.Profiles.Current.Missions.CurrentMissionSet = int.Parse(order[1], CultureInfo.InvariantCulture);
                AppManagers.Profiles.Current.Missions.NotifyChanges();
                AppManagers.ScoreMultiplier.RecalculateMissionMultiplier();
                break;
            case "check": Console.WriteLine(string.Join('\n', GameContent.Library.Check())); break; // what authors got wrong, all of it
            case "state": Console.WriteLine($"view {CurrentView}, pace {_game.Stage.Clock.Scale:0.##}, distance {AppManagers.CoreRunner.RunSessionData.Distance:0}, best {AppManagers.Profiles.Current.Stats.Highscore}"); break;
            default:
                // Asked only for what is left, so a name used in both switches would be carried
                // out by this one.
                if (!PlayRun(order)) throw new ArgumentException($"The pilot doesn't know '{order[0]}'. Alone, scripts/pilot lists the orders.");
                break;
        }
    }

    /// <summary>Twelve pictures a second: <c>strip FOLDER/NAME SECONDS</c> writes NAME-00.png and so on. A third number says how many frames lie between them.</summary>
    private void Strip(string order)
    {
        // Five frames between pictures make 60 / 5 = 12 a second, so "strip a/b 1" writes b-00 to
        // b-11. A third number of 10 halves that to 6. Each picture is taken before its frames
        // run, so the first shows the moment of the order.
        var parts = order.Split(' ');
        var step = parts.Length > 2 ? int.Parse(parts[2], CultureInfo.InvariantCulture) : 5;
        for (var i = 0; i < float.Parse(parts[1], CultureInfo.InvariantCulture) * 60 / step; i++)
        {
            Snapshot.Write(Snapshot.Take(_game.Stage), $"{parts[0]}-{i:00}.png");
            for (var frame = 0; frame < step; frame++) _game.Stage.RunFrame(FrameTime);
        }
    }

    /// <summary><c>sound FILE SECONDS</c>: the run plays itself with every power in turn, crashes and goes on.</summary>
    private void Record(string[] order)
    {
        string[] powers = ["powers/magnet#Level0", "powers/spring_shoes#Level0", "powers/double_score#Level0", "powers/jetpack#Level0"];
        var recorder = new Recorder(_game.Stage);
        for (var frame = 0; frame < 60 * int.Parse(order[1], CultureInfo.InvariantCulture); frame++)
        {
            // Comes at the frames 300, 900, 1500 and so on, every ten seconds. frame / 600 counts
            // 0, 1, 2 along with them, so the magnet is first, and after the jetpack the list
            // begins again.
            if (frame % 600 == 300) Do(["grant", powers[frame / 600 % powers.Length]]);
            // Looks once a second whether a crash has brought up the revive view, and goes on by
            // paying with keys.
            if (frame % 60 == 0 && CurrentView == "ui_run_revive_view") Tap("Keys");
            // The loop runs no frame itself: this call is what moves the game on while the sound
            // is taken down.
            recorder.Pass();
        }
        recorder.Write(order[0]);
        Console.WriteLine($"heard {string.Join(' ', recorder.Clips)}");
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"sound peak {recorder.Peak:0.000}, crowded {recorder.Crowded:0.00000}"));
    }

    /// <summary>Something to run into: <c>put track/things/hurdle 0 60</c> stands it into a lane, so many units ahead; a third number lifts it. The lanes are -1, 0 and 1, between them is possible, and <c>here</c> is where the runner is. A <c>wall</c> or a <c>beam</c> can't be seen, so that the runner can.</summary>
    private void Put(string[] order)
    {
        while (order[1] == "here" && Courier.Motor.IsFlying) Pass(FrameTime); // nobody gets past what stands in the sky
        // Read after the wait above, so that the distance ahead counts from where the runner has
        // landed.
        var runner = SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Motor.WorldPlacerPosition;
        // A lane is turned into units by the width of a cell, so 0.5 lies halfway between two
        // lanes. For "here" the runner's X is turned back into lanes, to be multiplied again
        // below, and its height serves as the ground. A lane given by number stands at height 0.
        var (lane, ground) = order[1] == "here" ? (runner.X / WorldConstants.CellWidth, runner.Y) : (float.Parse(order[1], CultureInfo.InvariantCulture), 0);
        var ahead = float.Parse(order[2], CultureInfo.InvariantCulture);
        // The pattern covers both names before && is applied. The first use adds the object to the
        // library; after that Has finds it, and it isn't added twice.
        if (order[0] is "wall" or "beam" && !GameContent.Library.Has(order[0]))
        {
            // The box is 9.4 high, so it reaches 4.7 below its middle. That puts the lower edge of
            // the wall at 0 and that of the beam at 12.7 - 4.7 = 8, which leaves room to pass
            // beneath.
            var middle = order[0] == "wall" ? "4.7" : "12.7";
            GameContent.Library.Add(order[0], () => $"""<Object Layer="Environment"> <VantorEntity EntityType="entities/blocker" /> <BoxCollider Center="0 {middle} 0.7" Size="17.4 9.4 1.4" /> </Object>""");
        }
        GameContent.Library.Get<SceneObject>(order[0]).Copy(position: new(lane * WorldConstants.CellWidth, order.Length > 3 ? float.Parse(order[3], CultureInfo.InvariantCulture) : ground, runner.Z + ahead));
    }

    /// <summary>Runs by itself and can't be hurt: <c>ride FOLDER/NAME 200 10000</c> takes a picture every 200 units, for 10,000 units.</summary>
    private void Ride(string[] order)
    {
        var character = SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!;
        // The pilot itself is the owner, and the same owner has to be taken away at the end, or
        // the courier would stay invincible in later orders.
        character.Stumble.AddInvincibilityOwner(this);
        var input = _game.Stage.Part<InputEvents>();
        // Down and up go out together here, unlike in Play, which holds a key for a frame.
        var player = new ScriptedPlayer(_game.Stage, character.Motor, key =>
        {
            input.Send(new KeyEvent(key, IsDown: true));
            input.Send(new KeyEvent(key, IsDown: false));
        });
        var (step, way, taken, last, still) = (int.Parse(order[1]), int.Parse(order[2]), 0, 0f, 0);
        // last is set in the step of the loop, after the body, so within the body it still is the
        // distance of the frame before.
        for (var run = AppManagers.CoreRunner.RunSessionData; run.Distance < way; last = run.Distance)
        {
            player.Look(FrameTime);
            _game.Stage.RunFrame(FrameTime);
            // With a step of 200 the first picture is taken at once, the next at 200 and 400.
            // taken numbers the file and sets the next mark, and at most one picture is taken in a
            // frame.
            if (run.Distance >= taken * step) Snapshot.Write(Snapshot.Take(_game.Stage), $"{order[0]}-{taken++:00}.png");
            // Counts the frames without progress and starts again at 0 with each advance. More
            // than 600 in a row, ten seconds, mean that lifting the runner below didn't help and
            // the loop would not end.
            still = run.Distance == last ? still + 1 : 0;
            if (still > 600) throw new InvalidOperationException($"The run is over after {last:0} units: nobody rides on.");
            if (run.Distance == last && !character.Motor.IsFlying) character.Motor.Teleport(character.Motor.WorldPlacerPosition + new Vector3(0, 15, 0)); // over what it ran into
        }
        character.Stumble.RemoveInvincibilityOwner(this);
    }

    /// <summary>A button by the name of its object, or with that of something it stands in (<c>tap Points.Press</c>), on whatever is shown.</summary>
    private void Tap(string name)
    {
        var root = _game.Stage.Root;
        // "Points.Press" means a Press somewhere within Points. A name without a point, or with
        // more than one, is taken whole as the name of the button.
        var (place, own) = name.Split('.') is [var above, var below] ? (above, below) : (null, name);
        bool IsMeant(Component button) => button.SceneObject.Name == own && (place == null || IsIn(place, button.SceneObject));
        // The game's own buttons are tried first, then plain ones, then toggles, and the first fit
        // in the tree is used. Each kind is set off in its own way, without a pointer, so it
        // doesn't matter where on the screen it lies.
        if (root.GetAllBelow<MAVROButton>().Find(IsMeant) is { } button) button.FakeClick();
        else if (root.GetAllBelow<Button>().Find(IsMeant) is { } plain) plain.Click();
        else if (root.GetAllBelow<ToggleButton>().Find(IsMeant) is { } toggle) toggle.Toggle();
        else throw new ArgumentException($"There is no '{name}' on '{CurrentView}'.");
        Pass(FrameTime);
    }

    private static bool IsIn(string place, SceneObject found)
    {
        // Begins at the parent, so nothing lies in itself, and climbs up to the root: any object
        // above counts, not just the nearest.
        for (var at = found.Parent; at != null; at = at.Parent)
            if (at.Name == place) return true;
        return false;
    }

    private static void TellToday()
    {
        // Season and calendar may be missing, and their fields then print as nothing. The part of
        // the season counts from 0, so the day shown is one more: index 0 is day 1.
        var (season, post, word) = (AppManagers.SeasonHunt.CurrentSeasonHunt, AppManagers.Calendars.GetActiveCalendar(), AppManagers.WordHunt.WordHuntInstance);
        Console.WriteLine($"today {AppCore.Time.ClientTime:yyyy-MM-dd HH:mm:ss}{(AppManagers.CoreRunner.IsInActiveRun ? ", in a run" : "")}: {string.Join(", ", AppManagers.LiveEvents.GetEventsHappening().Select(live => live.EventId))}");
        Console.WriteLine($"  word {word.CurrentWord}, {word.CurrentLetterIndex} letters; {season?.ID} day {season?.CurrentPartIndex + 1}, {season?.CurrentTokens} tokens, {season?.CurrentTierIndex} tiers; post {post?.CalendarID}, {AppManagers.Calendars.GetUnclaimedDailyRewards(post).Count} gifts");
        Console.WriteLine($"  offers {string.Join(", ", AppManagers.Shop.GetActivePromotions().Select(offer => offer.ID))}; letters {string.Join(", ", AppManagers.MailBox.Mailbox.Select(mail => mail.ID))}");
    }

    private static void CountFor(string id, string[] earned)
    {
        // The run is made up and not played. It is initialized before points and coins are added:
        // "45000 800" makes a run of 45000 points and 800 coins.
        var (challenge, run) = (AppManagers.Challenges.GetChallenge(id)!, new RunSessionData());
        run.Initialize();
        run.EndGamePoints.Add(int.Parse(earned[0], CultureInfo.InvariantCulture));
        run.Coins.Add(int.Parse(earned[1], CultureInfo.InvariantCulture));
        AppManagers.Challenges.UpdateChallengeInstanceProgress(challenge, run);
        // A challenge may name a related one. It is given the same run, so both move on together.
        if (AppManagers.Challenges.GetChallenge(challenge.RelatedChallenge) is { } related) AppManagers.Challenges.UpdateChallengeInstanceProgress(related, run);
    }

    private static void TellLines()
    {
        Console.WriteLine($"lines in {ThemeSystem.Instance.CurrentCity}, {AppManagers.Profiles.Current.Wallet.GetCurrency(CurrencyType.Tickets)} tickets");
        // Each tier is printed with the score it needs and its state, so one can see what a post
        // or line order has reached.
        foreach (var line in AppManagers.Challenges.GetAllChallenges())
            Console.WriteLine($"  {line.ChallengeID} {line.CurrentSetEntryID} {line.CurrentScore.Value} points, stage {line.LastSeenGroupId}, {AppManagers.Challenges.Access.GetAccessState(line)}: {string.Join(' ', line.RewardTiers.Select(tier => $"{tier.RequiredScore} {tier.State}"))}");
    }

    private static void SetHour(int n)
    {
        // Adds the fewest runs, 0 to 3, that make the total leave n when divided by 4. With 6 runs
        // and n = 1 that is (1 - 2 + 4) % 4 = 3, and 9 leaves 1. The + 4 keeps the difference from
        // going below 0. n is meant to be 0 to 3.
        var stats = AppManagers.Profiles.Current.Stats;
        stats.AddTotalRuns((n - stats.TotalRuns % 4 + 4) % 4);
    }

    /// <summary>Somebody who knows the game and has some of everything.</summary>
    private static void BecomeVeteran()
    {
        var profile = AppManagers.Profiles.Current;
        profile.Tutorial.SkipTutorialOverride(new DateTime(2026, 1, 1));
        profile.Stats.AddTotalRuns(9);
        // The 20 are added to what is there already. Coins are not among them; the order coins
        // gives those.
        foreach (var currency in (CurrencyType[])[CurrencyType.Keys, CurrencyType.HeadStarts, CurrencyType.ScoreBoosters, CurrencyType.Hoverboards]) profile.Wallet.AddCurrency(currency, 20, RewardOrigin.Default);
    }

    /// <summary>Plays run after run, buys, claims what friends' runs bring, and writes down what the player owns. Only a kill ends it.</summary>
    private void Live()
    {
        var (random, profile) = (new Random(), AppManagers.Profiles.Current);
        // books numbers the printed lines, taken is the last number at which no watched model had
        // changes waiting, and safe is the last of those followed by a written save. Whoever kills
        // the process can so compare the folder with the line that safe names.
        var (books, taken, safe) = (0, 0, 0);
        AppManagers.Profiles.OnModelSaved += (_, isWritten) =>
        {
            // The assignment inside the text moves safe up while it prints: with taken at 12 it
            // says "safe 12", and then is silent until taken has grown.
            if (isWritten && taken > safe) Console.WriteLine($"safe {safe = taken}");
        };
        Console.WriteLine("alive");
        SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Stumble.AddInvincibilityOwner(this);
        for (var frame = 0; ; frame++)
        {
            // A round has 200 frames: the run starts at 0, is paused at 150 and quit at 160. In
            // the frames 61 to 149 coins are found one time in ten. When that fails, and in the
            // frames without a case of their own, the last case trades one time in three, so the
            // order of the cases matters.
            switch (frame % 200)
            {
                case 0: EventProvider.State_PlayerStartedRun.DispatchEvent(); break;
                case 150: EventProvider.State_PlayerPausedRun.DispatchEvent(); break;
                case 160: EventProvider.State_PlayerQuitRun.DispatchEvent(); break;
                case > 60 and < 150 when random.Next(10) == 0: AppManagers.CoreRunner.RunSessionData.AddCoins(1000); break;
                case var _ when random.Next(3) == 0: Trade(profile, random.Next(2) == 0 ? 2000 : -1000); break;
            }
            // Brings what the run has earned into the profile before it is counted, so that the
            // printed line includes it.
            AppManagers.CoreRunner.KeepEarnings();
            var (coins, claims) = Owned(profile);
            Console.WriteLine($"owns {++books} {coins} {claims}");
            _game.Stage.RunFrame(FrameTime);
            // While any of the three has changes waiting, the older number stays, since a save
            // just then might lack part of what this line says.
            if (!profile.Wallet.Dirty && !profile.WalletOnRun.Dirty && !profile.TopRun.Dirty) taken = books;
            // A real millisecond in each frame leaves time for the saving that goes on beside the
            // frames.
            Thread.Sleep(1);
        }
    }

    /// <summary>Coins for something that another part of the profile remembers.</summary>
    private static void Trade(ProfileModel profile, int coins)
    {
        // A purchase that can't be paid is dropped before anything changes, so coins and the count
        // of trades move together.
        if (profile.Wallet.GetCurrency(CurrencyType.Coins) + coins < 0) return;
        profile.Wallet.AddCurrency(CurrencyType.Coins, coins, RewardOrigin.Default);
        // The coins lie in one model and this count in another, so the two can be compared after
        // loading to see whether both were kept.
        profile.TopRun.FriendRuns["trades"] = profile.TopRun.FriendRuns.GetValueOrDefault("trades") + 1;
        profile.TopRun.NotifyChanges();
    }

    /// <summary>All coins, with those of an unfinished run, and how often there was a trade.</summary>
    public static (int Coins, int Trades) Owned(ProfileModel profile) =>
        (profile.Wallet.GetCurrency(CurrencyType.Coins) + profile.WalletOnRun.Coins, profile.TopRun.FriendRuns.GetValueOrDefault("trades"));

    private static void TellContents(ProfileModel profile)
    {
        // The time of saving is cut out together with the comma behind it, as it differs between
        // saves and would make equal contents look unequal.
        foreach (var model in profile.Models) Console.WriteLine($"loaded {model.FileName} {Regex.Replace(ProfileSerializer.SerializeAsString(model), "\"lastSaved\":\"[^\"]*\",?", "")}");
    }

    /// <summary>What is said before there are any screens.</summary>
    private bool CloseCards()
    {
        // True only when no card is up. After a press it returns false, so the caller runs a frame
        // and asks again, which also deals with several cards in a row.
        if (_game.Stage.Part<LocalOverlay>().Card is not { } card) return true;
        Console.WriteLine($"card {card.Title.Text} {card.Text.Text}");
        card.Press(0);
        return false;
    }

    private static Func<bool> RealTime(string seconds)
    {
        // The end is fixed when the order is given, and the returned condition merely compares
        // with it. Frames run meanwhile, so game time passes too, at its own pace.
        var end = DateTime.UtcNow.AddSeconds(float.Parse(seconds, CultureInfo.InvariantCulture));
        return () => DateTime.UtcNow >= end;
    }

    private void Pass(float seconds)
    {
        // Runs whole frames and rounds up: 0.02 seconds take two frames, FrameTime itself takes
        // one, and 0 takes none.
        for (var time = 0f; time < seconds; time += FrameTime) _game.Stage.RunFrame(FrameTime);
    }

    /// <summary>Files and services take their own time, however many frames pass meanwhile.</summary>
    private void Until(Func<bool> reached)
    {
        var start = Stopwatch.GetTimestamp();
        // The condition is asked before the first frame, so one that holds already costs no game
        // time.
        for (var i = 0; !reached(); i++)
        {
            // Both limits have to be passed: more than 3600 frames, a minute of game time, and a
            // minute of real time. Frames alone may run off faster than a file loads, and a slow
            // machine may need long for a few.
            if (i > 60 * 60 && Stopwatch.GetElapsedTime(start) > _longest) throw new System.TimeoutException($"The game never got there; it shows '{CurrentView}'.");
            _game.Stage.RunFrame(FrameTime);
            // Gives up the thread for a moment, so that files and services get on while the frames
            // run.
            Thread.Sleep(1);
        }
    }
}
