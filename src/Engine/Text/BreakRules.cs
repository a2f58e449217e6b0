namespace MAVRO.Engine.Text;

/// <summary>Where a line may end: after spaces and hyphens, and in Chinese and Japanese nearly anywhere.</summary>
internal static class BreakRules
{
    private const string NotBefore = "、。，．！？：；」』）】〕〉》・ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ％々ゝゞヽヾ…‥!?,.:;)]}%'\"’”»";
    private const string NotAfter = "「『（【〔〈《([{¿¡‘“«";

    public static bool MayBreakBefore(ReadOnlySpan<char> text, int at)
    {
        if (at == 0) return false;
        var (before, after) = (text[at - 1], text[at]);
        if (IsSpace(after) || IsGlue(before) || IsGlue(after)) return false;
        if (IsSpace(before) || before == '\u200B') return true;
        if (before is '-' or '\u00AD') return at > 1 && char.IsLetter(text[at - 2]) && char.IsLetter(after);
        if (!IsSyllable(before) && !IsSyllable(after)) return false;
        return !NotBefore.Contains(after) && !NotAfter.Contains(before) && !char.IsLowSurrogate(after) && !IsOneWord(before, after);
    }

    /// <summary>Words from abroad, a stem with its ending, a number with what it counts.</summary>
    private static bool IsOneWord(char before, char after) =>
        IsKatakana(before) && IsKatakana(after)
        || before is >= '\u4E00' and <= '\u9FFF' && after is >= '\u3041' and <= '\u3096'
        || char.IsAsciiDigit(before) && char.IsLetter(after);

    private static bool IsKatakana(char letter) => letter is >= '\u30A1' and <= '\u30FA' or 'ー';

    /// <summary>Takes no room at the end of a line.</summary>
    public static bool IsSpace(char letter) => letter is ' ' or '\t' or '\u3000' or (>= '\u2000' and <= '\u200A' and not '\u2007');

    private static bool IsGlue(char letter) => letter is '\u00A0' or '\u202F' or '\u2007' or '\u2060' or '\uFEFF';

    /// <summary>A sign that is a word or a syllable of its own. Korean ones form words with spaces between them.</summary>
    private static bool IsSyllable(char letter) => letter is >= '\u2E80' and < '\uA4D0' or >= '\uF900' and < '\uFB00' or >= '\uFF00' and < '\uFFA0' or >= '\uD840' and < '\uD8C0';
}
