using System.Globalization;

namespace MAVRO.Engine.Text;

/// <summary>Tells which letters read from right to left. A paragraph runs in the direction of its first letter that has one.</summary>
internal static class ReadingOrder
{
    /// <summary>Gives each letter its level: even ones read from left to right. Returns whether there is more than one level.</summary>
    public static bool Find(ReadOnlySpan<char> paragraph, Span<byte> levels)
    {
        levels.Clear();
        var at = 0;
        while (at < paragraph.Length && !IsRightToLeft(paragraph[at])) at++;
        if (at == paragraph.Length) return false;

        byte whole = 0;
        foreach (var letter in paragraph)
        {
            if (!char.IsLetter(letter)) continue;
            whole = (byte)(IsRightToLeft(letter) ? 1 : 0);
            break;
        }
        var last = whole;
        for (var i = 0; i < paragraph.Length;)
        {
            if (!IsNeutral(paragraph[i]))
            {
                if (!char.IsDigit(paragraph[i])) last = (byte)(IsRightToLeft(paragraph[i]) ? 1 : 0);
                levels[i] = LevelOf(paragraph[i], last, whole);
                i++;
                continue;
            }
            // What has no direction goes with its neighbours if they agree, else with the paragraph. Numbers count as what stands before them.
            var end = i;
            while (end < paragraph.Length && IsNeutral(paragraph[end])) end++;
            var next = end == paragraph.Length ? whole : char.IsDigit(paragraph[end]) ? last : IsRightToLeft(paragraph[end]) ? 1 : 0;
            levels[i..end].Fill(next != last ? whole : last == 1 ? (byte)1 : (byte)(whole * 2));
            i = end;
        }
        return true;
    }

    private static byte LevelOf(char letter, byte direction, byte whole) => direction == 0 ? (byte)(whole * 2) : char.IsDigit(letter) ? (byte)2 : (byte)1;

    private static bool IsRightToLeft(char letter) => letter is >= '\u0590' and < '\u0900' or >= '\uFB1D' and < '\uFEFD' && !char.IsDigit(letter);

    private static bool IsNeutral(char letter) => !char.IsLetterOrDigit(letter) && char.GetUnicodeCategory(letter) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.Surrogate);
}
