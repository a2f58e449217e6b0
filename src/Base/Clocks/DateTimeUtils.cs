/*
 * Turns times into stamps and stamps back into times. Writing converts to universal time and
 * prints the rest of the second as nine digits. Reading cuts the text at its separators and picks
 * the numbers by position, so dates with colons and with dashes take the same path. Whatever fails
 * on that path ends in FallbackDateTime.
 */
using System.Globalization;

namespace MAVRO.Base.Clocks;

/// <summary>The time stamps of the game's documents: universal time down to the tick, with colons in the date. Stamps with dashes or an offset are understood too.</summary>
public static class DateTimeUtils
{
    public const int TicksPerSecond = 10_000_000, NanosecondsPerTicks = 100;
    private const int LeapSecond = 60;

    /// <summary>What a stamp that can't be read counts as.</summary>
    public static readonly DateTime FallbackDateTime = DateTime.UnixEpoch;
    private static readonly char[] _splitSymbols = ['-', 'T', ':', '.', 'Z', '+'];

    public static IReadOnlyList<char> RFC3339SplitSymbols => _splitSymbols;

    public static string ToStringRFC3339(DateTime time)
    {
        var utc = time.ToUniversalTime();
        var nanoseconds = utc.Ticks % TicksPerSecond * NanosecondsPerTicks;
        return string.Create(CultureInfo.InvariantCulture, $"{utc.Year}:{utc.Month:D2}:{utc.Day:D2}T{utc.Hour:D2}:{utc.Minute:D2}:{utc.Second:D2}.{nanoseconds:D9}Z");
    }

    public static void TryParseRFC3339(string text, out DateTime time)
    {
        // Null is refused outside the try block, so it throws instead of giving the fallback.
        ArgumentNullException.ThrowIfNull(text);
        try { time = Parse(text.ToUpperInvariant()); }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException or IndexOutOfRangeException) { time = FallbackDateTime; }
    }

    private static DateTime Parse(string text)
    {
        var parts = text.Split(_splitSymbols, StringSplitOptions.RemoveEmptyEntries);
        // The calendar type has no second 60: it is read as 59 and one second is added at the end,
        // so 23:59:60 becomes midnight.
        var (hasFraction, isLeap) = (text.Contains('.'), Number(parts[5]) == LeapSecond);
        var second = isLeap ? LeapSecond - 1 : Number(parts[5]);
        var time = new DateTime(Number(parts[0]), Number(parts[1]), Number(parts[2]), Number(parts[3]), Number(parts[4]), second, DateTimeKind.Utc);
        // The digits count by their length: "5" gives 10,000,000 / 10 * 5 = 5,000,000 ticks, half
        // a second.
        if (hasFraction) time = time.AddTicks((long)Math.Round(TicksPerSecond / Math.Pow(10, parts[6].Length) * Number(parts[6])));
        if (!text.Contains('Z'))
        {
            // An offset is taken back to reach universal time: 12:00+02:00 becomes 10:00. With
            // neither Z nor offset the index runs out and the fallback results.
            var (zone, sign) = (hasFraction ? 7 : 6, text.Contains('+') ? -1 : 1);
            time = time.AddHours(sign * Number(parts[zone])).AddMinutes(sign * Number(parts[zone + 1]));
        }
        return isLeap ? time.AddSeconds(1) : time;
    }

    private static int Number(string digits) => int.Parse(digits, CultureInfo.InvariantCulture);
}
