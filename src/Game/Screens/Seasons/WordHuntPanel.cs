/*
 * Shows the word hunt from two sources: the player's model for letters and streak, and the
 * manager's instance for word, reward and end time. WordHuntPanel.OnEnabled refreshes the manager,
 * passes both to the state widget and fills the row of days. The state widget keeps both and
 * compares the word in each frame, so it turns to a new word alone, or even without the panel when
 * _autoFetch is on. The days are worked out only in OnEnabled.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Base;
using MAVRO.Base.Geometry;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.LiveEvents.WordHunt;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Tabs;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Seasons;

/// <summary>A word whose letters lie on the track, and which of them the player has. It turns to the next word by itself.</summary>
public sealed class WordHuntStateWidget : Component
{
    /// <summary>
    /// In WordFormat, 0 is the missing colour around the whole word, 1 the collected colour opened
    /// inside it, and 2 the word, which must bring its own closing tag for the inner colour.
    /// </summary>
    private const string WordFormat = "<color=#{0}><color=#{1}>{2}</color>", LeftKey = "ui.wordHunt.left", DoneKey = "ui.wordHunt.done", RewardKey = "ui.wordHunt.prizeToday";

    [Authored] private RichTextLocalized? _wordText;
    [Authored] private HangingWord? _hangingWord;
    [Authored] private UITimeIndicator? _timeLeft;
    [Authored] private Color _collectedColor = new(1, 1, 0), _missingColor = new(0, 0, 1);

    /// <summary>How many letters are missing, and what the word brings.</summary>
    [Authored] private RichTextLocalized? _lettersLeftText, _rewardText;
    [Authored] private SceneObject? _completedRoot;
    [Authored] private bool _autoFetch;

    /// <summary>
    /// Set together with _instance, and null until the first SetData with a model. OnUpdate relies
    /// on that when it checks only this one.
    /// </summary>
    private WordHuntModel? _model;
    private BaseWordHuntInstanceData? _instance;
    /// <summary>
    /// The word last handed to SetData, against which OnUpdate compares.
    /// </summary>
    private string? _word;

    public void SetData(WordHuntModel? model, BaseWordHuntInstanceData instance)
    {
        if (model == null) return;
        (_model, _instance, _word) = (model, instance, instance.CurrentWord);
        // All three fields are already set here, so a missing word is logged once, and OnUpdate
        // calls SetData again only when the word changes.
        if (string.IsNullOrEmpty(_word))
        {
            var message = string.Format(CultureInfo.InvariantCulture, "WordHuntState.CurrentWord is null! Letter {0}. Last checked {1}", model.CurrentLetterIndex, model.LastCheckedDate);
            CrashReportWrapper.LogException(new VantorException(message));
            EngineLog.Error(message);
            return;
        }
        _timeLeft.OrNull()?.SetTargetTime(instance.NextWordTime);
        ShowWordProgress(_word, model.CurrentLetterIndex);
        // The index counts the letters found: 5 letters with index 4 leave 1 missing, and with
        // index 5 none, which switches on the completed mark and the done text.
        var (missing, reward) = (_word.Length - model.CurrentLetterIndex, instance.CurrentReward);
        _completedRoot.OrNull()?.Active = missing <= 0;
        _lettersLeftText.OrNull()?.SetText(() => missing > 0 ? AppManagers.Localization.FormatPlural(LeftKey, missing, missing) : AppManagers.Localization.GetString(DoneKey));
        if (reward != null) _rewardText.OrNull()?.SetText(() => missing > 0 ? AppManagers.Localization.FormatString(RewardKey, GetName(reward)) : "");
    }

    public void ShowWordProgress(string word, int letterIndex)
    {
        _hangingWord.OrNull()?.Show(word, letterIndex);
        if (!_wordText.IsAlive()) return;
        // The closing tag goes in after the letters found, so the rest falls back to the outer
        // colour: for TRACK and 2, TR is collected and ACK missing. An index past the end is held
        // at the end, which colours the whole word as collected. A negative one throws.
        var text = string.Format(CultureInfo.InvariantCulture, WordFormat, ColorHelper.ConvertToHTMLColor(_missingColor), ColorHelper.ConvertToHTMLColor(_collectedColor), word.Insert(Math.Min(letterIndex, word.Length), "</color>"));
        // The text is complete before this, so the function only returns it and does not follow
        // later colour or word changes.
        _wordText.SetText(() => text);
    }

    protected override void OnStarted()
    {
        if (_autoFetch) SetData(AppManagers.Profiles.Current.WordHunt, AppManagers.WordHunt.WordHuntInstance);
    }

    protected override void OnUpdate()
    {
        if (_model == null) return;
        // A new word needs everything drawn again. Otherwise only the end time is passed on, so
        // that a changed one reaches the timer.
        if (_instance!.CurrentWord != _word) SetData(_model, _instance);
        else _timeLeft.OrNull()?.SetTargetTime(_instance.NextWordTime);
    }

    /// <summary>
    /// A currency reward is named by its amount, any other by its revive bonus name.
    /// </summary>
    private static string GetName(RewardItemData reward) => reward.Type == RewardType.Currency ? LocalizationHelper.GetCurrencyValue(reward) : LocalizationHelper.GetReviveBonusName(reward);
}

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
        // Read later by the text function in SetRewardStatus, so SetData has to run before it.
        _day = AppManagers.Localization.FormatString(DayKey, streakTarget) + (isMaxStreak ? MaxStreakSuffix : "");
    }

    public void SetRewardStatus(bool isCurrent, bool wasCollected)
    {
        foreach (var part in _currentDayObjects) part.Active = isCurrent;
        foreach (var part in _collectedObjects) part.Active = wasCollected;
        _dayStreakText?.SetText(() => isCurrent ? AppManagers.Localization.GetString(TodayKey) : _day);
    }
}

/// <summary>The word of the day, and what it brings on so many days in a row.</summary>
public sealed class WordHuntPanel : TabbedPanel
{
    private const string DaysInARowKey = "ui.wordHunt.daysInARow", FiveDaysKey = "ui.wordHunt.fiveDays";

    [Authored] private WordHuntStateWidget _stateWidget;
    [Authored] private WordHuntDayRewardWidget[] _dayRewards = [];
    [Authored] private RichTextLocalized? _streakText;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        var (manager, model) = (AppManagers.WordHunt, AppManagers.Profiles.Current.WordHunt);
        // Comes before the instance and the rewards are read, so that they are taken as the
        // refresh leaves them.
        manager.Refresh();
        _stateWidget.SetData(model, manager.WordHuntInstance);
        // The streak comes from the player's model, but whether today's word is done comes from
        // the instance.
        var (streak, rewards, isDone) = (model.CurrentStreak, manager.GetWordHuntRewards(), manager.WordHuntInstance.HasCompletedHunt);
        _streakText?.SetText(() => streak > 0 ? AppManagers.Localization.FormatPlural(DaysInARowKey, streak, streak) : AppManagers.Localization.GetString(FiveDaysKey));
        // A word done today is already part of the streak, so one is taken off to stay on today's
        // box: streak 1 unfinished and streak 2 finished both give index 1. The upper limit keeps
        // long streaks on the last box: 8 with 5 rewards gives 4.
        var today = Math.Min(streak - (isDone ? 1 : 0), rewards.Length - 1);
        // Stops at the shorter of the two arrays, so neither is read past its end.
        for (var i = 0; i < Math.Min(_dayRewards.Length, rewards.Length); i++)
        {
            var isLast = i == rewards.Length - 1;
            _dayRewards[i].SetData(rewards[i], i + 1, isLast);
            // With 5 rewards and an unfinished word at streak 8, the first four are collected and
            // the last is current but open. It turns to collected when the word is done, and opens
            // again the next day.
            _dayRewards[i].SetRewardStatus(i == today, isLast ? isDone && today == i : i < streak);
        }
    }
}
