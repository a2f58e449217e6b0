using System.Globalization;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Rewards;
using MAVRO.Run.Scoring;

namespace MAVRO.Content.Localization;

public static partial class LocalizationHelper
{
    private const string DailyChallengeDropdown = "ui.run.dropdownDailyChallengeReward";

    public static string GetUIFlowText(string statusId) => Texts.GetString("ui", "flow", statusId);
    public static string GetUILeavingTitle() => Texts.GetString("ui.flow.leaving");
    public static string GetUIGenericLeavingText() => Texts.GetString("ui.shortTexts.leaveAppExternalLink");
    public static string GetUILeavingSocialNetwork(string name) => Texts.GetString("ui.shortTexts.leaveAppSocialNetwork").Replace("{0}", name, StringComparison.Ordinal);
    public static string GetShortText(string id) => Texts.GetString("ui", "shortTexts", id);
    public static string GetStoreText(string id) => Texts.GetString("ui", "store", id);
    public static string GetNotEnoughOtherCurrencyText(string id) => Texts.GetString("ui", "noCurrency", id);
    public static string GetUIDropdownText(string id) => Texts.GetString("ui", "dropdown", id);
    public static string GetCommonText(string id) => Texts.GetString("ui", "common", id);
    public static string GetMonthText(int month) => Texts.GetString("ui", "months", CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(month).ToLowerInvariant());
    public static string GetFtueText(string entry, string id) => Texts.GetString("ftuePopups", entry, id);

    public static string GetEventHeadlineKey(string eventId) => $"dailyEvents.{eventId}.headline";
    public static string GetEventDescriptionKey(string eventId) => $"dailyEvents.{eventId}.description";
    public static string GetEventFullNameKey(string eventId) => $"dailyEvents.{eventId}.fullName";

    public static string GetWeekDayEntry(DayOfWeek day) => day switch
    {
        DayOfWeek.Monday => "mysteryMonday",
        DayOfWeek.Tuesday => "jackpotDay",
        DayOfWeek.Wednesday => "productDay",
        DayOfWeek.Thursday => "characterDay",
        DayOfWeek.Friday => "fabulousFriday",
        DayOfWeek.Saturday or DayOfWeek.Sunday => "weekendWordEvent",
        _ => "",
    };

    public static string GetCelebrationKey(string id) => "ui.celebration." + id;
    public static string GetScoreMultiplierHeaderText(ScoreMultiplierType type) => Texts.GetString(GetCelebrationKey("permanent_mission_set_multiplier_header"));
    public static string GetScoreMultiplierSubtitleText(ScoreMultiplierType type) => Texts.GetString(GetCelebrationKey(type == ScoreMultiplierType.BonusCrewMultiplier ? "score_multiplier_subtitle_2" : "score_multiplier_subtitle_1"));

    public static string GetScoreMultiplierDescriptionText(ScoreMultiplierType type, int value) =>
        Format(GetCelebrationKey(type == ScoreMultiplierType.BonusCrewMultiplier ? "crew_bonus_multiplier_description" : "permanent_mission_set_multiplier_description"), value);

    /// <summary>A challenge may have texts of its own; else it says what all challenges say.</summary>
    public static string GetChallengeKey(string challengeID, string id) => FirstKnown($"ui.{challengeID}.{id}", $"ui.challenge.{id}");
    public static string GetGenericChallengeText(string id) => Texts.GetString("ui", "challenge", id);
    public static string GetChallengeKindText(ChallengeKind kind, string id) => Texts.GetString("ui", "challenge" + kind, id);
    public static string GetChallengeLockedText(ChallengeKind kind, string challengeID, string id) => Texts.GetString(FirstKnown($"ui.{challengeID}.{id}", $"ui.challenge{kind}.{id}"));
    public static string GetChallengeDropdownKey(ChallengeKind kind, string challengeID) => FirstKnown($"ui.run.{challengeID}Dropdown", $"ui.run.{kind}Dropdown", DailyChallengeDropdown);
    public static string GetMilestoneChallengeKey() => DailyChallengeDropdown;
    public static string GetMilestoneTopRunKey() => "ui.toprun.title";
    public static string GetMilestoneLeaderboardKey() => "ui.run.highScore";
    public static string GetReviveCommunicationKey(string id) => "ui.reviveCommunication." + id;
    public static string GetReviveCommunicationDescription(string challengeID) => GetReviveCommunicationKey(challengeID + "Description");

    public static string GetNotificationTitle() => Texts.GetString("notifications.common.title");
    public static string GetNotificationBodyWordHunt(string? user, RewardItemData reward) =>
        string.IsNullOrEmpty(user) ? Format("notifications.wordHunt.anonymous", GetNotificationRewardDescription(reward)) : Format("notifications.wordHunt.name", user, GetNotificationRewardDescription(reward));

    public static string GetNotificationRewardDescription(RewardItemData reward) => reward.Type switch
    {
        RewardType.LootBox => GetLootBoxDescription(reward.ID),
        RewardType.Currency => GetCurrencyRewardText(reward.GetCurrencyType(), reward.Value),
        _ => "",
    };

    public static string GetNotificationBodyTopRun(string? user) => GetNotificationBody("toprun", user);
    public static string GetNotificationBodyDailyGift(string? user) => GetNotificationBody("dailyGift", user);
    public static string GetNotificationBodyDailyVideo(string? user) => GetNotificationBody("dailyVideo", user);
    public static string GetNotificationBodyInactivity() => Texts.GetString("notifications.common.inactivity");
    public static string GetNotificationBodySeasonHuntStart() => Texts.GetString("notifications.seasonHunt.start");
    public static string GetNotificationBodySeasonHuntEnd(int tokensLeft) => Format("notifications.seasonHunt.end", tokensLeft);
    public static string GetNotificationFallBackString() => Texts.GetString("notifications.characterFallback.name");

    private static string GetNotificationBody(string about, string? user) =>
        string.IsNullOrEmpty(user) ? Texts.GetString("notifications", about, "anonymous") : Format($"notifications.{about}.name", user);

    /// <summary>The last one is taken unseen.</summary>
    private static string FirstKnown(params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            if (Texts.HasKey(key)) return key;
        return keys[^1];
    }
}
