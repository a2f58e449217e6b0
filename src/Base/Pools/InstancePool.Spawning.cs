using MAVRO.Base.Clocks;
using MAVRO.Engine.Sound;

namespace MAVRO.Base.Pools;

/// <summary>Hands instances out and takes them back.</summary>
public sealed partial class InstancePool
{
    public bool IsSpawned(Transform instance) => PoolRegistry.GetInstanceData(instance) is { inUse: true };

    /// <summary>
    /// The counterpart of the template in a copy of it, or none where its pool has a limit. Without a position a new instance stands where the pool is,
    /// and a used one at the origin.
    /// </summary>
    public T? Spawn<T>(T template, Transform? parent = null) where T : Component => Spawn(template, Vector3.Zero, Quaternion.Identity, parent);

    /// <inheritdoc cref="Spawn{T}(T, Transform)"/>
    public T? Spawn<T>(T template, Vector3 position, Quaternion rotation, Transform? parent = null) where T : Component
    {
        var instance = Spawn(template.Transform, position, rotation, parent);
        return instance as T ?? instance?.SceneObject.Get<T>();
    }

    /// <inheritdoc cref="Spawn{T}(T, Transform)"/>
    public Transform? Spawn(SceneObject template, Transform? parent = null) => Spawn(template.Transform, Vector3.Zero, Quaternion.Identity, parent);

    /// <inheritdoc cref="Spawn{T}(T, Transform)"/>
    public Transform? Spawn(SceneObject template, Vector3 position, Quaternion rotation, Transform? parent = null) => Spawn(template.Transform, position, rotation, parent);

    /// <inheritdoc cref="Spawn{T}(T, Transform)"/>
    public Transform? Spawn(Transform template, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        if (GetTemplatePool(template).SpawnInstance(position, rotation) is not { } instance) return null;
        if (parent.IsAlive()) TemplatePool.Place(instance, parent.SceneObject);
        else if (!dontReparent) TemplatePool.Place(instance, SceneObject);
        if (!dontActivateSpawned) instance.SceneObject.Active = true;
        Tell(instance, isSpawned: true);
        return instance;
    }

    /// <summary>Plays a sound, which returns by itself when it has ended.</summary>
    public AudioSource? Spawn(AudioSource template, Transform? parent = null) => Spawn(template, Vector3.Zero, Quaternion.Identity, parent);

    /// <inheritdoc cref="Spawn(AudioSource, Transform)"/>
    public AudioSource? Spawn(AudioSource template, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        if (Spawn(template.Transform, position, rotation, parent)?.SceneObject.Get<AudioSource>() is not { } source) return null;
        source.Play();
        Run(DespawnWhenOver(source, PoolRegistry.GetInstanceData(source.Transform)!));
        return source;
    }

    /// <summary>Whichever pool it came from, it returns to that one.</summary>
    public void Despawn(Transform instance)
    {
        switch (PoolRegistry.GetInstanceData(instance))
        {
            case null:
                Log.Error($"InstancePool {poolName}: {instance.Name} not found in InstancePool");
                break;
            case { inUse: false }:
                Log.Error($"InstancePool {poolName}: {instance.Name} has already been despawned. You cannot despawn something more than once!");
                break;
            case var record:
                record.pool.DespawnInstance(instance);
                PoolRegistry.DestroyIfInvalid(record.pool);
                break;
        }
    }

    /// <summary>After some time of the game. Not if it is switched off before, or has returned by then.</summary>
    public void Despawn(Transform instance, float seconds)
    {
        if (seconds <= 0 || PoolRegistry.GetInstanceData(instance) is not { } record) Despawn(instance);
        else Run(DespawnLater(record, seconds));
    }

    public void DespawnAll()
    {
        for (var i = 0; i < _templatePools.Count; i++)
        {
            var templatePool = _templatePools[i];
            while (templatePool.Spawned.First is { } oldest) Despawn(oldest.Value.transform);
        }
    }

    /// <summary>Takes in an object that was placed in the scene, as an instance of the template with that name.</summary>
    public void Add(Transform instance, string templateName, bool despawn, bool parent)
    {
        foreach (var templatePool in _templatePools)
        {
            if (templatePool.IsInvalid)
            {
                Log.Error("Unexpected Error: TemplatePool.templateGO is null");
                return;
            }
            if (templatePool.templateGO!.Name != templateName) continue;
            templatePool.AddUnpooled(instance, despawn);
            if (parent) TemplatePool.Place(instance, SceneObject);
            return;
        }
        Log.Error($"InstancePool {poolName}: TemplatePool {templateName} not found.");
    }

    private IEnumerator<Wait> DespawnLater(PooledInstanceData record, float seconds)
    {
        var use = record.Uses;
        while (seconds > 0)
        {
            yield return Wait.NextFrame;
            if (!IsStillOut(record, use) || !record.transform.SceneObject.ActiveInHierarchy) yield break;
            seconds -= VantorTime.deltaTime;
        }
        Despawn(record.transform);
    }

    private IEnumerator<Wait> DespawnWhenOver(AudioSource source, PooledInstanceData record)
    {
        var use = record.Uses;
        do yield return Wait.NextFrame;
        while (IsStillOut(record, use) && source.IsPlaying);
        if (!IsStillOut(record, use)) yield break;
        if (record.transform.SceneObject.ActiveInHierarchy) Despawn(record.transform);
        else source.Stop();
    }

    /// <summary>With the one who asked, and not returned and handed out again.</summary>
    private static bool IsStillOut(PooledInstanceData record, int use) => record.inUse && record.Uses == use && record.transform.IsAlive();
}
