using System.Numerics;
using MAVRO.Engine.Input;

namespace MAVRO.Engine.Tests.Input;

public sealed class StickKeysTests
{
    [Theory]
    [InlineData("0,0 0.5,0 0.7,0 0.5,0 0.3,0", "+Right -Right")]         // trembles without hitting twice
    [InlineData("0,0.9 0.7,0.8 0,0", "+Up -Up")]                         // a slanted push is one
    [InlineData("-1,0 -0.5,-0.55 0,-1 0,0", "+Left -Left +Down -Down")]  // rolled along the rim
    [InlineData("-1,0 1,0 0,0", "+Left -Left +Right -Right")]
    public void A_stick_hits_one_arrow_at_a_time(string pushes, string expected)
    {
        using var stage = new Stage();
        var events = stage.Part<InputEvents>();
        var stick = new StickKeys(events);
        foreach (var push in pushes.Split(' '))
        {
            var parts = push.Split(',').Select(part => float.Parse(part, System.Globalization.CultureInfo.InvariantCulture)).ToArray();
            stick.Move(new Vector2(parts[0], parts[1]));
        }

        stage.RunFrame(0);

        Assert.Equal(expected, string.Join(' ', events.Keys.Select(key => (key.IsDown ? "+" : "-") + key.Key)));
    }
}
