/*
 * Flies the character over a fixed distance, first climbing along a smooth curve and then level at
 * the target height. SetupFlight records the start and announces the flight, and ExtendFlight can
 * change height, speed and length while it lasts. Collider and boundary hits are off from OnEnter;
 * the collider returns when the climb is done, the boundary hits in FinishFlight. FinishFlight
 * runs when the distance is covered, or from OnExit if the motor still counts as flying.
 */
using MAVRO.Base.Clocks;
using MAVRO.Events;
using MAVRO.Runner.Input;
using MAVRO.Track.Routes;

namespace MAVRO.Runner.Motor.States;

/// <summary>With the jetpack or in a head start: up through everything, then level to the landing.</summary>
public sealed class FlyingState : PlacedState
{
    private float _startZ, _startY, _flightDistance, _flightSpeed, _heightAdjustTime, _heightTimer;

    /// <summary>Where the feet fly, in the world.</summary>
    public float TargetHeight { get; set; }

    /// <summary>The share of the climb that is done.</summary>
    public float HeightDelta => Math.Clamp(_heightTimer / _heightAdjustTime, 0, 1);

    /// <summary>The share of the flight that is done.</summary>
    public float FlightDelta => (Motor.WorldPlacerPosition.Z - _startZ) / _flightDistance;

    public void SetupFlight(float startZ, float startY, float targetHeight, float duration, float flightSpeed, float heightAdjustTime, FlightMode mode)
    {
        (_startZ, _startY) = (startZ, startY);
        // Needs _startZ already set, as the landing point is measured from it.
        ExtendFlight(targetHeight, duration, flightSpeed);
        (_heightTimer, _heightAdjustTime) = (0, heightAdjustTime);
        Motor.LastFlightMode = mode;
        EventProvider.Motor_FlightStarted.DispatchEvent(mode);
    }

    /// <param name="duration">Of the whole flight.</param>
    public void ExtendFlight(float targetHeight, float duration, float flightSpeed)
    {
        (TargetHeight, _flightSpeed, _flightDistance) = (targetHeight, flightSpeed, duration * flightSpeed);
        // Counted from the start of the flight, not from the present place: 10 s at speed 50 end
        // 500 past the start, however far it has flown.
        Motor.LandingPoint = _startZ + _flightDistance;
    }

    public override void OnEnter(MotorState? prevState)
    {
        base.OnEnter(prevState);
        Motor.SetFastDive(true);
        Motor.ColliderEnable = false;
        Motor.DisableBoundaryImpact = true;
    }

    public override void OnExit(MotorState nextState)
    {
        // Whoever leaves in mid-flight must still get the collider and the boundary hits back.
        if (Motor.IsFlying) FinishFlight();
        base.OnExit(nextState);
    }

    public override void OnBeforeMovement()
    {
        var dt = VantorTime.deltaTime;
        if (dt <= 0) return;
        if (Motor.WorldPlacerPosition.Z - _startZ >= _flightDistance)
        {
            FinishFlight();
            Motor.CheckFalling();
            return;
        }
        _heightTimer += dt;
        var climb = _heightTimer / _heightAdjustTime;
        // Eases in and out: a quarter of the time gives about 0.16 of the climb, half the time
        // gives half.
        var goal = climb < 1 ? _startY + (TargetHeight - _startY) * (climb * climb * (3 - 2 * climb)) : TargetHeight;
        if (climb >= 1 && !Motor.ColliderEnable) Motor.ColliderEnable = true;
        Motor.ApplyLaneChangeVelocity();
        // The speed that reaches the goal in just this frame, hence the check of dt above.
        Motor.Velocity.Y = (goal - Motor.WorldPlacerPosition.Y) / dt;
        Motor.Velocity.Z = _flightSpeed;
    }

    /// <summary>
    /// Up and down are refused, so they stay on offer; a double tap is used up without effect.
    /// </summary>
    public override bool ProcessInput(GestureInputType input) => input switch
    {
        GestureInputType.Left => Motor.ChangeLane(-1),
        GestureInputType.Right => Motor.ChangeLane(1),
        _ => input == GestureInputType.DoubleTap,
    };

    /// <summary>
    /// Both places are in the world and must shift together, or the flight would end somewhere
    /// other than its landing point.
    /// </summary>
    public override void OnWorldRepositioned(float amount)
    {
        _startZ -= amount;
        Motor.LandingPoint -= amount;
    }

    /// <summary>Looks for no ground: it also runs while another state is already on its way in.</summary>
    private void FinishFlight()
    {
        // Sent before the mode is cleared, since listeners are told which flight ended.
        EventProvider.Motor_FlightFinished.DispatchEvent(Motor.LastFlightMode);
        Motor.DisableBoundaryImpact = false;
        Motor.ColliderEnable = true;
        Motor.LastFlightMode = FlightMode.None;
        Motor.LandingPoint = 0;
        Motor.ApplyGravity();
        Motor.ApplyLaneChangeVelocity();
        Motor.Velocity.Z = Motor.ForwardSpeedTarget;
    }
}
