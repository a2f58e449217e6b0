using MAVRO.Base.Clocks;
using MAVRO.Runner.Input;

namespace MAVRO.Runner.Motor.States;

/// <summary>Held by a treadmill pad and carried to a point. Set the point and the speed before switching to it.</summary>
public sealed class TreadmillingState : PlacedState
{
    private readonly float _minDuration = 0.4f;
    private float _timer;

    /// <summary>Its height doesn't count.</summary>
    public Vector3 TargetPosition { get; set; }
    public float ExitSpeed { get; set; }

    /// <summary>Of the way that is left: so much of it is covered in the next frame.</summary>
    public float NextShare => Math.Clamp((_timer + VantorTime.deltaTime) / _minDuration, 0, 1);

    public override void OnEnter(MotorState? prevState)
    {
        base.OnEnter(prevState);
        _timer = 0;
        Motor.AbortLaneChange();
    }

    public override void OnExit(MotorState nextState)
    {
        base.OnExit(nextState);
        Motor.Velocity.Z = ExitSpeed;
        Motor.CanAccelerateForward = true;
    }

    /// <summary>Covers a growing share of the way that is left.</summary>
    public override void OnBeforeMovement()
    {
        var dt = VantorTime.deltaTime;
        if (dt <= 0) return;
        var step = (TargetPosition - Motor.WorldPlacerPosition) * NextShare / dt;
        _timer += dt;
        (Motor.Velocity.X, Motor.Velocity.Z) = (step.X, step.Z);
        Motor.ApplyGravity();
    }

    /// <summary>Swallows gestures at first, then lets them wait until it is done.</summary>
    public override bool ProcessInput(GestureInputType input) =>
        _timer < 0.3f * _minDuration || _timer >= _minDuration && base.ProcessInput(input);

    public override void OnWorldRepositioned(float amount) => TargetPosition -= new Vector3(0, 0, amount);
}
