/*
 * Shows the time left until _endTime and raises OnTimeExpired when it has run out. Init sets the
 * end, the clock and the text key and shows the first text. While UpdateTimer is set, OnUpdate
 * looks each frame but acts only when the number of whole seconds left has changed. As in a first
 * showing, TimeSpan.MinValue in _lastTimeSpan makes the next SetTimeSpan write its text.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Geometry;
using MAVRO.Content.Localization;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Widgets;

/// <summary>Counts down to a time by itself, once a second, and says when it is over.</summary>
public sealed class UITimeUpdater : Component
{
    [Authored] private Image? _backgroundImage;
    [Authored] private RichTextLocalized _timerText;
    [Authored] private bool _usesLocalTime;

    private int _lastSecondsLeft = -1;
    private string? _textKey;
    private DateTime _endTime;
    private TimeSpan _lastTimeSpan = TimeSpan.MinValue;
    private string _timeText = "";

    public ListenerList<Action> OnTimeExpired { get; } = new(1);

    public bool UpdateTimer { get; set; }
    public DateTime LocalTime => _usesLocalTime ? AppCore.Time.ClientLocalTime : AppCore.Time.ClientTime;

    /// <param name="textKey">A text that the time stands in, as {0}. None: the time alone.</param>
    public void Init(DateTime endTime, bool showBackground, string? textKey, bool updateTimer, bool usesLocalTime)
    {
        _endTime = endTime;
        _textKey = textKey;
        UpdateTimer = updateTimer;
        // Must be set before SetTargetTime, which reads the clock chosen here.
        _usesLocalTime = usesLocalTime;
        if (_backgroundImage.IsAlive()) _backgroundImage.SceneObject.Active = showBackground;
        SetTargetTime(endTime);
    }

    /// <summary>
    /// Shows the time to this end but does not keep it: the countdown goes on towards the end given
    /// to Init.
    /// </summary>
    public void SetTargetTime(DateTime endTime) => SetTimeSpan(endTime - LocalTime);

    public void SetTimeSpan(TimeSpan timeSpan)
    {
        var previous = _lastTimeSpan;
        _lastTimeSpan = timeSpan;
        // With two units, 1 day 2 hours stays the same text for up to an hour, and the label is
        // left alone meanwhile.
        if (!TimeFormatter.TryFormatTimeShowNumbers(previous, timeSpan, out var text, 2)) return;
        _timeText = text;
        _timerText.SetText(GetText);
    }

    public void SetColor(string textRGB)
    {
        if (ColorHelper.TryParseHTMLColor(textRGB, out var color)) _timerText.SetColor(color);
    }

    protected override void OnCreated() => Listen(AppManagers.Localization.OnLocalizationLoaded, ShowAgain);

    protected override void OnUpdate()
    {
        if (!UpdateTimer) return;
        // The cast drops the fraction, so 0.9 seconds left is 0 and already counts as over.
        var secondsLeft = (int)(_endTime - LocalTime).TotalSeconds;
        if (secondsLeft == _lastSecondsLeft) return;
        _lastSecondsLeft = secondsLeft;
        if (secondsLeft >= 1)
        {
            SetTargetTime(_endTime);
            return;
        }
        // Turned off before the event, so that a listener can call Init for a new countdown
        // without having it switched off again.
        UpdateTimer = false;
        OnTimeExpired.Raise();
    }

    /// <summary>The words for the units have changed.</summary>
    private void ShowAgain()
    {
        var shown = _lastTimeSpan;
        // Makes the same span count as new, so that _timeText is built again in the loaded
        // language.
        _lastTimeSpan = TimeSpan.MinValue;
        if (shown != TimeSpan.MinValue) SetTimeSpan(shown);
    }

    /// <summary>
    /// Only the surrounding text is looked up here, while the time is taken as last formatted.
    /// </summary>
    private string GetText() => string.IsNullOrEmpty(_textKey) ? _timeText : AppManagers.Localization.FormatString(_textKey, _timeText);
}
