/*
 * Puts a character that enters the trigger into a TeleportingState, unless it is flying. The one
 * state object gets its exit on creation, before the trigger is tied to Take, and serves every
 * passage.
 */
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Triggers;

namespace MAVRO.Track.Pads;

/// <summary>Whoever runs into it comes out at its exit.</summary>
public sealed class Teleporter : Component
{
    [Authored] private CharacterTrigger _trigger;
    [Authored] private TeleportExitPad _exit;
    private readonly TeleportingState _passage = new();

    protected override void OnCreated()
    {
        _passage.ExitPad = _exit;
        _trigger.OnCharacterEnter += Take;
    }

    private void Take(CharacterMotor motor)
    {
        if (!motor.IsFlying) motor.SwitchState(_passage);
    }
}
