/*
 * Builds and tests the dotted paths that badges are stored and looked up under. A category names a
 * place, a node what is new there, and BuildNotificationPath joins them from the outermost to the
 * innermost. The gathering code adds and removes badges by these paths, so both sides must get
 * them from the same method here. Nothing is kept but constants and ready-made paths.
 */
using System.Globalization;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;

namespace MAVRO.Notices.Badges;

/// <summary>Names the places where badges lead to. A path like "me.characters.juno" lights up every button on the way: "me", "me.characters".</summary>
public static class InGameNotificationsHelper
{
    /// <summary>
    /// Joins segments and is cut off again by GetRelativePath. An ID that contained it would read
    /// as two levels.
    /// </summary>
    public const char Separator = '.';

    /// <summary>
    /// Some categories have two levels already: "hunts.season" lies below "hunts", so its news
    /// reaches the button for "hunts" as well.
    /// </summary>
    public const string CategoryHunts = "hunts", CategorySeasonHunt = "hunts.season", CategoryCalendar = "calendar", CategoryChallenge = "challenge", CategoryTopRun = "topRun";
    public const string CategoryCharacters = "me.characters", CategoryBoards = "me.boards";
    public const string CategoryOffers = "shop.offers", CategoryShop = "shop.store", CategoryInbox = "inbox", CategoryMain = "main";
    public const string CategoryAchievements = "quests.achievements", CategoryMissions = "quests.missions";

    public const string NodeFreeLootbox = "freeLootbox", NodeFreeTokenboxGift = "freeTokenboxGift", NodeFreeWeeklyFacebookGift = "weeklyFacebookGift", NodeCoinOrKeySale = "coinOrKeySale";
    public const string NodeAction = "action", NodeNewChallenge = "newChallenge", NodeNewChallengeAccess = "newChallengeAccess", NodeNewDailyEvent = "newDailyEvent";
    /// <summary>
    /// A node may serve several categories: "reward" appears in "calendar.reward", "topRun.reward"
    /// and "shop.store.reward".
    /// </summary>
    public const string NodeSeasonHunt = "season", NodeLeaderboards = "leaderboards", NodeUnclaimedReward = "reward", NodeUnclaimedMegaReward = "megaReward", NodeMail = "mail", NodeFTUE = "nodeFTUE";
    public const string NodeMissionCompleted = "missionCompleted", NodeNewMissionSetMultiplier = "nodeNewMissionSetMultiplier";

    public const string CharactersPath = CategoryCharacters, BoardsPath = CategoryBoards;

    /// <summary>
    /// Built once from constants. The free token box has two paths, "shop.store.freeTokenboxGift"
    /// and "main.freeTokenboxGift", because a path leads to one place only; whoever changes one
    /// badge must change the other.
    /// </summary>
    public static readonly string
        AdMeterClaimNotification = BuildNotificationPath(CategoryShop, NodeUnclaimedReward),
        FreeLootboxNotification = BuildNotificationPath(CategoryShop, NodeFreeLootbox),
        CoinOrKeySaleNotification = BuildNotificationPath(CategoryShop, NodeCoinOrKeySale),
        FreeTokenBoxGift = BuildNotificationPath(CategoryShop, NodeFreeTokenboxGift),
        FreeTokenBoxMain = BuildNotificationPath(CategoryMain, NodeFreeTokenboxGift),
        WeeklyFacebookGift = BuildNotificationPath(CategoryShop, NodeFreeWeeklyFacebookGift),
        NewDailyEventNotification = BuildNotificationPath(CategoryHunts, NodeNewDailyEvent),
        NewChallengeNotification = BuildNotificationPath(CategoryChallenge, NodeNewChallenge),
        CalendarDailyGiftUnclaimed = BuildNotificationPath(CategoryCalendar, NodeUnclaimedReward),
        CalendarMegaRewardUnclaimed = BuildNotificationPath(CategoryCalendar, NodeUnclaimedMegaReward),
        TopRunUnclaimedReward = BuildNotificationPath(CategoryTopRun, NodeUnclaimedReward);

