/*
 * Checks single things on the track: trams, ground shadows, randomizers, launch pads, entities and
 * distance despawners. Tests that need a runner place an object from the library, move the runner
 * with RunTo or Step and then look at the object's state or the runner's story. The others call
 * the code directly with fixed inputs. The cast is registered around every test, so that things on
 * the track can find the character.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Chance;
using MAVRO.Base.Pools;
using MAVRO.Content;
using MAVRO.Engine.Input;
using MAVRO.Game.Tests.Runner;
using MAVRO.Track.Chunks;
using MAVRO.Track.Despawners;
using MAVRO.Track.Entities;
using MAVRO.Track.Pads;
using MAVRO.Track.Rails;
using MAVRO.Track.Themes;
using MAVRO.Track.Trains;

namespace MAVRO.Game.Tests.Track;

public sealed class TrackThingsTests : IDisposable
{
    private readonly RunnerGround _ground = new();
    /// <summary>
    /// The number Register returned, needed to take the cast out again.
    /// </summary>
    private readonly int _cast;

    public TrackThingsTests() => _cast = SystemProvider.Instance.Register(new Cast(_ground.Character));

    public void Dispose()
    {
        _ground.Dispose();
        SystemProvider.Instance.Unregister(_cast);
    }

    [Fact]
    public void An_oncoming_tram_is_as_far_ahead_of_its_place_as_the_runner_is_behind_and_rests_in_the_pool()
    {
        var chunk = GameContent.Library.Get<Chunk>("track/oncoming_one").Copy(position: new(0, 0, 300));
        var theme = new RunnerCoreThemeAdapter(GameContent.Library.Get<ThemeConfig>("city/galewick_config").Theme);
        // SpawnBlockAssets does its work step by step as an iterator; the empty loop runs it to
        // the end at once, so the tram is dressed before the runner moves.
        for (var dress = chunk.BlockRenderer!.SpawnBlockAssets(theme, PoolRegistry.Pools.GetOrCreate("Blocks")!, new(1u)); dress.MoveNext();) { }
        var tram = chunk.SceneObject.GetBelow<MovingTrain>()!;
        _ground.RunTo(100);
        // A frame of zero length updates the tram from the runner's present position without
        // moving either, so the two distances can be compared.
        _ground.Stage.RunFrame(0);
        Assert.Equal(tram.Transform.Position.Z - _ground.Motor.WorldBodyCenterPosition.Z, tram.Distance, 0.01f);
        var look = tram.SceneObject.GetBelow<Engine.Drawing.Renderer>()!.SharedMaterial!;
        Assert.Equal(tram.Distance, look.GetFloat("_Displacement"));
        // The material in the library stays at 0, which shows that the tram displaces a look of
        // its own and not the one others share.
        Assert.Equal(0, GameContent.Library.Get<Engine.Drawing.Material>("materials/in_a_lane").GetFloat("_Displacement"));

        chunk.Despawn();
        // The reset is visible after one more step; without it a pooled tram would come back
        // displaced.
        _ground.Step();
        Assert.Equal((0, 0), (tram.Distance, look.GetFloat("_Displacement")));
    }

    /// <summary>
    /// The first three flags say whether this piece, the one before and the one behind lie in
    /// shadow. A shadow with none before it gives a start, one with none behind it an end; without
    /// tracks the ground variants are chosen.
    /// </summary>
    [Theory]
    [InlineData(false, true, true, true, TrackType.TrackNormal)]
    [InlineData(true, true, true, true, TrackType.TrackShadow)]
    [InlineData(true, false, true, true, TrackType.TrackShadowStart)]
    [InlineData(true, true, false, false, TrackType.GroundShadowEnd)]
    [InlineData(true, false, false, false, TrackType.GroundShadowStartEnd)]
    public void Shadows_on_the_ground_begin_and_end_with_their_neighbours(bool own, bool before, bool behind, bool hasTracks, TrackType expected) =>
        Assert.Equal(expected, TrackControllerDynamic.GetTrackType(own, before, behind, hasTracks));

    /// <summary>Drawn five times each: where the children stand, or which of them are there.</summary>
    [Theory]
    [InlineData("<MirrorRandomizer MirrorProbability='1' />", "20:0 | 20:0 | 20:0 | 20:0 | 20:0")]
    [InlineData("<MirrorRandomizer MirrorProbability='0' />", "-20:0 | -20:0 | -20:0 | -20:0 | -20:0")]
    [InlineData("<RandomChildRandomizer ActivationProbability='0' />", " |  |  |  | ")]
    [InlineData("<WeightedChildRandomizer> <Children> <WeightedChild SceneObject='#B' Weight='1' /> </Children> </WeightedChildRandomizer>", "0 | 0 | 0 | 0 | 0")]
    [InlineData("<GroupActivationRandomizer> <Groups> <GroupActivationRandomizer.Group Weight='0' SceneObjects='#B' /> <GroupActivationRandomizer.Group SceneObjects='#A' /> </Groups> </GroupActivationRandomizer>", "-20 | -20 | -20 | -20 | -20")]
    public void Chance_arranges_what_stands_on_a_chunk(string randomizer, string expected)
    {
        // Each randomizer text gets its own id, so the cases don't meet in the shared library. The
        // hash need only be stable within one process.
        var id = "test/" + randomizer.GetHashCode(StringComparison.Ordinal);
        GameContent.Library.Add(id, () => $"<Object> {randomizer.Replace('\'', '"')} <Object Name=\"A\" Position=\"-20 0 0\" /> <Object Name=\"B\" /> </Object>");
        var top = GameContent.Library.Get<SceneObject>(id).Copy();
        var (made, random) = (top.Get<ChunkRandomizer>()!, new MavroRandom(5u));
        made.Initialize();
        var seen = new List<string>();
        for (var i = 0; i < 5; i++)
        {
            // Applied to the same object five times: a mirror with probability 1 must give 20 each
            // time, so it has to start from the original place and not from the last result.
            made.ApplyRandomizer(random);
            var places = new List<float>();
            // Adding 0f turns a mirrored -0 into 0, which would otherwise be printed as "-0".
            foreach (var child in top.Children)
                if (child.Active) places.Add(child.Transform.LocalPosition.X + 0f);
            seen.Add(string.Join(':', places));
        }
        Assert.Equal(expected, string.Join(" | ", seen));
    }

    [Fact]
    public void A_launch_pad_holds_the_runner_until_the_tap()
    {
        GameContent.Library.Add("test/launch", () => """<Object> <CharacterTrigger ColliderType="LowCell" /> <TapLaunchPad Trigger="#" Height="30" TargetSpeed="110" /> </Object>""");
        var pad = GameContent.Library.Get<SceneObject>("test/launch").Copy(position: new(0, 0, 100)).Get<TapLaunchPad>()!;
        // In three seconds the runner would be far past the pad at 100; standing near 105.6 shows
        // that it is held there.
        for (var i = 0; i < 180; i++) _ground.Step();
        Assert.Equal(105.6f, _ground.At.Z, 3f);
        Assert.Equal("", _ground.Story.Replace("land", "").Trim());

        // A tap is a press and a release at the same point.
        foreach (var phase in (PointerPhase[])[PointerPhase.Down, PointerPhase.Up])
            _ground.Stage.Part<InputEvents>().Send(new PointerEvent(1, phase, new(200, 200), 0));
        for (var i = 0; i < 60; i++) _ground.Step();
        Assert.Contains("jump", _ground.Story);
        Assert.InRange(_ground.At.Z, 140, 300);
        Assert.True(pad.IsAlive());
    }

    [Fact]
    public void Entities_go_when_all_have_let_go_of_them()
    {
        var pool = PoolRegistry.Pools.GetOrCreate("Entities")!;
        GameContent.Library.Add("test/entity", () => "<Object> <EntityController /> </Object>");
        var entity = pool.Spawn(GameContent.Library.Get<EntityController>("test/entity"))!;
        var manager = new EntityManager(pool);
        manager.Add(entity);
        entity.Spawn(null, new(0, 0, 100));
        // The test itself holds the entity. Cleanup at 160, past the entity at 100, can therefore
        // only mark it as despawning and has to keep it in the list.
        entity.AddReferenceObject(this);
        manager.CleanupEntities(160);
        Assert.Equal((SpawnStateType.Despawning, 1), (entity.SpawnState, manager.Entities.Count));

        entity.RemoveReferenceObject(this);
        // With the last reference gone, a second cleanup finishes the job; letting go alone is not
        // what the test relies on.
        manager.CleanupEntities(160);
        Assert.Equal((SpawnStateType.Despawned, 0, false), (entity.SpawnState, manager.Entities.Count, entity.SceneObject.Active));
    }

    [Fact]
    public void What_lay_on_the_way_goes_when_the_runner_has_passed_also_after_a_world_shift()
    {
        var holder = new SceneObject("holder").Add<CharacterDistanceDespawner>();
        holder.Init(_ground.Motor, 500);
        // The limit of 500 moves with the world to 200, so the holder lives at 190 and is gone at
        // 210.
        _ground.Motor.WorldReposition(300);
        _ground.RunTo(190);
        Assert.True(holder.IsAlive());
        _ground.RunTo(210);
        Assert.False(holder.IsAlive());
    }
}
