using MAVRO.Track.Entities;
using MAVRO.Track.Routes;

namespace MAVRO.Runner.Motor;

/// <summary>What the feet are on, as far as it changes their sound.</summary>
public enum SurfaceKind { None, Default, TrainTop }

/// <summary>How far a run has come.</summary>
public struct RunStateInfo
{
    public bool Grounded;

    /// <summary>The way ahead since the last landing.</summary>
    public float GroundedDistance;
    public float TimeSinceGroundedLast;

    /// <summary>Where the feet last stood, or will soon on a ramp.</summary>
    public float LastGroundedY;
    public bool StopRunningWhenGroundedNext;

    /// <summary>Not after a frontal hit: the next jump only gives it back.</summary>
    public bool CanAccelerateForward;

    /// <summary>There is a ramp below or ahead.</summary>
    public bool TouchingRamp;
    public float ForwardSpeedTarget;

    /// <summary>Jumps since the last landing.</summary>
    public int JumpCount;
    public float SpeedBoostTimer;

    /// <summary>What the speed follows.</summary>
    public float ElapsedRunTime;
    public FlightMode LastFlightMode;

    /// <summary>Where the present flight ends, in the world. 0 without one.</summary>
    public float LandingPoint;
    public bool DisallowJump;
}

/// <summary>How far a lane change has come.</summary>
public struct LaneStateInfo
{
    public bool IsChangingLane;
    public float LaneChangeElapsedTime;
    public float LaneChangeDuration;

    /// <summary>From the block underfoot. 0 forbids lane changes.</summary>
    public float LaneChangeSpeedModifier;
    public float RunDistanceWhileLaneChanging;
    public int TargetLane;

    /// <summary>In lanes: between two of them when a change was taken back.</summary>
    public float SourceLanePosition;

    /// <summary>Each thing is reported once for each lane change.</summary>
    public IEntityProvider? EntityHitThisMove;
    public bool StartedOnRamp;
    public bool HadBoundaryImpact;

    public readonly bool IsChangingRight => IsChangingLane && SourceLanePosition < TargetLane;
    public readonly bool IsChangingLeft => IsChangingLane && SourceLanePosition > TargetLane;
}
