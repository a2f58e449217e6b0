/*
 * Finds the texts of screens, events, challenges and notifications by composing keys from the
 * shared constants. Methods named Get...Key return the key itself for the caller to look up, as
 * does GetReviveCommunicationDescription, and GetWeekDayEntry gives only the middle word of one.
 * Where a challenge may have its own text, FirstKnown tries the special key before the general
 * one. Where a text has numbered placeholders, Format fills them, and the order of its arguments
 * decides which value goes where.
 */
using System.Globalization;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Rewards;
using MAVRO.Run.Scoring;

namespace MAVRO.Content.Localization;

public static partial class LocalizationHelper
{
    private const string DailyChallengeDropdown = "ui.run.dropdownDailyChallengeReward";

    public static string GetUIFlowText(string statusId) => Texts.GetString(NAMESPACE_UI, ENTRY_UI_FLOW, statusId);
    public static string GetUILeavingTitle() => Texts.GetString(NAMESPACE_UI, ENTRY_UI_FLOW, FIELD_LEAVING);
    public static string GetUIGenericLeavingText() => Texts.GetString(NAMESPACE_UI, ENTRY_SHORT_TEXTS, FIELD_LEAVING_EXTERNAL_LINK);
    /// <summary>
    /// Replaces the placeholder by plain text search instead of Format, so the name goes in as it
    /// is, other braces in the text do no harm, and a text without "{0}" comes back unchanged.
    /// </summary>
    public static string GetUILeavingSocialNetwork(string name) => Texts.GetString("ui.shortTexts.leaveAppSocialNetwork").Replace("{0}", name, StringComparison.Ordinal);
    public static string GetShortText(string id) => Texts.GetString(NAMESPACE_UI, ENTRY_SHORT_TEXTS, id);
    public static string GetStoreText(string id) => Texts.GetString(NAMESPACE_UI, ENTRY_STORE, id);
    public static string GetNotEnoughOtherCurrencyText(string id) => Texts.GetString(NAMESPACE_UI, ENTRY_NOT_ENOUGH_OTHER_CURRENCY, id);
    public static string GetUIDropdownText(string id) => Texts.GetString(NAMESPACE_UI, ENTRY_DROPDOWN, id);
    public static string GetCommonText(string id) => Texts.GetString(NAMESPACE_UI, ENTRY_COMMON, id);

    /// <summary>
    /// The invariant culture gives English month names whatever the player's language, so the key
    /// stays the same: 3 becomes "ui.months.march". Months count from 1; GetMonthName throws for 0
    /// or for numbers above 13.
    /// </summary>
    public static string GetMonthText(int month) =>
        Texts.GetString(NAMESPACE_UI, ENTRY_UI_MONTHS, CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(month).ToLowerInvariant());

    public static string GetFtueText(string entry, string id) => Texts.GetString(NAMESPACE_FTUE_POPUPS, entry, id);

    /// <summary>
    /// Gives a key, not a text, as do the three methods after it. With the entry for Monday as
    /// eventId it is "dailyEvents.mysteryMonday.headline".
    /// </summary>
    public static string GetEventHeadlineKey(string eventId) => $"{NAMESPACE_DAILY_EVENTS}.{eventId}.{FIELD_HEADLINE}";
    public static string GetEventDescriptionKey(string eventId) => $"{NAMESPACE_DAILY_EVENTS}.{eventId}.{FIELD_DESCRIPTION}";
    public static string GetEventDescriptionAtFirstKey(string eventId) => $"{NAMESPACE_DAILY_EVENTS}.{eventId}.{FIELD_DESCRIPTION_AT_FIRST}";
    public static string GetEventFullNameKey(string eventId) => $"{NAMESPACE_DAILY_EVENTS}.{eventId}.{FIELD_FULL_NAME}";

    public static string GetWeekDayEntry(DayOfWeek day) => day switch
    {
        DayOfWeek.Monday => ENTRY_MONDAY,
        DayOfWeek.Tuesday => ENTRY_TUESDAY,
        DayOfWeek.Wednesday => ENTRY_WEDNESDAY,
        DayOfWeek.Thursday => ENTRY_THURSDAY,
        DayOfWeek.Friday => ENTRY_FRIDAY,
        DayOfWeek.Saturday or DayOfWeek.Sunday => ENTRY_WEEKEND,
        _ => "",
    };

    public static string GetCelebrationKey(string id) => $"{NAMESPACE_UI}.{ENTRY_CELEBRATION}.{id}";
    public static string GetScoreMultiplierHeaderText(ScoreMultiplierType type) => Texts.GetString(GetCelebrationKey("permanent_mission_set_multiplier_header"));

    /// <summary>
    /// BonusCrewMultiplier alone has a subtitle of its own; the other types share the first.
    /// </summary>
    public static string GetScoreMultiplierSubtitleText(ScoreMultiplierType type) =>
        Texts.GetString(GetCelebrationKey(type == ScoreMultiplierType.BonusCrewMultiplier ? "score_multiplier_subtitle_2" : "score_multiplier_subtitle_1"));

    public static string GetScoreMultiplierDescriptionText(ScoreMultiplierType type, int value) =>
        Format(GetCelebrationKey(type == ScoreMultiplierType.BonusCrewMultiplier ? "crew_bonus_multiplier_description" : "permanent_mission_set_multiplier_description"), value);

