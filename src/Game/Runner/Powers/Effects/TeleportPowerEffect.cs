using MAVRO.Runner.Abilities;

namespace MAVRO.Runner.Powers.Effects;

/// <summary>Changes lanes in a flash, through corners.</summary>
public sealed class TeleportPowerEffect : CharacterPowerEffect
{
    [Authored] private LaneChangeAbility _laneChangeAbility;
    [Authored] private CollisionAbility _collisionAbility;
    private LaneChangeAbilityInstance? _laneChangeAbilityInstance;
    private CollisionAbilityInstance? _collisionAbilityInstance;

    public override void OnActivated()
    {
        _laneChangeAbilityInstance = Motor.Abilities.AddAbility(new LaneChangeAbilityInstance(_laneChangeAbility), process: true);
        _collisionAbilityInstance = Motor.Abilities.AddAbility(new CollisionAbilityInstance(_collisionAbility), process: true);
        FollowFlights(true);
        Resume();
    }

    public override void OnDeactivated()
    {
        FollowFlights(false);
        Suspend();
    }

    protected override void Suspend()
    {
        _laneChangeAbilityInstance?.UnregisterUser(this);
        _collisionAbilityInstance?.UnregisterUser(this);
    }

    protected override void Resume()
    {
        _laneChangeAbilityInstance?.RegisterUser(this);
        _collisionAbilityInstance?.RegisterUser(this);
    }
}
