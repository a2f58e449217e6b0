/*
 * Takes one item from the pool through SpawnItem, remembers it weakly and, if there is a Pickup on
 * it, marks that as not in the air and tells its rotator the Z of the place.
 */
using MAVRO.Base.Logging;
using MAVRO.Runner.Motor;
using MAVRO.Track.Pickups;

namespace MAVRO.Track.Spawning;

/// <summary>Puts down one pick-up.</summary>
public class SingleSpawner : Spawner
{
    private readonly WeakReference<Transform?> _spawned = new(null);

    /// <summary>The last one. Spawners outlive the street, and must not keep it in memory.</summary>
    public Transform? SpawnedTransform { get => _spawned.TryGetTarget(out var last) ? last : null; private set => _spawned.SetTarget(value); }

    public override void Spawn(Vector3 position, SceneObject parent, Component? routineRunner, CharacterMotor? motor)
    {
        // Forgotten first, so that a call that ends early for want of a visual doesn't leave the
        // item of the call before.
        SpawnedTransform = null;
        if (Visual == SpawnerVisual.None)
        {
            EngineLog.Warning($"_visual is not set for Spawner {Name}");
            return;
        }
        var item = SpawnItem(position, Quaternion.Identity, parent);
        SpawnedTransform = item.Transform;
        if (item.GetBelow<Pickup>() is not { } pickup) return;
        pickup.IsInAir = false;
        if (pickup.Rotator is { } rotator) rotator.SpawnZ = position.Z;
    }
}
