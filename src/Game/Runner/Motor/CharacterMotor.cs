using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Base.Geometry;
using MAVRO.Engine.Physics;
using MAVRO.Events;
using MAVRO.Missions.Tutorial;
using MAVRO.Runner.Abilities;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.Blocks;
using MAVRO.Track.Entities;
using MAVRO.Track.Routes;
using MAVRO.Track.World;

namespace MAVRO.Runner.Motor;

/// <summary>
/// Moves the character along the track, one <see cref="UpdateMovement"/> a frame. What it does in a situation is decided by its state;
/// the motor holds what the states share.
/// </summary>
public sealed partial class CharacterMotor : Component
{
    /// <summary>Slower than this is resting.</summary>
    private const float MinimalVerticalSpeed = 0.01f;
    private const float KRampRayDistance = 50;

    [Authored] private CharacterMotorConfig _config;
    [Authored] private CharacterMotorAbilities _abilities;
    [Authored] private CharacterCollision _collision;
    [Authored] private CharacterController _controller;
    [Authored] private EntityTypeReference _entityTypes;

    /// <summary>The states of a run are used again and again. Two of each, because one may follow its own kind.</summary>
    private readonly MotorState[] _states = [.. StatesOfARun(), .. StatesOfARun()];

    private RunStateInfo _runStateInfo;
    private LaneStateInfo _laneStateInfo;
    private ImpactFrameState _impactFrameState;
    private MotorState? _currentState;
    private TutorialSystem? _tutorialSystem;
    private int _surfaceLayerMask;

    /// <summary>Written by the states and by boosts.</summary>
    public Vector3 Velocity;

    /// <summary>The world went back by this much. Whoever remembers a place must follow.</summary>
    public ListenerList<Action<float>> OnWorldRepositioned { get; } = new(64);

    public CharacterMotorConfig Config => _config;
    public CharacterMotorAbilities Abilities => _abilities;
    public CharacterCollision Collision => _collision;
    public MotorState? CurrentState => _currentState;

    /// <summary>Gathers speed and reports what it hits.</summary>
    public bool IsActive { get; set; }

    /// <summary>Steering past the edge of the track is no hit: in flight.</summary>
    public bool DisableBoundaryImpact { get; set; }

    public bool Grounded => _runStateInfo.Grounded;
    public bool CanAccelerateForward { get => _runStateInfo.CanAccelerateForward; set => _runStateInfo.CanAccelerateForward = value; }
    public FlightMode LastFlightMode { get => _runStateInfo.LastFlightMode; set => _runStateInfo.LastFlightMode = value; }
    public float LandingPoint { get => _runStateInfo.LandingPoint; set => _runStateInfo.LandingPoint = value; }
    public bool IsFlying => LastFlightMode != FlightMode.None;
    public float LastGroundedY => _runStateInfo.LastGroundedY;
    public Vector3 LastImpactVelocity => _impactFrameState.ImpactVelocity;
    public EntityType? LastGroundEntityType => _impactFrameState.BottomEntityType;
    public Block? LastGroundBlock => _impactFrameState.BottomBlock;
    public bool ColliderEnable { get => _collision.ColliderEnable; set => _collision.ColliderEnable = value; }

    /// <summary>How far the body reaches to its sides.</summary>
    public float Radius { get => _controller.Radius; set => _controller.Radius = value; }

    /// <summary>The point between its feet, in the world.</summary>
    public Vector3 WorldPlacerPosition => _controller.Transform.Position;
    public Vector3 WorldBodyCenterPosition => WorldPlacerPosition + _controller.Center;

    private static float Delta => VantorTime.deltaTime;

    /// <summary>Starts a run, or goes on after a revive.</summary>
    public void StartMotor(float elapsedRunTime)
    {
        ResetRunAndLaneStateInfo(elapsedRunTime);
        Velocity = Vector3.Zero;
        IsActive = true;
        DisableBoundaryImpact = false;
        ColliderEnable = true;
        _surfaceLayerMask = Layers.Floors;
        SwitchState<RunningState>();
        EventProvider.Motor_LaneChangeFinished.DispatchEvent();
    }

    /// <summary>Back to standing still.</summary>
    /// <param name="soft">The run goes on afterwards: it keeps its time.</param>
    public void ResetMotor(bool soft)
    {
        _tutorialSystem = SystemProvider.Instance.GetSystem<TutorialSystem>();
        var runTime = soft ? _runStateInfo.ElapsedRunTime : 0;
        if (!soft)
        {
            Velocity.Z = 0;
            IsActive = false;
            ForwardSpeedTarget = 0;
            _abilities.ProcessAbilities(_config);
        }
        ResetRunAndLaneStateInfo(runTime);
        SwitchState(new IdleState(this));
    }

    public void UpdateMovement()
    {
        if (CanAccelerate)
        {
            _runStateInfo.ElapsedRunTime += Delta;
            UpdateForwardSpeedTarget();
        }
        if (_currentState != null) _currentState.OnBeforeMovement();
        else _currentState = new IdleState(this);
        _runStateInfo.SpeedBoostTimer += Delta;

        _collision.ClearImpactFrame();
        _controller.Move(Velocity * Delta);
        _impactFrameState = _collision.ImpactFrame;
        _currentState.OnCollision(_impactFrameState);
        if (MathF.Abs(VantorTime.timeScale) < 1e-5f) _impactFrameState.Bottom = Grounded; // a paused frame feels no ground
        if (_impactFrameState.LowerSide) Teleport(WorldPlacerPosition with { Y = _impactFrameState.SideImpactY });
        UpdateGrounding();
        LookForRamps();
        _currentState.OnAfterMovement(_impactFrameState);
    }

