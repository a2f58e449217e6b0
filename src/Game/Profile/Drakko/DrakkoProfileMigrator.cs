/*
 * Builds a new profile from an old save, one area at a time. ToProfileModel copies the simple
 * values itself and then calls a step for each area, and every step gets the same profile and save
 * and writes straight into the profile. Each item passes two gates: a row in DrakkoDataMappings
 * and, for characters and boards, an entry in the current game data. An item that fails is skipped
 * and the rest goes on, so one unknown id does not cost the player the whole save.
 */
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Profile.Expiring;
using MAVRO.Profile.Legacy;

namespace MAVRO.Profile.Drakko;

/// <summary>Makes a profile from the former makers' save. What the game no longer knows is left out, and said in the log.</summary>
public static partial class DrakkoProfileMigrator
{
    /// <summary>
    /// StarterPackBoard is an old board id that came with a purchase; WelcomePack is the product
    /// that stands for that purchase now.
    /// </summary>
    private const string CoinDoubler = "coin_doubler", StarterPackBoard = "starterPackBoard01", WelcomePack = "quorbi_welcomepack_01";
    /// <summary>
    /// Old upgrade ids with their present names. The level is passed on unchanged, and an upgrade
    /// that the save lacks is not touched.
    /// </summary>
    private static readonly (string Old, string New)[] _powerups = [("jetpack", "jetpack"), ("supersneakers", "springShoes"), ("coinmagnet", "magnet"), ("doubleMultiplier", "doubleScore")];

    public static ProfileModel ToProfileModel(DrakkoCloudSave save)
    {
        var profile = new ProfileModel();
        (profile.Identity.HasBeenMigratedFromDrakko, profile.Identity.ProfileID) = (true, Guid.NewGuid().ToString());
        (profile.Settings.MusicEnabled, profile.Settings.SoundEnabled) = (save.musicEnabled, save.soundEffectsEnabled);
        (profile.Stats.Highscore, profile.Stats.TotalRuns, profile.Stats.TotalIAPs) = (save.highScore, save.completedRunCount, save.HasDoneIAPPurchase ? 1 : 0);
        if (save.hasDoubleCoinsUpgrade)
        {
            // The doubler is needed twice: as an upgrade that takes effect, and as a product in
            // the wallet's list of things bought only once.
            ProfileLegacyModelMigrator.GiveDoubleCoins(profile.Upgrades);
            profile.Wallet.OwnedOnlyBuyOnceProducts.Add(CoinDoubler);
        }
        profile.Shop.FreeTokenBoxClaimed = save.hasUserRecievedFreeTokenMysteryBox;
        // Counted from the runs already made, so a player with 40 runs is asked after run 50 and
        // not at once.
        profile.RateApp.AskAfterRunNumber = save.completedRunCount + 10;
        if (save.isTutorialCompleted) profile.Tutorial.SkipTutorialOverride(AppCore.Time.ClientTime);
        (profile.WordHunt.CurrentStreak, profile.WordHunt.LastCheckedDate) = (save.wordHuntWordsInRow, AppCore.Time.ClientToday.AddDays(-1));
        MigrateCurrency(profile, save);
        foreach (var (old, @new) in _powerups)
            if (save.upgrades?.TryGetValue(old, out var level) == true) profile.Upgrades.UpgradePowerupLevel(@new, level, RewardOrigin.Default);
        MigrateCharacters(profile, save);
        MigrateBoards(profile, save);
        MigrateMissions(profile, save);
        // Must come after the word hunt streak is set above, because one achievement takes its
        // progress from it.
        MigrateAchievements(profile, save);
        MigrateMysteryBoxesOpened(profile, save.mysteryBoxesOpened ?? []);
        MigratePurhasedBundles(profile, save);
        return profile;
    }

    private static void MigrateCurrency(ProfileModel profile, DrakkoCloudSave save)
    {
        // Coins earned but not yet paid out are added to the balance: 500 and 20 give 520.
        Add(CurrencyType.Coins, save.obfuscatedCoins + save.obfuscatedUnrewardedCoins);
        Add(CurrencyType.Keys, save.obfuscatedKeys);
        if (save.powerups is { } powerups)
        {
            // A missing key gives 0, so a consumable the player never had adds nothing.
            Add(CurrencyType.Hoverboards, powerups.GetValueOrDefault(DrakkoDataMappings.HoverboardKey));
            Add(CurrencyType.HeadStarts, powerups.GetValueOrDefault(DrakkoDataMappings.Headstart2000Key));
            Add(CurrencyType.ScoreBoosters, powerups.GetValueOrDefault(DrakkoDataMappings.ScoreboosterKey));
        }
        foreach (var (id, amount) in save.collectedCharacterTokens ?? [])
        {
            if (DrakkoDataMappings.CharacterTokenMapping.TryGetValue(id, out var type)) Add(type, amount);
            else EngineLog.Warning($"Failed to find currency type mapping for '{id}'");
        }

        void Add(CurrencyType type, int amount) => profile.Wallet.AddCurrency(type, amount, RewardOrigin.Default);
    }

