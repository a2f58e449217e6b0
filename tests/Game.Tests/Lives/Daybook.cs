using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Wallet;

namespace MAVRO.Game.Tests.Lives;

/// <summary>What the year promises for a day, reckoned from its date and from how long somebody has played.</summary>
internal sealed class Daybook(Action<string> fault)
{
    private const int SeasonDays = 21, WelcomeDays = 9, SecondPost = 15;
    private static readonly DateTime _firstWord = new(2026, 1, 5), _firstSeason = new(2026, 12, 7);
    private static readonly string[] _events =
    [
        "weekendWordEvent", "mysteryMonday", "jackpotDay", "productDay", "characterDay", "fabulousFriday", "weekendWordEvent",
    ];

    public void Look()
    {
        var now = AppCore.Time.ClientTime;
        Expect("event", _events[(int)now.DayOfWeek], string.Join(' ', AppManagers.LiveEvents.GetEventsHappening().Select(live => live.EventId)));
        var words = GameDataManager.Instance.Hunts!.WordHunt!.Words;
        Expect("word", words[(now.Date - _firstWord).Days % words.Length], AppManagers.WordHunt.WordHuntInstance.CurrentWord);
        var (season, day) = (AppManagers.SeasonHunt.CurrentSeasonHunt, (now.Date - _firstSeason).Days);
        Expect("season", $"season_{now.Date.AddDays(-day % SeasonDays):yyyy_MM_dd} day {day % SeasonDays + 1}", $"{season?.ID} day {season?.CurrentPartIndex + 1}");
        if (AppManagers.Profiles.Current.Wallet.HasExpired(AppCore.Time.ClientUnixTime, CurrencyType.EventCoins))
            fault("festival coins have outlived their season");
        var post = LookAtPost(now);
        var offers = AppManagers.Shop.GetActivePromotions();
        if (offers.DistinctBy(offer => offer.ID).Count() < offers.Count) fault("an offer is there twice");
        if (AppManagers.MailBox.Mailbox is var mails && mails.DistinctBy(mail => mail.ID).Count() < mails.Count) fault("a mail is there twice");
        Console.WriteLine($"offers {string.Join(' ', offers.Select(offer => offer.ID))}");
        Console.WriteLine($"day {now:s} {season?.ID} {post ?? "-"} {AppManagers.Profiles.Current.WordHunt.CurrentStreak}");
    }

    /// <summary>
    /// The welcome post first, until the end of its last day if the game stays open; then one from the 1st, and one from the 15th.
    /// Who has taken all of it has none until the next; a last gift that waits keeps one a little longer.
    /// </summary>
    private string? LookAtPost(DateTime now)
    {
        var (post, profile) = (AppManagers.Calendars.GetActiveCalendar(), AppManagers.Profiles.Current);
        var isNew = (now.Date - profile.Identity.CreationDate).TotalDays < WelcomeDays;
        var monthly = $"month_{now:yyyy_MM}{(now.Day < SecondPost ? "" : "_late")}";
        if (post == null && !isNew && !profile.Calendar.AssignedCalendars.ContainsKey(monthly)) fault($"there is no post, not even '{monthly}'");
        if (post is { HasUnclaimedMegaReward: false } && !(isNew && post.CalendarID == "welcome")) Expect("post", monthly, post.CalendarID);
        return post?.CalendarID;
    }

    private void Expect(string what, string promised, string? found)
    {
        if (promised != found) fault($"the {what} is '{found}', not '{promised}'");
    }
}
