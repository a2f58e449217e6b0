/*
 * Subscribes to its CharacterTrigger when created and gives the motor that enters a boost of both
 * authored amounts, as often as that trigger reports an entry.
 */
using MAVRO.Runner.Motor;

namespace MAVRO.Runner.Triggers;

/// <summary>A strip that pushes the character on.</summary>
public sealed class SpeedTrigger : Component
{
    [Authored] private CharacterTrigger _trigger;
    [Authored] private float _additiveAmount;
    [Authored] private float _multiplerAmount = 1;

    protected override void OnCreated() => _trigger.OnCharacterEnter += Boost;

    private void Boost(CharacterMotor motor) => motor.AddSpeedBoost(_additiveAmount, _multiplerAmount);
}
