/*
 * Turns the records of the old save into a ProfileModel. From(ProfileLegacy) takes the whole save:
 * From(ProfileLegacyState) and Populate fill the parts first, then consent, settings and sync data
 * are set on the result. Wallet, boards, characters and season hunt go through the V1 migrators,
 * the rest is converted here. Some steps ask the running game for the date, the current word, the
 * character hunt or the products, so these must be ready beforehand. Many parts are replaced by
 * new objects, so a single value set on such a part has to come after its replacement.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Numbers;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Upgrades;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents.CharacterHunt;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.LiveEvents.WordHunt;
using MAVRO.Missions.Achievements;
using MAVRO.Missions.Sets;
using MAVRO.Notices.Badges;
using MAVRO.Profile.Migration;

namespace MAVRO.Profile.Legacy;

/// <summary>Makes today's parts of the profile from those of the one old text.</summary>
/// <param name="lastSeasonTokenTierSeen">The device remembered it elsewhere, under <see cref="LastUnlockedTierSeen"/>.</param>
public sealed class ProfileLegacyModelMigrator(int lastSeasonTokenTierSeen)
{
    /// <summary>
    /// Nothing here reads the device's storage: the number itself arrives through the constructor.
    /// </summary>
    public const string LastUnlockedTierSeen = "SeasonHunt.LastUnlockedTierSeen";

    /// <summary>By their old numbers.</summary>
    private static readonly string[] _achievementTypes =
    [
        "TrophySet1", "TrophySet2", "CoinsFromFriends", "OwnCharacters", "CompleteMissions", "CompleteDailyInRow", "OwnBoards", "TopRunMedal", "PickupPowerups",
        "OwnOutfits", "ScoreNoCoinsSingleRun", "MissionsSingleRun", "TopRunRank1", "SpringShoesActive", "PickupCoinsSingleRun", "PickupKeys", "OpenMysteryBoxes",
        "TopRunBeatFriends", "ScoreNoDodgeSingleRun", "LetterHuntsComplete", "LetterHuntsCompleteSingleEvent", "Jackpots", "OpenSuperMysteryBoxes", "TopRunRank0",
        "ScoreSingleLane", "WatchAdForKeys"
    ];

    public ProfileModel From(ProfileLegacy legacy)
    {
        // Without an old state Populate is skipped, so the parts keep the defaults of a new
        // ProfileModel and the season tier seen isn't carried over either.
        var profile = legacy.LegacyProfile == null ? new() : From(legacy.LegacyProfile);
        // Has to follow the line above, which may leave DataConsent null, and to precede the
        // region, which is written into it.
        profile.DataConsent = legacy.DataConsent == null ? new() : From(legacy.DataConsent);
        // The old save kept the region beside the consent record, so it is carried over even where
        // that record is missing.
        profile.DataConsent.Region = legacy.Region;
        (profile.Settings.MusicEnabled, profile.Settings.SoundEnabled) = (legacy.MusicEnabled, legacy.SoundEffectsEnabled);
        (profile.Settings.RemindersEnabled, profile.Settings.TopRunFriendsVisible) = (legacy.RemindersEnabled, legacy.TopRunFriendsVisible);
        profile.UISeen.LastSeasonShownId = legacy.NewFeaturedCityPopupShownForID;
        profile.CloudSync.LastSync = legacy.SavedRemoteHash;
        return profile;
    }

    /// <summary>Knows nothing of consent: that part is none.</summary>
    public ProfileModel From(ProfileLegacyState state)
    {
        var profile = new ProfileModel();
        Populate(profile, state);
        return profile;
    }

    /// <summary>Parts that the old text lacks stay as they are.</summary>
    public void Populate(ProfileModel profile, ProfileLegacyState state)
    {
        // Runs even without an old wallet, because the opened boxes, the products bought once and
        // the currencies allowed in a run were kept outside it and would be lost otherwise.
        profile.Wallet = new WalletModelMigratorV1().Migrate(new WalletModelV1
        {
            Currencies = state.Wallet?.CurrencyInventory,
            LootboxQueue = state.Wallet?.LootboxQueue,
            CurrencyAllowedInRun = state.CurrencyAllowedInRun,
            LootBoxesOpened = state.LootBoxesOpened,
            OwnedOnlyBuyOnceProducts = state.OwnedOnlyBuyOnceProducts
        });
        // This also clears the consent of a profile handed in from outside, so whoever calls
        // Populate directly has to set it again before using it.
        profile.DataConsent = null!;
        (profile.Stats.TotalRuns, profile.Stats.TotalTimeInRuns) = (state.TotalRuns, state.TotalTimeInRuns);
        (profile.Stats.TotalIAPs, profile.Stats.Highscore) = (state.TotalIAPs, state.Highscore);
        (profile.Identity.Device, profile.Identity.ProfileID, profile.Identity.CreationDate) = (state.Device ?? "", state.ProfileID, state.CreationDate);
        (profile.UISeen.UpdateAppViewLastSeen, profile.UISeen.FTUEPopupsSeen) = (state.UpdateViewLastSeen, state.FTUEPopupsSeen ?? []);
        profile.UISeen.HasSeenFirstTimeWelcome = state.IsFirstWelcome;

        // The old entries already have the V1 shape, so the V1 migrator does the conversion and
        // its rules needn't be repeated here.
        if (state.BoardInventoryInfo is { } boards)
            profile.Boards = new BoardsInventoryModelMigratorV1().Migrate(new BoardsInventoryModelV1 { SelectedBoard = boards.SelectedBoard, OwnedBoards = boards.OwnedBoards });
        if (state.CharactersInventoryInfo is { } characters)
            profile.Characters = new CharactersInventoryModelMigratorV1().Migrate(new CharactersInventoryModelV1 { SelectedCharacter = characters.SelectedCharacter, OwnedCharacters = characters.OwnedCharacters });
        if (state.MissionsInfo != null) profile.Missions = From(state.MissionsInfo);
        if (state.AchievementInfo is { } achievements)
        {
            // Both lists end up non-null even where the old record or its trophy case held null.
            profile.Achievements = new() { Achievements = ToList(achievements.Achievements) };
            profile.Trophies = new() { TrophiesEarned = achievements.TrophyCase?.TrophiesEarned ?? [] };
        }
        if (state.TopRunInfo is { } topRun)
        {
            // The old record has no start date, so none is set here. TopRunModelMerger takes
            // DateTime.MinValue for a tournament that isn't set.
            profile.TopRun = new()
            {
                CurrentCountry = topRun.CurrentCountry,
                NextCountry = topRun.NextCountry,
                CurrentScore = topRun.CurrentScore,
                HasUnclaimedReward = topRun.HasUnclaimedTopRunReward
            };
        }
        // Must stay below the block above, which replaces TopRun and would drop the list. It
        // stands outside that block so that friends' runs are kept without a tournament record
        // too.
        profile.TopRun.FriendRuns = state.FriendRuns ?? [];
        PopulateHunts(profile, state);
        PopulateMenus(profile, state);
        if (state.UpgradesInfo != null) profile.Upgrades = From(state.UpgradesInfo);
    }

    private void PopulateHunts(ProfileModel profile, ProfileLegacyState state)
    {
        if (state.SeasonHuntInfo is { } season)
        {
            // The V1 names differ from the old ones, so the values are paired by hand here.
            profile.SeasonHunt = new SeasonHuntModelMigratorV1().Migrate(new SeasonHuntModelV1
            {
                CollectedTokens = season.TokensPickedUpThisSeason,
                CurrentTimeSlotId = season.ThisSeasonTimeSlotId,
                Rewards = season.RewardsThisSeason,
                ShownNewSeasonPopup = season.ShownNewSeasonPopup
            });
        }
        // Set after the replacement above, which would otherwise discard it, and also where the
        // old save has no season record, since the number doesn't come from that save.
        profile.SeasonHunt.LastUnlockedTierSeen = lastSeasonTokenTierSeen;
        if (state.WordHuntInfo != null) profile.WordHunt = From(state.WordHuntInfo);
        if (state.CharacterHuntInfo != null) profile.CharacterHunt = From(state.CharacterHuntInfo);
    }

    private static void PopulateMenus(ProfileModel profile, ProfileLegacyState state)
    {
        // As in the blocks below, a missing record leaves the part as the profile had it, while a
        // record that is there replaces the whole part.
        if (state.TutorialInfo is { } tutorial)
        {
            profile.Tutorial = new()
            {
                RunTutorialCompleted = tutorial.RunTutorialCompleted,
                TutorialCompletionTime = tutorial.TutorialCompletionTime,
                HoverboardAllowed = tutorial.HoverboardAllowed,
                FinalHoverboardNudgeShown = tutorial.FinalHoverboardNudgeShown
            };
        }
        if (state.BreadcrumbsNotificationsInfo is { } badges) profile.InGameNotifications = new() { CurrentNotifications = ToList(badges.CurrentNotifications) };
        if (state.RateAppInfo is { } rating) profile.RateApp = new() { AskAfterRunNumber = rating.AskAfterRunNumber, HasRated = rating.HasRated, NeverAskForRating = rating.NeverAskForRating };
        // The old save had one count and one date for all adverts together, so the count becomes
        // the daily total and its date the last reset; no views are filled in for single
        // placements.
        if (state.AdPlacementInfo is { } adverts) profile.AdPlacement = new() { TotalDailyCount = adverts.DailyCount, AdPlacementsDailyViews = new() { LastCapReset = adverts.DailyCountDate } };
        if (state.RewardedPopupInfo is { } popups) profile.RewardedPopups = new() { LastTryItemReset = popups.LastCapReset, LastTimeOfflineEarningsGiven = popups.LastTimeOfflineEarningsGiven };
        if (state.FreeContentInfo is { } gifts)
        {
            // An empty list stands in for null because MergeLists does nothing when its first list
            // is null, which would lose the claims of the other profile.
            profile.Shop = new()
            {
                SocialMediaRewardsClaimed = gifts.SocialMediaRewardsClaimed ?? [],
                LastCollectedFreeLootboxTime = gifts.LastCollectedFreeLootboxTime,
                LastWeekFacebookGiftWasCollected = gifts.LastWeekFacebookGiftWasCollected,
                FreeTokenBoxClaimed = gifts.FreeTokenBoxClaimed
            };
        }
    }

    /// <summary>Whoever only told the date of birth gets the age of the registration date: years are counted on from there.</summary>
    private static DataConsentModel From(ProfileLegacyDataConsent older)
    {
        // A known age is taken over with its date unchanged. The birth date is used where the age
        // is 0 and the year is at least 1.
        var consent = new DataConsentModel { Consent = older.Consent, RegistrationDate = older.RegistrationDate, Age = older.Age };
        if (older.Age != 0 || older.BirthYear < 1) return consent;
        // Without a registration date, today's is stored as well as used, since the age is worth
        // nothing without the day it was true on.
        if (consent.RegistrationDate == DateTime.MinValue) consent.RegistrationDate = AppCore.Time.ClientToday;
        // Only the month of birth is known, so within that month the birthday counts as still to
        // come. Born in June 2005 and registered in June 2020 gives 14, registered in July gives
        // 15. A month of 0 counts as past.
        var hadBirthday = older.BirthMonth < consent.RegistrationDate.Month;
        // The floor of 0 catches a birth year after the registration: 2021 against 2020 would give
        // a negative age.
        consent.Age = Math.Max(0, consent.RegistrationDate.Year - older.BirthYear - (hadBirthday ? 0 : 1));
        return consent;
    }

    /// <summary>
    /// The new list holds the same mission objects as the old record, so the loop at the end
    /// changes those too.
    /// </summary>
    private static MissionsModel From(ProfileLegacyMissions older)
    {
        var missions = new MissionsModel
        {
            CurrentMissionSet = older.CurrentMissionSet,
            ActiveMissions = [.. (older.ActiveMissions ?? []).Where(mission => mission != null)],
            MissionSetLastAdsCheckUpdateTime = older.CurrentCompleteWithAdsMissionSetAt,
            CurrentSkipWithAdsMission = older.CurrentSkipWithAdsMission
        };
        // Claimed and reached progress start out equal: a mission at 40 gets 40 claimed, which
        // leaves a difference of 0. The null entries were dropped above, or this would throw.
        foreach (var mission in missions.ActiveMissions) mission.ClaimedProgress = mission.Progress;
        return missions;
    }

    /// <summary>
    /// The old number is a position in _achievementTypes, so the order of that array must not
    /// change. 3 becomes OwnCharacters and 25 WatchAdForKeys; 26 or -1 is dropped before the
    /// lookup, which would throw on it.
    /// </summary>
    private static List<AchievementState> ToList(List<ProfileLegacyAchievementState>? older) =>
        [.. (older ?? [])
            .Where(state => state != null && state.Type >= 0 && state.Type < _achievementTypes.Length)
            .Select(state => new AchievementState { Type = _achievementTypes[state.Type], Progress = state.Progress, Tier = state.Tier })];

    /// <summary>
    /// A missing list gives an empty one, null entries are skipped, and a null SeenPath becomes an
    /// empty text.
    /// </summary>
    private static List<InGameNotificationInstance> ToList(List<ProfileLegacyBreadcrumbNotification>? older) =>
        [.. (older ?? []).Where(badge => badge != null).Select(badge => new InGameNotificationInstance
        {
            Path = badge.Path,
            Type = badge.Type,
            CreationTime = badge.CreationTime,
            Expiration = badge.Expiration,
            SeenPath = badge.SeenPath ?? "",
            CanBeSeen = badge.CanBeSeen
        })];

    /// <summary>Words were counted, not days. One from the future was never seen today, and after a year nobody asks how long ago.</summary>
    private static WordHuntModel From(ProfileLegacyWordHunt older)
    {
        // One word counts as one day. With current word 100, an old 97 gives -3 and so the date
        // three days ago, 100 gives today, and 103 gives yesterday. The cast to long keeps the
        // subtraction from overflowing on extreme indexes, and the limit of -365 keeps AddDays
        // within the range of DateTime.
        var days = (long)older.LastCheckedWordIndex - AppManagers.WordHunt.GetCurrentWordIndex();
        return new()
        {
            LastCheckedDate = AppCore.Time.ClientToday.AddDays(days <= 0 ? Math.Max(days, -365) : -1),
            CurrentStreak = older.CurrentStreak,
            CurrentLetterIndex = older.CurrentLetterIndex
        };
    }

    private static CharacterHuntModel From(ProfileLegacyCharacterHunt older)
    {
        var hunt = new CharacterHuntModel
        {
            CurrentLetterIndex = older.CurrentLetterIndex,
            CurrentWordIndex = older.CurrentWordIndex,
            PendingCharacterRewards = older.PendingCharacterRewards,
            HasCompletedPreviousCharacter = older.HasCompletedPreviousCharacter
        };
        var now = AppManagers.CharacterHunt.GetCharacterHuntTimeStatus();
        // The old save knew the event by its number, the new one by its start date. The date can
        // be told only while that same event is running; otherwise CurrentEventStart keeps its
        // default.
        if (now.Happening && now.Occurrence == older.CurrentOccurrence) hunt.CurrentEventStart = now.StartTime.Date;
        return hunt;
    }

    private static UpgradesModel From(ProfileLegacyUpgrades older)
    {
        var upgrades = new UpgradesModel();
        // The old flag has no field of its own in the new model; it becomes permanent modifiers.
        if (older.DoubleCoinsActive) GiveDoubleCoins(upgrades);
        upgrades.PowerupLevels = (older.PowerupLevels ?? []).ToDictionary(entry => entry.Key, entry => new SafeInt(entry.Value));
        return upgrades;
    }

    /// <summary>As the shop sells it now.</summary>
    internal static void GiveDoubleCoins(UpgradesModel upgrades)
    {
        // Where the products aren't loaded or lack this entry, the list is empty and nothing is
        // given, so the game data has to be there first.
        foreach (var modifier in GameDataManager.Instance.Products?.Modifiers.GetValueOrDefault(UpgradesModelMigratorV1.DoubleCoins)?.Modifiers ?? [])
            upgrades.SetPermanentModifier(modifier);
    }
}
