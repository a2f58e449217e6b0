/*
 * Sends a runner down a randomly built street for 20,000 frames per run and checks after every
 * frame that position and state still make sense. Each frame builds the street ahead, lets at most
 * one event happen, steps the runner by a random time and then compares. The run number seeds the
 * one Random that all choices are drawn from, so a failing run can be repeated. Changing the
 * number or order of draws changes every run. A dead runner is revived after 60 frames, and the
 * test goes on.
 */
using MAVRO.Content;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Blocks;
using MAVRO.Track.Routes;

namespace MAVRO.Game.Tests.Runner;

/// <summary>Everything that can happen to a runner, at any moment and on uneven frames. Each number is another run.</summary>
public sealed class MishapTests : IDisposable
{
    private static readonly string[] _things = ["pad", "painted_door", "hurdle", "crates", "gate", "tram", "ramp", "pillar", "bush"];
    private static readonly Key[] _keys = [Key.Up, Key.Down, Key.Left, Key.Right];
    /// <summary>
    /// Drawn with equal chance, so 1/60 comes up four times in seven. The zero checks that a frame
    /// without time does no harm.
    /// </summary>
    private static readonly float[] _frames = [0, 1 / 240f, 1 / 30f, 1 / 60f, 1 / 60f, 1 / 60f, 1 / 60f];

    private readonly RunnerGround _ground = new();
    private readonly List<SceneObject> _street = [];
    /// <summary>
    /// _built is the z at which the next thing goes, and _calm the seconds of unbroken running on
    /// the ground.
    /// </summary>
    private float _built = 200, _calm;

    private CharacterMotor Motor => _ground.Motor;
    private bool IsAlive => _ground.Character.Stumble.IsAlive;

    public void Dispose() => _ground.Dispose();

    [Theory, Trait("Length", "Long")]
    [InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6), InlineData(7), InlineData(8), InlineData(9), InlineData(10)]
    public void Whatever_happens_the_runner_stays_in_order(int run)
    {
        var chance = new Random(run);
        var (gravity, height) = (Motor.Abilities.Gravity, Motor.Abilities.ColliderHeight);
        for (var (frame, deadSince) = (0, 0); frame < 20_000; frame++)
        {
            Build(chance);
            Happen(chance);
            var (before, seconds) = (_ground.At.Z, _frames[chance.Next(_frames.Length)]);
            _ground.Step(seconds);

            var at = _ground.At;
            var story = $"frame {frame}, {Motor.CurrentState}, {at}, {Motor.Velocity}: {string.Join(' ', _ground.Log.TakeLast(9))}";
            // The outer lanes lie at 20, so 30 leaves room to swing out. Forward, the bound grows
            // with the frame: at 1/60 it is 1000 / 60 + 1, about 17.7 units, which catches sudden
            // leaps.
            Assert.True(at.Y > -1 && MathF.Abs(at.X) < 30 && at.Z > before - 3 && at.Z < before + 1000 * seconds + 1, story);
            // The type test binds tighter than the inequality: exactly one of "alive" and "in
            // DeathState" must hold.
            Assert.True(IsAlive != Motor.CurrentState is DeathState, story);
            _calm = IsAlive && Motor is { CurrentState: RunningState, Grounded: true } ? _calm + seconds : 0;
            if (_calm > 0.5f)
            {
                // After half a second of calm nothing of a jump, flight or roll may be left over.
                // The values are not checked sooner because they may still be settling.
                Assert.True(Motor is { JumpCount: 0, JumpDisallowed: false, DisableBoundaryImpact: false, ColliderEnable: true }, story);
                Assert.True(Motor.Abilities.Gravity == gravity && Motor.Abilities.ColliderHeight == height, story);
                // Measures the distance to the nearest lane: X 19.3 rounds to lane 20 and is 0.7
                // off, which passes.
                Assert.True(Motor.IsChangingLane || MathF.Abs(at.X - MathF.Round(at.X / 20) * 20) < 1, story);
            }
            if (IsAlive) continue;
            deadSince++;
            if (deadSince < 60) continue;
            deadSince = 0;
            Revive();
        }
    }

    private void Build(Random chance)
    {
        while (_built < _ground.At.Z + 900)
        {
            var thing = _things[chance.Next(_things.Length)];
            // The upper bound of Next is exclusive, so the lanes are -20, 0 and 20.
            _street.Add(GameContent.Library.Get<SceneObject>("track/things/" + thing).Copy(position: new(chance.Next(-1, 2) * 20, 0, _built)));
            foreach (var block in _street[^1].GetAllBelow<Block>()) block.Initialize(null);
            // Things stand 60 to 139 units apart, with 120 more behind a painted door.
            _built += chance.Next(60, 140) + (thing == "painted_door" ? 120 : 0);
        }
        Clear(thing => thing < _ground.At.Z - 400);
    }

    private void Happen(Random chance)
    {
        // Of 1000 values, 0 to 59 press a key, 60 and 61 start a flight, 62 and 63 a pogo leap, 64
        // kills, and 65 and 66 move the world back. When the runner is not free, 60 to 63 fall
        // through to the kill as well. From 67 on nothing happens.
        var (what, at, isFree) = (chance.Next(1000), Motor.WorldPlacerPosition, IsAlive && !Motor.IsFlying && Motor.CurrentState is not TeleportingState);
        if (what < 60) _ground.Press(_keys[what % 4]);
        else if (what < 62 && isFree) Motor.Fly(90, 2, Motor.ForwardSpeedTarget * 2, 0.7f, FlightMode.Jetpack);
        else if (what < 64 && isFree)
        {
            EventProvider.Pickups_PogoStick.DispatchEvent();
            // The height is reduced by where the runner is, so the top is at 110 from anywhere:
            // from a roof at 28 the leap is 82.
            var leap = new CustomJumpSettings(KeyCurve.Parse("0:0 0.4:1 1:0.05", null), Motor.ForwardSpeedTarget, 110 - at.Y, 900, 0.45f);
            Motor.ForceCustomJump(at.Z, at.Y, leap with { DisallowJump = true, EnableFastDive = true, ClearsObstacles = true }, true);
        }
        else if (what < 65) _ground.Character.Stumble.Kill(new(DeathCauseType.Unknown, null, HorizontalImpactType.Unknown, VerticalImpactType.Unknown, null));
        else if (what < 67 && at.Z > 1000)
        {
            // Runner, things, stage parts and _built must all move by the same 900. If _built
            // stayed behind, nothing would be built for the next 900 units.
            Motor.WorldReposition(900);
            foreach (var thing in _street) thing.Transform.Position -= new Vector3(0, 0, 900);
            _ground.Stage.ShiftParts(new(0, 0, -900));
            _built -= 900;
        }
    }

    private void Revive()
    {
        // Whatever stands within 250 units, before or behind, goes first, so that the runner does
        // not wake up inside it. Passing the elapsed time on keeps the run from starting over at
        // zero.
        Clear(thing => MathF.Abs(thing - _ground.At.Z) < 250);
        _ground.Character.Stumble.Revive();
        Motor.StartMotor(Motor.ElapsedRunTime);
        Motor.MoveToNearestLane();
    }

    private void Clear(Predicate<float> isThere)
    {
        foreach (var thing in _street.FindAll(thing => isThere(thing.Transform.Position.Z))) thing.Destroy();
        // Drops whatever is no longer alive, which includes things that went by another way than
        // this method.
        _street.RemoveAll(thing => !thing.IsAlive());
    }
}
