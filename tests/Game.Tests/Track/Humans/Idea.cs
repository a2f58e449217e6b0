/*
 * Guesses how the runner will move, without touching the motor. Watch reads the motor into an
 * Idea, Press changes that Idea as a key would, and Advance moves it on by a short time. Watch
 * must come first, because it also stores the gravity, the leap and the length of a lane change
 * that the others calculate with. An Idea is a plain value, so a planner can copy it and try
 * another key from the same moment. The things must be sorted by their near end, since each search
 * through them stops at the first one too far ahead.
 */
using MAVRO.Engine.Input;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.World;

namespace MAVRO.Game.Tests.Track.Humans;

/// <summary>Where somebody thinks the runner is, or will be.</summary>
internal struct Idea
{
    public Vector3 At;
    public float Speed, Rise;
    public bool IsOnGround, IsOnRamp, HasJumped, IsLow, IsDiving, IsDead;

    /// <summary>Seconds since the ground, and since the roll began.</summary>
    public float Air, Roll;

    /// <summary>The lane change: how much of it is done, or below 0 when there is none.</summary>
    public float Change;
    /// <summary>
    /// In lanes, like Lane, but with fractions: after a bump into a side the way back starts
    /// between two lanes.
    /// </summary>
    public float FromLane;
    public int Lane;

    /// <summary>How long another stumble is the end.</summary>
    public float Unsteady;
    public int Stumbles;

    public readonly bool IsChangingLane => Change >= 0;
}

/// <summary>How a player thinks the runner moves: much simpler than the motor, and good enough to plan two seconds ahead.</summary>
internal sealed class Imagination(CharacterMotor motor, List<Thing> things)
{
    /// <summary>
    /// Up to HighestStep above the feet, a thing in the way can be stumbled onto; what is higher
    /// ends the run or throws the runner back to its lane.
    /// </summary>
    private const float Body = 10.4f, RolledBody = 5, Reach = 1.7f, HighestStep = 8.3f, StumbleSeconds = 5, RampSwing = 0.57f;

    private readonly CharacterMotorConfig _config = motor.Config;
    /// <summary>
    /// The way covered during one lane change at the lowest speed is _laneWay, so at twice that
    /// speed a change takes half the time.
    /// </summary>
    private float _gravity, _leap, _laneWay;

    /// <summary>How the runner is now, and what it can do at the moment.</summary>
    /// <param name="rolling">Seconds since the last dive or roll began.</param>
    /// <param name="unsteady">Seconds that a stumble still counts.</param>
    public Idea Watch(float rolling, float unsteady)
    {
        var abilities = motor.Abilities;
        (_gravity, _laneWay) = (abilities.Gravity, abilities.LaneChangeDuration * abilities.MinSpeed);
        _leap = JumpUtils.InitialJumpVelocity(abilities.JumpHeight, _gravity);
        var idea = new Idea
        {
            At = motor.WorldPlacerPosition,
            Speed = motor.CurrentState is DeterministicJumpingState or FallingState ? motor.Velocity.Z : motor.ForwardSpeedTarget,
            Rise = motor.Velocity.Y,
            IsOnGround = motor.Grounded,
            HasJumped = motor.JumpCount > 0,
            IsLow = motor.CurrentState is RollingState,
            IsDiving = motor.CurrentState is DivingState,
            Roll = rolling,
            Unsteady = unsteady,
            Change = -1,
            Lane = WorldConstants.GetLanePosition(motor.WorldPlacerPosition.X),
        };
        if (!motor.IsChangingLane) return idea;
        var (at, way) = (idea.At.X / WorldConstants.CellWidth, MathF.Sign(motor.Velocity.X));
        // Works out the lanes from the place and the direction: at 0.4 and moving right, the
        // change leads from 0 to 1.
        idea.Lane = Math.Clamp((int)(way > 0 ? MathF.Ceiling(at) : MathF.Floor(at)), -1, 1);
        idea.FromLane = idea.Lane - way;
        // The curve gives the place for a progress, not the other way round, so the progress is
        // found by trying steps of 0.05.
        for (idea.Change = 0; idea.Change < 1 && _config.LaneChangeXCurve.At(idea.Change) < MathF.Abs(at - idea.FromLane);) idea.Change += 0.05f;
        return idea;
    }

