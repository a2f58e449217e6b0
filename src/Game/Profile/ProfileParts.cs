/*
 * Builds the table that drives storing, patching and merging of the profile, so that a new part
 * needs its field in ProfileModel and one entry here. Each entry reaches its field through a ref
 * lambda and holds no player data itself, which lets one static table serve every ProfileModel.
 * ProfileModel walks the table to list its models and to find where a given one belongs.
 * ProfileManager calls the three Make methods while it is constructed, and each call makes a fresh
 * set from the same entries. A field without an entry would be missing from ProfileModel.Models,
 * and AssignModels would only log an error for its identifier.
 */
using MAVRO.Accounts.Identity;
using MAVRO.Accounts.Privacy;
using MAVRO.Ads.Placements;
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
using MAVRO.Profile.Merging;
using MAVRO.Profile.Migration;
using MAVRO.Profile.Models;
using MAVRO.Profile.Storage;

namespace MAVRO.Profile;

/// <summary>Every part of the profile, a line each: where the profile holds it, how two become one, the forms it was stored in, and what was corrected since.</summary>
internal static class ProfileParts
{
    /// <summary>Their order is that of every walk over them.</summary>
    public static readonly ProfilePart[] All =
    [
        new ProfilePart<WalletModel>(profile => ref profile.Wallet, new WalletModelMerger(), version: 3)
            .Lift(2, new WalletModelMigratorV2()).Lift(1, new WalletModelMigratorV1()),
        new ProfilePart<DataConsentModel>(profile => ref profile.DataConsent, new DataConsentModelMerger()),
        new ProfilePart<SettingsModel>(profile => ref profile.Settings, new SettingsModelMerger()),
        new ProfilePart<UserStatsModel>(profile => ref profile.Stats, new UserStatsModelMerger()),
        new ProfilePart<IdentityModel>(profile => ref profile.Identity, new IdentityModelMerger()).Patch(new IdentityModelFacebookRefreshPatch()),
        new ProfilePart<BoardsInventoryModel>(profile => ref profile.Boards, new BoardsInventoryModelMerger(), version: 3)
            .Lift(2, new BoardsInventoryModelMigratorV2()).Lift(1, new BoardsInventoryModelMigratorV1())
            .Patch(new BoardsInventoryModelPatcherV1(), new BoardsInventoryRemoveTryRuns()),
        new ProfilePart<CharactersInventoryModel>(profile => ref profile.Characters, new CharactersInventoryModelMerger(), version: 3)
            .Lift(2, new CharactersInventoryModelMigratorV2()).Lift(1, new CharactersInventoryModelMigratorV1())
            .Patch(new CharactersInventoryNullRemover(), new CharactersInventoryModelPatcherV1(), new CharactersInventoryRemoveTryRuns()),
        new ProfilePart<MissionsModel>(profile => ref profile.Missions, new MissionsModelMerger()).Patch(new MissionsModelClaimedProgressPatch()),
        new ProfilePart<AchievementsModel>(profile => ref profile.Achievements, new AchievementsModelMerger()),
        new ProfilePart<TrophiesModel>(profile => ref profile.Trophies, new TrophiesModelMerger()),
        new ProfilePart<TopRunModel>(profile => ref profile.TopRun, new TopRunModelMerger()),
        new ProfilePart<ChallengeModel>(profile => ref profile.Challenge, new ChallengeModelMerger()).Patch(new ChallengesModelRequirementsMetaPatch()),
        new ProfilePart<SeasonHuntModel>(profile => ref profile.SeasonHunt, new SeasonHuntModelMerger(), version: 2)
            .Lift(1, new SeasonHuntModelMigratorV1()),
        new ProfilePart<WordHuntModel>(profile => ref profile.WordHunt, new WordHuntModelMerger()),
        new ProfilePart<CharacterHuntModel>(profile => ref profile.CharacterHunt, new CharacterHuntModelMerger()),
        new ProfilePart<TutorialModel>(profile => ref profile.Tutorial, new TutorialModelMerger()),
        new ProfilePart<InGameNotificationsModel>(profile => ref profile.InGameNotifications, new InGameNotificationsMerger()).Patch(new InGameNotificationsModelCleaner()),
        new ProfilePart<RateAppModel>(profile => ref profile.RateApp, new RateAppModelMerger()),
        new ProfilePart<AdPlacementsModel>(profile => ref profile.AdPlacement, new AdPlacementModelMerger()),
        new ProfilePart<RewardedPopupModel>(profile => ref profile.RewardedPopups, new RewardedPopupModelMerger()),
        new ProfilePart<UISeenModel>(profile => ref profile.UISeen, new UISeenModelMerger()),
        new ProfilePart<ShopModel>(profile => ref profile.Shop, new ShopModelMerger()),
        new ProfilePart<UpgradesModel>(profile => ref profile.Upgrades, new UpgradesModelMerger(), version: 2)
            .Lift(1, new UpgradesModelMigratorV1())
            .Patch(new UpgradesModelPatcherV1()),
        new ProfilePart<CloudSyncModel>(profile => ref profile.CloudSync, new CloudSyncModelMerger()),
        new ProfilePart<WalletOnRunModel>(profile => ref profile.WalletOnRun, merger: null),
        new ProfilePart<CalendarModel>(profile => ref profile.Calendar, new CalendarModelMerger()),
        new ProfilePart<LootRolledModel>(profile => ref profile.LootRolled, new LootRolledMerger())
    ];

    /// <summary>
    /// Encryption may be null: ProfileManager passes null and false where it has no key. With a key
    /// but no support for encryption it passes the object and still false, so the two arguments
    /// have to be read separately.
    /// </summary>
    public static Dictionary<Type, ModelLocalStreamer> MakeStreamers(ProfileFiles files, ProfileEncryption? encryption, bool useEncryption)
    {
        // One set is shared by all streamers. Each part adds its own migrators while its streamer
        // is made, so the set is full only when the walk below has ended.
        var migrators = new ModelMigrators();
        // ToDictionary runs the lazy Select at once and a single time, so no migrator is added
        // twice or after the return. Two streamers with the same ModelType would make it throw.
        return All.Select(part => part.MakeStreamer(files, encryption, useEncryption, migrators)).ToDictionary(streamer => streamer.ModelType);
    }

    /// <summary>
    /// Only parts with patches add something: the entry for CharactersInventoryModel hands over its
    /// three in one array, in the order written there, while WalletModel adds nothing.
    /// </summary>
    public static ModelPatchers MakePatchers()
    {
        var patchers = new ModelPatchers();
        foreach (var part in All) part.AddTo(patchers);
        return patchers;
    }

    /// <summary>
    /// A part whose merger is null is left out. WalletOnRunModel is the one such entry, so 27 parts
    /// give 26 mergers.
    /// </summary>
    public static ModelMergers MakeMergers()
    {
        var mergers = new ModelMergers();
        // The type of the argument picks the AddTo overload, here the one that takes mergers.
        foreach (var part in All) part.AddTo(mergers);
        return mergers;
    }
}
