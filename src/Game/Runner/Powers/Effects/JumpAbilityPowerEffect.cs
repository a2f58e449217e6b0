/*
 * Gives the motor a jump ability while the power is on; authored flags add the jump magnet, the
 * spring shoes and the recovery from a stumble. The ability instance is made at initialization, so
 * a power that is used again needs no new one. Jumps are also passed on to the board, if there is
 * one.
 */
using MAVRO.Events;
using MAVRO.Runner.Abilities;
using MAVRO.Runner.Motor;

namespace MAVRO.Runner.Powers.Effects;

/// <summary>Higher, or more often: spring shoes, and boards that jump.</summary>
public sealed class JumpAbilityPowerEffect : CharacterPowerEffect
{
    [Authored] private JumpAbility _ability;
    [Authored] private bool _enableJumpMagnet;
    [Authored] private bool _showSpringShoes;
    [Authored] private bool _recoverFromStumble;
    private JumpAbilityInstance? _abilityInstance;
    private VantorDataDelegate<JumpEventData> _tellBoard = null!;

    public override void OnInitialized() => (_abilityInstance, _tellBoard) = (new(_ability), TellBoard);

    public override void OnActivated()
    {
        _abilityInstance = Motor.Abilities.AddAbility(_abilityInstance, process: true)!;
        Listen(EventProvider.Motor_JumpStarted, _tellBoard);
        _abilityInstance.RegisterUser(this);
        if (_enableJumpMagnet) Character.JumpMagnet.OrNull()?.AddMagnetOwner(this);
        if (_showSpringShoes) Character.Graphics.PropsController.AddSpringShoeOwner(this);
        if (_recoverFromStumble) Character.Stumble.RecoverIfStumbling();
    }

    /// <summary>
    /// The flags decide here as they did at activation, so only owners that were added are removed.
    /// </summary>
    public override void OnDeactivated()
    {
        _abilityInstance?.UnregisterUser(this);
        if (_enableJumpMagnet) Character.JumpMagnet.OrNull()?.RemoveMagnetOwner(this);
        if (_showSpringShoes) Character.Graphics.PropsController.RemoveSpringShoeOwner(this);
    }

    private void TellBoard(JumpEventData _)
    {
        // Only a jump that the motor counts as an air jump, with the feet off the ground, is a
        // double jump. Leaving the ground is a plain one, even if Grounded is already false when
        // the event comes.
        if (Motor.Grounded || !Motor.IsAirJumping) Board?.Jump();
        else Board?.DoubleJump();
    }
}
