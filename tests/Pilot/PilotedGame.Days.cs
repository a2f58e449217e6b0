/*
 * Carries out orders that move the clock, bring on promotions, popups and mail, and count or enter
 * challenges. DoDays chooses by the first element of the order, takes its arguments from the
 * single string in the second, and returns false for a word it doesn't know. The orders act on the
 * game's shared managers and loaded data, so what one of them changes is there for the next.
 * TellToday, TellRace and TellLines print what the managers hold at that moment, and CountFor
 * feeds an invented run to a challenge without anybody running.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Clocks;
using MAVRO.Challenges;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Wallet;
using MAVRO.Notices.Popups;
using MAVRO.Run;
using MAVRO.Screens.Offers;
using MAVRO.Track.Themes;

namespace MAVRO.Pilot;

/// <summary>Orders for the clock, and what its days bring.</summary>
public sealed partial class PilotedGame
{
    private bool DoDays(string[] order)
    {
        switch (order[0])
        {
            case "clock": // runs on from there: clock 2027-01-04T23:59:55; real 7; today
                // Parsed by the invariant culture, so the same order means the same moment on
                // every machine. Text that is no date throws a FormatException here, before the
                // clock is replaced.
                AppCore.Time.Client.Clock = new CustomDateTimeClock(DateTime.Parse(order[1], CultureInfo.InvariantCulture));
                break;
            case "today": TellToday(); break;
            case "stage": // brings promotions on at once, whoever they are for: stage firstDelivery marketDay
                foreach (var offer in order[1].Split(' '))
                {
                    // Two records hold an offer back, and both have to change: the time slot on
                    // the promotion itself and the requirements on its data. The ID has to be in
                    // the loaded game data, as nothing here handles one that isn't.
                    GameDataManager.Instance.Promotions!.AllPromotions.Find(promotion => promotion.ID == offer)!.TimeSlotId = "week";
                    GameDataManager.Instance.Promotions.GetPromotionData(offer)!.Requirements = null;
                }
                // Comes after the loop, so one pass takes in all the offers named. The line
                // printed next lists what the shop resolved from it, which shows whether they
                // really came on.
                DataProcessor.ProcessData();
                Console.WriteLine("offers " + string.Join(' ', AppManagers.Shop.ResolvedPromotions.Select(promotion => promotion.ID)));
                break;
            case "offer": // the popup of one that is on
                // The helper returns an action and opens nothing yet; the last pair of brackets
                // calls it. The search is among resolved promotions, so an offer that is not on
                // has to be staged first.
                PromotionsHelper.OpenPopupCallAction(AppManagers.Shop.ResolvedPromotions.Find(promotion => promotion.ID == order[1])!, product: null, queuePopup: false)!();
                break;
            case "letter": // as if it opened by itself
                AppManagers.Popups.Open(GameDataManager.Instance.Popups!.GetForType(Enum.Parse<PopupType>(order[1]))!);
                break;
            case "letters": // all that the game ever writes, at once
                // Changes the loaded entries themselves, then has the data processed again so that
                // the mailbox can take them in. The half second lets frames run before the next
                // order.
                foreach (var letter in GameDataManager.Instance.MailBox!.Entries.Values) letter.ReceiverRequirements = null;
                DataProcessor.ProcessData();
                Pass(0.5f);
                break;
            case "mail":
                var mail = new MailBoxService().GetMail();
                // The result is read once the task is done, so reading it can't block the thread
                // that runs the game.
                Until(() => mail.IsCompleted);
                Console.WriteLine($"mail {mail.Result.StatusCode}");
                break;
            case "race": TellRace(); break;
            case "post": // counts a run of so many points and coins for the Daily Post: post 45000 800
                CountFor(ChallengeManager.DailyChallengeId, order[1].Split(' '));
                break;
            case "line": // the same for a city: line bellRun 45000 0
                // The first word is the challenge and the rest is what was earned: line bellRun
                // 45000 0 gives bellRun and the pair 45000, 0.
                CountFor(order[1].Split(' ')[0], order[1].Split(' ')[1..]);
                break;
            case "lines": TellLines(); break;
            case "enter": // a city line, with a ticket: enter harbourMile; home
                var line = AppManagers.Challenges.GetChallenge(order[1])!;
                // Access is bought just when the line has a cost, is not free and names a price.
                // Any other line goes straight to loading. Buying has to come before the loading
                // below.
                if (line.ParticipationCost is { IsFreeAccess: false, Cost: { } ticket } entry)
                    AppManagers.Challenges.PurchaseChallengeAccess(line, ticket, entry.Duration);
                SceneLoadingChallenge.LoadChallenge(line, null);
                Until(() => !SceneLoading.Instance.Loading);
                break;
            case "astray": AppManagers.Challenges.GetChallenge(order[1])!.TargetCity = "nowhere"; break; // its city cannot be found: astray bellRun
            default: return false;
        }
        return true;
    }

    private static void TellToday()
    {
        // Season and calendar may be missing, and their parts of the text then stay blank. The
        // part index counts from zero, so index 4 is told as day 5.
        var (season, post, word) = (AppManagers.SeasonHunt.CurrentSeasonHunt, AppManagers.Calendars.GetActiveCalendar(), AppManagers.WordHunt.WordHuntInstance);
        var events = string.Join(", ", AppManagers.LiveEvents.GetEventsHappening().Select(live => live.EventId));
        var offers = string.Join(", ", AppManagers.Shop.GetActivePromotions().Select(offer => offer.ID));
        var letters = string.Join(", ", AppManagers.MailBox.Mailbox.Select(mail => mail.ID));
        Console.WriteLine($"today {AppCore.Time.ClientTime:yyyy-MM-dd HH:mm:ss}{(AppManagers.CoreRunner.IsInActiveRun ? ", in a run" : "")}: {events}");
        Console.WriteLine($"  word {word.CurrentWord}, {word.CurrentLetterIndex} letters; "
            + $"{season?.ID} day {season?.CurrentPartIndex + 1}, {season?.CurrentTokens} tokens, {season?.CurrentTierIndex} tiers; "
            + $"post {post?.CalendarID}, {AppManagers.Calendars.GetUnclaimedDailyRewards(post).Count} gifts");
        Console.WriteLine($"  offers {offers}; letters {letters}");
    }

    private static void TellRace()
    {
        // Without an active race its fields print as blanks, while the points come from the
        // profile and are there regardless. With one, the list needs at least 21 players, because
        // the entry at index 20 is read for the median.
        var (race, mine) = (AppManagers.TopRun.ActiveTopRun, AppManagers.Profiles.Current.TopRun);
        Console.WriteLine($"race {AppCore.Time.ClientTime:ddd dd HH:mm}, week {race?.week}, "
            + $"place {race?.MyRank} of {race?.players.Count}, {race?.Me?.CurrentBracket}, {mine.CurrentScore.Value} points; "
            + $"first {race?.players[0].scores.current}, median {race?.players[20].scores.current}, last {race?.players[^1].scores.current}; "
            + (mine.HasUnclaimedReward ? "over" : "on"));
    }

    private static void CountFor(string id, string[] earned)
    {
        // A session of its own, apart from the run in the game, so counting leaves that one alone.
        // It is initialized before points and coins are added.
        var (challenge, run) = (AppManagers.Challenges.GetChallenge(id)!, new RunSessionData());
        run.Initialize();
        run.EndGamePoints.Add(Whole(earned[0]));
        run.Coins.Add(Whole(earned[1]));
        AppManagers.Challenges.UpdateChallengeInstanceProgress(challenge, run);
        // A challenge may name a related one, which then gets the very same run. If none is found,
        // the first alone is counted.
        if (AppManagers.Challenges.GetChallenge(challenge.RelatedChallenge) is { } related)
            AppManagers.Challenges.UpdateChallengeInstanceProgress(related, run);
    }

    private static void TellLines()
    {
        Console.WriteLine($"lines in {ThemeSystem.Instance.CurrentCity}, {AppManagers.Profiles.Current.Wallet.GetCurrency(CurrencyType.Tickets)} tickets");
        foreach (var line in AppManagers.Challenges.GetAllChallenges())
        {
            var tiers = string.Join(' ', line.RewardTiers.Select(tier => $"{tier.RequiredScore} {tier.State}"));
            Console.WriteLine($"  {line.ChallengeID} {line.CurrentSetEntryID} {line.CurrentScore.Value} points, stage {line.LastSeenGroupId}, "
                + $"{AppManagers.Challenges.Access.GetAccessState(line)}: {tiers}");
        }
    }
}
