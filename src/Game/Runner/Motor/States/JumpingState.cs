namespace MAVRO.Runner.Motor.States;

/// <summary>On the way up. The way down is a fall.</summary>
public sealed class JumpingState : MotorState
{
    private bool _didLeaveGround;

    public override void Renew() => _didLeaveGround = false;

    /// <summary>A jump that never left the ground doesn't count.</summary>
    public override void OnExit(MotorState nextState)
    {
        if (!_didLeaveGround) Motor.ResetJumpCount();
    }

    public override void OnBeforeMovement()
    {
        Motor.ApplyLaneChangeVelocity();
        Motor.ApplyGravity();
        Motor.AccelerateToTargetSpeed();
    }

    public override void OnAfterMovement(in ImpactFrameState impactState)
    {
        _didLeaveGround |= !Motor.Grounded;
        if (Motor.CheckFrontalImpact(impactState) || Motor.CheckFalling()) return;
        if (_didLeaveGround && Motor.Grounded) Motor.SwitchState<RunningState>();
    }
}
