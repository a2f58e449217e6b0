namespace MAVRO.Base.Texts;

/// <summary>Cuts texts.</summary>
public static class StringUtility
{
    private static readonly string[] _lineBreaks = ["\r\n", "\r", "\n"];

    /// <summary>With the empty lines.</summary>
    public static string[] SplitStringOnNewlines(string text) => text.Split(_lineBreaks, StringSplitOptions.None);

    /// <summary>Whatever of the part there is. A character made of two halves is never cut in two.</summary>
    public static string SafeSubString(string? value, int start, int count)
    {
        if (string.IsNullOrEmpty(value)) return "";
        var end = (int)Math.Clamp((long)start + count, 0, value.Length);
        start = Math.Max(start, 0);
        if (start >= end) return "";
        if (char.IsLowSurrogate(value[start])) (start, end) = (start + 1, Math.Min(end + 1, value.Length));
        if (end < value.Length && char.IsLowSurrogate(value[end])) end++;
        return value[start..end];
    }

    /// <param name="end">Not included. Counts from the end of the text if negative.</param>
    public static string Slice(string text, int start, int end) => text[start..(end < 0 ? text.Length + end : end)];
}