    /// <summary>The whole world goes back, and the character with it.</summary>
    public void WorldReposition(float amount)
    {
        _controller.Transform.Position -= new Vector3(0, 0, amount);
        OnWorldRepositioned.Raise(amount);
        (_currentState as PlacedState)?.OnWorldRepositioned(amount);
    }

    /// <summary>Puts the feet on a place.</summary>
    public void Teleport(Vector3 rootPosition) =>
        _controller.Transform.Position = rootPosition + new Vector3(0, _controller.SkinWidth + _controller.Height / 2, 0) - _controller.Center;

    public void MoveToNearestLane() =>
        _controller.Transform.Position = WorldPlacerPosition with { X = WorldConstants.GetLanePosition(WorldBodyCenterPosition.X) * WorldConstants.CellWidth };

    public T SwitchState<T>() where T : MotorState, new()
    {
        var state = SpareState<T>() ?? new T();
        state.Renew();
        SwitchState(state);
        return state;
    }

    public void SwitchState(MotorState newState)
    {
        var previous = _currentState;
        previous?.OnExit(newState);
        _currentState = newState;
        newState.OnEnter(previous);
    }

    /// <summary>The capsule follows what abilities make of it. The feet stay where they are.</summary>
    public void UpdateCollision()
    {
        _controller.Height = _abilities.ColliderHeight;
        _controller.Center = new(0, _controller.Height / 2, 0);
    }

    /// <summary>Makes the character low for as long as the motor wants it.</summary>
    public void ShrinkColliders(bool shrink) => Use(_abilities.ShrinkAbility, shrink);

    /// <summary>A dive out of a flight goes down faster, until the next landing.</summary>
    public void SetFastDive(bool fastDive) => Use(_abilities.FastDiveAbility, fastDive);

    /// <summary>The clip of the roll is over.</summary>
    public void CancelRolling() => (_currentState as RollingState)?.CancelRoll();

    private static MotorState[] StatesOfARun() =>
    [
        new RunningState(), new JumpingState(), new FallingState(), new DivingState(), new RollingState(),
        new FlyingState(), new CustomJumpingState(), new DeterministicJumpingState(),
    ];

    private T? SpareState<T>() where T : MotorState
    {
        foreach (var state in _states)
            if (state.GetType() == typeof(T) && state != _currentState) return (T)state;
        return null;
    }

    public void NotifyLanding() => EventProvider.Motor_Landed.DispatchEvent();

    private void Use(ICharacterAbility? ability, bool use)
    {
        if (use) ability?.RegisterUser(this);
        else ability?.UnregisterUser(this);
    }

    private void ResetRunAndLaneStateInfo(float elapsedRunTime)
    {
        _runStateInfo = new()
        {
            CanAccelerateForward = true,
            ElapsedRunTime = elapsedRunTime,
            ForwardSpeedTarget = _config.InitialTargetSpeed,
            SpeedBoostTimer = _config.SpeedBoostDeaccelerationDelay,
        };
        _laneStateInfo = new() { LaneChangeSpeedModifier = 1 };
    }

    private void UpdateGrounding()
    {
        ref var run = ref _runStateInfo;
        if (!_impactFrameState.Bottom)
        {
            if (MathF.Abs(Velocity.Y) > MinimalVerticalSpeed) run.Grounded = false;
            return;
        }
        if (run.Grounded) return;
        run.Grounded = true;
        run.GroundedDistance = 0;
        run.LastGroundedY = WorldPlacerPosition.Y;
        run.JumpCount = 0;
        Velocity.Y = -MinimalVerticalSpeed;
        SetFastDive(false);
        NotifyLanding();
        if (!run.StopRunningWhenGroundedNext) return;
        Velocity.Z = 0;
        run.StopRunningWhenGroundedNext = false;
    }

    /// <summary>Below a ramp counts as where the feet stand; one ahead counts more the nearer it is.</summary>
    private void LookForRamps()
    {
        _runStateInfo.TouchingRamp = false;
        if (HitsRamp(-Vector3.UnitY, out var below)) _runStateInfo.LastGroundedY = MathF.Max(_runStateInfo.LastGroundedY, below.Point.Y);
        if (HitsRamp(Vector3.UnitZ, out var ahead) && ahead.Point.Y > _runStateInfo.LastGroundedY)
            _runStateInfo.LastGroundedY = float.Lerp(_runStateInfo.LastGroundedY, ahead.Point.Y, (1 - ahead.Distance / KRampRayDistance) * 0.25f);
    }

    private bool HitsRamp(Vector3 direction, out RayHit hit)
    {
        hit = default;
        if (!RayCastHelper.Raycast(WorldBodyCenterPosition, direction, KRampRayDistance, Layers.Environment.Mask, TriggerRule.Ignore)) return false;
        hit = RayCastHelper.LastResult[0];
        if (hit.Collider.SceneObject.Tag != BlockCollider.RampTag) return false;
        _runStateInfo.TouchingRamp = true;
        return true;
    }
}