    private static void MigrateCharacters(ProfileModel profile, DrakkoCloudSave save)
    {
        var unlocked = save.unlockedCharacters ?? [];
        // The bonus is added under its old id so that it passes through the same lookups as the
        // others. Where the save has a list, this changes that list itself.
        if (save.HasDoneIAPPurchase && !unlocked.Contains(DrakkoDataMappings.PurchaseBonusCharacter)) unlocked.Add(DrakkoDataMappings.PurchaseBonusCharacter);
        // Drops null entries, which the dictionary lookup below would throw on.
        foreach (var old in unlocked.OfType<string>())
        {
            if (!DrakkoDataMappings.CharacterIDMapping.TryGetValue(old, out var id))
            {
                EngineLog.Warning($"Failed to find character id mapping for '{old}'");
                continue;
            }
            if (GameDataManager.Instance.Characters?.GetCharacter(id) is not { } data)
            {
                EngineLog.Warning($"Failed to find character data for '{old}'");
                continue;
            }
            // Several old ids can lead to one character, since costumes were characters once. The
            // first creates the entry and later ones add their outfits to it.
            if (profile.Characters.GetCharacter(id) is not { } character)
            {
                character = new() { ID = id };
                profile.Characters.OwnedCharacters[id] = ExpirableFactory.Permanent(character);
            }
            var outfits = save.unlockedOutfits?.GetValueOrDefault(old) ?? [];
            // This character's single old outfit is at index 1 now. MigrateCharacter adds index 0
            // as well, so the player ends up with both.
            if (old == DrakkoDataMappings.CharacterWithShiftedOutfit && outfits.Length == 1) outfits = [1];
            MigrateCharacter(character, data, outfits, save.selectedOutfits?.GetValueOrDefault(old) ?? 0);
            // Set only for a character that passed the checks above, and after MigrateCharacter,
            // which fills in LastSelectedOutfit.
            if (old == save.currentCharacterId) profile.Characters.SelectedCharacter = new(id, character.LastSelectedOutfit);
        }
    }

    private static void MigrateCharacter(OwnedCharacterState character, CharacterData data, int[] outfits, int selected)
    {
        // An index outside the outfit list yields null, and the character's default outfit is
        // taken.
        character.LastSelectedOutfit = data.Outfits.ElementAtOrDefault(selected)?.ID ?? data.GetDefaultOutfitId();
        // Index 0 is put in front so that the first outfit is owned even when the save lists none.
        // For [2, 0] the loop sees 0, 2, 0; HasOutfit stops the repeat, and an index beyond the
        // list is skipped.
        foreach (var outfit in outfits.Prepend(0).Select(data.Outfits.ElementAtOrDefault))
            if (outfit != null && !character.HasOutfit(outfit.ID)) character.AddOutfit(outfit.ID, ExpirationType.None, 0);
    }

    private static void MigrateBoards(ProfileModel profile, DrakkoCloudSave save)
    {
        // An unknown id leaves the selection that a new profile starts with.
        if (save.currentBoardId != null && DrakkoDataMappings.BoardIDMapping.TryGetValue(save.currentBoardId, out var selected))
            profile.Boards.SelectedBoard = selected;
        foreach (var old in (save.unlockedBoards ?? []).OfType<string>())
        {
            if (!DrakkoDataMappings.BoardIDMapping.TryGetValue(old, out var id))
            {
                EngineLog.Warning($"Failed to find board id mapping for {old}");
                continue;
            }
            if (GameDataManager.Instance.Boards?.GetBoard(id) == null)
            {
                EngineLog.Warning($"Failed to find board data for '{old}'");
                continue;
            }
            // As with characters, an entry already made for this id is reused, so its upgrades add
            // up.
            if (profile.Boards.GetOwnedBoard(id) is not { } board)
            {
                board = new() { ID = id };
                profile.Boards.OwnedBoards[id] = ExpirableFactory.Permanent(board);
            }
            MigrateBoard(board, save.boardThemeData?.GetValueOrDefault(old) ?? [], DrakkoDataMappings.BoardThemeSpecialMappings.GetValueOrDefault(old));
        }
    }

    private static void MigrateBoard(OwnedBoardEntry board, Dictionary<string, BoardThemeLevel> themes, Dictionary<string, string>? specialThemes)
    {
        foreach (var (theme, level) in themes)
        {
            // Also passes over a null level. Themes that were not owned leave no trace in the
            // profile.
            if (level is not { isOwned: true }) continue;
            // The board's own meaning of a theme wins over the general one, which is asked only
            // when the first has no row.
            var upgrade = specialThemes?.GetValueOrDefault(theme) ?? DrakkoDataMappings.BoardThemeMapping.GetValueOrDefault(theme);
            // Owned for good; the stored value says only whether the upgrade is switched on.
            if (upgrade != null) board.OwnedUpgrades[upgrade] = ExpirableFactory.Permanent(level.isActive);
            else EngineLog.Warning($"Failed to find board theme id mapping for {theme}");
        }
    }

    private static void MigrateMysteryBoxesOpened(ProfileModel profile, int[] counts)
    {
        // The index is the number of the box kind, so counts[1] belongs to Super. Places beyond
        // the known kinds are ignored.
        for (var kind = 0; kind < counts.Length; kind++)
            if (DrakkoDataMappings.MysteryBoxMapping.TryGetValue((MysteryBoxType)kind, out var id)) profile.Wallet.LootBoxesOpened[id] = counts[kind];
    }

    private static void MigratePurhasedBundles(ProfileModel profile, DrakkoCloudSave save)
    {
        if (save.unlockedBoards?.Contains(StarterPackBoard) == true) Own(WelcomePack);
        // A tier stands for itself and all below it: BundleTier3 gives packs 3, 2 and 1. None
        // gives nothing, and a number above the table is cut to its length.
        for (var tier = Math.Min((int)save.lastPurchasedBundle, DrakkoDataMappings.ValuePacks.Length); tier > 0; tier--)
            Own(DrakkoDataMappings.ValuePacks[tier - 1]);

        // Keeps a product from being listed twice.
        void Own(string product)
        {
            if (!profile.Wallet.OwnsProduct(product)) profile.Wallet.OwnedOnlyBuyOnceProducts.Add(product);
        }
    }
}
