/*
 * Turns time spans into localized text by splitting them with SimpleTimeData and joining a text
 * for each unit worth showing. The Try methods split an earlier and a later time by the same rule
 * and build a text only if the two splits differ, so they can be asked every frame at little cost.
 * The splits and the builder are static and shared by the calls, so two calls must not overlap,
 * for instance on two threads.
 */
using System.Globalization;
using System.Text;
using MAVRO.App;

namespace MAVRO.UI.Widgets;

/// <summary>Says how long something lasts, in the player's words: "2d 5h ". Use the answer before the next call.</summary>
public static class TimeFormatter
{
    public const string DaysKey = "ui.timer.days", HoursKey = "ui.timer.hours", MinutesKey = "ui.timer.minutes", SecondsKeys = "ui.timer.seconds", Space = " ";

    /// <summary>Seconds don't matter beside this many minutes.</summary>
    private const int MostMinutesWithSeconds = 5;

    /// <summary>
    /// Two objects are needed because From overwrites its own object, and the comparison reads both
    /// splits at once.
    /// </summary>
    private static readonly SimpleTimeData _prevData = new(), _curData = new();
    private static readonly StringBuilder _builder = new();

    public static string FormatTimeSimple(SimpleTimeData data)
    {
        var texts = AppManagers.Localization;
        var (days, hours, minutes) = (Text(DaysKey, data.Days), Text(HoursKey, data.Hours), Text(MinutesKey, data.Minutes));
        _builder.Clear().Append(days).Append(hours).Append(minutes);
        // 5 minutes 30 seconds shows its seconds, 6 minutes 30 seconds reads as 6 minutes.
        // Milliseconds alone are enough, so 400 ms gives the seconds text with 0, while a span of
        // zero gives an empty text.
        var showsSeconds = (data.Seconds >= 1 || data.Milliseconds >= 1) && data.Minutes <= MostMinutesWithSeconds;
        if (showsSeconds) _builder.Append(texts.FormatString(SecondsKeys, data.Seconds));
        return _builder.ToString();

        // Zero and negative counts add nothing. The space comes with the unit, so a text without
        // seconds ends in a space.
        string Text(string key, long count) => count >= 1 ? texts.FormatString(key, count) + Space : "";
    }

    public static string FormatTimeSimple(TimeSpan span, SimpleTimeFormat format) => FormatTimeSimple(_curData.From(span, format));
    public static string FormatTimeShowNumbers(TimeSpan span, int showNumbers) => FormatTimeSimple(_curData.From(span, showNumbers));

    /// <summary>"5:07". Hours are not shown.</summary>
    public static string FormatTimeMinutesSeconds(SimpleTimeData data, int showNumbers) =>
        new TimeSpan((int)data.Days, (int)data.Hours, (int)data.Minutes, (int)data.Seconds).ToString(@"m\:ss", CultureInfo.InvariantCulture);

    /// <summary>False while the text would be the one for the earlier time.</summary>
    public static bool TryFormatTimeSimple(TimeSpan previous, TimeSpan current, out string result, SimpleTimeFormat format) =>
        HasChanged(_prevData.From(previous, format), _curData.From(current, format), out result);

    /// <inheritdoc cref="TryFormatTimeSimple"/>
    public static bool TryFormatTimeShowNumbers(TimeSpan previous, TimeSpan current, out string result, int showNumbers) =>
        HasChanged(_prevData.From(previous, showNumbers), _curData.From(current, showNumbers), out result);

    /// <inheritdoc cref="TryFormatTimeSimple"/>
    public static bool TryFormatTimeShowNumbersMinutesSeconds(TimeSpan previous, TimeSpan current, out string result, int showNumbers)
    {
        var hasChanged = !_prevData.From(previous, showNumbers).ShowsTheSame(_curData.From(current, showNumbers));
        result = hasChanged ? FormatTimeMinutesSeconds(_curData, showNumbers) : "";
        return hasChanged;
    }

    private static bool HasChanged(SimpleTimeData previous, SimpleTimeData current, out string result)
    {
        var hasChanged = !previous.ShowsTheSame(current);
        // When nothing changed the text is empty, so the caller must keep the one it has. Passing
        // TimeSpan.MinValue as the earlier time forces a text as long as at least one unit is
        // asked for, because its split holds negative counts.
        result = hasChanged ? FormatTimeSimple(current) : "";
        return hasChanged;
    }
}
