/*
 * Pins down how the runner's motor answers keys, obstacles, ramps and frame lengths. Most tests
 * build a fresh RunnerGround, place obstacles, run to a given z with a key script and compare
 * Story, the ordered words for what happened. Tables supply the approaches and the state changes,
 * while loops try many moments of pressing the same key. Others step by hand to measure heights
 * and distances, to compare two runs or to count allocated memory. Run times of 0 and 180 stand
 * for the slowest and fastest runner.
 */
using MAVRO.Engine.Input;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.Routes;
using MAVRO.Track.World;

namespace MAVRO.Game.Tests.Runner;

/// <summary>
/// Obstacles are given by lane offset, near end in z, width, height and depth, with "under" as the
/// gap beneath. A train of 45 placed at 60 thus reaches to 105.
/// </summary>
public sealed class MotorTests
{
    /// <summary>What stands 60 units ahead, what the player does, and what comes of it by 140.</summary>
    public static TheoryData<string, Action<RunnerGround>, string, string> Approaches => new()
    {
        { "Nothing", _ => { }, "", "" },
        { "A hurdle, run into", g => g.Obstacle("blocker", 0, 60, 17.4f, 9.5f, 2.4f), "", "dead" },
        { "A hurdle, jumped", g => g.Obstacle("blocker", 0, 60, 17.4f, 9.5f, 2.4f), "30:Up", "jump land" },
        { "A gate, run into", g => g.Obstacle("gate", 0, 60, 17.4f, 17.8f, 1.4f, under: 7.6f), "", "dead" },
        { "A gate, rolled under", g => g.Obstacle("gate", 0, 60, 17.4f, 17.8f, 1.4f, under: 7.6f), "30:Down", "roll" },
        { "Low crates are stepped onto", g => g.Obstacle("dumpster", 0, 60, 16, 7.5f, 6), "", "stumble land" },
        { "A signal between the lanes, passed", g => g.Obstacle("light_signal", 10, 60, 6, 31, 3.4f), "", "" },
        { "A signal between the lanes, run into", g => g.Obstacle("light_signal", 10, 60, 6, 31, 3.4f), "48:Right", "stumble" },
        { "A bush too high to step onto: soft, but it holds the runner", g => g.Obstacle("bush", 0, 60, 16, 14, 2), "", "stumble stumble dead" },
        { "A tram, changed lane", g => g.Obstacle("train", 0, 60, 17.4f, 28, 45), "15:Right", "" },
        { "A tram in the next lane, run into from the side", g => g.Obstacle("train", 20, 40, 17.4f, 28, 90), "60:Right", "stumble" },
        { "A tram's corner while changing", g => g.Obstacle("train", 0, 60, 17.4f, 28, 45), "48:Right", "stumble" },
        { "The edge of the track: two lanes right", _ => { }, "10:Right 60:Right", "stumble" },
        { "Two hits soon after each other", g => { g.Obstacle("dumpster", 0, 60, 16, 7.5f, 6); g.Obstacle("dumpster", 0, 100, 16, 7.5f, 6); }, "", "stumble land stumble dead" },
        { "Down in the air is a dive, and a roll on landing", _ => { }, "20:Up 50:Down", "jump dive land roll" },
        { "A swipe in the air waits for the ground", _ => { }, "20:Up 75:Up", "jump land jump" },
    };

    /// <summary>
    /// A key script like "10:Right 60:Right" presses each key when the runner gets to that z. Story
    /// must match word for word, so an extra "land" or a second "stumble" fails too. The comparison
    /// is wrapped in True so that the message can name the approach.
    /// </summary>
    [Theory, MemberData(nameof(Approaches))]
    public void Each_obstacle_asks_for_its_own_answer(string name, Action<RunnerGround> build, string keys, string expected)
    {
        using var ground = new RunnerGround();
        build(ground);
        ground.RunTo(140, keys);
        Assert.True(expected == ground.Story, $"{name}: {ground.Story}, at {ground.At} {ground.Motor.CurrentState}\n{ground.Motor.Collision.ImpactFrame}");
    }

