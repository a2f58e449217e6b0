using MAVRO.Base.Pools;
using MAVRO.Track.Spawning;

namespace MAVRO.Track.Despawners;

/// <summary>Holds pick-ups that leave together: below its object they go back to their pools at once.</summary>
public abstract class AutoDespawner : Component
{
    private const int UsualItems = 256;

    [Authored] private bool _selfDestructWhenDone = true;

    protected abstract bool ShouldDespawn { get; }

    /// <summary>One from the pool, to which it returns when it is done: keep it no longer.</summary>
    public static T Spawn<T>(T template) where T : AutoDespawner => PoolRegistry.Pools.GetOrCreate(Spawner.DefaultPool)!.Spawn(template)!;

    /// <summary>It keeps its place in the world.</summary>
    public void Add(SceneObject? item)
    {
        if (item.IsAlive() && item.Parent != SceneObject) item.SetParent(SceneObject);
    }

    public void Add(List<SceneObject> items)
    {
        foreach (var item in items) Add(item);
    }

    public virtual void DespawnAll()
    {
        for (var i = SceneObject.Children.Count - 1; i >= 0; i--) PoolRegistry.Despawn(SceneObject.Children[i].Transform);
        if (!_selfDestructWhenDone) return;
        if (PoolRegistry.GetInstanceData(Transform) == null) SceneObject.Destroy();
        else PoolRegistry.Despawn(Transform);
    }

    protected override void OnCreated() => SceneObject.ExpectChildren(UsualItems);

    protected override void OnUpdate()
    {
        if (ShouldDespawn) DespawnAll();
    }
}
