/*
 * Describes the older stored text as plain classes to read it into. ProfileLegacy is the outer
 * layer with the settings of one device, and its LegacyProfile holds the player's own state, split
 * into a part for each area of the game. The names in SerializedAs are the keys in texts already
 * stored, so a field may be renamed but its key may not. Most parts start as empty objects or
 * collections and are still nullable, so a reader has to check for null.
 */
using MAVRO.Base.Json;
using MAVRO.Economy.Wallet;

namespace MAVRO.Profile.Legacy;

// How a whole profile was stored in one text. Only read. A part that is null was never there.

/// <summary>All that an older version of the game kept on this device.</summary>
public sealed class ProfileLegacy
{
    [SerializedAs("Profile")] public ProfileLegacyState? LegacyProfile;
    public ProfileLegacyDataConsent? DataConsent;
    public string? Region;
    /// <summary>
    /// The switches start as true, so one that the text does not mention counts as on.
    /// </summary>
    public bool MusicEnabled = true;
    public bool SoundEffectsEnabled = true;
    public bool RemindersEnabled = true;
    public bool TopRunFriendsVisible = true;
    public string? NewFeaturedCityPopupShownForID;
    public string? SavedRemoteHash;
}

/// <summary>What follows the player from device to device: also the whole text that the backend keeps.</summary>
public sealed class ProfileLegacyState
{
    public string? Hash;
    /// <summary>
    /// Has no starting object, unlike the parts further down: it stays null unless the text brings
    /// a wallet.
    /// </summary>
    [SerializedAs("wallet")] public ProfileLegacyWallet? Wallet;
    [SerializedAs("currencyAllowedInRun")] public Dictionary<CurrencyType, bool>? CurrencyAllowedInRun = [];
    [SerializedAs("lootBoxesOpened")] public Dictionary<string, int>? LootBoxesOpened = [];
    [SerializedAs("ownedOnlyBuyOnceProducts")] public List<string>? OwnedOnlyBuyOnceProducts = [];
    [SerializedAs("totalRuns")] public int TotalRuns;
    [SerializedAs("totalIAPs")] public int TotalIAPs;
    [SerializedAs("totalTimeInRuns")] public float TotalTimeInRuns;
    /// <summary>
    /// A long, where the former makers' save has an int.
    /// </summary>
    [SerializedAs("highscore")] public long Highscore;
    public bool IsFirstWelcome;
    [SerializedAs("profileID")] public string? ProfileID;
    /// <summary>
    /// Set anew for each instance, so a text without a date leaves the moment of reading, in UTC,
    /// and not the year 1.
    /// </summary>
    [SerializedAs("creationDate")] public DateTime CreationDate = DateTime.UtcNow;
    [SerializedAs("device")] public string? Device = "";
    [SerializedAs("ftuePopupsSeen")] public List<string>? FTUEPopupsSeen = [];
    [SerializedAs("updateViewLastSeen")] public DateTime UpdateViewLastSeen;
    [SerializedAs("friendRuns")] public Dictionary<string, int>? FriendRuns = [];
    /// <summary>
    /// From here on each part starts as a new object. Where the text leaves one out, the reader
    /// finds that part's own defaults and not null.
    /// </summary>
    [SerializedAs("boardState")] public ProfileLegacyBoardsInventory? BoardInventoryInfo = new();
    [SerializedAs("characterState")] public ProfileLegacyCharactersInventory? CharactersInventoryInfo = new();
    [SerializedAs("missionState")] public ProfileLegacyMissions? MissionsInfo = new();
    [SerializedAs("achievementsState")] public ProfileLegacyAchievements? AchievementInfo = new();
    [SerializedAs("topRunState")] public ProfileLegacyTopRun? TopRunInfo = new();
    [SerializedAs("seasonHuntState")] public ProfileLegacySeasonHunt? SeasonHuntInfo = new();
    [SerializedAs("wordHuntState")] public ProfileLegacyWordHunt? WordHuntInfo = new();
    [SerializedAs("characterHuntState")] public ProfileLegacyCharacterHunt? CharacterHuntInfo = new();
    [SerializedAs("tutorialState")] public ProfileLegacyTutorial? TutorialInfo = new();
    [SerializedAs("notificationsState")] public ProfileLegacyBreadcrumbNotifications? BreadcrumbsNotificationsInfo = new();
    /// <summary>
    /// The key is unlike the field's name but has to stay as it is, or the stored state would no
    /// longer be found.
    /// </summary>
    [SerializedAs("rateVantorZoltersState")] public ProfileLegacyRateApp? RateAppInfo = new();
    [SerializedAs("adPlacementState")] public ProfileLegacyAdPlacement? AdPlacementInfo = new();
    [SerializedAs("rewardedPopupsState")] public ProfileLegacyRewardedPopup? RewardedPopupInfo = new();
    [SerializedAs("freeStuff")] public ProfileLegacyFreeContent? FreeContentInfo = new();
    [SerializedAs("upgradeState")] public ProfileLegacyUpgrades? UpgradesInfo = new();
}