    /// <summary>What the runner is doing, and what a swipe up, down or to the side makes of it in the next frame.</summary>
    public static TheoryData<string, Action<RunnerGround>, string, string, string> Answers => new()
    {
        { "Idle", g => g.Motor.SwitchState(new IdleState(g.Motor)), "Idle", "Idle", "Idle" },
        { "Running", _ => { }, "Jumping", "Rolling", "Running aside" },
        { "Jumping", g => g.RunTo(40, "20:Up"), "Jumping", "Diving", "Jumping aside" },
        { "Falling", g => g.RunTo(75, "20:Up"), "Falling", "Diving", "Falling aside" },
        { "Diving", g => g.RunTo(50, "20:Up 45:Down"), "Diving", "Diving", "Diving aside" },
        { "Rolling", g => g.RunTo(50, "20:Down"), "Jumping", "Rolling", "Running aside" },
        { "Flying", g => g.Motor.Fly(90, 3, 200, 0.7f, FlightMode.Jetpack), "Flying", "Flying", "Flying aside" },
        { "Death", g => g.Motor.SwitchState<DeathState>(), "Death", "Death", "Death" },
    };

    [Theory, MemberData(nameof(Answers))]
    public void Each_state_has_its_answer_to_each_swipe(string state, Action<RunnerGround> lead, string up, string down, string side)
    {
        // Every key gets its own ground, because an answer changes the state that the next key
        // would meet. Left and Right share one expected answer.
        foreach (var (key, expected) in new[] { (Key.Up, up), (Key.Down, down), (Key.Left, side), (Key.Right, side) })
        {
            using var ground = new RunnerGround();
            lead(ground);
            // Makes sure the lead really ended in the state under test; otherwise the answers
            // below would belong to another one.
            Assert.Equal(state, Tell());
            ground.Press(key);
            ground.Step();
            // The key stands on both sides so that a failure shows which one was pressed.
            Assert.Equal((key, expected), (key, Tell()));

            // Cuts "State" off the type's name and adds the lane change: a JumpingState on its way
            // to another lane reads "Jumping aside".
            string Tell() => ground.Motor.CurrentState!.GetType().Name[..^"State".Length] + (ground.Motor.IsChangingLane ? " aside" : "");
        }
    }

    /// <summary>The pursuers stood below, and the courier in the air beside the crates.</summary>
    [Theory]
    [InlineData(59)]
    [InlineData(67)]
    public void Who_dies_in_the_air_comes_down_to_the_ground(float z)
    {
        using var ground = new RunnerGround();
        ground.Obstacle("dumpster", 0, 60, 16, 7.5f, 6);
        // The crates reach from 60 to 66, so 59 and 67 lie one unit outside either end, with the
        // runner above their height of 7.5. It must come down to the ground and not stay level
        // with the crates.
        ground.Motor.Teleport(new(0, 12, z));
        ground.Motor.SwitchState<DeathState>();
        for (var frame = 0; frame < 60; frame++) ground.Step();
        Assert.InRange(ground.At.Y, 0, 0.2f);
    }

    [Fact]
    public void Flat_track_is_never_felt()
    {
        using var ground = new RunnerGround();
        // Each plate is 10 thick with its centre at -5, so its top is at 0. The 280 plates end at
        // 50,400, beyond the last step, and the seams every 180 units are what might be felt as a
        // bump.
        for (var z = 0; z < 50_400; z += 180) ground.Solid(new(0, -5, z + 90), new(60, 10, 180)).Layer = Layers.Ground;
        while (ground.At.Z < 50_000)
        {
            ground.Step();
            var hit = ground.Motor.Collision.ImpactFrame;
            Assert.False(hit.Frontal || hit.LowerFrontal || hit.UpperFrontal || hit.LowerSide || hit.Side, $"{hit} at {ground.At}");
        }
        Assert.Equal("", ground.Story);
    }

