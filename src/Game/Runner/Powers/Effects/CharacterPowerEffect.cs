using MAVRO.App.Scenes;
using MAVRO.Events;
using MAVRO.Runner.Character;
using MAVRO.Runner.Hoverboards;
using MAVRO.Runner.Motor;

namespace MAVRO.Runner.Powers.Effects;

/// <summary>An effect that changes the character.</summary>
public abstract class CharacterPowerEffect : PowerEffect
{
    private RunHoverboardEventPropagator? _board;

    protected static CharacterInfo Character =>
        SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter ?? throw new InvalidOperationException("There is no character to give a power to.");
    protected static CharacterMotor Motor => Character.Motor;

    /// <summary>That of the board under the character, if there is one.</summary>
    protected RunHoverboardEventPropagator? Board
    {
        get
        {
            if (_board.OrNull() is not { SceneObject.ActiveInHierarchy: true }) _board = Character.SceneObject.GetBelow<RunHoverboardEventPropagator>();
            return _board;
        }
    }

    /// <summary>Has to step back while the character flies or hops, whoever sent it there.</summary>
    protected void FollowFlights()
    {
        Listen(EventProvider.Pickups_Jetpack, Suspend);
        Listen(EventProvider.Pickups_PogoStick, Suspend);
        Listen(EventProvider.Powerup_StateChanged, ResumeAfterJetpack);
        Listen(EventProvider.Powerup_PogoStickDisabled, Resume);
    }

    protected virtual void Suspend() { }

    /// <summary>Also called when nothing was suspended.</summary>
    protected virtual void Resume() { }

    private void ResumeAfterJetpack(PowerupStateData power)
    {
        if (power is { Type: PowerType.Jetpack, Enabled: false }) Resume();
    }
}

/// <summary>What it attracts is decided elsewhere; it helps who stumbles.</summary>
public sealed class MagnetPowerEffect : CharacterPowerEffect
{
    public override void OnActivated() => Character.Stumble.RecoverIfStumbling();
}

/// <summary>Low on the board, as in a roll.</summary>
public sealed class LowriderPowerEffect : CharacterPowerEffect
{
    public override void OnActivated()
    {
        Motor.Abilities.ShrinkAbility?.RegisterUser(this);
        Motor.UpdateCollision();
    }

    public override void OnDeactivated()
    {
        Motor.Abilities.ShrinkAbility?.UnregisterUser(this);
        Motor.UpdateCollision();
    }
}
