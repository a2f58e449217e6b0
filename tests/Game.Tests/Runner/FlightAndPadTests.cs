/*
 * Drives a real motor on test ground through flights, forced jumps, painted doors, deaths and
 * movement abilities. A test builds a RunnerGround, places obstacles or track things, gives an
 * order to the motor and then steps frame by frame. Results are read from the position, the
 * motor's state and Story, the words for what happened in their order. Key scripts such as
 * "200:Up" name the z at which a key is pressed. RunnerGround is disposed at the end of each test.
 */
using MAVRO.Content;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Runner.Abilities;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Routes;

namespace MAVRO.Game.Tests.Runner;

public sealed class FlightAndPadTests
{
    [Fact]
    public void A_flight_climbs_through_everything_and_comes_down_where_it_said()
    {
        using var ground = new RunnerGround();
        ground.Obstacle("train", 0, 60, 17.4f, 28, 45);
        // The climb to 90 leads straight into the train at z 60, which is 28 high. Story must
        // still hold nothing but "land" at the end, so the train may not cost a stumble.
        ground.Motor.Fly(90, 3, 200, 0.7f, FlightMode.Jetpack);
        var landing = ground.Motor.LandingPoint;
        ground.RunTo(200);
        // Moving the world back by 100 has to carry the stored landing point along. Otherwise the
        // flight would come down 100 units late.
        ground.Motor.WorldReposition(100);
        Assert.Equal((90, landing - 100, true), (MathF.Round(ground.At.Y), ground.Motor.LandingPoint, ground.Motor.ColliderEnable));
        ground.Press(Key.Left);
        while (ground.Motor.IsFlying) ground.Step();
        // The runner may come down at most 4 units past the announced point, and not before it.
        Assert.InRange(ground.At.Z, landing - 100, landing - 96);
        ground.RunTo(800);
        Assert.Equal((-20, "land"), (MathF.Round(ground.At.X), ground.Story));
        Assert.IsType<RunningState>(ground.Motor.CurrentState);
    }

    /// <summary>Jumps that follow a drawn way: the highest point and where the fall begins, from z 100 on.</summary>
    public static TheoryData<string, Action<CharacterMotor>, float, float> Ways => new()
    {
        { "A pad at 120 that sends 30 high", m => m.ForceJumpTo(120, 0, 30, 150), 30, 195 },
        { "A curve with its top in the middle", m => m.ForceCustomJump(100, 0, new(KeyCurve.Parse("0:0 0.5:1 1:0", null), 200, 40, 300, 0.5f), false), 40, 400 },
    };

    /// <summary>
    /// The pad's fall begins at the top, half way along its 150 units: 120 + 75 = 195. The curve is
    /// followed to its end: 100 + 300 = 400. The loop stops at the first falling or running frame,
    /// so that frame's z is the start of the fall.
    /// </summary>
    [Theory, MemberData(nameof(Ways))]
    public void Pads_lead_the_same_way_each_time(string name, Action<CharacterMotor> jump, float top, float fall)
    {
        using var ground = new RunnerGround();
        ground.RunTo(100);
        jump(ground.Motor);
        var highest = 0f;
        while (ground.Motor.CurrentState is not FallingState and not RunningState)
        {
            ground.Step();
            highest = MathF.Max(highest, ground.At.Y);
        }
        Assert.True(MathF.Abs(highest - top) < 1.5f && MathF.Abs(ground.At.Z - fall) < 12, $"{name}: {highest} high, falls at {ground.At.Z}");
    }

    /// <summary>It leapt to where it would have been.</summary>
    [Fact]
    public void Who_is_held_up_in_a_jump_goes_on_from_there()
    {
        using var ground = new RunnerGround();
        ground.Obstacle("train", 0, 130, 17.4f, 28, 45);
        ground.RunTo(100);
        EventProvider.Pickups_PogoStick.DispatchEvent();
        ground.Motor.ForceCustomJump(100, 0, new(KeyCurve.Parse("0:0 0.4:1 1:0.05", null), 110, 110, 900, 0.45f, ClearsObstacles: true), false);
        for (var i = 0; i < 300; i++)
        {
            var z = ground.At.Z;
            ground.Step();
            // Being held up may cost distance but must not be made up at once. A runner put back
            // on the curve where it would have been by now shows as one step far above 3 units,
            // and one pushed back as a negative step.
            Assert.InRange(ground.At.Z - z, 0, 3);
        }
        Assert.True(ground.At.Z > 500);
    }

    /// <summary>Whoever went down in the very moment could not jump any more.</summary>
    [Fact]
    public void A_leap_that_never_left_the_ground_does_not_count()
    {
        using var ground = new RunnerGround();
        ground.Motor.ForceCustomJump(0, 0, new(KeyCurve.Parse("0:0 0.4:1 1:0.05", null), 110, 110, 900, 0.45f), incrementJumpCounter: true);
        // Down comes before the first frame, so the roll replaces the jump while still on the
        // ground, although the jump was counted. With a limit of one jump, a count left standing
        // would swallow the Up at 200.
        ground.Press(Key.Down);
        ground.RunTo(300, "200:Up");
        Assert.Equal("jump roll jump land", ground.Story);
    }

