using MAVRO.Accounts.Leaderboards;
using MAVRO.Accounts.Privacy;
using MAVRO.Ads.Placements;
using MAVRO.Backend.Services;
using MAVRO.Challenges.Cities;
using MAVRO.Challenges.Data;
using MAVRO.Challenges.TopRun;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Shop;
using MAVRO.LiveEvents;
using MAVRO.LiveEvents.Calendars;
using MAVRO.LiveEvents.MailBox;
using MAVRO.Missions.Achievements;
using MAVRO.Missions.Sets;
using MAVRO.Notices.Hints;
using MAVRO.Notices.Popups;
using MAVRO.Notices.Reminders;
using MAVRO.Run;
using MAVRO.Run.GameModes;
using MAVRO.Track.Spawning;

namespace MAVRO.Backend.GameData;

/// <summary>Holds the game data that is loaded. Its sections are none until then.</summary>
public sealed class GameDataManager
{
    public static readonly GameDataManager Instance = new();

    /// <summary>Before the data is processed again.</summary>
    public ListenerList<Action> OnPreGameDataProcessed { get; } = new();

    /// <summary>Raised by those who process newly loaded data, once all of it is in place.</summary>
    public ListenerList<Action> OnGameDataProcessed { get; } = new();

    /// <summary>After all who listen to <see cref="OnGameDataProcessed"/>.</summary>
    public ListenerList<Action> OnPostGameDataProcessed { get; } = new();

    public VantorGameData? DataObject { get; private set; }
    public bool HasDataObject => DataObject != null;

    /// <summary>Names the set that is loaded. Groups of players share one.</summary>
    public string GamedataHash { get; set; } = "";

    /// <summary>The game has a backend.</summary>
    public bool IsRemoteGamedata { get; set; }

    /// <summary>Published sets, for developers who asked for them.</summary>
    public GameDataReferenceGroup[]? GamedataReferences { get; set; }

    public GeneralData? General => DataObject?.General;
    public HuntData? Hunts => DataObject?.Hunts;
    public MissionsData? Missions => DataObject?.Missions;
    public LootBoxDataCollection? LootBoxes => DataObject?.LootBoxes;
    public LootTableDataCollection? LootTables => DataObject?.LootTables;
    public CharacterDataCollection? Characters => DataObject?.Characters;
    public BoardDataCollection? Boards => DataObject?.Boards;
    public RunConfigurationData? RunConfiguration => DataObject?.RunConfiguration;
    public ProductDataCollection? Products => DataObject?.Products;
    public ShopData? Shop => DataObject?.Shop;
    public SpawnData? SpawnData => DataObject?.SpawnData;
    public CityDataCollection? Cities => DataObject?.Cities;
    public AchievementDataCollection? Achievements => DataObject?.Achievements;
    public TrophyDataCollection? TrophySets => DataObject?.TrophySets;
    public LiveEventDataCollection? LiveEvents => DataObject?.LiveEvents;
    public TopRunData? TopRun => DataObject?.TopRun;
    public LeaderboardsData? Leaderboards => DataObject?.Leaderboards;
    public SchedulerData? Scheduler => DataObject?.Scheduler;
    public PromotionDataCollection? Promotions => DataObject?.Promotions;
    public NotificationsData? Notifications => DataObject?.Notifications;
    public AgeGroupsData? AgeGroups => DataObject?.AgeGroups;
    public RewardedPopupDataCollection? RewardedPopups => DataObject?.RewardedPopups;
    public AdPlacementsDataCollection? AdPlacements => DataObject?.AdPlacements;
    public ChallengeDataCollection? Challenges => DataObject?.Challenges;
    public MailBoxData? MailBox => DataObject?.MailBox;
    public PopupData? Popups => DataObject?.Popups;
    public UserIngameCommunicationData? IngameCommunication => DataObject?.IngameCommunication;
    public CalendarDataCollection? Calendars => DataObject?.Calendars;
    public GameModeDataCollection? GameModes => DataObject?.GameModes;

    /// <summary>Puts new data in the place of the old, all sections at once. Nobody is told: that is for who processes it.</summary>
    public void SetDataObject(VantorGameData root, string dataHash, bool isRemote)
    {
        (GamedataHash, DataObject, IsRemoteGamedata) = (dataHash, root, isRemote);
        root.RegisterReferences();
    }

    public void NotifyGameDataProcessed() => OnGameDataProcessed.Raise();

    /// <summary>A time slot has ended: what depends on it is worked out anew.</summary>
    /// <param name="process">The work itself, before the others hear.</param>
    public void Reprocess(Action process)
    {
        DataObject?.RegisterReferences();
        OnPreGameDataProcessed.Raise();
        process();
        NotifyGameDataProcessed();
        OnPostGameDataProcessed.Raise();
    }
}
