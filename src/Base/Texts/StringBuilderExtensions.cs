using System.Globalization;
using System.Text;

namespace MAVRO.Base.Texts;

/// <summary>Writes numbers into a buffer without making strings: for counters that change in every frame.</summary>
public static class StringBuilderExtensions
{
    private const string Digits = "0123456789ABCDEF";
    private const uint DefaultDecimalPlaces = 5;
    private const char DefaultPadChar = '0', DefaultSeparator = '.', MinusChar = '-';

    /// <param name="padAmount">Filled up to at least so many characters; a minus stands before them.</param>
    /// <param name="numberBase">From 2 to 16.</param>
    public static StringBuilder Concat(this StringBuilder text, uint value, uint padAmount = 0, char padChar = DefaultPadChar, uint numberBase = 10) =>
        Write(text, value, padAmount, padChar, numberBase);

    /// <inheritdoc cref="Concat(StringBuilder, uint, uint, char, uint)"/>
    public static StringBuilder Concat(this StringBuilder text, int value, uint padAmount = 0, char padChar = DefaultPadChar, uint numberBase = 10) =>
        text.Concat((long)value, padAmount, padChar, numberBase);

    /// <inheritdoc cref="Concat(StringBuilder, uint, uint, char, uint)"/>
    public static StringBuilder Concat(this StringBuilder text, long value, uint padAmount = 0, char padChar = DefaultPadChar, uint numberBase = 10)
    {
        if (value < 0) text.Append(MinusChar);
        return Write(text, value < 0 ? unchecked((ulong)-value) : (ulong)value, padAmount, padChar, numberBase);
    }

    /// <summary>With exactly so many decimals, halves rounded away from zero.</summary>
    public static StringBuilder Concat(this StringBuilder text, float value, uint decimalPlaces = DefaultDecimalPlaces, uint padAmount = 0, char padChar = DefaultPadChar)
    {
        if (!float.IsFinite(value)) return text.Append(value);
        var size = 1m;
        for (var i = 0; i < decimalPlaces; i++) size *= 10;
        var exact = Math.Abs((double)value) < 1e15 ? Math.Abs((decimal)(double)value) : decimal.MaxValue;
        if (exact >= ulong.MaxValue / size) return text.Append(value.ToString("F0", CultureInfo.InvariantCulture));

        var scaled = (ulong)Math.Round(exact * size, MidpointRounding.AwayFromZero);
        var whole = (ulong)size;
        if (value < 0 && (scaled > 0 || decimalPlaces > 0)) text.Append(MinusChar);
        Write(text, scaled / whole, padAmount, padChar, 10);
        return decimalPlaces == 0 ? text : Write(text.Append(DefaultSeparator), scaled % whole, decimalPlaces, '0', 10);
    }

    /// <summary>Empties the buffer first.</summary>
    public static StringBuilder CleanAndConcat(this StringBuilder text, int value, uint padAmount = 0) => text.Clear().Concat(value, padAmount);

    /// <inheritdoc cref="CleanAndConcat(StringBuilder, int, uint)"/>
    public static StringBuilder CleanAndConcat(this StringBuilder text, long value, uint padAmount = 0) => text.Clear().Concat(value, padAmount);

    private static StringBuilder Write(StringBuilder text, ulong value, uint padAmount, char padChar, uint numberBase)
    {
        Span<char> digits = stackalloc char[64];
        var first = digits.Length;
        do digits[--first] = Digits[(int)(value % numberBase)];
        while ((value /= numberBase) > 0);
        var count = digits.Length - first;
        return text.Append(padChar, Math.Max((int)padAmount - count, 0)).Append(digits[first..]);
    }
}
