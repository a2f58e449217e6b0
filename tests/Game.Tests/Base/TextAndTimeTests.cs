/*
 * Checks the text and time helpers at their edges: numbers written into a StringBuilder, cuts of a
 * string, RFC 3339 time stamps, calendar arithmetic and the exception type. Most cases are tables
 * of input and expected text, so a new edge case is a new row. The tests share no state.
 */
using System.Globalization;
using System.Text;
using MAVRO.Base;
using MAVRO.Base.Clocks;
using MAVRO.Base.Texts;

namespace MAVRO.Game.Tests.Base;

public sealed class TextAndTimeTests
{
    /// <summary>
    /// Padding counts digits without the sign, so -5 with 3 gives -005. Halves round away from
    /// zero, 2.5 to 3 and -2.5 to -3, unlike the default of Math.Round. The lowest int and long are
    /// here because they have no positive counterpart.
    /// </summary>
    public static TheoryData<string, Func<StringBuilder, StringBuilder>> Numbers => new()
    {
        { "0", t => t.Concat(0) },
        { "FF", t => t.Concat(255, 0, '0', 16) },
        { "007", t => t.Concat(7, 3) },
        { "1234", t => t.Concat(1234, 2) },
        { "-005", t => t.Concat(-5, 3) },
        { "-2147483648", t => t.Concat(int.MinValue) },
        { "-9223372036854775808", t => t.Concat(long.MinValue) },
        { "1.05", t => t.Concat(1.05f, 2) },
        { "-0.5", t => t.Concat(-0.5f, 1) },
        { "3", t => t.Concat(2.5f, 0) },
        { "-3", t => t.Concat(-2.5f, 0) },
        { "123456792", t => t.Concat(123456792f, 0) },
        { "0.00001", t => t.Concat(0.00001f) },
        { "42", t => t.Append("abc").CleanAndConcat(42) },
    };

    [Theory, MemberData(nameof(Numbers))]
    public void Counters_write_numbers_into_their_buffer(string expected, Func<StringBuilder, StringBuilder> write) => Assert.Equal(expected, write(new()).ToString());

    /// <summary>
    /// A start of -2 with count 4 covers -2 to 1, so ab is left. The emoji takes two chars: a cut
    /// that ends inside it is widened to take it whole, and one that starts inside it moves on to
    /// the next character.
    /// </summary>
    [Theory]
    [InlineData("abcdef", -2, 4, "ab")]
    [InlineData("abcdef", 4, 10, "ef")]
    [InlineData("abcdef", 6, 1, "")]
    [InlineData("abcdef", 2, int.MaxValue, "cdef")]
    [InlineData("a\U0001F600b", 0, 2, "a\U0001F600")]
    [InlineData("a\U0001F600b", 2, 1, "b")]
    [InlineData("a\U0001F600", 2, 1, "")]
    [InlineData(null, 0, 1, "")]
    public void A_cut_never_fails_and_never_splits_a_character(string? text, int start, int count, string expected) => Assert.Equal(expected, StringUtility.SafeSubString(text, start, count));

    /// <summary>
    /// An offset is taken off to get UTC: 08:03 at +02:30 is 05:33. Second 60 runs over into the
    /// next minute. A missing offset, month 13 or eleven decimals fail.
    /// </summary>
    [Theory]
    [InlineData("2024:05:17T08:03:09.123456700Z", "2024-05-17T08:03:09.1234567Z")]
    [InlineData("2024-05-17T08:03:09.5+02:30", "2024-05-17T05:33:09.5000000Z")]
    [InlineData("2024-05-17t08:03:09-05:00", "2024-05-17T13:03:09.0000000Z")]
    [InlineData("2016-12-31T23:59:60Z", "2017-01-01T00:00:00.0000000Z")]
    [InlineData("2024-05-17T08:03:09", "1970-01-01T00:00:00.0000000Z")]
    [InlineData("2024-13-17T08:03:09Z", "1970-01-01T00:00:00.0000000Z")]
    [InlineData("2024-05-17T08:03:09.12345678901Z", "1970-01-01T00:00:00.0000000Z")]
    [InlineData("", "1970-01-01T00:00:00.0000000Z")]
    public void Time_stamps_are_read_in_every_form_and_written_in_one(string text, string expected)
    {
        // The result isn't looked at, since a failure shows in the time itself, which is then the
        // start of 1970.
        DateTimeUtils.TryParseRFC3339(text, out var time);
        Assert.Equal(expected, time.ToString("O", CultureInfo.InvariantCulture));
        DateTimeUtils.TryParseRFC3339(DateTimeUtils.ToStringRFC3339(time), out var again);
        Assert.Equal(time, again);
    }

    [Fact]
    public void The_calendar_rounds_and_counts()
    {
        var ten = new DateTime(2024, 5, 17, 10, 0, 0); // a Friday
        Assert.Equal((ten, ten.AddHours(1)), (ten.RoundUp(TimeSpan.FromHours(1)), ten.AddTicks(1).RoundUp(TimeSpan.FromHours(1))));
        // A Friday counts as its own next Friday; Thursday is six days on.
        Assert.Equal((ten, ten.AddDays(6)), (ten.GetNextWeekday(DayOfWeek.Friday), ten.GetNextWeekday(DayOfWeek.Thursday)));
        // The third was a Sunday and still belongs to the last week of 2020; week 1 starts on the
        // Monday after it.
        Assert.Equal((53, 1), (new DateTime(2021, 1, 3).GetIso8601WeekOfYear(), new DateTime(2021, 1, 4).GetIso8601WeekOfYear()));
        Assert.Equal((1, 0), (TimeSpan.FromDays(365).GetYears(), TimeSpan.FromDays(364).GetYears()));
    }

    [Fact]
    public void An_exception_knows_where_it_was_made()
    {
        // It is never thrown, and an ordinary exception would have no stack trace yet.
        var made = new VantorException("no track");
        Assert.Contains(nameof(An_exception_knows_where_it_was_made), made.StackTrace.Split('\n')[0]);
        Assert.EndsWith(made.StackTrace, made.ToString());
        Assert.Equal("no run\n Inner exception:no track", new VantorException("no run", made).Message);
        Assert.Equal(made.StackTrace, new VantorException("no run", made).StackTrace);
    }
}
