/*
 * Checks single chunks of the track on a ground with a runner, without the rest of a route. One
 * test searches for a way past the solid things of each chunk, and the others move the real motor
 * frame by frame over jump pads and toys. In each case the chunk is copied to Start, a frame of no
 * length is run, and only then is the runner placed or the world asked for colliders. Ride is the
 * shared course for toys and fails by itself when the runner is hurt or never gets down.
 */
using MAVRO.Content;
using MAVRO.Engine.Input;
using MAVRO.Engine.Physics;
using MAVRO.Game.Tests.Runner;
using MAVRO.Game.Tests.Track.Humans;
using MAVRO.Runner.Abilities;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.Chunks;
using MAVRO.Track.Pads;
using MAVRO.Track.World;

namespace MAVRO.Game.Tests.Track;

/// <summary>For who draws chunks.</summary>
public sealed class ChunkTests
{
    /// <summary>
    /// The chunk begins at Start, and the search begins BeforeIt ahead of it, at 170.
    /// </summary>
    private const float Start = 200, Pause = 0.25f, BeforeIt = 30;

    public static TheoryData<string> Names
    {
        get
        {
            // Read from the folder, so a new chunk is tested without being entered here. The order
            // of files is not guaranteed, hence the sorting.
            var names = Directory.GetFiles(Path.Combine(GameContent.Folder, "track"), "*.xml").Select(file => Path.GetFileNameWithoutExtension(file));
            return [.. names.Where(name => name is not ("legend" or "ground")).Order()];
        }
    }

    private static readonly (float RunTime, string? Board)[] _runners = [(0, null), (180, null), (180, "runner/abilities/board_super_jump")];

    /// <summary>From each lane, at the first speed and at the last, there also on a board that jumps higher than is good for one, without a stumble, and with a tenth of a second to spare for each gesture.</summary>
    [Theory, MemberData(nameof(Names))]
    public void Every_chunk_has_a_fair_way(string name)
    {
        foreach (var (runTime, board) in _runners)
        {
            using var ground = new RunnerGround(runTime);
            if (board != null) ground.Motor.Abilities.AddAbility(new JumpAbilityInstance(GameContent.Library.Get<JumpAbility>(board)), process: true)!.RegisterUser(this);
            var chunk = GameContent.Library.Get<Chunk>("track/" + name).Copy(position: new(0, 0, Start));
            ground.Stage.RunFrame(0);
            List<Collider> solids = [];
            // As half sizes these reach from 180 to 1220 along the way and from 0.5 to 79.5 in
            // height, so a floor at 0 stays out.
            ground.Stage.Part<CollisionWorld>().OverlapBox(new(0, 40, Start + 500), new(28, 39.5f, 520), Thing.Mask, solids);
            var things = solids.Where(Thing.Matters).Select(solid => new Thing(solid)).ToList();
            things.ForEach(thing => thing.Measure());
            things.Sort((a, b) => a.Min.Z.CompareTo(b.Min.Z));
            var imagination = new Imagination(ground.Motor, things);
            var foresight = new Foresight(imagination, [], greed: 0, width: 60) { Tolerance = 1 };
            for (var lane = -1; lane <= 1; lane++)
            {
                var from = imagination.Watch(rolling: 10, unsteady: 1000); // the first stumble is the last
                (from.At, from.Lane) = (new(lane * WorldConstants.CellWidth, 0, Start - BeforeIt), lane);
                // Way by speed gives seconds, and seconds by Slice the number of steps. A chunk
                // 170 deep has 200 to go with the run-up, which is 2 seconds at a speed of 100.
                // The cast drops what is left of a step.
                var isFair = foresight.Search(from, 1, (int)((chunk.TemplateDepth + BeforeIt) / from.Speed / Foresight.Slice), Pause);
                Assert.True(isFair, $"from lane {lane} at {from.Speed:0}, {board ?? "on foot"}: no way past cell {(foresight.Furthest - Start) / WorldConstants.CellDepth:0}");
            }
        }
    }

