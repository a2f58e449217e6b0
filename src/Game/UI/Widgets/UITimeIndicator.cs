/*
 * Shows a time span behind a localized prefix, either counting down to a target or standing still.
 * Show remembers the span and touches the label only if the text would differ, so OnUpdate can
 * call it each frame. In _lastTimeSpan, TimeSpan.MinValue means that nothing has been shown yet.
 * ShowAgain goes back to that value to have the same span written in new words.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Geometry;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Widgets;

/// <summary>Shows how long it is until a time, and counts down to it.</summary>
public sealed class UITimeIndicator : Component
{
    [Authored] private Image? _backgroundImage;
    [Authored] private Label? _textField;
    [Authored] private RichTextLocalized? _localizedText;
    [Authored] private string _prefixKey = "";
    [Authored] private List<Image> _clockImages = [];
    /// <summary>
    /// Must fit the target time, since subtracting two DateTime values does not convert between
    /// local time and UTC.
    /// </summary>
    [Authored] private bool _usesLocalTime;

    /// <summary>How many units are shown at most: 1 is "5 d", 2 is "5 d 3 h".</summary>
    [Authored] private int _units = 2;

    private DateTime? _targetTime;
    private TimeSpan _lastTimeSpan = TimeSpan.MinValue;
    private string _lastTimeText = "";

    private string Prefix => AppManagers.Localization.GetString(_prefixKey);

    public void SetTargetTime(DateTime endTime)
    {
        _targetTime = endTime;
        Show(GetTimeLeft(endTime));
    }

    /// <summary>Stands still until its owner sets it again.</summary>
    public void SetTimeSpan(TimeSpan timeSpan)
    {
        // Without this, OnUpdate would overwrite the span in the next frame.
        _targetTime = null;
        Show(timeSpan);
    }

    /// <summary>
    /// A target that has passed gives zero: for 10:00 at 10:05 the result is zero, not minus five
    /// minutes.
    /// </summary>
    private TimeSpan GetTimeLeft(DateTime endTime) =>
        endTime - (_usesLocalTime ? AppCore.Time.ClientLocalTime : AppCore.Time.ClientTime) is { Ticks: > 0 } left ? left : TimeSpan.Zero;

    private void Show(TimeSpan timeSpan)
    {
        var previous = _lastTimeSpan;
        // Set before the label is, because GetText reads it.
        _lastTimeSpan = timeSpan;
        if (!TimeFormatter.TryFormatTimeShowNumbers(previous, timeSpan, out var text, _units)) return;
        _lastTimeText = text;
        // Given as a method, so that each call builds the text from the latest span and language.
        // The localized text goes before the plain label if both are there.
        if (_localizedText.IsAlive()) _localizedText.SetText(GetText);
        else if (_textField.IsAlive()) _textField.Text = Prefix + text;
    }

    public void SetColor(Color background)
    {
        if (_backgroundImage.IsAlive()) _backgroundImage.Color = background;
    }

    public void SetColor(Color background, Color text)
    {
        SetColor(background);
        if (_textField.IsAlive()) _textField.Color = text;
        _localizedText.OrNull()?.SetColor(text);
        foreach (var clock in _clockImages) clock.Color = text;
    }

    public void SetColor(string backgroundRGB, string textRGB)
    {
        // Both colors must parse before either is applied, so a bad one leaves the look as it was.
        if (!ColorHelper.TryParseHTMLColor(backgroundRGB, out var background)) EngineLog.Warning("Cannot parse background color " + backgroundRGB);
        else if (!ColorHelper.TryParseHTMLColor(textRGB, out var text)) EngineLog.Warning("Cannot parse foreground color " + textRGB);
        else SetColor(background, text);
    }

    protected override void OnEnabled()
    {
        Listen(AppManagers.Localization.OnLocalizationLoaded, ShowAgain);
        ShowAgain(); // the language may have changed while nobody looked
    }

    protected override void OnUpdate()
    {
        if (_targetTime is { } endTime) Show(GetTimeLeft(endTime));
    }

    /// <summary>The words for the units have changed.</summary>
    private void ShowAgain()
    {
        var shown = _lastTimeSpan;
        // Without the reset, the unchanged span would count as already shown and the old words
        // would stay.
        _lastTimeSpan = TimeSpan.MinValue;
        if (shown != TimeSpan.MinValue) Show(shown);
    }

    private string GetText()
    {
        // TimeSpan.MinValue as the earlier time asks for the text even though the span has not
        // changed.
        if (_lastTimeSpan != TimeSpan.MinValue && TimeFormatter.TryFormatTimeShowNumbers(TimeSpan.MinValue, _lastTimeSpan, out var text, _units))
            _lastTimeText = text;
        return Prefix + _lastTimeText;
    }
}
