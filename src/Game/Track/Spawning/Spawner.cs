using MAVRO.App.Scenes;
using MAVRO.Base.Pools;
using MAVRO.Runner.Motor;

namespace MAVRO.Track.Spawning;

/// <summary>Puts pick-ups on the track: one, or many in a figure.</summary>
public abstract class Spawner : DataAsset
{
    public const string DefaultPool = "Default";

    [Authored] private SpawnerVisual _visual;

    /// <summary>Left out: the pool that all share.</summary>
    [Authored] private string _poolName = "";

    public SpawnerVisual Visual => _visual;

    /// <param name="parent">What the pick-ups belong to, and leave with.</param>
    /// <param name="routineRunner">For those who take several frames.</param>
    public abstract void Spawn(Vector3 position, SceneObject parent, Component? routineRunner, CharacterMotor? motor);

    public SceneObject SpawnItem(Vector3 position, Quaternion rotation, SceneObject parent)
    {
        var pool = PoolRegistry.Pools.GetOrCreate(_poolName.Length > 0 ? _poolName : DefaultPool)!;
        var template = SystemProvider.Instance.GetSystem<ISpawnSystem>()!.GetSpawnTemplate(_visual);
        return pool.Spawn(template, position, rotation, parent.Transform)!.SceneObject;
    }
}
