using MAVRO.Base.Pools;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Common;

/// <summary>Makes the repeated parts of a widget from a template, and takes them back.</summary>
public sealed class UIElementSpawner : Component
{
    [Authored] private Transform _elementsRoot;
    [Authored] private bool _useInstancePool = true, _wipeOnDestroy;
    [Authored] private string _spawnPoolName = "";

    private InstancePool? _spawnPool;

    public T Spawn<T>(T template) where T : Component
    {
        PrepareSpawning();
        if (!_useInstancePool || _spawnPool?.Spawn(template, _elementsRoot) is not { } instance) return template.Copy(_elementsRoot.SceneObject);
        if (instance.Transform is Rect rect && template.Transform is Rect model) rect.AnchoredPosition3D = model.AnchoredPosition3D; // the pool put it somewhere
        return instance;
    }

    public void Despawn(Transform instance)
    {
        if (_useInstancePool && _spawnPool.IsAlive()) _spawnPool.Despawn(instance);
        else instance.SceneObject.Destroy();
    }

    /// <summary>Spawners with the same name share a pool.</summary>
    public void PrepareSpawning()
    {
        if (_useInstancePool && !_spawnPool.IsAlive()) _spawnPool = PoolRegistry.Pools.GetOrCreate(_spawnPoolName);
    }

    protected override void OnDestroyed()
    {
        if (_wipeOnDestroy && _spawnPool.IsAlive()) _spawnPool.WipeInstancePool();
    }
}
