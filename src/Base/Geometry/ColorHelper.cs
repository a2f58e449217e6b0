/*
 * Converts between colours and their text form. The parsing methods all end in TryParseHTMLColor,
 * which turns null or malformed text into false; the others then supply a fallback, white by
 * default.
 */
namespace MAVRO.Base.Geometry;

/// <summary>Colours as they stand in marked-up text.</summary>
public static class ColorHelper
{
    public static Color ParseHTMLColor(string? text) => ParseHTMLColor(text, Color.White);

    public static Color ParseHTMLColor(string? text, Color fallback) => TryParseHTMLColor(text, out var color) ? color : fallback;

    public static bool TryParseHTMLColor(string? text, out Color color)
    {
        color = default;
        if (text == null) return false;
        // Only FormatException counts as bad text; any other exception reaches the caller.
        try { color = Color.Parse(text.Trim(), null); }
        catch (FormatException) { return false; }
        return true;
    }

    /// <summary>Eight digits without a number sign: for <c>&lt;color=#{0}&gt;</c>.</summary>
    public static string ConvertToHTMLColor(Color color) => $"{Part(color.R):X2}{Part(color.G):X2}{Part(color.B):X2}{Part(color.A):X2}";

    /// <summary>
    /// Clamping keeps each part to two digits: 1.5 gives 255, "FF".
    /// </summary>
    private static int Part(float part) => (int)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
