/*
 * Creates and holds the single set of managers, hands each out through a static property, and
 * passes on start-up and frame time. The first use of any property builds Instance and with it all
 * managers. Initialize then connects the save point and calls those managers that have something
 * to set up, while Update drives the few that need time each frame. A new manager needs a field
 * and a property, and its own call in Initialize or Update if it is to take part there; nothing is
 * registered by itself.
 */
using MAVRO.Accounts.Friends;
using MAVRO.Accounts.Identity;
using MAVRO.Accounts.Leaderboards;
using MAVRO.Accounts.Privacy;
using MAVRO.Ads.CrossPromotion;
using MAVRO.Ads.Placements;
using MAVRO.Analytics;
using MAVRO.Analytics.Sessions;
using MAVRO.App.Scenes;
using MAVRO.Challenges;
using MAVRO.Challenges.Cities;
using MAVRO.Challenges.TopRun;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.PromoCodes;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Shop;
using MAVRO.LiveEvents;
using MAVRO.LiveEvents.Calendars;
using MAVRO.LiveEvents.CharacterHunt;
using MAVRO.LiveEvents.MailBox;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.LiveEvents.WordHunt;
using MAVRO.Missions.Achievements;
using MAVRO.Missions.Sets;
using MAVRO.Notices.Badges;
using MAVRO.Notices.Hints;
using MAVRO.Notices.Popups;
using MAVRO.Notices.Reminders;
using MAVRO.Profile;
using MAVRO.Run;
using MAVRO.Run.Scoring;

namespace MAVRO.App;

/// <summary>
/// The managers of everything around the runs, each made once, in this order, and never replaced:
/// <c>AppManagers.Shop</c>. They can be asked for from the first moment, so they must bear being used before they are initialised.
/// </summary>
public sealed class AppManagers
{
    /// <summary>
    /// Field initialisers run from top to bottom, and C# lets none of them read another instance
    /// field. Links between managers, such as the handlers on OnSavePoint, are therefore made in
    /// Initialize, when all of them exist.
    /// </summary>
    private readonly ProfileManager _profiles = new();
    private readonly MissionsManager _missions = new();
    private readonly WordHuntManager _wordHunt = new();
    private readonly CharacterHuntManager _characterHunt = new();
    private readonly SeasonHuntManager _seasonHunt = new();
    private readonly ScoreMultiplierManager _scoreMultiplier = new();
    private readonly InGameNotificationsManager _inGameNotifications = new();
    private readonly DeviceNotificationsManager _deviceNotifications = new();
    private readonly AchievementsManager _achievements = new();
    private readonly SchedulerManager _scheduler = new();
    private readonly IAPPurchasesManager _iap = new();
    private readonly AnalyticsManager _analytics = new();
    private readonly AdPlacementsManager _adPlacements = new();
    private readonly AuthManager _auth = new();
    private readonly MailBoxManager _mailBox = new();
    private readonly TopRunManager _topRun = new();
    private readonly CitiesManager _cities = new();
    private readonly ChallengeManager _challenges = new();
    private readonly SceneManager _scenes = new();
    private readonly LocalizationManager _localization = new();
    private readonly BoardsManager _boards = new();
    private readonly CharactersManager _characters = new();
    private readonly PromoCodesManager _promoCodes = new();
    private readonly DataProtectionManager _dataProtection = new();
    private readonly LeaderboardsManager _leaderboards = new();
    private readonly RewardsManager _rewards = new();
    private readonly FriendsManager _friends = new();
    private readonly ShopManager _shop = new();
    private readonly LiveEventsManager _liveEvents = new();
    private readonly TooltipManager _tooltips = new();
    private readonly PopupManager _popups = new();
    private readonly CalendarManager _calendars = new();
    /// <summary>
    /// Its constructor registers the ViewCountSession requirement, so that kind is known to the
    /// factory as soon as Instance exists, before Initialize has run.
    /// </summary>
    private readonly SessionManager _session = new();
    private readonly CoreRunnerManager _coreRunner = new();
    private readonly CrossPromoPopupManager _crossPromotions = new();

    /// <summary>
    /// Instance is stored only after all managers have been constructed. A manager's constructor or
    /// field initialiser must not use these static properties: the stored value would still be
    /// null, and the inner call would begin to build a second set, which would do the same again.
    /// </summary>
    public static AppManagers Instance => field ??= new();

