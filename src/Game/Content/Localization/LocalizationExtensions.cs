/*
 * Hands numbers to the current localization manager for formatting, so AppManagers.Localization
 * must be set before a call; shortening goes through LocalizationHelper.
 */
using MAVRO.App;
using MAVRO.Base.Numbers;

namespace MAVRO.Content.Localization;

/// <summary>Numbers as the player's language writes them.</summary>
public static class LocalizationExtensions
{
    public static string ToFormattedNumber(this IFormattable value) => AppManagers.Localization.FormatNumber(value);
    public static string ToFormattedNumber(this int value) => AppManagers.Localization.FormatNumber(value);
    public static string ToFormattedNumber(this long value) => AppManagers.Localization.FormatNumber(value);
    public static string ToFormattedNumber(this SafeLong value) => AppManagers.Localization.FormatNumber(value.Value);
    public static string ToFormattedNumber(this SafeFloat value) => AppManagers.Localization.FormatNumber(value.Value);
    /// <summary>
    /// Below 1,000 this equals ToFormattedNumber, negative numbers included: 999 keeps its digits,
    /// while 1500 becomes "1.5k".
    /// </summary>
    public static string ToShortenNumber(this int value) => LocalizationHelper.ShortenValue(value);
}
