using MAVRO.Accounts.Identity;
using MAVRO.Accounts.Privacy;
using MAVRO.Ads.Placements;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Challenges.Data;
using MAVRO.Challenges.TopRun;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Upgrades;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents.Calendars;
using MAVRO.LiveEvents.CharacterHunt;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.LiveEvents.WordHunt;
using MAVRO.Missions.Achievements;
using MAVRO.Missions.Sets;
using MAVRO.Missions.Tutorial;
using MAVRO.Notices.Badges;
using MAVRO.Notices.Popups;
using MAVRO.Profile.Models;

namespace MAVRO.Profile;

/// <summary>Everything the game remembers of one player. Its parts stay the same as long as the program runs; what they hold may be replaced when two devices become one.</summary>
public sealed class ProfileModel
{
    private const string DoubleCoinsUpgradeId = "doubleCoins", RegionWithoutSocialRewards = "de";

    public WalletModel Wallet = new();
    public DataConsentModel DataConsent = new();
    public SettingsModel Settings = new();
    public UserStatsModel Stats = new();
    public IdentityModel Identity = new();
    public BoardsInventoryModel Boards = new();
    public CharactersInventoryModel Characters = new();
    public MissionsModel Missions = new();
    public AchievementsModel Achievements = new();
    public TrophiesModel Trophies = new();
    public TopRunModel TopRun = new();
    public ChallengeModel Challenge = new();
    public SeasonHuntModel SeasonHunt = new();
    public WordHuntModel WordHunt = new();
    public CharacterHuntModel CharacterHunt = new();
    public TutorialModel Tutorial = new();
    public InGameNotificationsModel InGameNotifications = new();
    public RateAppModel RateApp = new();
    public AdPlacementsModel AdPlacement = new();
    public RewardedPopupModel RewardedPopups = new();
    public UISeenModel UISeen = new();
    public ShopModel Shop = new();
    public UpgradesModel Upgrades = new();
    public CloudSyncModel CloudSync = new();
    public WalletOnRunModel WalletOnRun = new();
    public CalendarModel Calendar = new();
    public LootRolledModel LootRolled = new();

    private Dictionary<string, ProfilePart>? _assigners;

    /// <summary>A new list with each read.</summary>
    public List<ModelBase> Models => [.. ProfileParts.All.Select(part => part.Of(this))];

    /// <summary>Paid once with real money, in whatever way.</summary>
    public bool IsPayee => Upgrades.HasModifierFor(DoubleCoinsUpgradeId) || Stats.TotalIAPs > 0;
    public bool AllowsSocialRewards => DataConsent.Region != RegionWithoutSocialRewards;

    /// <summary>Puts each where it belongs. Those that are not given stay as they are.</summary>
    public void AssignModels(IEnumerable<ModelBase> models)
    {
        GenerateSetters();
        foreach (var model in models)
        {
            if (_assigners!.TryGetValue(model.Identifier, out var part)) part.Assign(this, model);
            else EngineLog.Error($"Missing Assigner for {model.Identifier}");
        }
    }

    public void GenerateSetters() => _assigners ??= ProfileParts.All.ToDictionary(part => part.Identifier);

    /// <summary>For what comes from older programs. Parts that they didn't have may be none.</summary>
    public void PutRight()
    {
        foreach (var model in Models)
            if (model != null) CommonSense.PutRight(model);
    }

    /// <summary>What was noted while the clock ran days ahead would keep the player waiting until then. It counts as noted now.</summary>
    public void FollowClock(DateTime now)
    {
        if (Stats.LastDatePlayed < now.Date) // it has gone on from another day: one start with a wrong clock must not end the first week
        {
            Follow(Identity, ref Identity.CreationDate, now);
            Follow(Tutorial, ref Tutorial.TutorialCompletionTime, now);
            Calendar.FollowClock(now);
        }
        Follow(Stats, ref Stats.LastDatePlayed, now.Date);
        Follow(Missions, ref Missions.MissionSetLastAdsCheckUpdateTime, now);
        Follow(AdPlacement, ref AdPlacement.MultipleReviveTimestamp, now);
        Follow(RewardedPopups, ref RewardedPopups.LastTryItemReset, now);
        Follow(RewardedPopups, ref RewardedPopups.LastTimeOfflineEarningsGiven, now);
    }

    /// <summary>Gives the player what a run had brought that never came to its end.</summary>
    public void ApplyOnRunWallet()
    {
        WalletOnRun.TransferTo(Wallet);
        WalletOnRun.Clear();
    }

    /// <summary>A copy goes out. What runs have brought stays new until it is known to have arrived.</summary>
    public void NoteSent(string hash) => CloudSync.SetSentSync(hash, Models.Where(static model => model.NewFromRuns != null)
        .ToDictionary(static model => model.Identifier, static model => new Dictionary<string, long>(model.NewFromRuns!)));

    /// <summary>The backend has the copy that was sent last.</summary>
    public void NoteArrival()
    {
        if (CloudSync.SentFromRuns is not { } sent) return;
        CloudSync.SentFromRuns = null;
        CloudSync.MarkAsDirty();
        foreach (var model in Models)
        {
            if (!sent.TryGetValue(model.Identifier, out var known)) continue;
            foreach (var (what, amount) in known) model.AddNewFromRuns(what, -amount);
            model.MarkAsDirty();
        }
    }

    /// <summary>The game ended while they were on offer: however that popup closes, it begins a new time away.</summary>
    public void BringBackOfflineEarnings()
    {
        var opened = UISeen.PopupSeenInfo.GetValueOrDefault(PopupType.Rewarded_OfflineEarnings)?.LastSeenTime;
        if (opened > RewardedPopups.LastTimeOfflineEarningsGiven) UISeen.ForgetPopup(PopupType.Rewarded_OfflineEarnings);
    }

    private static void Follow(ModelBase part, ref DateTime noted, DateTime now)
    {
        if (noted < now.AddDays(2)) return; // the player may have come from another time zone
        noted = now;
        part.MarkAsDirty();
    }
}
