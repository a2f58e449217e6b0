/*
 * Wraps texts in color and link tags, and passes times on to TimeFormatter with two units as the
 * default. The Try methods keep its rule: false and an empty text while both times would read the
 * same.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Base.Geometry;

namespace MAVRO.UI.Widgets;

/// <summary>Marked-up texts and times.</summary>
public static class UIHelper
{
    public const string ColorTag = "<color=#{0}>", ColorTagClose = "</color>", LinkFormat = "<link={0}>{1}</link>";

    /// <summary>
    /// Only the tag goes through the format. The text is appended, so braces in it are not taken
    /// for placeholders.
    /// </summary>
    public static string ColorText(string text, Color color) => string.Format(CultureInfo.InvariantCulture, ColorTag, ColorHelper.ConvertToHTMLColor(color)) + text + ColorTagClose;

    public static string FormatLink(string url, string name) => string.Format(CultureInfo.InvariantCulture, LinkFormat, url, name);

    /// <inheritdoc cref="TimeFormatter.TryFormatTimeSimple"/>
    public static bool TryFormatTime(TimeSpan previous, TimeSpan current, out string text, int showNumbers = 2) => TimeFormatter.TryFormatTimeShowNumbers(previous, current, out text, showNumbers);

    /// <inheritdoc cref="TimeFormatter.TryFormatTimeSimple"/>
    public static bool TryFormatTime(float previousSeconds, float currentSeconds, out string text, int showNumbers = 2) =>
        TryFormatTime(TimeSpan.FromSeconds(previousSeconds), TimeSpan.FromSeconds(currentSeconds), out text, showNumbers);

    /// <inheritdoc cref="TimeFormatter.TryFormatTimeSimple"/>
    public static bool TryFormatTimeMinutesSeconds(float previousSeconds, float currentSeconds, out string text, int showNumbers = 2) =>
        TimeFormatter.TryFormatTimeShowNumbersMinutesSeconds(TimeSpan.FromSeconds(previousSeconds), TimeSpan.FromSeconds(currentSeconds), out text, showNumbers);

    /// <summary>
    /// The time told is current, and previous is not subtracted from it.
    /// </summary>
    public static string FormatTimeAgo(TimeSpan previous, TimeSpan current, int showNumbers = 2)
    {
        TryFormatTime(previous, current, out var text, showNumbers);
        // The trailing space of the last unit is cut so that it does not stand inside the phrase.
        return AppManagers.Localization.GetString("ui.time.ago").Replace("{0}", text.TrimEnd());
    }

    /// <summary>
    /// Rounding up comes first, so 59.2 seconds becomes 60 and reads as one minute. Up to 59
    /// seconds the text is empty, as seconds are not among the units.
    /// </summary>
    public static string FormatTime(float seconds) => TimeFormatter.FormatTimeSimple(TimeSpan.FromSeconds(MathF.Ceiling(seconds)), SimpleTimeFormat.DaysHoursMinutes);
}