    /// <summary>
    /// Keeps keys without effect, and swipes over the edge, out of the search. Press can still get
    /// them, from a late gesture or a slip that no longer fits.
    /// </summary>
    public static bool MakesSense(in Idea idea, Key key) => key switch
    {
        Key.Left => !idea.IsChangingLane && idea.Lane > -1,
        Key.Right => !idea.IsChangingLane && idea.Lane < 1,
        Key.Up => !idea.HasJumped && (idea.IsOnGround || idea.Air < 0.15f),
        _ => !idea.IsLow && !idea.IsDiving,
    };

    public void Press(ref Idea idea, Key key)
    {
        switch (key)
        {
            case Key.Left or Key.Right when !idea.IsChangingLane:
                var lane = idea.Lane + (key == Key.Left ? -1 : 1);
                if (lane is < -1 or > 1)
                {
                    Stumble(ref idea);
                    return;
                }
                // The rise is chosen so that the arc is back at its height when the change is
                // done: with a gravity of -120 and 0.2 s for the change it is 12.
                if (idea.IsOnGround && idea.At.Y > 9) (idea.IsOnGround, idea.Rise) = (false, -_gravity / 2 * _laneWay / idea.Speed); // from roof to roof
                idea.FromLane = idea.Lane;
                idea.Lane = lane;
                idea.Change = 0;
                idea.IsLow = false;
                break;
            case Key.Up when !idea.HasJumped && (idea.IsOnGround || idea.Air < 0.15f):
                idea.IsOnGround = false;
                idea.HasJumped = true;
                idea.Rise = _leap;
                idea.IsLow = false;
                break;
            case Key.Down when idea.IsOnGround:
                if (!idea.IsLow) (idea.IsLow, idea.Roll) = (true, 0);
                break;
            // Reached in the air alone, as the case above takes each Down on the ground, even one
            // that does nothing because the roll is still on.
            case Key.Down when !idea.IsDiving:
                (idea.IsDiving, idea.Rise, idea.Roll) = (true, motor.Abilities.DiveSpeed, 0);
                break;
        }
    }

    public void Advance(ref Idea idea, float seconds)
    {
        if (idea.IsDead) return;
        var before = idea.At;
        idea.At.Z += idea.Speed * seconds;
        idea.Unsteady -= seconds;
        if (idea.IsChangingLane)
        {
            idea.Change += seconds * idea.Speed / _laneWay;
            idea.At.X = float.Lerp(idea.FromLane, idea.Lane, _config.LaneChangeXCurve.At(MathF.Min(idea.Change, 1))) * WorldConstants.CellWidth;
            if (idea.Change >= 1) idea.Change = -1;
        }
        if (idea.IsLow || idea.IsDiving) idea.Roll += seconds;
        if (idea.IsLow && idea.Roll > _config.RollDuration) idea.IsLow = false;
        // The order matters: a pad lifts the feet off the ground before the fall is worked out,
        // and the feet must stand on a low step or a ramp before Bump asks what is in their way.
        StepOnPad(ref idea);
        RiseAndFall(ref idea, seconds);
        Bump(ref idea, before);
    }

    private void StepOnPad(ref Idea idea)
    {
        foreach (var thing in things)
        {
            if (thing.Min.Z + WorldConstants.HalfCellDepth > idea.At.Z) break;
            if (thing.Pad is not { } pad || idea.At.Z > thing.Max.Z || !thing.IsInWay(idea.At.X, Reach)) continue;
            if (idea.At.Y < thing.Min.Y - 1 || idea.At.Y > thing.Max.Y) continue;
            var rise = JumpUtils.InitialJumpVelocity(pad.Height, _gravity);
            // Without this, each step above the pad would throw the runner anew.
            if (idea.Rise > rise / 2 && !idea.IsOnGround) continue; // it has thrown already
            idea.IsOnGround = false;
            idea.IsOnRamp = false;
            idea.HasJumped = true;
            idea.IsLow = false;
            idea.IsDiving = false;
            (idea.Rise, idea.Speed, idea.Air) = (rise, pad.Speed, 0);
        }
    }

