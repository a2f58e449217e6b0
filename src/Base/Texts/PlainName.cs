using System.Globalization;
using System.Text;

namespace MAVRO.Base.Texts;

/// <summary>Names that others gave themselves, in a form that stays within its line.</summary>
public static class PlainName
{
    private const int MostSigns = 24, MostMarks = 3;

    /// <summary>One line without hidden signs, and no more accents on a letter than any language puts there. Empty where nothing is left to see.</summary>
    public static string Clean(string? name)
    {
        if (string.IsNullOrEmpty(name)) return "";
        if (IsClean(name)) return name;
        var (clean, signs, marks) = (new StringBuilder(), 0, 0);
        foreach (var rune in name.EnumerateRunes())
        {
            switch (Rune.GetUnicodeCategory(rune))
            {
                case UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark:
                    if (signs > 0 && marks++ < MostMarks) clean.Append(rune.ToString());
                    continue;
                case UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.Control:
                    if (clean.Length > 0 && clean[^1] != ' ') clean.Append(' ');
                    continue;
                case UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned or UnicodeCategory.Surrogate: continue;
            }
            if (rune == Rune.ReplacementChar || rune.Value is 0x115F or 0x1160 or 0x3164 or 0xFFA0) continue; // letters that look like nothing
            if (++signs > MostSigns) break;
            marks = 0;
            clean.Append(rune.ToString());
        }
        return clean.ToString().TrimEnd();
    }

    /// <summary>Most names are: visible signs of Western languages, and single blanks between them.</summary>
    private static bool IsClean(string name)
    {
        if (name.Length > MostSigns || name[^1] == ' ') return false;
        for (var i = 0; i < name.Length; i++)
            if (name[i] is not (> ' ' and <= '~' or >= '\u00C0' and <= '\u024F') && (name[i] != ' ' || i == 0 || name[i - 1] == ' ')) return false;
        return true;
    }
}
