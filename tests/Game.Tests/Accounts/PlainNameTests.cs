using MAVRO.Base.Texts;

namespace MAVRO.Game.Tests.Accounts;

public sealed class PlainNameTests
{
    [Theory]
    [InlineData("Zoë Nguyễn", "Zoë Nguyễn")]
    [InlineData("สมชาย", "สมชาย")]
    [InlineData("Z\u0310\u0311\u0312\u0313\u0314o", "Z\u0310\u0311\u0312o")]
    [InlineData("two\r\nlines\t", "two lines")]
    [InlineData("\u202Egnorw\u200B", "gnorw")]
    [InlineData(" \u3164\u00A0\u0301 ", "")]
    [InlineData("🛹🛹", "🛹🛹")]
    [InlineData("0123456789012345678901234567890", "012345678901234567890123")]
    [InlineData(null, "")]
    public void Names_of_others_stay_within_their_line(string? name, string expected) => Assert.Equal(expected, PlainName.Clean(name));
}