    public static ProfileManager Profiles => Instance._profiles;
    public static MissionsManager Missions => Instance._missions;
    public static WordHuntManager WordHunt => Instance._wordHunt;
    public static CharacterHuntManager CharacterHunt => Instance._characterHunt;
    public static SeasonHuntManager SeasonHunt => Instance._seasonHunt;
    public static ScoreMultiplierManager ScoreMultiplier => Instance._scoreMultiplier;
    public static InGameNotificationsManager InGameNotifications => Instance._inGameNotifications;
    public static DeviceNotificationsManager DeviceNotifications => Instance._deviceNotifications;
    public static AchievementsManager Achievements => Instance._achievements;
    public static SchedulerManager Scheduler => Instance._scheduler;
    public static IAPPurchasesManager IAP => Instance._iap;
    public static AnalyticsManager Analytics => Instance._analytics;
    public static AdPlacementsManager AdPlacements => Instance._adPlacements;
    public static AuthManager Auth => Instance._auth;
    public static MailBoxManager MailBox => Instance._mailBox;
    public static TopRunManager TopRun => Instance._topRun;
    public static CitiesManager Cities => Instance._cities;
    public static ChallengeManager Challenges => Instance._challenges;
    public static SceneManager Scenes => Instance._scenes;
    public static LocalizationManager Localization => Instance._localization;
    public static BoardsManager Boards => Instance._boards;
    public static CharactersManager Characters => Instance._characters;
    public static PromoCodesManager PromoCodes => Instance._promoCodes;
    public static DataProtectionManager DataProtection => Instance._dataProtection;
    public static LeaderboardsManager Leaderboards => Instance._leaderboards;
    public static RewardsManager Rewards => Instance._rewards;
    public static FriendsManager Friends => Instance._friends;
    public static ShopManager Shop => Instance._shop;
    public static LiveEventsManager LiveEvents => Instance._liveEvents;
    public static TooltipManager Tooltips => Instance._tooltips;
    public static PopupManager Popups => Instance._popups;
    public static CalendarManager Calendars => Instance._calendars;
    public static SessionManager Session => Instance._session;
    public static CoreRunnerManager CoreRunner => Instance._coreRunner;
    public static CrossPromoPopupManager CrossPromotions => Instance._crossPromotions;

    /// <summary>Called once, before the profile and the game data are there: the managers begin to listen for both.</summary>
    public void Initialize()
    {
        // Both handlers are added ahead of the Initialize calls, so a save point raised during one
        // of them already reaches them. This is also the only link that the core runner gets here,
        // as it has no Initialize call. Running the method twice would add the handlers twice.
        _profiles.OnSavePoint.Add(_coreRunner.KeepEarnings);
        _profiles.OnSavePoint.Add(_achievements.SaveState);
        // Hooks the quit and focus events, but does nothing if AppCore has no LifeCycle by now;
        // quitting would then go unheard and the advert totals unsent. The session itself begins
        // only with SessionManager.StartSession.
        _session.Initialize();
        // An exception in one of these calls leaves Initialize, so the managers further down would
        // stay without their set-up.
        _missions.Initialize();
        _scheduler.Initialize();
        _iap.Initialize();
        _adPlacements.Initialize();
        _topRun.Initialize();
        _auth.Initialize();
        _achievements.Initialize();
        _cities.Initialize(); // before those who show where the season is
        _seasonHunt.Initialize();
        _wordHunt.Initialize();
        _characterHunt.Initialize();
        _challenges.Initialize();
        _leaderboards.Initialize();
        _shop.Initialize();
        _mailBox.Initialize();
        _calendars.Initialize();
        _boards.Initialize();
        _characters.Initialize();
        _scoreMultiplier.Initialize();
        _deviceNotifications.Initialize();
        _inGameNotifications.Initialize();
        _popups.Initialize();
        _promoCodes.Initialize();
        _crossPromotions.Initialize();
    }

    /// <summary>Lets time pass for all managers that wait for something. Called every frame.</summary>
    public void Update()
    {
        _profiles.Update();
        _scheduler.Update();
        // Must run once per frame: while the player is away, it takes the frame's time off the
        // seconds left. Called twice a frame, the usual 24 hours would be used up after 12.
        _session.Update();
        // AssetManager keeps its own Instance and is not among the fields above, but it gets its
        // frame from here, after the managers.
        AssetManager.Instance.Update();
    }
}
