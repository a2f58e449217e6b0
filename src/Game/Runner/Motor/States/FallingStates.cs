/*
 * Holds the two ways down, both driven by gravity with lane changes still possible. A fall that
 * meets the ground goes on as RunningState, a dive as RollingState, which takes over the time the
 * dive has used. Both look for a frontal hit before they look at the ground.
 */
using MAVRO.Base.Clocks;
using MAVRO.Events;
using MAVRO.Runner.Input;

namespace MAVRO.Runner.Motor.States;

public sealed class FallingState : MotorState
{
    public override void OnEnter(MotorState? prevState)
    {
        base.OnEnter(prevState);
        EventProvider.Motor_FallStarted.DispatchEvent();
    }

    public override void OnBeforeMovement()
    {
        Motor.ApplyLaneChangeVelocity();
        Motor.ApplyGravity();
        // Comes after gravity, so that this state never moves up: an upward speed of 3 becomes
        // -0.01.
        Motor.Velocity.Y = MathF.Min(Motor.Velocity.Y, -0.01f);
    }

    public override void OnAfterMovement(in ImpactFrameState impactState)
    {
        if (Motor.CheckFrontalImpact(impactState)) return;
        Motor.UpdateGroundedInfo();
        if (impactState.Bottom) Motor.SwitchState<RunningState>();
    }
}

/// <summary>Down fast, into a roll.</summary>
public sealed class DivingState : MotorState
{
    public float DiveElapsedTime { get; private set; }

    public override void Renew() => DiveElapsedTime = 0;

    public override void OnEnter(MotorState? prevState)
    {
        base.OnEnter(prevState);
        EventProvider.Motor_DiveStarted.DispatchEvent();
    }

    public override void OnBeforeMovement()
    {
        DiveElapsedTime += VantorTime.deltaTime;
        Motor.ApplyGravity();
        Motor.ApplyLaneChangeVelocity();
    }

    public override void OnAfterMovement(in ImpactFrameState impactState)
    {
        if (!Motor.CheckFrontalImpact(impactState) && impactState.Bottom) Motor.SwitchState<RollingState>();
    }

    /// <summary>
    /// A second swipe down is used up here and doesn't start the dive again.
    /// </summary>
    public override bool ProcessInput(GestureInputType input) => input == GestureInputType.Down || base.ProcessInput(input);
}