    /// <summary>Wherever it happens: between two wagons it once cost two stumbles, and the run.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(180, false)]
    [InlineData(180, true)]
    public void One_wrong_turn_into_a_row_of_trams_costs_one_stumble(int runTime, bool ramp)
    {
        // Tries every second unit over the length of 45 that a tram has in the other tests, so the
        // swipe meets the side of a wagon at many points, up to where the next one begins.
        // Afterwards the runner has to be back in the middle lane, within 0.1.
        for (var z = 305; z < 350; z += 2)
        {
            using var ground = new RunnerGround(runTime);
            ground.Trams(20, 305, 4, ramp);
            ground.RunTo(440, $"{z}:Right");
            Assert.True(ground.Story is "stumble" or "stumble land" && ground.At.X is > -0.1f and < 0.1f, $"pressed at {z}: {ground.Story}, at {ground.At}");
        }
    }

    /// <summary>Or it is too high already. Once the runner got inside, and died on the tram behind it.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(90)]
    [InlineData(180)]
    public void A_ramp_is_climbed_from_the_side(int runTime)
    {
        for (var z = 240; z <= 300; z += 2)
        {
            using var ground = new RunnerGround(runTime);
            ground.Trams(20, 305, 4, ramp: true);
            ground.RunTo(440, $"{z}:Right");
            var isUp = ground.At.Y > 27 && ground.IsUnhurt;
            // Up to a press at 260 the runner must reach the roof, at 28, unhurt. Later presses
            // may instead cost one stumble, since "and" binds tighter than "or" here.
            Assert.True(isUp || z > 260 && ground.Story is "stumble" or "stumble land", $"pressed at {z}: {ground.Story}, at {ground.At}");
        }
    }

    /// <summary>How far before an obstacle a gesture may come: from the latest to the earliest that costs nothing, at the first speed and at the last.</summary>
    [Theory]
    [InlineData(0, "Up", 20, 65)]
    [InlineData(180, "Up", 30, 115)]
    [InlineData(0, "Down", 5, 75)]
    [InlineData(180, "Down", 5, 135)]
    public void An_obstacle_forgives_much(int runTime, string key, int latest, int earliest)
    {
        // Tests both sides of each limit, so a window that has become too wide fails as well. For
        // Up at the first speed the presses come 10, 20, 65 and 80 units before the obstacle at
        // 250, that is at 240, 230, 185 and 170, and the two in the middle must be free.
        foreach (var (before, isFree) in new[] { (latest - 10, false), (latest, true), (earliest, true), (earliest + 15, false) })
        {
            using var ground = new RunnerGround(runTime);
            if (key == "Up") ground.Obstacle("blocker", 0, 250, 17.4f, 9.5f, 2.4f);
            else ground.Obstacle("gate", 0, 250, 17.4f, 17.8f, 1.4f, under: 7.6f);
            ground.RunTo(320, $"{250 - before}:{key}");
            Assert.True(isFree == ground.IsUnhurt, $"{before} before: {ground.Story}");
        }
    }

