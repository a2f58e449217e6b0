/*
 * Shows the word of the day, how many letters are missing, its reward and a row of streak days.
 * Refresh reads the player's profile and the manager's instance, passes the instance to the state
 * widget and derives the missing letters, on which the texts and ShowDays depend. It runs when the
 * panel is enabled, after a profile merge, and from OnUpdate once the current word is no longer
 * the one drawn.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.LiveEvents.WordHunt;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Season;

/// <summary>What the word brings after so many days in a row.</summary>
public sealed class WordHuntDayRewardWidget : Component
{
    private const string DayKey = "ui.calendar.format_day", TodayKey = "ui.common.today", MaxStreakSuffix = "+";

    [Authored] private RichTextLocalized? _dayStreakText;
    [Authored] private BaseRewardWidget _reward;
    [Authored] private SceneObject[] _currentDayObjects = [], _collectedObjects = [];

    private string _day = "";

    public void SetData(RewardItemData reward, int streakTarget, bool isMaxStreak)
    {
        _reward.SetData(reward);
        // Kept for the text function in SetRewardStatus, so SetData has to come first. The suffix
        // marks the last reward, which also stands for longer streaks.
        _day = AppManagers.Localization.FormatString(DayKey, streakTarget) + (isMaxStreak ? MaxStreakSuffix : "");
    }

    public void SetRewardStatus(bool isCurrent, bool wasCollected)
    {
        foreach (var part in _currentDayObjects) part.Active = isCurrent;
        foreach (var part in _collectedObjects) part.Active = wasCollected;
        _dayStreakText.OrNull()?.SetText(() => isCurrent ? AppManagers.Localization.GetString(TodayKey) : _day);
    }
}

/// <summary>The word of the day, and what it brings on so many days in a row.</summary>
public sealed class WordHuntPanel : TabbedPanel
{
    private const string DaysInARowKey = "ui.wordHunt.daysInARow", FiveDaysKey = "ui.wordHunt.fiveDays", LeftKey = "ui.wordHunt.left", DoneKey = "ui.wordHunt.done", RewardKey = "ui.wordHunt.prizeToday";

    [Authored] private WordHuntStateWidget _stateWidget;
    [Authored] private HangingWord? _string;
    [Authored] private WordHuntDayRewardWidget[] _dayRewards = [];
    [Authored] private RichTextLocalized? _streakText, _lettersLeftText, _rewardText;
    [Authored] private SceneObject? _completedRoot;

    private string? _word;

    private static WordHuntManager Manager => AppManagers.WordHunt;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Listen(AppManagers.Profiles.OnProfileMerged, _ => Refresh());
        // The manager goes first, so that Refresh reads the instance as it is afterwards.
        Manager.Refresh();
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (Manager.WordHuntInstance.CurrentWord != _word) Refresh();
    }

    private void Refresh()
    {
        var (model, hunt) = (AppManagers.Profiles.Current.WordHunt, Manager.WordHuntInstance);
        // Remembers what is drawn. Without this OnUpdate would see a difference and refresh in
        // each frame.
        _word = hunt.CurrentWord;
        _stateWidget.SetData(hunt);
        _string.OrNull()?.Arrange(_word?.Length ?? 0);
        // The letter index is also the number of letters found: a word of 5 with index 3 has 2
        // missing, and with index 5 it is done.
        var (missing, reward) = ((_word?.Length ?? 0) - model.CurrentLetterIndex, hunt.CurrentReward);
        _completedRoot.OrNull()?.Active = missing <= 0;
        _lettersLeftText.OrNull()?.SetText(() => missing > 0 ? AppManagers.Localization.FormatPlural(LeftKey, missing, missing) : AppManagers.Localization.GetString(DoneKey));
        _rewardText.OrNull()?.SetText(() => missing > 0 && reward != null ? AppManagers.Localization.FormatString(RewardKey, GetName(reward)) : "");
        ShowDays(model.CurrentStreak, missing <= 0);
    }

    private void ShowDays(int streak, bool isDone)
    {
        var rewards = Manager.GetWordHuntRewards();
        _streakText.OrNull()?.SetText(() => streak > 0 ? AppManagers.Localization.FormatPlural(DaysInARowKey, streak, streak) : AppManagers.Localization.GetString(FiveDaysKey));
        // Index of today's box. A finished word already counts in the streak, so it is taken off
        // again: streak 2 unfinished and streak 3 finished both give box 2. Longer streaks stay on
        // the last box: 9 with 5 rewards gives 4.
        var today = Math.Min(streak - (isDone ? 1 : 0), rewards.Length - 1);
        for (var i = 0; i < Math.Min(_dayRewards.Length, rewards.Length); i++)
        {
            var isLast = i == rewards.Length - 1;
            _dayRewards[i].SetData(rewards[i], i + 1, isLast);
            // Earlier boxes are collected once the streak has passed them. The last one is met
            // again on each further day, so it counts as collected only when today's word is done.
            _dayRewards[i].SetRewardStatus(i == today, isLast ? isDone && today == i : i < streak);
        }
    }

    private static string GetName(RewardItemData reward) => reward.Type == RewardType.Currency ? LocalizationHelper.GetCurrencyValue(reward) : LocalizationHelper.GetReviveBonusName(reward);
}
