/*
 * Checks that SafeInt, SafeLong and SafeFloat behave like the plain numbers they stand for: in
 * arithmetic, equality, hash codes and text. Sums pairs each masked result with its plain
 * counterpart, both boxed, so one theory covers the three types.
 */
using System.Globalization;
using MAVRO.Base.Numbers;

namespace MAVRO.Game.Tests.Base;

public sealed class MaskedNumberTests
{
    /// <summary>
    /// Overflow wraps around, and the two divisions that throw for a plain int do not: 7 / 0 gives
    /// 0, and int.MinValue / -1 stays int.MinValue. Round takes halves to the even neighbour, so
    /// 5.5 gives 6 and 4.5 gives 4. A long mixed with a float ends as a whole number: 5 * 0.5 is 2.
    /// </summary>
    public static TheoryData<object, object> Sums => new()
    {
        { new SafeInt(int.MaxValue) + 1, int.MinValue },
        { new SafeInt(7) / -2, -3 },
        { new SafeInt(-7) % 2, -1 },
        { new SafeInt(7) / 0, 0 },
        { new SafeInt(int.MinValue) / -1, int.MinValue },
        { SafeInt.Round(new SafeInt(5) + new SafeFloat(0.5f)), 6 },
        { SafeInt.Round(new SafeInt(4) + new SafeFloat(0.5f)), 4 },
        { new SafeInt(3) * 1.5f, 4.5f },
        { new SafeInt(3) + 5_000_000_000L, 5_000_000_003L },
        { new SafeLong(long.MaxValue), long.MaxValue },
        { new SafeLong(5) - new SafeInt(7), -2L },
        { new SafeLong(5) * new SafeFloat(0.5f), 2L },
        { new SafeFloat(5) - new SafeLong(2), 3L },
        { 1 - new SafeFloat(0.25f), 0.75f },
        { new SafeFloat(-7.5f) % 2, -1.5f },
        { default(SafeInt), 0 },
    };

    [Theory, MemberData(nameof(Sums))]
    public void They_calculate_like_plain_numbers(object masked, object plain)
    {
        Assert.True(masked.Equals(plain), $"{masked} is not {plain}");
        // Equal objects need equal hash codes, or a masked number could not be found among plain
        // keys.
        Assert.Equal(plain.GetHashCode(), masked.GetHashCode());
    }

    [Fact]
    public void Equal_numbers_are_equal_whatever_hides_them()
    {
        // New instances are made in each round, so equality cannot rest on one lucky match of the
        // stored form.
        for (var i = 0; i < 100; i++)
        {
            Assert.True(new SafeFloat(0.1f) == 0.1f && new SafeFloat(0.1f).Equals(new SafeFloat(0.1f)));
            Assert.True(new SafeInt(i) == new SafeInt(i) && new SafeInt(i) == new SafeLong(i) && new SafeLong(i) == new SafeFloat(i) && new SafeInt(i) < i + 1);
        }
        // 16777217 has no exact float and becomes 16777216, so a comparison with a float is made
        // in float precision.
        Assert.True(new SafeLong((1 << 24) + 1).Equals((float)(1 << 24)));
        Assert.False(new SafeInt(5).Equals("5"));
    }

    [Fact]
    public void Their_text_is_the_same_in_every_country()
    {
        var before = CultureInfo.CurrentCulture;
        // German rules would write 1,5 with a comma.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        try { Assert.Equal("-42 1.5 1E+07 1E-05", $"{new SafeInt(-42)} {new SafeFloat(1.5f)} {new SafeFloat(1e7f)} {new SafeFloat(0.00001f)}"); }
        finally { CultureInfo.CurrentCulture = before; }
    }
}
