using MAVRO.Engine.Input;
using MAVRO.Runner.Motor.States;

namespace MAVRO.Game.Tests.Runner;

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
        { "A bush too high to step onto: soft, but it holds the runner", g => g.Obstacle("bush", 0, 60, 16, 14, 2), "", "stumble stumble dead" },
        { "A tram, changed lane", g => g.Obstacle("train", 0, 60, 17.4f, 28, 45), "15:Right", "" },
        { "A tram in the next lane, run into from the side", g => g.Obstacle("train", 20, 40, 17.4f, 28, 90), "60:Right", "stumble" },
        { "A tram's corner while changing", g => g.Obstacle("train", 0, 60, 17.4f, 28, 45), "48:Right", "stumble" },
        { "The edge of the track: two lanes right", _ => { }, "10:Right 60:Right", "stumble" },
        { "Two hits soon after each other", g => { g.Obstacle("dumpster", 0, 60, 16, 7.5f, 6); g.Obstacle("dumpster", 0, 100, 16, 7.5f, 6); }, "", "stumble land stumble dead" },
        { "Down in the air is a dive, and a roll on landing", _ => { }, "20:Up 50:Down", "jump dive land roll" },
        { "A swipe in the air waits for the ground", _ => { }, "20:Up 75:Up", "jump land jump" },
    };

    [Theory, MemberData(nameof(Approaches))]
    public void Each_obstacle_asks_for_its_own_answer(string name, Action<RunnerGround> build, string keys, string expected)
    {
        using var ground = new RunnerGround();
        build(ground);
        ground.RunTo(140, keys);
        Assert.True(expected == ground.Story, $"{name}: {ground.Story}, at {ground.At} {ground.Motor.CurrentState}\n{ground.Motor.Collision.ImpactFrame}");
    }

    /// <summary>How far before an obstacle a gesture may come: from the latest to the earliest that costs nothing, at the first speed and at the last.</summary>
    [Theory]
    [InlineData(0, "Up", 20, 65)]
    [InlineData(180, "Up", 30, 115)]
    [InlineData(0, "Down", 5, 75)]
    [InlineData(180, "Down", 5, 135)]
    public void An_obstacle_forgives_much(int runTime, string key, int latest, int earliest)
    {
        foreach (var (before, isFree) in new[] { (latest - 10, false), (latest, true), (earliest, true), (earliest + 15, false) })
        {
            using var ground = new RunnerGround(runTime);
            if (key == "Up") ground.Obstacle("blocker", 0, 250, 17.4f, 9.5f, 2.4f);
            else ground.Obstacle("gate", 0, 250, 17.4f, 17.8f, 1.4f, under: 7.6f);
            ground.RunTo(320, $"{250 - before}:{key}");
            Assert.True(isFree != (ground.Story.Contains("dead") || ground.Story.Contains("stumble")), $"{before} before: {ground.Story}");
        }
    }

    [Fact]
    public void Jump_lane_and_speed_have_their_measures()
    {
        using var ground = new RunnerGround();
        var (highest, start) = (0f, ground.At.Z);
        ground.Press(Key.Up);
        do
        {
            ground.Step();
            highest = MathF.Max(highest, ground.At.Y);
        }
        while (ground.Story != "jump land");
        Assert.InRange(highest, 15, 16.1f);
        Assert.InRange(ground.At.Z - start, 75, 85);

        ground.Press(Key.Left);
        start = ground.At.Z;
        do ground.Step(); while (ground.Motor.IsChangingLane);
        Assert.Equal(-20, ground.At.X, 0.01f);
        Assert.InRange(ground.At.Z - start, 28, 38);

        ground.Motor.AdjustSpeedTarget(0.5f);
        ground.Step();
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
        ramp.Transform.LocalAngles = new(-float.RadiansToDegrees(MathF.Atan(28f / 45)), 0, 0);
        var box = ramp.Get<Engine.Physics.BoxCollider>()!;
        (box.Size, box.Center) = (new(20, 28, 53), new(0, -14, 26.5f));
        for (var i = 0; i < 3; i++) ground.Obstacle("train", 0, 105 + 45 * i, 17.4f, 28, 45);
        ground.RunTo(200, seconds: frame);
        Assert.Equal((28, ""), (MathF.Round(ground.At.Y), ground.Story));
        Assert.IsType<RunningState>(ground.Motor.CurrentState);
        ground.RunTo(330, seconds: frame);
        Assert.Equal((0, "land"), (MathF.Round(ground.At.Y), ground.Story));
    }

    [Fact]
    public void The_same_keys_give_the_same_run_also_when_the_world_goes_back()
    {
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
                way.Add((ground.At + new Vector3(0, 0, shifted), ground.Motor.CurrentState!.GetType()));
            }
            return way;
        }).ToList();
        foreach (var (one, other) in runs[0].Zip(runs[1]))
        {
            Assert.Equal(one.State, other.State);
            Assert.True(Vector3.Distance(one.At, other.At) < 0.01f, $"{one} {other}");
        }
    }

    [Fact]
    public void Running_leaves_no_garbage()
    {
        using var ground = new RunnerGround();
        ground.RunTo(500);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 600; i++) ground.Step();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal("", ground.Story);
    }
}
