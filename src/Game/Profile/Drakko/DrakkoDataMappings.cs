/*
 * Translates the old save's ids, statistics and box kinds into those the game uses now. Short,
 * fixed tables stand in the code, while the longer id tables come from drakko_ids.json and are
 * handed out through properties. DrakkoProfileMigrator looks up each old id here and leaves out
 * what has no entry, so a missing row means that the player does not get that item.
 */
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Economy.Wallet;
using MAVRO.Missions.Achievements;

namespace MAVRO.Profile.Drakko;

/// <summary>What the former makers' ids are called now.</summary>
public static class DrakkoDataMappings
{
    /// <summary>
    /// Keys into the save's powerups, where the migrator finds the amounts for three of the
    /// currencies.
    /// </summary>
    public const string HoverboardKey = "hoverboard", Headstart2000Key = "headstart2000", ScoreboosterKey = "scorebooster";
    /// <summary>
    /// The bonus character is an old id, so it must have its own row in CharacterIDMapping to reach
    /// the profile. The two award words are matched exactly against the state text in the save.
    /// </summary>
    public const string PurchaseBonusCharacter = "firstPurchaseBonusCharacter01", AwardCollectible = "Collectible", AwardFinished = "Finished";

    /// <summary>
    /// Read once, when the class is initialised, and kept for the life of the process. If reading
    /// throws, use of the class's static fields ends in a TypeInitializationException, the tables
    /// written in code included.
    /// </summary>
    private static readonly Ids _ids = JsonApi.Deserialize<Ids>(AssetReader.MakeScoped("profile").ReadString("drakko_ids.json"))!;

    /// <summary>Missions that count something else now.</summary>
    public static readonly int[] MissionsNotMigrated = [7, 25, 30, 48, 54, 57, 68, 75, 79, 84, 88, 91, 100, 101, 103, 118, 137, 139, 145, 152, 157, 162, 168, 175, 197, 200];

    /// <summary>What measured the progress of an achievement.</summary>
    public static readonly Dictionary<string, Stat> StatMapping = new()
    {
        [AchievementDefinition.CoinsFromFriends.StringId] = Stat.CoinsFriends,
        [AchievementDefinition.CompleteMissions.StringId] = Stat.MissionCompleted,
        [AchievementDefinition.LetterHuntsComplete.StringId] = Stat.WeekendWordEventChallengesCompleted,
        [AchievementDefinition.OpenMysteryBoxes.StringId] = Stat.MysteryBoxesOpened,
        [AchievementDefinition.OpenSuperMysteryBoxes.StringId] = Stat.SuperMysteryBoxesOpened,
        [AchievementDefinition.PickupPowerups.StringId] = Stat.PickupPowerup,
        [AchievementDefinition.PickupKeys.StringId] = Stat.KeysCollected,
        [AchievementDefinition.TopRunMedal.StringId] = Stat.TopRunRank5orBetter,
        [AchievementDefinition.TopRunRank0.StringId] = Stat.TopRunRank0,
        [AchievementDefinition.TopRunRank1.StringId] = Stat.TopRunRank1,
        [AchievementDefinition.WatchAdForKeys.StringId] = Stat.VideoAdsWatchedForKeys,
        [AchievementDefinition.Jackpots.StringId] = Stat.JackpotsWon
    };

    /// <summary>
    /// Pairs go by meaning in the game, not by similar names: GoldChainClock gives the microphone
    /// trophy. A statistic without a row here earns no trophy.
    /// </summary>
    public static readonly Dictionary<Stat, string> TrophyMapping = new()
    {
        [Stat.GoldChainClock] = "trophy.microphone",
        [Stat.Headphones] = "trophy.headphones",
        [Stat.TapeBlack] = "trophy.tapeblack",
        [Stat.LpBlack] = "trophy.lpblack",
        [Stat.GoldChainDollar] = "trophy.diamond_green",
        [Stat.GoldSkull] = "trophy.diamond_yellow",
        [Stat.Goldbar] = "trophy.diamond_red",
        [Stat.Diamond] = "trophy.diamond_purple"
    };

    /// <summary>
    /// The ids are the keys under which the wallet counts opened boxes.
    /// </summary>
    public static readonly Dictionary<MysteryBoxType, string> MysteryBoxMapping = new()
    {
        [MysteryBoxType.Normal] = "mystery_box",
        [MysteryBoxType.Super] = "super_mystery_box",
        [MysteryBoxType.Mini] = "mini_mystery_box",
        [MysteryBoxType.Token] = "token_box"
    };

    /// <summary>By their tier, from the first.</summary>
    public static readonly string[] ValuePacks = ["quorbi_value_pack_01", "quorbi_value_pack_02", "quorbi_value_pack_03", "quorbi_value_pack_04", "quorbi_value_pack_05"];

    /// <summary>Costumes were characters of their own.</summary>
    public static Dictionary<string, string> CharacterIDMapping => _ids.Characters;

    /// <summary>Its only outfit stands in the second place now.</summary>
    public static string CharacterWithShiftedOutfit => _ids.CharacterWithShiftedOutfit;
    /// <summary>
    /// Tokens were counted per character; here each old character id leads to the currency that
    /// holds them now.
    /// </summary>
    public static Dictionary<string, CurrencyType> CharacterTokenMapping => _ids.CharacterTokens;
    /// <summary>
    /// Serves both the owned boards and the selected one, so a board without a row can be neither.
    /// </summary>
    public static Dictionary<string, string> BoardIDMapping => _ids.Boards;

    /// <summary>From a board's themes to its upgrades.</summary>
    public static Dictionary<string, string> BoardThemeMapping => _ids.BoardThemes;

    /// <summary>Boards with a theme that means something else on them.</summary>
    public static Dictionary<string, Dictionary<string, string>> BoardThemeSpecialMappings => _ids.BoardThemesOfOneBoard;
    /// <summary>
    /// From an old award id to an achievement's type, the same string that StatMapping uses as its
    /// key.
    /// </summary>
    public static Dictionary<string, string> AchievementIdMapping => _ids.Awards;

    /// <summary>
    /// The shape of the id file. A field that the file does not set keeps its empty start, so
    /// lookups miss instead of meeting null.
    /// </summary>
    private sealed class Ids
    {
        public Dictionary<string, string> Characters = [], Boards = [], BoardThemes = [], Awards = [];
        public string CharacterWithShiftedOutfit = "";
        public Dictionary<string, CurrencyType> CharacterTokens = [];
        public Dictionary<string, Dictionary<string, string>> BoardThemesOfOneBoard = [];
    }
}
