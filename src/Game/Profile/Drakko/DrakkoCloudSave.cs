/*
 * Plain fields that hold an old player save as it was read, for DrakkoProfileMigrator to turn into
 * a profile. Ids in it are the old ones and mean nothing to the game until DrakkoDataMappings has
 * translated them. Each collection may be null, which the migrator takes as empty. Several arrays
 * have no keys: a place in them is the number of an enum member below, so the order of those enums
 * is part of the format.
 */
using MAVRO.Base.Json;

namespace MAVRO.Profile.Drakko;

// What the game's former makers kept of a player. Only read: the names are theirs.

public sealed class DrakkoCloudSave
{
    public int obfuscatedCoins;
    public int obfuscatedKeys;
    public int obfuscatedUnrewardedCoins;
    /// <summary>
    /// Consumables by old id with the amount held, whereas upgrades holds the level reached by each
    /// power-up.
    /// </summary>
    public Dictionary<string, int>? powerups;
    public Dictionary<string, int>? upgrades;
    public Dictionary<string, BoardThemeLevels>? boardThemeData;
    public List<string>? unlockedCharacters;
    public Dictionary<string, int>? collectedCharacterTokens;
    public Dictionary<string, int>? selectedOutfits;
    /// <summary>
    /// By old character id, the places of the owned outfits in that character's outfit list, not
    /// outfit ids.
    /// </summary>
    public Dictionary<string, int[]>? unlockedOutfits;
    public List<string>? unlockedBoards;
    public int missionSetCompletedCount;
    public int[]? currentMissionProgress;
    public int highScore;
    public Dictionary<string, AwardProgress>? awardsProgress;

    /// <summary>The value of each <see cref="Stat"/>, in their order.</summary>
    public int[]? statValues;

    /// <summary>How many of each <see cref="MysteryBoxType"/> were opened, in their order.</summary>
    public int[]? mysteryBoxesOpened;
    public int completedRunCount;
    public string? currentCharacterId;
    public string? currentBoardId;
    public int wordHuntWordsInRow;
    [EnumAsString] public BundleTier lastPurchasedBundle;
    public bool hasDoubleCoinsUpgrade;
    public int inAppConsumablePurchaseCount;
    public int inAppNonConsumablePurchaseCount;
    public int inAppRestoredPurchaseCount;
    public int inAppLegacyPurchaseCount;
    public bool hasUserRecievedFreeTokenMysteryBox;
    public bool isTutorialCompleted;
    public bool soundEffectsEnabled;
    public bool musicEnabled;

    /// <summary>
    /// One counter above zero is enough. The migrator then counts one purchase and adds the
    /// purchase bonus character.
    /// </summary>
    public bool HasDoneIAPPurchase => inAppConsumablePurchaseCount > 0 || inAppNonConsumablePurchaseCount > 0 || inAppRestoredPurchaseCount > 0 || inAppLegacyPurchaseCount > 0;
}

public sealed class AwardProgress
{
    [EnumAsString] public AwardTierType activeTierType;
    /// <summary>
    /// Compared with "Collectible" and "Finished"; with other text the progress is worked out from
    /// the statistics.
    /// </summary>
    public string? currentActiveAwardState;

    /// <summary>What the statistics said when the award began.</summary>
    public Dictionary<Stat, int>? statOffset;
}

/// <summary>What the player had of each board theme, by the theme's id.</summary>
public sealed class BoardThemeLevels : Dictionary<string, BoardThemeLevel>;

public sealed class BoardThemeLevel
{
    public bool isOwned;
    public bool isActive;
}

public enum AwardTierType { Bronze, Silver, Gold, Diamond }
public enum MysteryBoxType { Normal, Super, Mini, Token }
public enum BundleTier { None, BundleTier1, BundleTier2, BundleTier3, BundleTier4, BundleTier5 }

/// <summary>
/// The number of a member is its index in statValues: Diamond is 1, CoinsFriends is 9. A member
/// inserted in the middle would make the later ones read their neighbour's value.
/// </summary>
public enum Stat
{
    NotSet, Diamond, Goldbar, GoldChainClock, GoldChainDollar, GoldSkull, Headphones, LpBlack, TapeBlack, CoinsFriends, AllCoinsJetpack, OwnCharacters, MissionSetCompleted, MissionCompleted,
    TopRunRank1, TopRunRank2, TopRunRank3, TopRunRank4, TopRunRank5, TopRunRank6, TopRunRank7, TopRunRank8, TopRunRank9, TopRunRank10, TopRunRank5orBetter,
    PickupPowerup, PokeFriend, KeysCollected, TopRunRank0, MysteryBoxesOpened, TopRunFriendsBeaten, WeekendWordEventChallengesCompleted, JackpotsWon, TotalJackpotsWon,
    WeekendWordEventChallengesCompletedOneWeekend, SuperMysteryBoxesOpened, HuntsCompletedInOneRun, VideoAdsWatchedForKeys
}