    /// <summary>A challenge may have texts of its own; else it says what all challenges say.</summary>
    public static string GetChallengeKey(string challengeID, string id) => FirstKnown($"{NAMESPACE_UI}.{challengeID}.{id}", $"{NAMESPACE_UI}.{FIELD_CHALLENGE}.{id}");
    public static string GetGenericChallengeText(string id) => Texts.GetString(NAMESPACE_UI, FIELD_CHALLENGE, id);
    /// <summary>
    /// The member name of kind is glued to "challenge" without a dot, so renaming a ChallengeKind
    /// member changes the key that is looked up.
    /// </summary>
    public static string GetChallengeKindText(ChallengeKind kind, string id) => Texts.GetString(NAMESPACE_UI, FIELD_CHALLENGE + kind, id);

    public static string GetChallengeLockedText(ChallengeKind kind, string challengeID, string id) =>
        Texts.GetString(FirstKnown($"{NAMESPACE_UI}.{challengeID}.{id}", $"{NAMESPACE_UI}.{FIELD_CHALLENGE}{kind}.{id}"));

    /// <summary>
    /// Goes from special to general: the challenge's own dropdown, then that of its kind, then the
    /// daily one. For the id "abc" the first try is "ui.run.abcDropdown".
    /// </summary>
    public static string GetChallengeDropdownKey(ChallengeKind kind, string challengeID) =>
        FirstKnown($"{NAMESPACE_UI}.{ENTRY_RUN}.{challengeID}Dropdown", $"{NAMESPACE_UI}.{ENTRY_RUN}.{kind}Dropdown", DailyChallengeDropdown);

    public static string GetMilestoneChallengeKey() => DailyChallengeDropdown;
    public static string GetMilestoneTopRunKey() => $"{NAMESPACE_UI}.{ENTRY_TOPRUN}.{FIELD_TITLE}";
    public static string GetMilestoneLeaderboardKey() => $"{NAMESPACE_UI}.{ENTRY_RUN}.{FIELD_HIGHSCORE}";
    public static string GetReviveCommunicationKey(string id) => $"{NAMESPACE_UI}.{ENTRY_REVIVE_COMMUNICATION}.{id}";
    /// <summary>
    /// The suffix becomes part of the last word, so the id "abc" gives the key
    /// "ui.reviveCommunication.abcDescription".
    /// </summary>
    public static string GetReviveCommunicationDescription(string challengeID) => GetReviveCommunicationKey(challengeID + "Description");

    public static string GetNotificationTitle() => Texts.GetString(NAMESPACE_NOTIFICATIONS, ENTRY_COMMON, FIELD_TITLE);

    public static string GetNotificationBodyWordHunt(string? user, RewardItemData reward)
    {
        var (entry, gift) = ($"{NAMESPACE_NOTIFICATIONS}.{ENTRY_WORD_HUNT}", GetNotificationRewardDescription(reward));
        // The gift changes its place: it is {0} in the anonymous text, but {1} in the named one,
        // where {0} is the user. Translations of the two rows must number their placeholders
        // accordingly.
        return string.IsNullOrEmpty(user) ? Format($"{entry}.{FIELD_ANONYMOUS}", gift) : Format($"{entry}.{FIELD_NAME}", user, gift);
    }

    /// <summary>
    /// Reward types other than loot boxes and currencies have no description here, and the word
    /// hunt notification is then filled with an empty gift.
    /// </summary>
    public static string GetNotificationRewardDescription(RewardItemData reward) => reward.Type switch
    {
        RewardType.LootBox => GetLootBoxDescription(reward.ID),
        RewardType.Currency => GetCurrencyRewardText(reward.GetCurrencyType(), reward.Value),
        _ => "",
    };

    public static string GetNotificationBodyTopRun(string? user) => GetNotificationBody(ENTRY_TOPRUN, user);
    public static string GetNotificationBodyDailyGift(string? user) => GetNotificationBody(ENTRY_DAILY_GIFT, user);
    public static string GetNotificationBodyDailyVideo(string? user) => GetNotificationBody(ENTRY_DAILY_VIDEO, user);
    public static string GetNotificationBodyInactivity() => Texts.GetString(NAMESPACE_NOTIFICATIONS, ENTRY_COMMON, FIELD_INACTIVITY);
    public static string GetNotificationBodySeasonHuntStart() => Texts.GetString(NAMESPACE_NOTIFICATIONS, ENTRY_SEASON_HUNT, FIELD_APP_START);
    public static string GetNotificationBodySeasonHuntEnd(int tokensLeft) => Format($"{NAMESPACE_NOTIFICATIONS}.{ENTRY_SEASON_HUNT}.{FIELD_APP_END}", tokensLeft);
    public static string GetNotificationFallBackString() => Texts.GetString(NAMESPACE_NOTIFICATIONS, ENTRY_CHARACTER_FALLBACK, FIELD_NAME);

    /// <summary>
    /// Shared by the notifications that mention nothing but a friend. Without a name the anonymous
    /// text is taken as it stands; with one, the name fills {0} of the "name" text.
    /// </summary>
    private static string GetNotificationBody(string about, string? user) =>
        string.IsNullOrEmpty(user)
            ? Texts.GetString(NAMESPACE_NOTIFICATIONS, about, FIELD_ANONYMOUS)
            : Format($"{NAMESPACE_NOTIFICATIONS}.{about}.{FIELD_NAME}", user);

    /// <summary>The last one is taken unseen.</summary>
    private static string FirstKnown(params ReadOnlySpan<string> keys)
    {
        // Order is priority: the search stops at the first key that the current texts contain.
        foreach (var key in keys)
            if (Texts.HasKey(key)) return key;
        // Reached when none is known, so callers put the most general key last. At least one key
        // must be given, since an empty span has no last item.
        return keys[^1];
    }
}