    [Fact]
    public void A_painted_door_leads_to_the_middle_of_its_lane()
    {
        using var ground = new RunnerGround();
        GameContent.Library.Get<SceneObject>("track/things/painted_door").Copy(position: new(0, 0, 200));
        // The swipe comes 10 units before the door, so the runner reaches it in the middle of a
        // lane change. Behind it X must be 0, the door's own lane, with no rest of the sideways
        // move.
        ground.RunTo(500, "190:Left");
        Assert.Equal(0, ground.At.X, 0.01f);
    }

    /// <summary>They flew on at full speed, and could be steered.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_dead_only_fall(bool inThrow)
    {
        using var ground = new RunnerGround();
        if (inThrow)
        {
            ground.Obstacle("pillar", 0, 200, 17.4f, 60, 10);
            ground.RunTo(100);
            // The throw rises 30 at most and the pillar is 60 high, so the runner hits it in the
            // air and the motor stops being active.
            ground.Motor.ForceJumpTo(110, 0, 30, 200);
            while (ground.Motor.IsActive) ground.Step();
        }
        else
        {
            GameContent.Library.Get<SceneObject>("track/things/pad").Copy(position: new(0, 0, 130));
            ground.RunTo(135, "90:Up");
            ground.Character.Stumble.Kill(new(DeathCauseType.Unknown, null, HorizontalImpactType.Unknown, VerticalImpactType.Unknown, null));
        }
        var z = ground.At.Z;
        for (var i = 0; i < 60; i++) ground.Step();
        Assert.IsType<DeathState>(ground.Motor.CurrentState);
        // In 60 frames the body must reach the ground and slide less than 20 units, so neither the
        // throw nor the pad may keep carrying it.
        Assert.True(ground.At.Y < 1 && ground.At.Z < z + 20, $"{ground.At}");
    }

    /// <summary>And no longer than its jump lasts does it save anybody: this one hung on a wall for ever.</summary>
    [Theory]
    [InlineData("pillar", 40, true, "jump land land")]
    [InlineData("train", 28, true, "jump land land")]
    [InlineData("pillar", 40, false, "jump land dead")]
    public void The_pogo_stick_comes_down_behind_what_is_in_its_way(string type, float top, bool clears, string expected)
    {
        using var ground = new RunnerGround();
        ground.Obstacle(type, 0, 880, 17.4f, top, 6);
        EventProvider.Pickups_PogoStick.DispatchEvent();
        ground.Motor.ForceCustomJump(0, 0, new(KeyCurve.Parse("0:0 0.4:1 1:0.05", null), 110, 110, 900, 0.45f, ClearsObstacles: clears), false);
        // The curve ends at 0.05 x 110 = 5.5 high after 900 units, so at 880 the runner is low
        // before an obstacle of 28 or 40. The limit of 1000 steps turns a runner stuck on the wall
        // into a failed comparison instead of an endless loop.
        for (var i = 0; i < 1000 && ground.At.Z < 1050; i++) ground.Step();
        Assert.Equal(expected, ground.Story);
    }

    [Fact]
    public void Abilities_count_while_somebody_uses_them()
    {
        using var ground = new RunnerGround();
        var abilities = ground.Motor.Abilities;
        var low = abilities.AddAbility(new MovementAbilityInstance(new(), new() { On = true, Value = 40 }, new(), new() { On = true, Value = 0.5f }, "moon"), process: true)!;
        var moon = abilities.AddAbility(new MovementAbilityInstance(new(), new(), new(), new() { On = true, Value = 0.25f }, "halfMoon"), process: true)!;
        var jumps = abilities.AddAbility(new JumpAbilityInstance(new() { On = true, Value = 2 }, new(), new() { On = true, Value = 2 }, new(), new(), "springs"), process: true)!;
        // Names are compared without regard to case: a second "moon" is not added, and the caller
        // gets the first one back.
        Assert.Same(low, abilities.AddAbility(new MovementAbilityInstance(new(), new(), new(), new(), "MOON"), process: true));
        // Abilities that were added but have no user yet change nothing, so these are the plain
        // values.
        Assert.Equal((-240, 16, 1, 200), (abilities.Gravity, abilities.JumpHeight, abilities.JumpLimit, abilities.MaxSpeed));

        foreach (var ability in (CharacterAbilityInstance[])[low, moon, jumps]) ability.RegisterUser(this);
        // The same user registers twice on purpose: the single UnregisterUser below must still end
        // the effect.
        low.RegisterUser(this);
        low.SetT(0.5f);
        // Gravity is -240 x (0.5 + 0.25) = -180, jump height 16 x 2 = 32. SetT(0.5) lets half of
        // the 40 through: 200 + 20 = 220.
        Assert.Equal((-180, 32, 2, 220), (abilities.Gravity, abilities.JumpHeight, abilities.JumpLimit, abilities.MaxSpeed)); // multipliers add up

        // The second Up comes in the air and makes a jump of its own because the limit is now 2.
        ground.RunTo(40, "10:Up 35:Up");
        ground.RunTo(400);
        Assert.Equal("jump jump land", ground.Story);

        foreach (var ability in (CharacterAbilityInstance[])[low, moon, jumps]) ability.UnregisterUser(this);
        Assert.Equal((-240, 1), (abilities.Gravity, abilities.JumpLimit));
    }
}
