/*
 * Despawns its items once the character's world placer position is beyond a set Z, or when the run
 * ends. Init starts the watch, the inherited update checks ShouldDespawn, and DespawnAll ends it.
 */
using MAVRO.Events;
using MAVRO.Runner.Motor;

namespace MAVRO.Track.Despawners;

/// <summary>Waits until the character has passed, or the run is over.</summary>
public sealed class CharacterDistanceDespawner : AutoDespawner
{
    private float _despawnDistance;
    private CharacterMotor? _character;
    private bool _listeningToEvents;
    private readonly Action<float> _shiftBack;
    private readonly VantorDelegate _despawnAll;

    public CharacterDistanceDespawner() => (_shiftBack, _despawnAll) = (ShiftBack, DespawnAll);

    /// <summary>
    /// Without a living character the comparison with null is false, so distance never triggers.
    /// </summary>
    protected override bool ShouldDespawn => _character.OrNull()?.WorldPlacerPosition.Z > _despawnDistance;

    public void Init(CharacterMotor character, float despawnZ)
    {
        // Leaves the former character first, as _character is about to be replaced.
        StopListening();
        (_character, _despawnDistance, _listeningToEvents) = (character, despawnZ, true);
        character.OnWorldRepositioned.Add(_shiftBack);
        EventProvider.State_GameEndedRun.AddListener(_despawnAll);
    }

    public override void DespawnAll()
    {
        StopListening();
        base.DespawnAll();
    }

    protected override void OnDestroyed() => StopListening();

    private void StopListening()
    {
        if (!_listeningToEvents) return;
        _listeningToEvents = false;
        _character!.OnWorldRepositioned.Remove(_shiftBack);
        EventProvider.State_GameEndedRun.RemoveListener(_despawnAll);
    }

    private void ShiftBack(float amount)
    {
        // Items and limit move together: after a shift of 200, a limit of 500 becomes 300.
        Transform.Position -= new Vector3(0, 0, amount);
        _despawnDistance -= amount;
    }
}