    [Fact]
    public void Jump_lane_and_speed_have_their_measures()
    {
        using var ground = new RunnerGround();
        var (highest, start) = (0f, ground.At.Z);
        ground.Press(Key.Up);
        // A key takes effect in the next frame, so one step has to come before the first check.
        // The lane loop below needs this even more: IsChangingLane is still false right after the
        // press.
        do
        {
            ground.Step();
            highest = MathF.Max(highest, ground.At.Y);
        }
        while (ground.Story != "jump land");
        Assert.InRange(highest, 15, 16.1f);
        // Fits the other numbers: 16 high under a gravity of 240 takes 2 x sqrt(2 x 16 / 240) =
        // 0.73 seconds, and at 110 units a second that is about 80 units.
        Assert.InRange(ground.At.Z - start, 75, 85);

        ground.Press(Key.Left);
        start = ground.At.Z;
        do ground.Step(); while (ground.Motor.IsChangingLane);
        Assert.Equal(-20, ground.At.X, 0.01f);
        Assert.InRange(ground.At.Z - start, 28, 38);

        ground.Motor.AdjustSpeedTarget(0.5f);
        ground.Step();
        // Half way from 110 to the top speed of 200: 110 + 0.5 x 90 = 155.
        Assert.Equal(155, ground.Motor.Velocity.Z, 1f);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(1 / 25f)]
    public void A_ramp_leads_up_and_off_a_roof_without_a_bump(float frame)
    {
        using var ground = new RunnerGround();
        var ramp = ground.Solid(new(0, 0, 60), Vector3.One);
        ramp.Tag = "Ramp";
        // The slope rises 28 over 45 units, so its face is sqrt(28 x 28 + 45 x 45) = 53 long, the
        // box's depth. The centre is set down by half the height and forward by half the depth,
        // which puts the foot of the upper face at z 60 and its end at 105, level with the first
        // roof.
        ramp.Transform.LocalAngles = new(-float.RadiansToDegrees(MathF.Atan(28f / 45)), 0, 0);
        var box = ramp.Get<Engine.Physics.BoxCollider>()!;
        (box.Size, box.Center) = (new(20, 28, 53), new(0, -14, 26.5f));
        for (var i = 0; i < 3; i++) ground.Obstacle("train", 0, 105 + 45 * i, 17.4f, 28, 45);
        ground.RunTo(200, seconds: frame);
        // At 200 the runner is on the third tram, which ends at 240. An empty story means that
        // neither the ramp's edge nor the joints between the roofs counted as a landing or a hit.
        Assert.Equal((28, ""), (MathF.Round(ground.At.Y), ground.Story));
        Assert.IsType<RunningState>(ground.Motor.CurrentState);
        ground.RunTo(330, seconds: frame);
        Assert.Equal((0, "land"), (MathF.Round(ground.At.Y), ground.Story));
    }

    [Fact]
    public void The_same_keys_give_the_same_run_also_when_the_world_goes_back()
    {
        // Both runs get the same keys: one every 37 frames from frame 5 on, going round the Key
        // values 1 to 4. In the second the world goes back by 500 six times, at frames 60, 160 and
        // so on to 560.
        var runs = new[] { false, true }.Select(shifts =>
        {
            using var ground = new RunnerGround();
            var shifted = 0f;
            List<(Vector3 At, Type State)> way = [];
            for (var frame = 0; frame < 600; frame++)
            {
                if (frame % 37 == 5) ground.Press((Key)(1 + frame / 37 % 4));
                ground.Step();
                if (shifts && frame % 100 == 60)
                {
                    ground.Motor.WorldReposition(500);
                    shifted += 500;
                }
                // Adding the shifts back gives both runs the same measure, so their places can be
                // compared frame by frame.
                way.Add((ground.At + new Vector3(0, 0, shifted), ground.Motor.CurrentState!.GetType()));
            }
            return way;
        }).ToList();
        foreach (var (one, other) in runs[0].Zip(runs[1]))
        {
            Assert.Equal(one.State, other.State);
            // Shifted coordinates round differently as floats, hence a tolerance for the place but
            // none for the state.
            Assert.True(Vector3.Distance(one.At, other.At) < 0.01f, $"{one} {other}");
        }
    }

    [Fact]
    public void Running_leaves_no_garbage()
    {
        using var ground = new RunnerGround();
        // Running first gets one-time allocations, such as those of first use, out of the way
        // before counting.
        ground.RunTo(500);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 600; i++) ground.Step();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Asked for after the count, so that reading the story cannot add to it. An empty story
        // confirms that the 600 frames were plain running.
        Assert.Equal("", ground.Story);
    }
}
