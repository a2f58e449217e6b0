using MAVRO.Core.Logging;
using MAVRO.Runner.Motor;
using MAVRO.Track.Pickups;

namespace MAVRO.Track.Spawning;

/// <summary>Puts down one pick-up.</summary>
public class SingleSpawner : Spawner
{
    /// <summary>The last one.</summary>
    public Transform? SpawnedTransform { get; private set; }

    public override void Spawn(Vector3 position, SceneObject parent, Component? routineRunner, CharacterMotor? motor)
    {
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
