/*
 * Feeds two multipliers from the settings into a movement and a jump ability, which AbilityMutator
 * adds when a run starts. A multiplier of 0 turns its setting off through Unless0.
 */
using MAVRO.Base.Json;
using MAVRO.Runner.Abilities;

namespace MAVRO.Track.Mutators;

/// <summary>Lets the character fall slower or faster, and jump higher or lower.</summary>
public sealed class GravityMutator : AbilityMutator
{
    private float _gravityMultiplier, _jumpHeightMultiplier;

    public override MutatorKind Kind => MutatorKind.Gravity;

    protected override void OnInitialize(JsonDict settings) =>
        (_gravityMultiplier, _jumpHeightMultiplier) = (settings.GetFloat("gravityMultiplier"), settings.GetFloat("jumpHeightMultiplier"));

    /// <summary>
    /// InstanceId keeps the ids of two such mutators apart: instance 7 gives
    /// mutator_gravity_change_7.
    /// </summary>
    protected override ICharacterAbility[] GetAbilities() =>
    [
        new MovementAbilityInstance(new(), new(), new(), Unless0(_gravityMultiplier), $"mutator_gravity_change_{InstanceId}"),
        new JumpAbilityInstance(new(), new(), Unless0(_jumpHeightMultiplier), new(), new(), $"mutator_jump_change_{InstanceId}"),
    ];
}
