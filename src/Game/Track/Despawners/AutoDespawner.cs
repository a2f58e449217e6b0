using MAVRO.Foundation.Pools;

namespace MAVRO.Track.Despawners;

/// <summary>Holds pick-ups that leave together: below its object they go back to their pools at once.</summary>
public abstract class AutoDespawner : Component
{
    [Authored] private bool _selfDestructWhenDone = true;

    protected abstract bool ShouldDespawn { get; }

    /// <summary>It keeps its place in the world.</summary>
    public void Add(SceneObject? item)
    {
        if (item.IsAlive() && item.Parent != SceneObject) item.SetParent(SceneObject);
    }

    public void Add(IEnumerable<SceneObject>? items)
    {
        foreach (var item in items ?? []) Add(item);
    }

    public virtual void DespawnAll()
    {
        for (var i = SceneObject.Children.Count - 1; i >= 0; i--) PoolRegistry.Despawn(SceneObject.Children[i].Transform);
        if (_selfDestructWhenDone) SceneObject.Destroy();
    }

    protected override void OnUpdate()
    {
        if (ShouldDespawn) DespawnAll();
    }
}
