using MAVRO.Base.Clocks;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Triggers;

namespace MAVRO.Track.Pads;

/// <summary>A belt that swings across the lanes and takes along whoever steps on its near end. A swipe is enough to leave it.</summary>
public sealed class MovingWalkway : Component
{
    /// <summary>How fast somebody who came from the side is drawn to its middle, and how far on it decides to which side somebody who jumps off is flung.</summary>
    private const float Pull = 12, Swing = 20;

    [Authored] private CharacterTrigger _trigger;

    /// <summary>How far to the side it lies, by the way along it. It ends with the last key.</summary>
    [Authored] private KeyCurve _course = KeyCurve.Linear;

    /// <summary>Times the speed of running.</summary>
    [Authored] private float _pace = 1.3f;
    private readonly TreadmillingState _ride = new();
    private CharacterMotor? _motor;
    private float _way, _aside;

    protected override void OnCreated() => _trigger.OnCharacterEnter += Carry;
    protected override void OnDisabled() => LetGo();

    protected override void OnUpdate()
    {
        var dt = VantorTime.deltaTime;
        if (_motor == null || dt <= 0) return;
        if (!_motor.IsAlive() || _motor.CurrentState != _ride || _motor.IsChangingLane || _way >= _course.End)
        {
            LetGo();
            return;
        }
        _way += _ride.ExitSpeed * dt;
        _aside *= MathF.Exp(-Pull * dt);
        var (at, next) = (_motor.WorldPlacerPosition, Transform.Position + new Vector3(_course.At(_way) + _aside, 0, _way));
        _ride.TargetPosition = at + (next - at) / _ride.NextShare; // so far ahead that this frame's share of the way ends on the belt
    }

    private void Carry(CharacterMotor motor)
    {
        if (motor.CurrentState is PlacedState) return; // something else has it
        var from = motor.WorldPlacerPosition - Transform.Position;
        (_motor, _way, _aside) = (motor, MathF.Max(from.Z, 0), from.X - _course.At(from.Z));
        (_ride.TargetPosition, _ride.ExitSpeed) = (motor.WorldPlacerPosition, motor.ForwardSpeedTarget * _pace);
        motor.SwitchState(_ride);
    }

    private void LetGo()
    {
        if (_motor.IsAlive())
        {
            if (_motor.CurrentState == _ride) _motor.SwitchState<RunningState>();
            _motor.SettleInLane(_way + Swing < _course.End ? MathF.Sign(_course.At(_way + Swing)) : 0); // what it swings round stands in the middle
        }
        _motor = null;
    }
}
