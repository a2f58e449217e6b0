using System.Globalization;
using System.Numerics;
using MAVRO.Engine.Input;

namespace MAVRO.Engine.Tests.Input;

public sealed class PadKeysTests : IDisposable
{
    private readonly Stage _stage = new();

    private InputEvents Events => _stage.Part<InputEvents>();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData("0,0 0.6,0 0.7,0 0.6,0 0.4,0", "+Right -Right")]         // trembles without hitting twice
    [InlineData("0,0.9 0.7,0.8 0,0", "+Up -Up")]                         // a slanted push is one
    [InlineData("0.7,0.68 0.68,0.7 0.7,0.68 0,0", "+Right -Right")]      // also when it trembles at the corner
    [InlineData("-1,0 -0.5,-0.55 0,-1 0,0", "+Left -Left +Down -Down")]  // rolled along the rim
    [InlineData("-1,0 1,0 0,0", "+Left -Left +Right -Right")]
    [InlineData("0.45,0.45 0.45,1 0.45,0.45", "+Up -Up")]                // a worn one never comes to rest
    public void A_stick_hits_one_arrow_at_a_time(string pushes, string expected)
    {
        var pad = new PadKeys(Events);
        foreach (var push in pushes.Split(' '))
        {
            var parts = push.Split(',').Select(part => float.Parse(part, CultureInfo.InvariantCulture)).ToArray();
            pad.MoveStick(new Vector2(parts[0], parts[1]));
        }

        Assert.Equal(expected, Hear());
    }

    [Fact]
    public void What_one_pad_does_takes_nothing_from_another()
    {
        var (one, trembling) = (new PadKeys(Events), new PadKeys(Events));
        one.MoveStick(new(-1, 0));
        for (var i = 0; i < 5; i++) trembling.MoveStick(new(i % 2 * 0.45f, 0));
        one.MoveStick(default);

        Assert.Equal("+Left -Left", Hear());
    }

    [Fact]
    public void An_arrow_that_stays_down_repeats_as_on_a_keyboard()
    {
        var pad = new PadKeys(Events);
        pad.Press(Key.Down, isDown: true);
        for (var i = 0; i < 60; i++) pad.Pass(1 / 60f);
        pad.Press(Key.Down, isDown: false);
        for (var i = 0; i < 60; i++) pad.Pass(1 / 60f);
        pad.Press(Key.Space, isDown: true);
        for (var i = 0; i < 60; i++) pad.Pass(1 / 60f);

        Hear();
        Assert.Equal([Key.Down], Events.Keys.Where(key => key.IsRepeat).Select(key => key.Key).Distinct());
        Assert.InRange(Events.Keys.Count(key => key.IsRepeat), 10, 20);
    }

    private string Hear()
    {
        _stage.RunFrame(0);
        return string.Join(' ', Events.Keys.Select(key => (key.IsDown ? "+" : "-") + key.Key));
    }
}
