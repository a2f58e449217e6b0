using MAVRO.Accounts.Identity;
using MAVRO.Accounts.Privacy;
using MAVRO.Ads.Placements;
using MAVRO.Base.Storage;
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

/// <summary>For each part of the profile: the forms it was stored in, how older ones are lifted and corrected, and how two become one.</summary>
internal static class ProfileParts
{
    public static Dictionary<Type, ModelLocalStreamer> MakeStreamers(IStorage storage, ProfileEncryption? encryption, bool useEncryption)
    {
        var migrators = MakeMigrators();
        ModelLocalStreamer<T> Make<T>(string fileName, int version = 1) where T : ModelBase => new(version, fileName, storage, encryption, useEncryption, migrators);
        ModelLocalStreamer[] all =
        [
            Make<WalletModel>(WalletModel.FilePath, 3).AddEntry<WalletModelV2>(2).AddEntry<WalletModelV1>(1),
            Make<DataConsentModel>(DataConsentModel.FilePath),
            Make<SettingsModel>(SettingsModel.FilePath),
            Make<UserStatsModel>(UserStatsModel.FilePath),
            Make<IdentityModel>(IdentityModel.FilePath),
            Make<BoardsInventoryModel>(BoardsInventoryModel.FilePath, 3).AddEntry<BoardsInventoryModelV2>(2).AddEntry<BoardsInventoryModelV1>(1),
            Make<CharactersInventoryModel>(CharactersInventoryModel.FilePath, 3).AddEntry<CharactersInventoryModelV2>(2).AddEntry<CharactersInventoryModelV1>(1),
            Make<MissionsModel>(MissionsModel.FilePath),
            Make<AchievementsModel>(AchievementsModel.FilePath),
            Make<TrophiesModel>(TrophiesModel.FilePath),
            Make<TopRunModel>(TopRunModel.FilePath),
            Make<ChallengeModel>(ChallengeModel.FilePath),
            Make<SeasonHuntModel>(SeasonHuntModel.FilePath, 2).AddEntry<SeasonHuntModelV1>(1),
            Make<WordHuntModel>(WordHuntModel.FilePath),
            Make<CharacterHuntModel>(CharacterHuntModel.FilePath),
            Make<TutorialModel>(TutorialModel.FilePath),
            Make<InGameNotificationsModel>(InGameNotificationsModel.FilePath),
            Make<RateAppModel>(RateAppModel.FilePath),
            Make<AdPlacementsModel>(AdPlacementsModel.FilePath),
            Make<RewardedPopupModel>(RewardedPopupModel.FilePath),
            Make<UISeenModel>(UISeenModel.FilePath),
            Make<ShopModel>(ShopModel.FilePath),
            Make<UpgradesModel>(UpgradesModel.FilePath, 2).AddEntry<UpgradesModelV1>(1),
            Make<CloudSyncModel>(CloudSyncModel.FilePath),
            Make<WalletOnRunModel>(WalletOnRunModel.FilePath),
            Make<CalendarModel>(CalendarModel.FilePath),
            Make<LootRolledModel>(LootRolledModel.FilePath)
        ];
        return all.ToDictionary(streamer => streamer.ModelType);
    }

    /// <summary>Only ever add at the end of a group: stored profiles count what they have had.</summary>
    public static ModelPatchers MakePatchers() => new ModelPatchers()
        .Add(new UpgradesModelPatcherV1())
        .Add(new CharactersInventoryNullRemover(), new CharactersInventoryModelPatcherV1(), new CharactersInventoryRemoveTryRuns())
        .Add(new BoardsInventoryModelPatcherV1(), new BoardsInventoryRemoveTryRuns())
        .Add(new IdentityModelFacebookRefreshPatch())
        .Add(new MissionsModelClaimedProgressPatch())
        .Add(new ChallengesModelRequirementsMetaPatch())
        .Add(new InGameNotificationsModelCleaner());

    public static ModelMergers MakeMergers() => new ModelMergers()
        .Add(new WalletModelMerger())
        .Add(new DataConsentModelMerger())
        .Add(new SettingsModelMerger())
        .Add(new UserStatsModelMerger())
        .Add(new IdentityModelMerger())
        .Add(new BoardsInventoryModelMerger())
        .Add(new CharactersInventoryModelMerger())
        .Add(new MissionsModelMerger())
        .Add(new AchievementsModelMerger())
        .Add(new TrophiesModelMerger())
        .Add(new TopRunModelMerger())
        .Add(new ChallengeModelMerger())
        .Add(new SeasonHuntModelMerger())
        .Add(new WordHuntModelMerger())
        .Add(new CharacterHuntModelMerger())
        .Add(new TutorialModelMerger())
        .Add(new InGameNotificationsMerger())
        .Add(new RateAppModelMerger())
        .Add(new AdPlacementModelMerger())
        .Add(new RewardedPopupModelMerger())
        .Add(new UISeenModelMerger())
        .Add(new ShopModelMerger())
        .Add(new UpgradesModelMerger())
        .Add(new CloudSyncModelMerger())
        .Add(new CalendarModelMerger())
        .Add(new LootRolledMerger());

    private static ModelMigrators MakeMigrators() => new ModelMigrators()
        .Add(new CharactersInventoryModelMigratorV1()).Add(new CharactersInventoryModelMigratorV2())
        .Add(new BoardsInventoryModelMigratorV1()).Add(new BoardsInventoryModelMigratorV2())
        .Add(new WalletModelMigratorV1()).Add(new WalletModelMigratorV2())
        .Add(new UpgradesModelMigratorV1())
        .Add(new SeasonHuntModelMigratorV1());
}
