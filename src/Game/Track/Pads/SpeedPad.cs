using MAVRO.Runner.Motor;
using MAVRO.Runner.Triggers;

namespace MAVRO.Track.Pads;

/// <summary>Gives the character a push. It needs a <see cref="CharacterTrigger"/> beside it.</summary>
public sealed class SpeedPad : Component
{
    [Authored] private float _speed = 50;

    public float Additive => _speed;

    protected override void OnCreated() => SceneObject.Get<CharacterTrigger>()!.OnCharacterEnter += Push;

    private void Push(CharacterMotor motor) => motor.SetFixedSpeedBoost(_speed);
}
