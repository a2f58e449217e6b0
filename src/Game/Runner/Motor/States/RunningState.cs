/*
 * Keeps the character running: it speeds up only while grounded, and after each move sticks to the
 * ground before checking for a fall.
 */
namespace MAVRO.Runner.Motor.States;

public sealed class RunningState : MotorState
{
    public override void OnBeforeMovement()
    {
        Motor.ApplyGravity();
        Motor.ApplyLaneChangeVelocity();
        if (Motor.Grounded) Motor.AccelerateToTargetSpeed();
    }

    public override void OnAfterMovement(in ImpactFrameState impactState)
    {
        if (Motor.CheckFrontalImpact(impactState)) return;
        Motor.StickToGround();
        Motor.CheckFalling();
    }
}
