/*
 * Holds the constant words from which the methods of LocalizationHelper build keys, joined by dots
 * as namespace, entry and field. The values must match the keys in the first column of the tables
 * under texts/, so changing one here means changing the rows there. LanguageTables collects the
 * keys in a dictionary that tells upper and lower case apart. Some constants serve in more than
 * one position, and the last group holds complete keys and number formats.
 */
namespace MAVRO.Content.Localization;

/// <summary>The words that keys are made of: a namespace, an entry and a field, as in "ui.run.highScore".</summary>
public static partial class LocalizationHelper
{
    /// <summary>
    /// These come first in a key. The word "achievements" is also an entry under "ui":
    /// GetAchievementTitle reads from the namespace, GetAchievementTierName from "ui.achievements".
    /// </summary>
    public const string
        NAMESPACE_CHARACTERS = "characters", NAMESPACE_BOARDS = "boards", NAMESPACE_CURRENCIES = "currencies", NAMESPACE_UI = "ui",
        NAMESPACE_MISSIONS = "missions", NAMESPACE_PRODUCTS = "products", NAMESPACE_COUNTRIES = "countries", NAMESPACE_DAILY_EVENTS = "dailyEvents",
        NAMESPACE_CITIES = "cities", NAMESPACE_ACHIEVEMENTS = "achievements", NAMESPACE_TROPHIES = "trophies",
        NAMESPACE_NOTIFICATIONS = "notifications", NAMESPACE_LOADINGTIPS = "loadingTips", NAMESPACE_FTUE_POPUPS = "ftuePopups";

    /// <summary>
    /// Several values differ from their constant names: ENTRY_MONDAY is "mysteryMonday" and
    /// ENTRY_BOARDS_POWERS is "defaultPowers", so search the tables by value. GetWeekDayEntry picks
    /// among the weekday ones, with ENTRY_WEEKEND for both Saturday and Sunday.
    /// </summary>
    public const string
        ENTRY_RUN = "run", ENTRY_UI_FLOW = "flow", ENTRY_TOPRUN = "toprun", ENTRY_END_RUN = "endRun", ENTRY_SHORT_TEXTS = "shortTexts",
        ENTRY_LANGUAGE = "languages", ENTRY_UI_REWARD_DETAILS = "rewardDetails", ENTRY_BOARDS_POWERS = "defaultPowers",
        ENTRY_ACHIEVEMENTS = "achievements", ENTRY_STORE = "store", ENTRY_NOT_ENOUGH_OTHER_CURRENCY = "noCurrency", ENTRY_DROPDOWN = "dropdown",
        ENTRY_COMMON = "common", ENTRY_UI_MONTHS = "months", ENTRY_WORD_HUNT = "wordHunt", ENTRY_SEASON_HUNT = "seasonHunt",
        ENTRY_DAILY_GIFT = "dailyGift", ENTRY_SAVE_CONFLICT = "saveConflict", ENTRY_DAILY_VIDEO = "dailyVideo",
        ENTRY_CHARACTER_FALLBACK = "characterFallback", ENTRY_REVIVE_COMMUNICATION = "reviveCommunication", ENTRY_CELEBRATION = "celebration",
        ENTRY_REWARDS = "rewards", ENTRY_TOKEN_BOX = "tokenBox", ENTRY_COINS = "coins", ENTRY_KEYS = "keys", ENTRY_HOVERBOARDS = "hoverboards",
        ENTRY_HEADSTARTS = "headStarts", ENTRY_SCOREBOOSTERS = "scoreBoosters", ENTRY_EVENTCOINS = "eventCoins", ENTRY_MONDAY = "mysteryMonday",
        ENTRY_TUESDAY = "jackpotDay", ENTRY_WEDNESDAY = "productDay", ENTRY_THURSDAY = "characterDay", ENTRY_FRIDAY = "fabulousFriday",
        ENTRY_WEEKEND = "weekendWordEvent", ENTRY_PROMOCODES = "promoCodes";

    /// <summary>
    /// FIELD_CHALLENGE also stands in the entry position, alone or with a challenge kind appended,
    /// and GetLoadingTip cuts FIELD_TIP off the end of a key by its length to put FIELD_USER there.
    /// FIELD_DESCRIPTION and FIELD_DESCRIPTION_CAP differ only in the case of the first letter, yet
    /// they are two different words in a key.
    /// </summary>
    public const string
        FIELD_NAME = "name", FIELD_TITLE = "title", FIELD_DESCRIPTION = "description", FIELD_DESCRIPTION_CAP = "Description", FIELD_DESCRIPTION_AT_FIRST = "descriptionAtFirst",
        FIELD_NUMBER_OF_COINS = "getNumCoins", FIELD_HEADER = "header", FIELD_HEADER_01 = "header_01", FIELD_HEADLINE = "headline",
        FIELD_FLAVOUR_TEXT = "flavorText", FIELD_FLAVOUR_SUBTEXT = "flavorSubText", FIELD_REWARD_TEXT = "rewardText",
        FIELD_REWARD_SUBTITLE = "rewardSubtitle", FIELD_UNLOCK_CHARACTER = "unlockCharacter",
        FIELD_CHARACTER_OUTFIT_FORMAT = "characterOutfitFormat", FIELD_NAME_IN_GAME = "nameInGame", FIELD_TOOLTIP_HEADER = "tooltip_header",
        FIELD_TOOLTIP_BODY = "tooltip_body", FIELD_HIGHSCORE = "highScore", FIELD_ANONYMOUS = "anonymous", FIELD_INACTIVITY = "inactivity",
        FIELD_APP_UPDATE = "appUpdate", FIELD_APP_START = "start", FIELD_APP_END = "end", FIELD_TIP = "tip", FIELD_USER = "user",
        FIELD_FULL_NAME = "fullName", FIELD_PROMOCODE_ERROR_CONFLICT = "error_409", FIELD_PROMOCODE_ERROR_GENERIC = "error_generic",
        FIELD_PROMOCODE_ERROR_EXPIRED = "expired", FIELD_PROMOCODE_ERROR_INVALID_PLATFORM = "invalidPlatform",
        FIELD_PROMOCODE_ERROR_SERVER_UNAVAILABLE = "serverUnavailable", FIELD_PROMOCODE_ERROR_INVALID_VERSION = "error_generic_alt",
        FIELD_MILESTONE_HEADER = "milestone_01_header", FIELD_MILESTONE_DESCRIPTION = "milestone_01_description", FIELD_CHALLENGE = "challenge",
        FIELD_LEAVING = "leaving", FIELD_LEAVING_EXTERNAL_LINK = "leaveAppExternalLink";

    /// <summary>Whole keys and formats.</summary>
    public const string
        KeysValue = "currencies.Keys.rewardText", CoinsValue = "currencies.Coins.rewardText", CurrencyFormatKKey = "{0}k",
        CurrencyFormatMKey = "{0}m", MeKey = "ui.common.me", MeFormattedKey = "ui.common.leaderboardMe";
}
