namespace MAVRO.Runner.Motor;

/// <summary>How running feels. Units are those of the world, 20 to a lane; times are in seconds.</summary>
public sealed class CharacterMotorConfig : DataAsset
{
    public static CharacterMotorConfig Plain { get; } = new();

    /// <summary>Rolls end by time, not only with their clip.</summary>
    [Authored] private bool _endRollAutomatically;

    [Authored] public float Gravity { get; private set; } = -40;

    /// <summary>Keeps the feet on crests and over small holes.</summary>
    [Authored] public bool StickToGround { get; private set; } = true;
    [Authored] public float SkipHolesLookaheadDistance { get; private set; } = 4;

    /// <summary>At the start of a run.</summary>
    [Authored] public float InitialTargetSpeed { get; private set; } = 25;
    [Authored] public float FinalTargetSpeed { get; private set; } = 35;

    /// <summary>From the first speed to the last. 0: the speed stays.</summary>
    [Authored] public float TargetSpeedAccelerationDuration { get; private set; } = 60;

    /// <summary>For one lane at the first speed. It gets shorter as the speed rises.</summary>
    [Authored] public float LaneChangeDuration { get; private set; } = 0.5f;
    [Authored] public KeyCurve LaneChangeXCurve { get; private set; } = KeyCurve.Linear;

    /// <summary>Whoever changes lanes on roofs hops from one to the next.</summary>
    [Authored] public bool JumpOnGroundedLaneChanges { get; private set; } = true;

    /// <summary>A lane change can be taken back after this way ahead.</summary>
    [Authored] public float MinimumTravelBeforeAllowingLaneChange { get; private set; } = 5.625f;
    [Authored] public bool AllowLaneChangingTowardsBoundaries { get; private set; }

    [Authored] public float JumpHeight { get; private set; } = 3;
    [Authored] public float AirJumpHeight { get; private set; } = 3;

    /// <summary>A jump still counts so long after the edge.</summary>
    [Authored] public float GroundedTimeExtensionForForgivingJumps { get; private set; } = 0.5f;
    [Authored] public float JumpDiveVelocityY { get; private set; } = -50;
    [Authored] public float RollDuration { get; private set; } = 1.5f;
    public bool EndRollAutomatically => _endRollAutomatically;

    [Authored] public float ColliderHeight { get; private set; } = 1;

    /// <summary>A hit with its middle below this share of the body is one to the legs.</summary>
    [Authored] public float LowerImpactMaxHeight { get; private set; } = 0.33f;

    /// <summary>Above this share it is one to the head.</summary>
    [Authored] public float UpperImpactMinHeight { get; private set; } = 0.66f;

    /// <summary>What reaches no higher than this share of the body is stepped onto.</summary>
    [Authored] public float LowerImpactHeightRatioThreshold { get; private set; } = 0.8f;

    /// <summary>How far the corners of a side reach, at the first speed and at the last.</summary>
    [Authored] public float CornerImpactRegionDepthMin { get; private set; } = 8;
    [Authored] public float CornerImpactRegionDepthMax { get; private set; } = 15;

    /// <summary>How far the corners of a front reach.</summary>
    [Authored] public float CornerImpactRegionWidth { get; private set; } = 5.66f;
    [Authored] public float SurfaceMaxUpwardsSpeed { get; private set; } = 75;

    /// <summary>Nothing in the way is stepped onto.</summary>
    [Authored] public bool WallClimbEnabled { get; private set; }

    [Authored] public float SpeedBoostMaxSpeed { get; private set; } = 40;
    [Authored] public float SpeedBoostDeaccelerationDelay { get; private set; } = 1;
}
