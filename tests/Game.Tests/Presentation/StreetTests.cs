using MAVRO.Content;
using MAVRO.Engine.Window;

namespace MAVRO.Game.Tests.Presentation;

public sealed class StreetTests
{
    [Fact]
    public void A_busy_street_keeps_to_what_a_frame_may_cost()
    {
        using var stage = new Stage();
        using var window = new GameWindow(stage, new() { Offscreen = true, FixedClock = true });
        GameContent.Library.Get<SceneObject>("scenes/street").Copy();

        for (var frame = 0; frame < 40; frame++) window.RunFrame(); // copies for the card and for the distance are made once
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < 10; frame++) window.RunFrame();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - allocated);
        Assert.InRange(window.DrawCalls, 20, 150);
        Assert.InRange(window.DrawnTriangles, 20_000, 75_000);
    }
}
