/*
 * Carries the character in a straight line to the exit pad in a fixed time, with its collider off
 * and its velocity at zero. OnEnter keeps the velocity, the place and the state it came with. On
 * arrival the exit's curve, if there is one, starts a jump; otherwise the earlier state goes on
 * with the earlier velocity.
 */
using MAVRO.Base.Clocks;
using MAVRO.Events;
using MAVRO.Runner.Input;
using MAVRO.Track.Pads;
using MAVRO.Track.World;

namespace MAVRO.Runner.Motor.States;

/// <summary>From a teleporter to its exit. Set the pad before switching to it.</summary>
public sealed class TeleportingState : PlacedState
{
    private readonly float _teleportDuration = 0.4f;
    private Vector3 _velocityOnEntry, _entryPosition;
    private float _timer;
    private MotorState? _prevState;

    public TeleportExitPad ExitPad { get; set; } = null!;

    public override void OnEnter(MotorState? prevState)
    {
        base.OnEnter(prevState);
        _timer = 0;
        // Must be read before the velocity is cleared below.
        _velocityOnEntry = Motor.Velocity;
        _entryPosition = Motor.WorldPlacerPosition;
        _prevState = prevState;
        Motor.AbortLaneChange();
        Motor.Velocity = Vector3.Zero; // the passage moves it
        Motor.ColliderEnable = false;
        EventProvider.Motor_TeleportingStarted.DispatchEvent();
    }

    public override void OnExit(MotorState nextState)
    {
        base.OnExit(nextState);
        Motor.CanAccelerateForward = true;
        Motor.ColliderEnable = true;
        EventProvider.Motor_TeleportingFinished.DispatchEvent();
    }

    public override void OnBeforeMovement()
    {
        if (VantorTime.deltaTime <= 0) return;
        _timer += VantorTime.deltaTime;
        // Measured from the fixed entry, so 0.1 s is a quarter of the way; the clamp makes a late
        // last frame end on the pad itself.
        Motor.Teleport(Vector3.Lerp(_entryPosition, ExitPad.Transform.Position, Math.Clamp(_timer / _teleportDuration, 0, 1)));
        if (_timer < _teleportDuration) return;
        var curve = ExitPad.GetExitCurveOrNull(_velocityOnEntry.Length(), forceFirstEntry: _prevState is DivingState);
        Motor.Velocity = curve == null ? _velocityOnEntry with { X = 0 } : new(0, 0, curve.Speed); // what was left of a lane change would lead beside the lane
        if (curve == null) Motor.SwitchState(_prevState ?? new RunningState());
        else Motor.ForceJumpTo(ExitPad.Transform.Position.Z + WorldConstants.HalfCellDepth, ExitPad.Transform.Position.Y, curve.Height, curve.Speed);
    }

    /// <summary>
    /// Refuses gestures, so they are offered again after the exit.
    /// </summary>
    public override bool ProcessInput(GestureInputType input) => false;

    /// <summary>
    /// Only the entry is stored; the exit is read from its pad in each frame.
    /// </summary>
    public override void OnWorldRepositioned(float amount) => _entryPosition.Z -= amount;
}
