/*
 * Holds the drawing of a street to a budget, in an offscreen window with a fixed clock. One test
 * takes a single street scene and checks memory, draw calls and triangles; the other flies along a
 * generated route and judges its dearest frame. Both let the first frames pass unmeasured, because
 * these do work that would spoil the figures.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Chance;
using MAVRO.Content;
using MAVRO.DevTools.Preview;
using MAVRO.Engine.Window;
using MAVRO.Track.Routes;
using MAVRO.Track.Spawning;
using Xunit.Abstractions;

namespace MAVRO.Game.Tests.Presentation;

public sealed class StreetTests(ITestOutputHelper output)
{
    [Fact]
    public void A_busy_street_keeps_to_what_a_frame_may_cost()
    {
        using var stage = new Stage();
        using var window = new GameWindow(stage, new() { Offscreen = true, FixedClock = true });
        GameContent.Library.Get<SceneObject>("scenes/street").Copy();

        while (!window.IsPrimed) window.RunFrame();
        for (var frame = 0; frame < 40; frame++) window.RunFrame(); // copies for the card and for the distance are made once
        // The counter belongs to this thread, so the zero below speaks of what the ten frames
        // allocate here and not on others.
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < 10; frame++) window.RunFrame();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - allocated);
        Assert.InRange(window.DrawCalls, 20, 150);
        Assert.InRange(window.DrawnTriangles, 20_000, 70_000);
    }

    /// <summary>Two full rows of trams before houses are the dearest view there is.</summary>
    [Fact, Trait("Length", "Long")]
    public void A_flight_through_the_city_draws_no_more_than_its_frames_may_cost()
    {
        // A fixed seed keeps chance from changing the route, and with it the triangles, from run
        // to run.
        EngineRandomGen.Reseed(5);
        using var stage = new Stage();
        using var window = new GameWindow(stage, new() { Offscreen = true, FixedClock = true });
        var flight = RoutePreview.Show(GameContent.Library.Get<RouteConfig>("routes/default_route_config")).Get<RoutePreview>()!;
        var drawn = new List<int>();
        for (var frame = 0; frame < 700; frame++)
        {
            flight.Speed = frame < 120 ? 0 : 1800; // the first stretch is laid first
            window.RunFrame();
            if (frame >= 120) drawn.Add(window.DrawnTriangles);
        }
        // Sorting turns places into shares: of the 580 frames kept, index 290 is the middle, 551
        // the 95th in a hundred and 579 the dearest.
        drawn.Sort();
        output.WriteLine($"{drawn[drawn.Count / 2]} triangles usually, {drawn[drawn.Count * 95 / 100]} in one frame of twenty, {drawn[^1]} at most");
        // The lower bound catches a flight that drew next to nothing, which the upper one would
        // let pass.
        Assert.InRange(drawn[^1], 20_000, 70_000);

        flight.SceneObject.Destroy();
        window.RunFrame();
        Assert.Null(SystemProvider.Instance.GetSystem<ISpawnSystem>()); // or no other street could follow
    }
}
