/*
 * Keeps the motor's vertical speed and its record of the ground in step with what lies below the
 * body. ApplyGravity adds the fall, StickToGround presses the runner to a surface found by ray and
 * then updates the record, and CheckFalling uses the result to switch state. The impact frame and
 * the run state are shared with the rest of the motor.
 */
using MAVRO.Base.Geometry;
using MAVRO.Engine.Physics;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.Blocks;
using MAVRO.Track.Entities;
using MAVRO.Track.World;

namespace MAVRO.Runner.Motor;

public sealed partial class CharacterMotor
{
    /// <summary>
    /// A jump shortly after leaving an edge can still count as one from the ground.
    /// </summary>
    public bool IsInForgivingJumpTimebox => _runStateInfo.TimeSinceGroundedLast < _config.GroundedTimeExtensionForForgivingJumps;

    /// <summary>Who stands and hasn't jumped gathers no speed downwards.</summary>
    public void ApplyGravity()
    {
        if (!(_impactFrameState.Bottom && JumpCount < 1)) Velocity.Y += _abilities.Gravity * Delta;
    }

    public void StickToGround()
    {
        // A lane change that began off a ramp isn't pulled down, and in that case the grounded
        // record isn't updated here either.
        if (_laneStateInfo.IsChangingLane && !_laneStateInfo.StartedOnRamp || !_config.StickToGround) return;
        var reach = 0.5f + _controller.Height / 2;
        var (center, ground) = (WorldBodyCenterPosition, Layers.Environment.Mask | Layers.Ground.Mask);
        var ahead = center + new Vector3(0, 0, _config.SkipHolesLookaheadDistance);
        // The second ray is cast only if the first finds nothing, and carries the runner over
        // short holes. At height 2 the first reaches 3 down, the second 1.5.
        if (RayCastHelper.Raycast(center, -Vector3.UnitY, 2 * reach, ground) || RayCastHelper.Raycast(ahead, -Vector3.UnitY, reach, ground))
        {
            var below = RayCastHelper.LastResult[0];
            // Downhill, with normal (0, 0.8, 0.6) and velocity (0, 0, 10), the dot product is 6
            // and Y becomes -4.8, which follows the slope. On flat or rising ground the minimal
            // downward speed keeps contact.
            Velocity.Y = MathF.Min(-MinimalVerticalSpeed, Velocity.Y - Vector3.Dot(Velocity, below.Normal) * below.Normal.Y);
            _runStateInfo.Grounded = true;
            if (!_impactFrameState.Bottom) // downhill the feet lose touch for a frame at a time
                _impactFrameState.BottomBlock = below.Collider.SceneObject.Get<BlockCollider>()?.Block;
        }
        UpdateGroundedInfo();
    }

    public void UpdateGroundedInfo()
    {
        ref var run = ref _runStateInfo;
        if (!run.Grounded)
        {
            run.TimeSinceGroundedLast += Delta;
            return;
        }
        run.TimeSinceGroundedLast = 0;
        run.GroundedDistance += MathF.Abs(Velocity.Z) * Delta;
        run.LastGroundedY = WorldPlacerPosition.Y;
    }

    /// <summary>Switches to falling when there is nothing below.</summary>
    public bool CheckFalling()
    {
        if (Grounded || Velocity.Y >= 0) return false;
        SwitchState<FallingState>();
        return true;
    }

    /// <summary>Takes away what leads into a surface. The speed ahead stays: states decide on it.</summary>
    public void AdjustVelocityToSurface(Vector3 surfaceNormal)
    {
        var into = surfaceNormal * Vector3.Dot(Velocity, surfaceNormal);
        Velocity.X -= into.X;
        // On a steep rise the correction turns speed ahead into speed upwards; the cap keeps the
        // runner from being flung off.
        Velocity.Y = MathF.Min(Velocity.Y - into.Y, _config.SurfaceMaxUpwardsSpeed);
    }

    public SurfaceKind GetSurfaceKind()
    {
        if (!RayCastHelper.Raycast(WorldBodyCenterPosition, -Vector3.UnitY, _controller.Height, _surfaceLayerMask, TriggerRule.Ignore)) return SurfaceKind.Default;
        var below = RayCastHelper.LastResult[0].Collider.SceneObject;
        // An entity on the object itself goes before one named by a child collider. With neither,
        // the surface is the default one.
        var type = below.Get<VantorEntity>() is { } entity ? entity.EntityType : below.Get<EntityChildCollider>()?.EntityType;
        if (type == null) return SurfaceKind.Default;
        var isTrainTop = type == _entityTypes.Train || type == _entityTypes.MovingTrain || type == _entityTypes.Platform || type == _entityTypes.Ramp;
        return isTrainTop ? SurfaceKind.TrainTop : SurfaceKind.Default;
    }
}