    /// <summary>At the first speed and at the last, also for who changes the lane up there: they land on their feet, and have time to look.</summary>
    [Theory]
    [InlineData("gust_hop", 2)]
    [InlineData("ski_jump", 1)]
    [InlineData("lantern_way", 2)]
    [InlineData("awning_hop", 3)]
    [InlineData("gust_roof", 1)]
    [InlineData("gust_wall", 2)]
    [InlineData("gust_gate", 1)]
    [InlineData("gust_fork", 2)]
    [InlineData("roof_gust", 1)]
    [InlineData("gust_line", 2)]
    [InlineData("far_roof", 1)]
    [InlineData("leap_over_tram", 1)]
    public void Whoever_is_thrown_comes_down_well(string name, int pads)
    {
        for (var pad = 0; pad < pads; pad++)
            foreach (var runTime in (float[])[0, 180])
                foreach (var key in (Key[])[Key.Unknown, Key.Left, Key.Right])
                {
                    using var ground = new RunnerGround(runTime);
                    var chunk = GameContent.Library.Get<Chunk>("track/" + name).Copy(position: new(0, 0, Start));
                    ground.Stage.RunFrame(0);
                    // Pads are counted along the way, the nearest first, whatever their order in
                    // the chunk.
                    var from = chunk.SceneObject.GetAllBelow<JumpPad>().OrderBy(one => one.Transform.Position.Z).ElementAt(pad).Transform.Position;
                    // A swipe off the road is left out: from lane -1 to the left would be lane -2.
                    if (Math.Abs(WorldConstants.GetLanePosition(from.X) + (key == Key.Left ? -1 : key == Key.Right ? 1 : 0)) > 1) continue;
                    ground.Motor.Teleport(from - new Vector3(0, 0, 10));
                    var (highest, running) = (0f, 0f);
                    for (var time = 0f; time < 8 && running < 0.4f; time += 1 / 60f)
                    {
                        // Half a frame to either side of 0.5 seconds, so the key is pressed in one
                        // frame and not in its neighbours.
                        if (MathF.Abs(time - 0.5f) < 1 / 120f) ground.Press(key);
                        ground.Step();
                        highest = MathF.Max(highest, ground.At.Y - from.Y);
                        // Running counts only after the runner has been more than 30 above the
                        // pad, or the run-up would end the loop. Any other state sets the time
                        // back to 0, so the 0.4 seconds have to be in one piece, about 24 frames.
                        running = highest > 30 && ground.Motor.CurrentState is RunningState ? running + 1 / 60f : 0;
                    }
                    var story = $"pad {pad}, {runTime} s, {key}: {highest} high, {ground.Story} at {ground.At - new Vector3(0, 0, Start)}";
                    Assert.True(running >= 0.4f && ground.IsUnhurt, story);
                }
    }

    /// <summary>Each city's toy brings everybody through who lets it: at the first speed and at the last, across a world shift, and also who jumps on the way.</summary>
    [Theory]
    [InlineData("kite_launch", 0, 55)]
    [InlineData("painted_door", 0, 30)]
    [InlineData("sledge_run", -20, 50)]
    [InlineData("tide_walk", 0, 0)]
    public void Toys_carry_everybody_well(string name, float lane, float high)
    {
        foreach (var runTime in (float[])[0, 180])
        {
            // The ride without shift or jump is the measure for the shifted ones. Ends are
            // relative to the chunk, so the shift itself makes no difference between them.
            var (way, highest) = Ride(name, runTime, lane);
            Assert.True(highest >= high, $"only {highest} high");
            for (var time = 0.8f; time < 3; time += 0.4f)
            {
                var shifted = Ride(name, runTime, lane, shiftAfter: time).End;
                Assert.True(Vector3.Distance(way, shifted) < 0.5f, $"another way after a shift at {time}");
            }
            // Nothing is compared here, as a jump may lead elsewhere. Ride itself fails if it ends
            // badly.
            for (var time = 0.1f; time < 3; time += 0.2f) Ride(name, runTime, lane, jumpAfter: time);
        }
    }

    /// <summary>Until the feet have been on the ground again for long enough to look.</summary>
    private static (Vector3 End, float Highest) Ride(string name, float runTime, float lane, float jumpAfter = -1, float shiftAfter = -1)
    {
        const float Shift = 150;
        using var ground = new RunnerGround(runTime);
        var chunk = GameContent.Library.Get<Chunk>("track/" + name).Copy(position: new(0, 0, Start));
        ground.Stage.RunFrame(0);
        // The lane is a sideways position here, such as -20, not a number from -1 to 1.
        ground.Motor.Teleport(new(lane, 0, Start + 3 * WorldConstants.CellDepth));
        var (highest, running, isTaken) = (0f, 0f, false);
        // Ends by itself only after 0.4 seconds of running, otherwise through the failure at the
        // bottom.
        for (var time = 0f; running < 0.4f; time += 1 / 60f)
        {
            // The default of -1 is never near a time from 0 on, so it means no jump, and likewise
            // no shift below.
            if (MathF.Abs(time - jumpAfter) < 1 / 120f) ground.Press(Key.Up);
            if (MathF.Abs(time - shiftAfter) < 1 / 120f)
            {
                // Chunk, motor and the parts of the stage go back by the same distance before the
                // next step. If one stayed behind, the runner would be elsewhere on the toy.
                chunk.Transform.Position -= new Vector3(0, 0, Shift);
                ground.Motor.WorldReposition(Shift);
                ground.Stage.ShiftParts(new(0, 0, -Shift));
            }
            ground.Step();
            highest = MathF.Max(highest, ground.At.Y);
            // Stays true once the toy has had the runner. Without it, the steps before the toy
            // would already count as having come down.
            isTaken |= ground.Motor.IsCarried || ground.Motor.CurrentState is PlacedState;
            running = isTaken && ground.Motor is { CurrentState: RunningState, IsCarried: false } ? running + 1 / 60f : 0;
            // Goes on for at most 8 seconds, and only while the runner is unhurt.
            if (time < 8 && ground.IsUnhurt) continue;
            Assert.Fail($"{name}, {runTime} s, jump after {jumpAfter}, shift after {shiftAfter}: {ground.Story} at {ground.At - chunk.Transform.Position}");
        }
        return (ground.At - chunk.Transform.Position, highest);
    }
}
