/*
 * Moves the character along a height curve over a set distance at a constant speed, with gravity
 * only after the curve has ended. SetupJump stores the start and the settings; each
 * OnBeforeMovement then turns the elapsed time into a point on the line and lets HeadFor aim the
 * velocity at it. A hit on a ceiling lowers the cap on the height, and solids ahead can raise the
 * way down. After the move a frontal hit comes first, then the event for the fall, and only past
 * the end of the line a landing.
 */
using MAVRO.Base.Clocks;
using MAVRO.Engine.Physics;
using MAVRO.Events;
using MAVRO.Runner.Input;
using MAVRO.Track.World;

namespace MAVRO.Runner.Motor.States;

/// <summary>A jump along a drawn line, like that of the pogo stick.</summary>
public class CustomJumpingState : PlacedState
{
    /// <summary>
    /// LookAhead is in seconds and is multiplied by the speed. ClimbSpeed is in units per second: a
    /// frame of 0.02 s can be lifted by 5 at most.
    /// </summary>
    private const float LookAhead = 0.3f, Clearance = 1, ClimbSpeed = 250;
    private readonly List<Collider> _ahead = new(32);

    private CustomJumpSettings _settings;
    private float _jumpTime, _totalJumpTime, _startY, _startZ, _cappedY;
    private bool _isFalling;

    /// <summary>The share of the line that is behind it.</summary>
    public float JumpT { get; set; }

    /// <summary>
    /// Uses Motor, so the state must have been entered first.
    /// </summary>
    public void SetupJump(float startZ, float startY, CustomJumpSettings settings)
    {
        _settings = settings;
        _startZ = startZ;
        _startY = startY;
        // The full height, so it holds nothing back while the curve stays within 1.
        _cappedY = startY + settings.Height;
        (_jumpTime, _totalJumpTime, _isFalling) = (0, settings.Distance / settings.Speed, false);
        Motor.JumpDisallowed = settings.DisallowJump;
        if (settings.EnableFastDive) Motor.SetFastDive(true);
    }

    public override void Renew() => JumpT = 0;

    public override void OnExit(MotorState nextState)
    {
        base.OnExit(nextState);
        Motor.JumpDisallowed = false;
    }

    public override void OnBeforeMovement()
    {
        var dt = VantorTime.deltaTime;
        // HeadFor divides by dt.
        if (dt <= 0) return;
        _jumpTime += dt;
        JumpT = _jumpTime / _totalJumpTime;
        Motor.ApplyLaneChangeVelocity();
        if (JumpT >= 1) Motor.ApplyGravity();
        else
        {
            var y = MathF.Min(_cappedY, _startY + _settings.HeightCurve.At(JumpT) * _settings.Height);
            // At height 10, with a top of 20 ahead and a frame of 0.02 s, the goal is the lesser
            // of 21 and 15, so 15, unless the curve is higher. Without the limit it would jump to
            // 21 in one frame.
            if (_settings.ClearsObstacles && JumpT > _settings.ApexTime)
                y = MathF.Max(y, MathF.Min(HighestAhead() + Clearance, Motor.WorldPlacerPosition.Y + ClimbSpeed * dt));
            HeadFor(y, _startZ + _jumpTime * _settings.Speed, _settings.Speed, dt);
        }
    }

    public override void OnCollision(in ImpactFrameState impactFrame)
    {
        base.OnCollision(impactFrame);
        foreach (var hit in Motor.Collision.Hits)
        {
            if (!IsCeiling(hit.Normal)) continue;
            _cappedY = Motor.WorldPlacerPosition.Y; // no higher than here for the rest of the line
            return;
        }
    }

    public override void OnAfterMovement(in ImpactFrameState impactState)
    {
        if (Motor.CheckFrontalImpact(impactState)) return;
        // The flag lets the event out once for each setup.
        if (!_isFalling && JumpT >= _settings.ApexTime)
        {
            _isFalling = true;
            EventProvider.Motor_FallStarted.DispatchEvent();
        }
        // Touching ground before the end of the line doesn't end the jump.
        if (JumpT < 1 || Motor.CheckFalling()) return;
        if (impactState.Bottom) Motor.SwitchState<RunningState>();
    }

    /// <summary>
    /// Answering true uses the double tap up, so it has no effect and doesn't wait for the landing.
    /// </summary>
    public override bool ProcessInput(GestureInputType input) =>
        input == GestureInputType.DoubleTap && _settings.DisableDoubleTapDuringJump || base.ProcessInput(input);

    public override void OnWorldRepositioned(float amount) => _startZ -= amount;

    /// <summary>The top of what the jump would come down on or against.</summary>
    private float HighestAhead()
    {
        var (at, half, highest) = (Motor.WorldPlacerPosition, _settings.Speed * LookAhead / 2, 0f);
        // At speed 100 the box reaches from the character to 30 ahead, and in height from -1 to 1
        // above the feet. With nothing solid in it the result is 0.
        var (center, halfSize) = (new Vector3(at.X, at.Y / 2, at.Z + half), new Vector3(WorldConstants.CellWidth / 4, at.Y / 2 + 1, half));
        Stage.Current.Part<CollisionWorld>().OverlapBox(center, halfSize, Layers.Environment.Mask, _ahead);
        foreach (var solid in _ahead)
            if (!solid.IsTrigger) highest = MathF.Max(highest, solid.Max.Y);
        return highest;
    }
}
