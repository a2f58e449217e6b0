/*
 * Draws a word hunt instance: the word as one text in two colours, as single letters or both, with
 * the time left and the reward. SetData is called from outside, or by OnStarted when _autoFetch is
 * on. After that OnUpdate watches the instance: a new word goes through SetData again, otherwise
 * only the timer moves on.
 */
using MAVRO.App;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Engine.Text;
using MAVRO.LiveEvents.WordHunt;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Season;

/// <summary>A word with the letters that the player has, as text or letter by letter, and how long it lasts.</summary>
public sealed class WordHuntStateWidget : Component
{
    [Authored] private Label? _wordText, _timeLeftText;
    [Authored] private Color _collectedLetterColor = Color.Parse("#FFD98F", null), _missingLetterColor = Color.Parse("#A99BD8", null);
    [Authored] private BaseRewardWidget? _currentReward;

    /// <summary>Enough for the longest word.</summary>
    [Authored] private HungLetter[] _letters = [];

    /// <summary>The word of the day, without being told.</summary>
    [Authored] private bool _autoFetch;

    private BaseWordHuntInstanceData? _hunt;
    private string? _word;
    /// <summary>
    /// The time given to the formatter as the previous one. The minimum matches no real time left,
    /// so it stands for nothing shown yet.
    /// </summary>
    private TimeSpan _previousTimeLeft = TimeSpan.MinValue;

    public void SetData(BaseWordHuntInstanceData hunt)
    {
        (_hunt, _word) = (hunt, hunt.CurrentWord);
        // The word is stored before this check, so a missing word is reported once and not in each
        // frame. OnUpdate tries again when the word changes.
        if (string.IsNullOrEmpty(_word))
        {
            CrashReportWrapper.LogException(new VantorException($"WordHuntState.CurrentWord is null! Letter {hunt.CurrentLetterIndex}"));
            return;
        }
        UpdateTimer();
        ShowWordProgress(_word, hunt.CurrentLetterIndex);
        _currentReward.OrNull()?.SetData(hunt.CurrentReward);
    }

    public void ShowWordProgress(string word, int letterIndex)
    {
        // The index must lie between 0 and the word's length, or the slices throw. For TRACK and
        // 2, TR gets the collected colour and ACK the missing one.
        if (_wordText.IsAlive()) _wordText.Text = UIHelper.ColorText(word[..letterIndex], _collectedLetterColor) + UIHelper.ColorText(word[letterIndex..], _missingLetterColor);
        for (var i = 0; i < _letters.Length; i++)
        {
            _letters[i].SceneObject.Active = i < word.Length;
            // The last argument marks the next letter to find. When the index equals the word's
            // length, no letter has it.
            if (i < word.Length) _letters[i].Show(word[i], i < letterIndex, i == letterIndex);
        }
    }

    protected override void OnCreated() => Listen(AppManagers.Localization.OnLocalizationLoaded, HandleLocalizationLoaded);

    protected override void OnStarted()
    {
        if (_autoFetch) SetData(AppManagers.WordHunt.WordHuntInstance);
    }

    protected override void OnUpdate()
    {
        if (_hunt == null) return;
        if (_hunt.CurrentWord != _word) SetData(_hunt);
        else UpdateTimer();
    }

    /// <summary>
    /// Forgets the last time, so that the next update compares with none and the text can be formed
    /// anew with the loaded texts.
    /// </summary>
    private void HandleLocalizationLoaded() => _previousTimeLeft = TimeSpan.MinValue;

    private void UpdateTimer()
    {
        if (!_timeLeftText.IsAlive()) return;
        var left = TimeSpan.FromSeconds(_hunt!.WordHuntTimeLeft);
        // The label is written only when the formatter yields a text, and otherwise keeps its own.
        if (UIHelper.TryFormatTime(_previousTimeLeft, left, out var text)) _timeLeftText.Text = text;
        _previousTimeLeft = left;
    }
}
