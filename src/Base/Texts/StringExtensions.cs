/*
 * Recases first letters and compares texts by the invariant culture, so the language of the device
 * changes no result.
 */
namespace MAVRO.Base.Texts;

public static class StringExtensions
{
    /// <summary>
    /// Only the first letter changes: 'UserName' gives 'userName'.
    /// </summary>
    public static string ToCamelCase(this string text) => text.Length == 0 ? text : char.ToLowerInvariant(text[0]) + text[1..];
    public static string ToPascalCase(this string text) => text.Length == 0 ? text : char.ToUpperInvariant(text[0]) + text[1..];

    /// <summary>Two absent texts are equal.</summary>
    public static bool IsEqualsIgnoreCasing(this string? a, string? b) => string.Equals(a, b, StringComparison.InvariantCultureIgnoreCase);
}
