/*
 * Holds the shapes in which the parts of the old save are read from JSON, before
 * ProfileLegacyModelMigrator turns them into today's models. The classes have no behaviour; the
 * text in SerializedAs ties a field to its JSON key, so a field may be renamed freely while its
 * key must stay. Lists, maps and texts are nullable because the save may hold null even where a
 * field has an initial value, and the migrator deals with that.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.Base.Json;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Missions.Sets;
using MAVRO.Notices.Badges;

namespace MAVRO.Profile.Legacy;

/// <summary>
/// Holds either an age or a date of birth; the migrator works out the age from the other fields
/// when it is 0.
/// </summary>
public sealed class ProfileLegacyDataConsent
{
    /// <summary>
    /// Below 1 means that no birth date was told.
    /// </summary>
    [SerializedAs("birthYear")] public int BirthYear;
    /// <summary>
    /// There is no day, so the migrator can compare months only.
    /// </summary>
    [SerializedAs("birthMonth")] public int BirthMonth;
    [SerializedAs("age")] public int Age;
    /// <summary>
    /// DateTime.MinValue counts as missing, and the migrator puts today's date in its place.
    /// </summary>
    [SerializedAs("registrationDate")] public DateTime RegistrationDate;
    [SerializedAs("consent")] public ConsentStatus Consent;
}

/// <summary>
/// The opened boxes and products bought once aren't here but beside the wallet in the old state.
/// </summary>
public sealed class ProfileLegacyWallet
{
    [SerializedAs("currencies")] public Dictionary<CurrencyType, int>? CurrencyInventory;
    [SerializedAs("lootboxQueue")] public PendingLootboxesV1? LootboxQueue;
}

public sealed class ProfileLegacyBoardsInventory
{
    /// <summary>
    /// May be null; it goes to the V1 migrator unchanged.
    /// </summary>
    [SerializedAs("selectedBoard")] public string? SelectedBoard;
    [SerializedAs("ownedBoards")] public OwnedBoardEntryV1[]? OwnedBoards;
}

public sealed class ProfileLegacyCharactersInventory
{
    [SerializedAs("selectedCharacter")] public CharacterOutfitIdentifier SelectedCharacter;
    [SerializedAs("ownedCharacters")] public OwnedCharacterStateV1[]? OwnedCharacters;
}

public sealed class ProfileLegacyMissions
{
    [SerializedAs("currentMissionSet")] public int CurrentMissionSet;
    /// <summary>
    /// May hold null entries, which the migrator leaves out.
    /// </summary>
    [SerializedAs("activeMissions")] public MissionEntry[]? ActiveMissions;
    [SerializedAs("currentCompleteWithAdsMissionSetAt")] public DateTime CurrentCompleteWithAdsMissionSetAt;
    /// <summary>
    /// Starts at -1 rather than 0, and the migrator copies it unchanged, so a record without a
    /// value carries -1 on.
    /// </summary>
    [SerializedAs("currentSkipWithAdsMission")] public int CurrentSkipWithAdsMission = -1;
}

public sealed class ProfileLegacyAchievements
{
    [SerializedAs("achievements")] public List<ProfileLegacyAchievementState>? Achievements = [];
    [SerializedAs("trophyCase")] public ProfileLegacyTrophyCase? TrophyCase = new();
}

public sealed class ProfileLegacyAchievementState
{
    /// <summary>
    /// A position in the migrator's list of names, 0 to 25; an entry with another number is
    /// dropped.
    /// </summary>
    [SerializedAs("type")] public int Type;
    [SerializedAs("progress")] public int Progress;
    [SerializedAs("tier")] public int Tier;
}

/// <summary>
/// Null in place of this record gives an empty list of trophies.
/// </summary>
public sealed class ProfileLegacyTrophyCase
{
    [SerializedAs("trophiesEarned")] public List<string>? TrophiesEarned = [];
}

public sealed class ProfileLegacyTopRun
{
    [SerializedAs("hasUnclaimedTopRunReward")] public bool HasUnclaimedTopRunReward;
    [SerializedAs("currentCountry")] public string? CurrentCountry;
    [SerializedAs("nextCountry")] public string? NextCountry;
    [SerializedAs("currentScore")] public long CurrentScore;
}

public sealed class ProfileLegacySeasonHunt
{
    [SerializedAs("tokensThisSeason")] public int TokensPickedUpThisSeason;
    [SerializedAs("thisSeasonTimeSlotId")] public string? ThisSeasonTimeSlotId;
    /// <summary>
    /// These are V1 entries, handed on to the V1 season migrator.
    /// </summary>
    [SerializedAs("rewardsThisSeason")] public List<SeasonHuntRewardStateV1>? RewardsThisSeason = [];
    [SerializedAs("shownNewSeasonPopup")] public bool ShownNewSeasonPopup;
}

public sealed class ProfileLegacyWordHunt
{
    /// <summary>
    /// The key says Work where the field says Word, and must be kept so to find the stored value.
    /// It counts words; the migrator turns the distance to the current word into a date.
    /// </summary>
    [SerializedAs("lastCheckedWorkIndex")] public int LastCheckedWordIndex;
    [SerializedAs("currentStreak")] public int CurrentStreak;
    [SerializedAs("currentLetterIndex")] public int CurrentLetterIndex;
}

public sealed class ProfileLegacyCharacterHunt
{
    /// <summary>
    /// Compared with the number of the running event, to decide whether its start date may be
    /// filled in.
    /// </summary>
    [SerializedAs("currentOccurrence")] public int CurrentOccurrence;
    [SerializedAs("currentWordIndex")] public int CurrentWordIndex;
    [SerializedAs("currentLetterIndex")] public int CurrentLetterIndex;
    [SerializedAs("hasCompletedPrevious")] public bool HasCompletedPreviousCharacter;
    [SerializedAs("pendingCharacterRewards")] public List<int>? PendingCharacterRewards = [];
}

public sealed class ProfileLegacyTutorial
{
    [SerializedAs("runTutorialCompleted")] public bool RunTutorialCompleted;
    [SerializedAs("tutorialCompletionTime")] public DateTime TutorialCompletionTime;
    [SerializedAs("hoverboardAllowed")] public bool HoverboardAllowed;
    [SerializedAs("finalHoverboardNudgeShown")] public bool FinalHoverboardNudgeShown;
}

public sealed class ProfileLegacyBreadcrumbNotifications
{
    [SerializedAs("currentNotifications")] public List<ProfileLegacyBreadcrumbNotification>? CurrentNotifications = [];
}

public sealed class ProfileLegacyBreadcrumbNotification
{
    [SerializedAs("path")] public string? Path;
    [SerializedAs("type")] public UINotificationType Type;
    /// <summary>
    /// The key is startTime, though the value is used as the time of creation.
    /// </summary>
    [SerializedAs("startTime")] public DateTime CreationTime;
    [SerializedAs("expiration")] public DateTime Expiration;
    [SerializedAs("seenPath")] public string? SeenPath = "";
    [SerializedAs("canBeSeen")] public bool CanBeSeen;
}

public sealed class ProfileLegacyRateApp
{
    /// <summary>
    /// A record that leaves this out starts from 10, not from 0.
    /// </summary>
    [SerializedAs("askAfterRunNumber")] public int AskAfterRunNumber = 10;
    [SerializedAs("hasRated")] public bool HasRated;
    [SerializedAs("neverAskForRating")] public bool NeverAskForRating;
}

public sealed class ProfileLegacyAdPlacement
{
    /// <summary>
    /// Becomes the last reset of the daily views.
    /// </summary>
    [SerializedAs("dailyCountDate")] public DateTime DailyCountDate;
    [SerializedAs("dailyCount")] public int DailyCount;
}

public sealed class ProfileLegacyRewardedPopup
{
    /// <summary>
    /// These two fields name no key of their own, so renaming them may change what is read into
    /// them.
    /// </summary>
    public DateTime LastCapReset;
    public DateTime LastTimeOfflineEarningsGiven;
}

public sealed class ProfileLegacyFreeContent
{
    /// <summary>
    /// The key speaks of clicked links; the migrator treats the entries as rewards claimed.
    /// </summary>
    [SerializedAs("socialMediaLinksClicked")] public List<string>? SocialMediaRewardsClaimed = [];
    [SerializedAs("lastCollectedFreeLootboxTime")] public DateTime LastCollectedFreeLootboxTime;
    [SerializedAs("lastWeekFacebookGiftWasCollected")] public int LastWeekFacebookGiftWasCollected;
    [SerializedAs("freeTokenBoxClaimed")] public bool FreeTokenBoxClaimed;
}

public sealed class ProfileLegacyUpgrades
{
    /// <summary>
    /// When true, the migrator gives the modifiers that the double coins product holds in the
    /// current game data.
    /// </summary>
    [SerializedAs("doubleCoinsActive")] public bool DoubleCoinsActive;
    /// <summary>
    /// Levels by powerup key; the plain numbers become SafeInt in the new model.
    /// </summary>
    [SerializedAs("powerupLevels")] public Dictionary<string, int>? PowerupLevels = [];
}
