/*
 * Runs the route generation on a tiny library of its own and checks which chunks it lays and
 * where. The constructor replaces GameContent.Library with generated chunks, sections and a
 * weighted scheduler, then sets up the system and prepares theme and route. Tests advance it
 * through Process and Frames, and read the result through Chunks, which follows the builder's
 * linked chunks. Positions are compared relative to the system's StartPos, so that a world shift
 * doesn't change them.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Pools;
using MAVRO.Content;
using MAVRO.Events;
using MAVRO.Track.Chunks;
using MAVRO.Track.Routes;
using MAVRO.Track.Themes;
using MAVRO.Track.World;

namespace MAVRO.Game.Tests.Track;

public sealed class RouteTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly MainRouteGenerationSystem _system = new();

    public RouteTests()
    {
        Layers.Register();
        var content = GameContent.Library = new(GameContent.Code);
        // The number is the length in cells of 11.25 units: 16 cells are 180 units, 32 are 360 and
        // 8 are 90. The assertions below rest on these lengths.
        foreach (var (name, cells) in (IEnumerable<(string, int)>)[("intro", 16), ("a", 16), ("b", 32), ("c", 16), ("rest", 16), ("landing", 8)])
            content.Add("track/" + name, () => $"""
                <Object>
                  <VantorChunk ChunkBlockRenderer="#" TrackHandler="#"> <Info ExitAnchorOffset="0 0 {cells}" SpawnBoundaryAssets="false" /> </VantorChunk>
                  <ChunkBlockRenderer /> <ChunkTrackHandler />
                  <Object Name="Floor"> <BoxCollider Size="60 2 {cells * 11.25f}" /> </Object>
                </Object>
                """);
        // The fixed seed makes the order of sections repeatable, which the comparison of two runs
        // needs.
        content.Add("routes/test", () => """
            <RouteConfig Scheduler="routes/scheduler"> <ForceSeed On="true" Value="7" /> </RouteConfig>
            """);
        foreach (var name in (string[])["intro", "a", "b", "c", "rest", "landing"])
            content.Add("sections/" + name, () => $"""<SectionSequentialConfig Chunks="track/{name}" />""");
        content.Add("routes/scheduler", () => """
            <WeightedScheduler IntroSection="sections/intro" TutorialSection="sections/intro" FallbackSection="sections/rest"
                               HeadstartLandingSection="sections/landing" JetpackLandingSection="sections/landing" MinimumRepeatDistance="400" Cities="routes/elsewhere">
              <Entries> <SpawnEntry Section="sections/a" Weight="3" /> <SpawnEntry Section="sections/b" Weight="1" /> <SpawnEntry Section="sections/c" Weight="2" MinimumZ="900" /> </Entries>
            </WeightedScheduler>
            """);
        // These sections belong to another city. Their high weight would soon bring a landing onto
        // the plain track if they were drawn from there.
        content.Add("routes/elsewhere", () => """<CitySections City="elsewhere"> <Entries> <SpawnEntry Section="sections/landing" Weight="9" /> </Entries> </CitySections>""");
        content.Add("cities/plain_config", () => """<ThemeConfig Theme="cities/plain" />""");
        content.Add("cities/plain", () => "<Theme />");

        var settings = new SceneObject("settings");
        settings.Add<MainRouteGenerationSystemData>();
        PoolRegistry.PoolBalancingBehaviour = settings.Transform;
        _system.InitializeData(settings.Add<SystemDataContainer>());
        _system.Setup();
        _system.PrepareTheme(content.Get<ThemeConfig>("cities/plain_config"));
        _system.PrepareRoute(content.Get<RouteConfig>("routes/test"));
    }

    private ChunkBuilder Builder => _system.Context.ChunkBuilder;

    public void Dispose()
    {
        // The library is static, so the test content is taken out again when the test ends.
        GameContent.Library = null!;
        _stage.Dispose();
    }

    [Fact]
    public void The_same_seed_lays_the_same_track_without_gaps_also_across_world_shifts()
    {
        var first = RunAlong(to: 6000, shiftAt: 3000);
        Assert.Equal("intro", first[0].Name);
        // The intro is 180 long and lies behind the start, so the track after it begins at 0.
        Assert.Equal(-180, first[0].Start);
        Assert.All(first.Zip(first.Skip(1)), pair => Assert.Equal(pair.First.End, pair.Second.Start, 0.01f));
        // && binds tighter than ||: a "c" is forbidden up to 900, its MinimumZ, while a landing is
        // forbidden everywhere.
        Assert.DoesNotContain(first, chunk => chunk.Name == "c" && chunk.Start <= 900 || chunk.Name == "landing");

        _system.ResetStartPos();
        _system.PrepareRoute(GameContent.Library.Get<RouteConfig>("routes/test"));
        // The second run shifts the world at another place, so equal lists show that neither
        // choice nor position depends on the shift.
        Assert.Equal(first, RunAlong(to: 6000, shiftAt: 4500));
    }

    [Fact]
    public void A_landing_is_put_between_two_sections_of_track_that_lies_there_already()
    {
        Frames(60);
        var end = Builder.NextAnchorPosition.Z;
        EventProvider.Route_LandingScheduled.DispatchEvent(RouteLandingInfo.Jetpack(1000));
        _system.Process(Vector3.Zero);
        Frames(30);

        var landing = Chunks().Single(chunk => chunk.Name == "landing");
        // The longest section is 32 cells, so the next joint after 1000 comes at 1360 at the
        // latest.
        Assert.InRange(landing.Start, 1000, 1000 + 32 * 11.25f);
        Assert.All(Chunks().Zip(Chunks().Skip(1)), pair => Assert.Equal(pair.First.End, pair.Second.Start, 0.01f));
        // The landing is inserted, not swapped in: what lay behind it moves on by at least its 8 *
        // 11.25 = 90 units.
        Assert.True(Builder.NextAnchorPosition.Z >= end + 90);
        Assert.Equal(landing.Start, Builder.FindNextChunk(new(0, 0, landing.Start - 1))!.Transform.Position.Z);
    }

    private List<(string Name, float Start, float End)> RunAlong(float to, float shiftAt)
    {
        var seen = new List<(string, float, float)>();
        for (var z = 0f; z < to; z += 50)
        {
            // Comparing floats for equality works here because z grows in exact steps of 50;
            // shiftAt must be a multiple of 50, or the shift never happens.
            if (z == shiftAt) _system.WorldReposition(2000);
            _system.Process(new(0, 0, z + _system.StartPos.Z));
            Frames(5);
            // A chunk is noted once, when it starts beyond all those noted before. The limit of
            // 1800 leaves out the farthest track, so that the list doesn't depend on how far ahead
            // the system has laid.
            foreach (var chunk in Chunks())
                if (seen.All(known => known.Item2 < chunk.Start) && chunk.End < z + 1800) seen.Add(chunk);
        }
        return seen;
    }

    /// <summary>All that lies there, along the route.</summary>
    private List<(string Name, float Start, float End)> Chunks()
    {
        var all = new List<(string, float, float)>();
        // The chain runs from the last chunk backwards, so inserting at the front gives the order
        // of the route.
        for (var chunk = Builder.LastChunk; chunk != null; chunk = chunk.Previous)
        {
            var start = chunk.Transform.Position.Z - _system.StartPos.Z;
            // Only the leading letters of the name are kept, so a suffix that starts with another
            // character doesn't matter.
            all.Insert(0, (string.Concat(chunk.Name.TakeWhile(char.IsLetter)), start, start + chunk.Depth));
        }
        return all;
    }

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++) _stage.RunFrame(1 / 60f);
    }
}
