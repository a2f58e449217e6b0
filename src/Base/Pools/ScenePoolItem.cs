using MAVRO.Base.Logging;

namespace MAVRO.Base.Pools;

/// <summary>Hands an object that was placed in the scene over to a pool.</summary>
public sealed class ScenePoolItem : Component
{
    [Authored] private string _poolName = "";
    [Authored] private string _templateName = "";
    [Authored] private bool _despawnOnStart, _doNotReparent;

    protected override void OnStarted()
    {
        if (PoolRegistry.Pools.TryGetValue(_poolName, out var pool)) pool.Add(Transform, _templateName, _despawnOnStart, !_doNotReparent);
        else AppLegacyLoggers.Instance.PoolRegistry.Warning($"ScenePoolItem Error ('{Name}'): No pool with the name '{_poolName}' exists! See src/Base/README.md");
    }
}
