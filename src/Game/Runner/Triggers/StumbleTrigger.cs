/*
 * When its CharacterTrigger reports an entry, hands the character's Stumble a cause with the
 * authored type and entity, frontal and at the centre, which counts as head-on. A motor without
 * CharacterInfo is left alone.
 */
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Entities;

namespace MAVRO.Runner.Triggers;

/// <summary>Something on the track that trips whoever passes.</summary>
public sealed class StumbleTrigger : Component
{
    [Authored] private CharacterTrigger _trigger;
    [Authored] private DeathCauseType _deathCauseType;
    [Authored] private EntityType? _entityType;

    protected override void OnCreated() => _trigger.OnCharacterEnter += Trip;

    private void Trip(CharacterMotor motor) =>
        motor.SceneObject.Get<CharacterInfo>()?.Stumble.Stumble(new(_deathCauseType, _entityType, HorizontalImpactType.Frontal, VerticalImpactType.Center, null));
}
