using MAVRO.Base.Clocks;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;

namespace MAVRO.Track.Pads;

/// <summary>A kite that takes somebody up and carries them by the shoulders. When their feet touch something, the wind has it again.</summary>
public sealed class KiteRide : Component
{
    /// <summary>How fast it comes to who takes it, and follows their turns.</summary>
    private const float Grasp = 14, Turn = 10;

    /// <summary>Where its strings meet, from the feet of who hangs there.</summary>
    [Authored] private Vector3 _grip = new(0, 8, -1);

    /// <summary>Units a second, once it is free.</summary>
    [Authored] private Vector3 _wind = new(30, 70, 120);

    /// <summary>Degrees for each unit a second to the side.</summary>
    [Authored] private float _bank = 0.35f;
    private Vector3 _home, _away;
    private CharacterInfo? _rider;
    private bool _isFree;
    private float _roll;

    /// <summary>Its pad throws somebody up to it.</summary>
    [Authored]
    public void TakeUp(CharacterMotor motor)
    {
        _rider = motor.SceneObject.Get<CharacterInfo>();
        _away = Transform.Position - motor.WorldPlacerPosition - _grip;
        _rider?.Graphics.Hang(true);
    }

    protected override void OnCreated() => _home = Transform.LocalPosition;

    protected override void OnEnabled()
    {
        Transform.LocalPosition = _home;
        Transform.LocalRotation = Quaternion.Identity;
        _isFree = false;
        _roll = 0;
    }

    protected override void OnDisabled() => LetGo();

    /// <summary>After the runner has moved.</summary>
    protected override void OnLateUpdate()
    {
        var dt = VantorTime.deltaTime;
        if (_isFree) Transform.Position += _wind * dt;
        if (!_rider.IsAlive()) return;
        if (_rider.Motor.CurrentState is not (DeterministicJumpingState or FallingState))
        {
            LetGo();
            return;
        }
        _roll = float.Lerp(_roll, -_rider.Motor.Velocity.X * _bank, 1 - MathF.Exp(-Turn * dt));
        _away *= MathF.Exp(-Grasp * dt);
        (Transform.Position, Transform.Rotation) = (_rider.Motor.WorldPlacerPosition + _grip + _away, Rotation.FromAngles(new(0, 0, _roll)));
    }

    private void LetGo()
    {
        if (!_rider.IsAlive()) return;
        _rider.Graphics.Hang(false);
        (_rider, _isFree) = (null, true);
    }
}