    private void RiseAndFall(ref Idea idea, float seconds)
    {
        var ground = GroundBelow(idea.At, idea.IsOnRamp, out var isRamp);
        if (idea.IsOnGround)
        {
            // Feet stay on ground that drops by less than 6: from 8 down to 3 they follow, from 8
            // down to 1 they fall.
            if (ground > idea.At.Y - 6)
            {
                (idea.At.Y, idea.IsOnRamp) = (ground, isRamp);
                return;
            }
            var hops = idea.IsOnRamp && idea.IsChangingLane; // off a ramp to the side
            (idea.IsOnGround, idea.Air) = (false, 0);
            idea.Rise = hops ? MathF.Min(_config.SurfaceMaxUpwardsSpeed, RampSwing * idea.Speed) : 0;
            return;
        }
        idea.Air += seconds;
        idea.Rise += _gravity * seconds;
        idea.At.Y += idea.Rise * seconds;
        // While rising nothing is landed on, or a jump would end in the step that starts it.
        if (idea.Rise >= 0 || idea.At.Y > ground) return;
        idea.At.Y = ground;
        idea.IsOnGround = true;
        idea.HasJumped = false;
        idea.Air = 0;
        // Ends the speed that a pad gave. A dive goes over into a roll here, and Roll runs on from
        // the start of the dive.
        idea.Speed = motor.ForwardSpeedTarget;
        (idea.IsLow, idea.IsDiving) = (idea.IsDiving, false);
    }

    /// <summary>The highest thing that feet at this place could stand on.</summary>
    private float GroundBelow(Vector3 feet, bool wasOnRamp, out bool isRamp)
    {
        // With nothing below, the street itself is the ground, at height 0.
        var highest = 0f;
        isRamp = false;
        foreach (var thing in things)
        {
            if (thing.Min.Z > feet.Z + 1) break;
            if (thing.Pad != null || thing.Max.Z < feet.Z - 1 || !thing.IsInWay(feet.X, 1)) continue;
            var top = thing.Top(feet.Z);
            // How far feet may step up: from 18, a roof at 22 is reached when coming off a ramp,
            // which allows 5, but not otherwise, where 1.5 is the limit.
            if (top <= feet.Y + (thing.IsRamp ? 9 : wasOnRamp ? 5 : 1.5f) && top > highest) (highest, isRamp) = (top, thing.IsRamp);
        }
        return highest;
    }

    private static void Bump(ref Idea idea, List<Thing> things, Vector3 before)
    {
        // A bar whose lower edge is 7 above the feet hits a standing runner, 10.4 high, and passes
        // over a rolling one, 5 high.
        var head = idea.At.Y + (idea.IsLow ? RolledBody : Body);
        foreach (var thing in things)
        {
            if (thing.Min.Z > idea.At.Z + Reach) break;
            // After a long step the place before it counts too, so that nothing thin is leapt
            // over: from 100 to 106, a thing from 102 to 103 is still met.
            if (thing.Pad != null || thing.Max.Z < MathF.Min(idea.At.Z - Reach, before.Z + Reach) || !thing.IsInWay(idea.At.X, Reach)) continue;
            var top = thing.Top(idea.At.Z);
            if (top < idea.At.Y + 2 || thing.Min.Y > head || thing.IsRamp && top < idea.At.Y + 9) continue;
            if (!thing.IsRamp && top - idea.At.Y <= HighestStep && !idea.IsLow && thing.Min.Y <= idea.At.Y + 0.5f)
            {
                Stumble(ref idea);
                (idea.At.Y, idea.IsOnGround, idea.HasJumped) = (top, true, false);
            }
            else if (idea.IsChangingLane && !thing.IsInWay(before.X, Reach))
            {
                Stumble(ref idea); // the side of it: back again
                idea.At.X = before.X;
                // A change from lane 0 that is stopped at 0.4 becomes a new one, from 0.4 back to
                // 0.
                idea.Lane = (int)MathF.Round(idea.FromLane);
                idea.FromLane = before.X / WorldConstants.CellWidth;
                idea.Change = 0;
            }
            else idea.IsDead = true;
            return;
        }
    }

    private void Bump(ref Idea idea, Vector3 before) => Bump(ref idea, things, before);

    private static void Stumble(ref Idea idea)
    {
        idea.Stumbles++;
        // Has to be asked before the time is set again, or the first stumble would already be the
        // end.
        idea.IsDead |= idea.Unsteady > 0;
        idea.Unsteady = StumbleSeconds;
    }
}
