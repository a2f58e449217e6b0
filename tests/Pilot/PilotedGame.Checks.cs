/*
 * Carries out orders that test the game: a second bookkeeping, the monkey, walks by keys, false
 * answers from the backend, and play that saves without end. DoChecks chooses by the first word,
 * finds the rest as one text in order[1], and writes what it learns to the console. The orders
 * share _books, which "books" must create before "balance" or "pairs" can use it. Walk and Live
 * drive the game themselves, by running its frames between their steps.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Http;
using MAVRO.Content;
using MAVRO.DevTools.Panel;
using MAVRO.DevTools.Preview;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Events;
using MAVRO.Notices.Popups;
using MAVRO.Profile;
using MAVRO.Profile.Storage;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Pilot;

/// <summary>Orders for what looks for faults.</summary>
public sealed partial class PilotedGame
{
    private Bookkeeper? _books;
    private Monkey? _monkey;

    /// <summary>
    /// False means that the word is none of these orders. A wrong argument to "monkey" or "event"
    /// throws, while a fault found in the game is only printed.
    /// </summary>
    private bool DoChecks(string[] order)
    {
        switch (order[0])
        {
            case "books": _books = new(_game.Stage); break;
            case "balance": Console.WriteLine($"balance {(_books!.IsRight ? "right" : "wrong")}: {_books.Balance}"); break;
            case "pairs": PairPowers(order[1]); break;
            case "monkey": // monkey SEED MINUTES
                if (order[1].Split(' ') is not [var first, var minutes]) throw new ArgumentException("monkey SEED MINUTES");
                _monkey = new(_game.Stage, Whole(first));
                var end = _monkey.Play(Number(minutes));
                Console.WriteLine($"seen {string.Join(' ', _monkey.Seen)}");
                foreach (var sample in _monkey.Samples) Console.WriteLine($"monkey reads what was meant for authors: {sample}");
                Console.WriteLine(end.Length == 0 ? "monkey home" : $"monkey {end} after: {_monkey.Story}");
                break;
            case "walk": Walk(order.ElementAtOrDefault(1)); break; // by keys to all that every screen has to press, or one: walk ui_settings_view
            case "event":
                // Finds the event by the exact name of its public field; a field of another type
                // is refused like a missing one.
                if (typeof(EventProvider).GetField(order[1])?.GetValue(null) is not VantorEvent happening) throw new ArgumentException($"There is no event '{order[1]}'.");
                happening.DispatchEvent();
                break;
            case "follow": // what a link asks for: follow calendar_view, follow vantor_promo_code=KITE
                // Exactly one "=" parts a key from its value. "calendar_view" has none, so the
                // whole text becomes the value under the popup key.
                var (key, value) = order[1].Split('=') is [var parameter, var asked] ? (parameter, asked) : (PopupManager.ExternalPopupRequestAttributionKey, order[1]);
                AppCore.Instance.UserAttribution.FakeTrigger(new Dictionary<string, string> { [key] = value });
                break;
            case "tools": DeveloperDoor.Build(); break; // then press F1
            case "samples": // before home: marks what templates say for authors; later: tells what is shown of it
                if (UIManager.Instance == null) SampleMarks.MarkAll();
                else Console.WriteLine($"samples on {CurrentView}: {string.Join(", ", SampleMarks.FindIn(_game.Stage.Root))}");
                break;
            case "check": Console.WriteLine(string.Join('\n', GameContent.Library.Check())); break; // what authors got wrong, all of it
            case "gamedata": Console.WriteLine($"gamedata {GameDataManager.Instance.GamedataHash[..8]}, {GameDataManager.Instance.Products!.Products.Count} products"); break;
            case "answer":
                var answer = order[1].Split(' ');
                // Wraps whatever is innermost already, so several orders stack and the latest sees
                // a request first. With "answer shop 503", addresses that hold "shop" get status
                // 503, unless a file named 503 exists.
                HttpProxySupport.Innermost = new FalseAnswers(HttpProxySupport.Innermost, answer[0], answer[1]);
                break;
            case "ledger":
                AppManagers.Profiles.OnModelSaved.Add((model, isWritten) =>
                    Console.WriteLine($"{(isWritten ? "saved" : "unsaved")} {model.FileName} {model.LastSaved.ToUniversalTime().Ticks}"));
                break;
            case "contents": AppManagers.Profiles.OnProfileLoaded.Add(TellContents); break;
            // Announces a change on each model though its contents are the same.
            case "rewrite": AppManagers.Profiles.Current.Models.ForEach(model => model.NotifyChanges()); break;
            case "live": Live(); break;
            case "remember": // as after a start that went well
                var kept = AppManagers.Profiles.KeepGoodSet();
                Until(() => kept.IsCompleted);
                break;
            // Blocks until the command ends, so no frame of the game runs meanwhile.
            case "shell": Process.Start("sh", ["-c", order[1]]).WaitForExit(); break; // what happens to the machine meanwhile
            default: return false;
        }
        return true;
    }

    /// <summary>Every screen, and every page of those that have some.</summary>
    private void Walk(string? only)
    {
        var navigation = UIManager.Instance!.NavigationManager;
        foreach (var view in GameContent.Library.Ids.Where(static id => id.StartsWith("views/", StringComparison.Ordinal)).Select(static id => id["views/".Length..]))
        {
            if (only != null && view != only) continue;
            // Views without a slice have nothing to show here, and those whose back key fires the
            // pause event are left out as well.
            if (GameContent.Library.Get<ViewConfig>("views/" + view) is not { Slice: { } screen, BackHandling: not BackHandling.FirePauseEvent }) continue;
            // If something else came up first, the stack is cleared and the view is asked for
            // again. After three tries the wrong view is reported, and what is there gets walked
            // all the same.
            for (var tries = 0; tries < 3 && CurrentView != view; tries++) // some explain themselves first, once
            {
                navigation.ClearAll();
                Pass(0.1f);
                navigation.QueueNavigation(SampleInfos.For(screen, view));
                Pass(1.5f);
                Until(() => navigation.IsReadyForNavigation && !AndroidBackHandler.Covers.Exists(static covers => covers())); // home may begin with a film
            }
            if (CurrentView != view) Console.WriteLine($"walk {view}: shows {CurrentView}");
            WalkPage(view);
            var tabs = _game.Stage.Root.GetAllBelow<RadioGroup>().SelectMany(static group => group.SceneObject.GetAllBelow<ToggleButton>());
            // The tab that is on has just been walked with the page. The array fixes the choice
            // beforehand, because each Toggle changes the states that the filter reads.
            foreach (var tab in tabs.Where(static tab => !tab.ToggleState).ToArray())
            {
                // An earlier tab may have destroyed or hidden this one.
                if (!tab.IsAlive() || !tab.SceneObject.ActiveInHierarchy) continue;
                tab.Toggle();
                Pass(1);
                WalkPage($"{view}, {tab.SceneObject.Name}");
            }
        }
    }

    private void WalkPage(string page)
    {
        // A new walk for each page, so ways learned on one page don't count on the next.
        var walk = new KeyWalk(_game.Stage);
        foreach (var fault in walk.Go()) Console.WriteLine($"walk {page}: {fault}");
        Console.WriteLine($"walked {page} {walk.Count}");
    }

    /// <param name="share">"2/5": the second fifth of all pairs.</param>
    private void PairPowers(string share)
    {
        var parts = Array.ConvertAll(share.Split('/'), int.Parse);
        var pairs = new PowerPairs(seconds => Play(seconds), _books!);
        // Shares count from 1 and pairs by remainder: "2/5" takes the numbers that leave 1 when
        // divided by 5, such as 1, 6 and 11.
        foreach (var fault in pairs.Try(number => number % parts[1] == parts[0] - 1)) Console.WriteLine($"pair {fault}");
        Console.WriteLine("pairs done");
    }

    /// <summary>Plays run after run, buys, claims what friends' runs bring, and writes down what the player owns. Only a kill ends it.</summary>
    private void Live()
    {
        var (random, profile) = (new Random(), AppManagers.Profiles.Current);
        // books numbers the printed balances, taken is the latest one after which nothing was left
        // dirty, and safe is the latest one reported as written.
        var (books, taken, safe) = (0, 0, 0);
        AppManagers.Profiles.OnModelSaved.Add((_, isWritten) =>
        {
            // Several models may be saved for one balance, but it is told once: with taken 7 and
            // safe 4 the first written save prints "safe 7", and the next prints nothing.
            if (!isWritten || taken <= safe) return;
            safe = taken;
            Console.WriteLine($"safe {safe}");
        });
        Console.WriteLine("alive");
        // Without this a crash could end the run before the timetable below does.
        Courier.Stumble.AddInvincibilityOwner(this);
        for (var frame = 0; ; frame++)
        {
            // A round has 200 frames: start at 0, pause at 150, quit at 160. Frames 61 to 149
            // bring run coins one time in ten; any other frame, and those where that draw fails,
            // may trade one time in three. A trade gives 2000 or takes 1000 with equal odds, so
            // the purse tends to grow.
            switch (frame % 200)
            {
                case 0: EventProvider.State_PlayerStartedRun.DispatchEvent(); break;
                case 150: EventProvider.State_PlayerPausedRun.DispatchEvent(); break;
                case 160: EventProvider.State_PlayerQuitRun.DispatchEvent(); break;
                case > 60 and < 150 when random.Next(10) == 0: AppManagers.CoreRunner.RunSessionData.AddCoins(1000); break;
                case var _ when random.Next(3) == 0: Trade(profile, random.Next(2) == 0 ? 2000 : -1000); break;
            }
            // Comes before the count, so that the balance printed next includes what the run has
            // earned so far.
            AppManagers.CoreRunner.KeepEarnings();
            var (coins, claims) = Owned(profile);
            books++;
            Console.WriteLine($"owns {books} {coins} {claims}");
            _game.Stage.RunFrame(FrameTime);
            // Checked after the frame, in which saving can take up the changes. One part still
            // dirty holds taken back, so no later save can call this balance safe yet.
            if (!profile.Wallet.Dirty && !profile.WalletOnRun.Dirty && !profile.TopRun.Dirty) taken = books;
            Thread.Sleep(1);
        }
    }

    /// <summary>Coins for something that another part of the profile remembers.</summary>
    private static void Trade(ProfileModel profile, int coins)
    {
        // A purchase that the purse can't pay is dropped and not counted: 600 coins less 1000
        // would leave -400. Going down to exactly zero is allowed.
        if (profile.Wallet.GetCurrency(CurrencyType.Coins) + coins < 0) return;
        profile.Wallet.AddCurrency(CurrencyType.Coins, coins, RewardOrigin.Default);
        // The coins are in Wallet and the tally in TopRun, so a trade of which only one part was
        // kept shows up as totals that don't match. A missing tally counts as 0.
        profile.TopRun.FriendRuns["trades"] = profile.TopRun.FriendRuns.GetValueOrDefault("trades") + 1;
        profile.TopRun.NotifyChanges();
    }

    /// <summary>All coins, with those of an unfinished run, and how often there was a trade.</summary>
    public static (int Coins, int Trades) Owned(ProfileModel profile) =>
        (profile.Wallet.GetCurrency(CurrencyType.Coins) + profile.WalletOnRun.Coins, profile.TopRun.FriendRuns.GetValueOrDefault("trades"));

    private static void TellContents(ProfileModel profile)
    {
        foreach (var model in profile.Models)
        {
            // Cuts out the time of saving, so equal contents print equal text:
            // {"lastSaved":"x","coins":5} becomes {"coins":5}.
            var text = Regex.Replace(ProfileSerializer.SerializeAsString(model), "\"lastSaved\":\"[^\"]*\",?", "");
            Console.WriteLine($"loaded {model.FileName} {text}");
        }
    }
}