    public static string CharacterNotification(string character) => BuildNotificationPath(CategoryCharacters, character);
    /// <summary>
    /// Lies one level below CharacterNotification, so a badge that watches the character also
    /// covers its outfits.
    /// </summary>
    public static string OutfitNotification(string character, string outfit) => BuildNotificationPath(CategoryCharacters, character, outfit);
    public static string OutfitNotification(CharacterOutfitIdentifier id) => BuildNotificationPath(CategoryCharacters, id.Character, id.Outfit);
    public static string BoardNotification(string board) => BuildNotificationPath(CategoryBoards, board);
    public static string BoardUpgradeNotification(string board, string upgrade) => BuildNotificationPath(CategoryBoards, board, upgrade);
    public static string BoardUpgradeNotification(BoardUpgradeIdentifier id) => BuildNotificationPath(CategoryBoards, id.Board, id.Upgrade);
    public static string OffersFreeNonConsumable(string product) => BuildNotificationPath(CategoryOffers, product);
    public static string ShopNotification(string element) => BuildNotificationPath(CategoryShop, element);
    public static string StoreLimitedTimeProducts(string element) => ShopNotification(element);
    /// <summary>
    /// Tier 3 gives "hunts.season.reward.3", below the place that is cleared when rewards are
    /// gathered.
    /// </summary>
    public static string SeasonHuntRewardNotification(int tier) => BuildNotificationPath(CategorySeasonHunt, NodeUnclaimedReward, Write(tier));
    public static string NewChallengeAccessNotification(string challenge) => BuildNotificationPath(CategoryChallenge, NodeNewChallengeAccess, challenge);
    public static string ChallengeActionPath(string challenge) => BuildNotificationPath(CategoryChallenge, NodeAction, challenge);
    public static string AchievementNotification(string achievement) => BuildNotificationPath(CategoryAchievements, achievement);
    public static string MissionCompletedNotification(int index) => BuildNotificationPath(CategoryMissions, NodeMissionCompleted, Write(index));
    /// <summary>
    /// The number is part of the segment, not a level of its own: index 0 gives "inbox.mail0",
    /// whereas a mission gives "quests.missions.missionCompleted.0".
    /// </summary>
    public static string MailNotificationPath(int index) => BuildNotificationPath(CategoryInbox, NodeMail + Write(index));

    /// <summary>For who sees a place for the first time.</summary>
    public static string NotificationFTUE(string path) => BuildNotificationPath(path, NodeFTUE);

    /// <summary>
    /// A null segment is joined as an empty one, which leaves a bare separator in the path, so IDs
    /// should be present.
    /// </summary>
    public static string BuildNotificationPath(params ReadOnlySpan<string?> segments) => string.Join(Separator, segments);

    public static bool IsAchievementNotificationPath(string path) => Begins(path, CategoryAchievements);
    public static bool IsSeasonHuntNotificationPath(string path) => Begins(path, CategorySeasonHunt);
    public static bool IsMailNotificationPath(string path) => Begins(path, CategoryInbox);
    /// <summary>
    /// Covers "shop.store" but not "shop.offers". GatherNotifications uses it to drop the store's
    /// badges before it works them out anew.
    /// </summary>
    public static bool IsStoreNotificationPath(string path) => Begins(path, CategoryShop);
    public static bool IsChallengeNotificationPath(string path) => Begins(path, CategoryChallenge);

    public static string GetCharacterId(string path) => GetRelativePath(path, CategoryCharacters);
    public static string GetBoardId(string path) => GetRelativePath(path, CategoryBoards);
    /// <summary>
    /// Takes the place away together with its separator: "me.characters.juno" becomes "juno". A
    /// path without that part comes back unchanged, as "me.characters" itself does, since no
    /// separator follows.
    /// </summary>
    public static string GetRelativePath(string fullPath, string nodePath) => fullPath.Replace(nodePath + Separator, "", StringComparison.Ordinal);

    /// <summary>
    /// Compares characters, not segments, so the name of a new category must not begin with one
    /// that is tested here.
    /// </summary>
    private static bool Begins(string path, string category) => path.StartsWith(category, StringComparison.Ordinal);
    /// <summary>
    /// Independent of the language of the device, so that the same number leads to the same path
    /// everywhere.
    /// </summary>
    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);
}
