/*
 * Gathers the game's rules and tables in one object with a nullable public field for each section,
 * so readers have to expect a section to be missing. HasNullData tells whether a vital one is.
 * RegisterReferences walks the fields by reflection and lets the sections say where their entries
 * are. The registry it fills is static: the instance registered last answers lookups by id for the
 * whole program.
 */
using MAVRO.Accounts.Leaderboards;
using MAVRO.Accounts.Privacy;
using MAVRO.Ads.Placements;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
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

/// <summary>A section whose entries others refer to by id.</summary>
public interface IReferencedSection
{
    /// <summary>Says where the entries are: <c>TypedKeyReferences.CreateEntry&lt;CharacterData&gt;().Register(() => Characters)</c>.</summary>
    void RegisterReferences();
}

/// <summary>All rules and tables of the game. Each section comes from a file of its own, named as below, and belongs to the feature that reads it.</summary>
public sealed class VantorGameData
{
    /// <summary>
    /// Sections have to stay public fields. GetFields without flags finds public ones only and no
    /// properties, so a section turned into a property would drop out of RegisterReferences
    /// unnoticed.
    /// </summary>
    [SerializedAs("general")] public GeneralData? General;
    [SerializedAs("hunts")] public HuntData? Hunts;
    [SerializedAs("missions")] public MissionsData? Missions;
    /// <summary>
    /// The nine fields marked Required are the same nine that Vital lists. The two are kept in step
    /// by hand.
    /// </summary>
    [SerializedAs("lootboxes"), Required] public LootBoxDataCollection? LootBoxes;
    [SerializedAs("loottables"), Required] public LootTableDataCollection? LootTables;
    [SerializedAs("characters"), Required] public CharacterDataCollection? Characters;
    [SerializedAs("boards")] public BoardDataCollection? Boards;
    [SerializedAs("runConfiguration")] public RunConfigurationData? RunConfiguration;
    [SerializedAs("products"), Required] public ProductDataCollection? Products;
    [SerializedAs("shop"), Required] public ShopData? Shop;
    [SerializedAs("spawnChances")] public SpawnData? SpawnData;
    [SerializedAs("cities")] public CityDataCollection? Cities;
    [SerializedAs("achievements")] public AchievementDataCollection? Achievements;
    [SerializedAs("trophies")] public TrophyDataCollection? TrophySets;
    [SerializedAs("liveEvents")] public LiveEventDataCollection? LiveEvents;
    [SerializedAs("topRun")] public TopRunData? TopRun;
    [SerializedAs("leaderboards")] public LeaderboardsData? Leaderboards;
    [SerializedAs("scheduler"), Required] public SchedulerData? Scheduler;
    [SerializedAs("promotions")] public PromotionDataCollection? Promotions;
    [SerializedAs("notifications")] public NotificationsData? Notifications;
    [SerializedAs("ageGroups")] public AgeGroupsData? AgeGroups;
    [SerializedAs("rewardedPopups")] public RewardedPopupDataCollection? RewardedPopups;
    [SerializedAs("adPlacements"), Required] public AdPlacementsDataCollection? AdPlacements;
    [SerializedAs("challenges"), Required] public ChallengeDataCollection? Challenges;
    [SerializedAs("mailbox")] public MailBoxData? MailBox;
    [SerializedAs("popups")] public PopupData? Popups;
    [SerializedAs("userIngameCommunication")] public UserIngameCommunicationData? IngameCommunication;
    [SerializedAs("calendars")] public CalendarDataCollection? Calendars;
    [SerializedAs("gamemodes"), Required] public GameModeDataCollection? GameModes;

    /// <summary>Without these the game cannot run.</summary>
    private object?[] Vital => [LootBoxes, LootTables, Characters, Products, Shop, Scheduler, Challenges, GameModes, AdPlacements];

    /// <summary>
    /// Only null counts: an empty collection passes. With Shop null and the other eight set this is
    /// true, while Missions being null changes nothing.
    /// </summary>
    public bool HasNullData() => Vital.Contains(null);

    /// <summary>To call whenever this data is put in place or processed again: entries then find each other anew.</summary>
    public void RegisterReferences()
    {
        // Has to come before the loop. A section that is null now registers nothing, so without
        // this the entries of the earlier data would go on answering for its type.
        TypedKeyReferences.Clear();
        // The cast gives null for a missing section and for one that isn't referenced, and both
        // are skipped. Reflection promises no order of fields, so two sections must not create the
        // entry of the same type: the later would replace the earlier.
        foreach (var section in typeof(VantorGameData).GetFields()) (section.GetValue(this) as IReferencedSection)?.RegisterReferences();
    }
}
