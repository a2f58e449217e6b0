/*
 * Holds the states for standing still, rolling and dying. IdleState is given its motor directly,
 * and later states take theirs from the state before them. Rolling shrinks the colliders on entry
 * and restores them on exit, and ends by request or by time. Death narrows the body, stops the way
 * forward and leaves the rest to gravity.
 */
using MAVRO.Base.Clocks;
using MAVRO.Events;
using MAVRO.Runner.Input;

namespace MAVRO.Runner.Motor.States;

/// <summary>Before a run, and after one.</summary>
public sealed class IdleState : MotorState
{
    /// <summary>
    /// The first state has no state before it to take the motor from.
    /// </summary>
    public IdleState(CharacterMotor motor) => Motor = motor;

    public override void OnBeforeMovement() => Motor.Velocity = Vector3.Zero;
    /// <summary>
    /// Uses up all gestures, so that none waits for the run to begin.
    /// </summary>
    public override bool ProcessInput(GestureInputType input) => true;
}

/// <summary>Low, until its clip or its time is over.</summary>
public sealed class RollingState : MotorState
{
    private float _rollElapsedTime;
    private bool _rollCancelled, _rollCancelRequested;

    /// <summary>
    /// Only a request: the next OnBeforeMovement takes it up, and the roll ends after that move.
    /// </summary>
    public void CancelRoll() => _rollCancelRequested = true;

    public override void Renew() => (_rollCancelled, _rollCancelRequested) = (false, false);

    public override void OnEnter(MotorState? prevState)
    {
        base.OnEnter(prevState);
        _rollElapsedTime = prevState is DivingState dive ? dive.DiveElapsedTime : 0; // the dive was its first half
        EventProvider.Motor_RollStarted.DispatchEvent();
        Shrink(true);
    }

    public override void OnExit(MotorState nextState)
    {
        EventProvider.Motor_RollFinished.DispatchEvent();
        Shrink(false);
    }

    public override void OnBeforeMovement()
    {
        _rollElapsedTime += VantorTime.deltaTime;
        if (_rollCancelRequested) (_rollCancelled, _rollCancelRequested) = (true, false);
        Motor.AccelerateToTargetSpeed();
        Motor.ApplyGravity();
        Motor.ApplyLaneChangeVelocity();
    }

    public override void OnAfterMovement(in ImpactFrameState impactState)
    {
        if (Motor.CheckFrontalImpact(impactState)) return;
        Motor.StickToGround();
        var isOver = _rollCancelled || Motor.Config.EndRollAutomatically && _rollElapsedTime > Motor.Abilities.RollDuration;
        // CheckFalling is asked only once the roll is over, so a roll across an edge stays a roll
        // until then.
        if (isOver && !Motor.CheckFalling()) Motor.SwitchState<RunningState>();
    }

    public override bool ProcessInput(GestureInputType input) => input == GestureInputType.Down || base.ProcessInput(input);

    private void Shrink(bool shrink)
    {
        Motor.ShrinkColliders(shrink);
        // The shape has just changed, so the collision is brought up to date both when shrinking
        // and when growing back.
        Motor.UpdateCollision();
    }
}

/// <summary>The body drops where it is.</summary>
public sealed class DeathState : MotorState
{
    /// <summary>Any wider, it would come to rest on an edge beside it, and hang in the air.</summary>
    private const float Radius = 0.2f;

    private float _radiusBefore;

    public override void OnEnter(MotorState? prevState)
    {
        base.OnEnter(prevState);
        (_radiusBefore, Motor.Radius) = (Motor.Radius, Radius);
        Motor.IsActive = false;
        Motor.IsChangingLane = false;
        // Cuts off a rise but keeps a fall: 5 becomes 0, -3 stays.
        Motor.Velocity.Y = MathF.Min(Motor.Velocity.Y, 0);
    }

    public override void OnExit(MotorState nextState)
    {
        Motor.Radius = _radiusBefore;
        base.OnExit(nextState);
    }

    public override void OnBeforeMovement()
    {
        Motor.ApplyGravity();
        Motor.ApplyLaneChangeVelocity();
        Motor.Velocity.Z = 0;
    }

    public override bool ProcessInput(GestureInputType input) => true;
}
