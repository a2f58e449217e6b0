using MAVRO.Base.Clocks;
using MAVRO.Runner.Input;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Triggers;

namespace MAVRO.Track.Pads;

/// <summary>Holds the character until the player taps, then shoots it off. Any other gesture gets it going as well: keys know no tap.</summary>
public sealed class TapLaunchPad : Component, IJumpCurve
{
    [Authored] private CharacterTrigger _trigger;

    /// <summary>Seconds in which it draws the character to its place.</summary>
    [Authored] private float _minDuration = 0.5f;
    [Authored] private Vector3 _characterPlacement = new(0, 0, 5.625f);
    [Authored] private float _targetSpeed = 40;
    [Authored] private float _endOffsetY;
    [Authored] private float _height = 10;

    /// <summary>Seconds after which it goes off by itself. 0: it waits for ever.</summary>
    [Authored] private float _patience;
    private readonly SendTapDelegate _launch;
    private float _timer;
    private CharacterMotor? _motor;

    public TapLaunchPad() => _launch = Launch;

    [Authored] public event Action<CharacterMotor>? OnLaunched;
    public float Speed => _targetSpeed;
    public float Height => _height;
    public float EndOffsetY => _endOffsetY;

    /// <summary>It takes over no gesture.</summary>
    public bool ProcessInputOverride(CharacterMotor motor, GestureInputType gesture) => false;

    protected override void OnCreated() => _trigger.OnCharacterEnter += Hold;
    protected override void OnEnabled() => MavroInput.Instance!.OnSingleTap += _launch;

    protected override void OnDisabled()
    {
        if (MavroInput.IsInstantiated) MavroInput.Instance!.OnSingleTap -= _launch;
        _motor = null; // this piece of track will be used again, elsewhere
    }

    /// <summary>Each frame anew: running goes on by itself, whatever its speed was set to.</summary>
    protected override void OnUpdate()
    {
        if (!_motor.IsAlive()) return;
        if (!_motor.IsActive || _motor.CurrentState is PlacedState) // caught, or something else has it
        {
            _motor = null;
            return;
        }
        _timer += VantorTime.deltaTime;
        if (_motor.CanAccelerateForward || _patience > 0 && _timer >= _patience)
        {
            Launch();
            return;
        }
        _motor.Teleport(Vector3.Lerp(_motor.WorldPlacerPosition, Transform.Position + _characterPlacement, Math.Clamp(_timer / _minDuration, 0, 1)));
    }

    private void Hold(CharacterMotor motor)
    {
        if (motor.CurrentState is PlacedState) return;
        (_motor, _timer) = (motor, 0);
        motor.Velocity.Z = 0;
        motor.CanAccelerateForward = false;
        Enabled = true;
    }

    private void Launch()
    {
        if (!_motor.IsAlive()) return;
        _motor.CanAccelerateForward = true;
        _motor.ForceJumpTo(Transform.Position.Z, Transform.Position.Y, _height, _targetSpeed);
        OnLaunched.Raise(_motor);
        _motor = null;
    }
}
