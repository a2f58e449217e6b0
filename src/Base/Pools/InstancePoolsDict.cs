/*
 * Keeps pools findable by name and creates or destroys them on request. Create only adds an
 * InstancePool component; the pool then derives its name from its object in OnCreated and enters
 * itself through Add, which also starts balancing. Destruction runs the other way: the pool calls
 * Remove from OnDestroyed. Lookups pass through TryGetValue, so an entry whose pool is no longer
 * alive counts as a free name and may be overwritten.
 */
using System.Diagnostics.CodeAnalysis;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Pools;

/// <summary>All pools by name. They enter when they wake and leave when they are destroyed.</summary>
public sealed class InstancePoolsDict : PoolDictionary<InstancePool>
{
    protected override string NotFoundFormat => "A Pool with the name '{0}' not found. \nPools={1}";
    private static Log Log => AppLegacyLoggers.Instance.PoolRegistry;

    /// <summary>A pool on an object of its own. None if the name is taken.</summary>
    public InstancePool? Create(string poolName) => IsNameFree(poolName) ? new SceneObject(poolName + "Pool").Add<InstancePool>() : null;

    /// <summary>A pool on an object that is there. None if the name is taken.</summary>
    public InstancePool? Create(string poolName, SceneObject owner)
    {
        // The new pool takes its name from its object, so the owner bears the pool's name while
        // the component is added and gets its own back afterwards.
        if (!IsNameFree(poolName)) return null;
        var name = owner.Name;
        owner.Name = poolName;
        var made = owner.Add<InstancePool>();
        owner.Name = name;
        return made;
    }

    public InstancePool? GetOrCreate(string poolName) => TryGetValue(poolName, out var known) ? known : Create(poolName);

    public bool Destroy(string poolName)
    {
        if (!TryGetValue(poolName, out var pool))
        {
            Log.Error($"PoolRegistry: Unable to destroy '{poolName}'. Not in PoolRegistry");
            return false;
        }
        // The name is freed before the object goes, so a successor can take it at once; the old
        // pool's later Remove then finds no entry of its own. The whole object is destroyed, with
        // whatever else is on it.
        Entries.Remove(poolName);
        pool.SceneObject.Destroy();
        return true;
    }

    public void DestroyAll()
    {
        foreach (var pool in Entries.Values) pool.Destroy();
        Entries.Clear();
    }

    /// <summary>A pool that is about to be destroyed counts as gone.</summary>
    public override bool TryGetValue(string name, [MaybeNullWhen(false)] out InstancePool value) => base.TryGetValue(name, out value) && value.IsAlive();

    internal void Add(InstancePool pool)
    {
        // A refused duplicate keeps its component but gets no entry, so neither lookups nor
        // balancing reach it.
        if (ContainsKey(pool.poolName))
        {
            Log.Error($"A pool with the name '{pool.poolName}' already exists. This should only happen if a InstancePool with this name is added to a scene twice.");
            return;
        }
        // Assigned rather than added, because the key may still hold a pool that is no longer
        // alive, and Dictionary.Add would throw on it.
        Entries[pool.poolName] = pool;
        PoolRegistry.TriggerPoolBalancing();
    }

    /// <summary>Another pool of the same name stays.</summary>
    internal bool Remove(InstancePool pool) => Entries.GetValueOrDefault(pool.poolName) == pool && Entries.Remove(pool.poolName);

    protected override ICollection<string> GetKeys() => throw new NotImplementedException("If you need this, please request it.");
    protected override ICollection<InstancePool> GetValues() => throw new NotImplementedException("If you need this, please request it.");
    /// <summary>
    /// Reached through IDictionary.Remove(name), which gets the same answer as removing a pair.
    /// </summary>
    protected override bool RemoveByName(string name) => throw new NotImplementedException(ReasonAgainst("RemovePair"));

    protected override string ReasonAgainst(string operation) => operation switch
    {
        "Add" or "AddPair" => "InstancePools add themselves to PoolRegistry.Pools when created, so there is no need to Add() them explicitly. Create pools using PoolRegistry.Pools.Create() or add a InstancePool component to a SceneObject.",
        "RemovePair" => "InstancePools can only be destroyed, not removed and kept alive outside of PoolRegistry. There are only 2 legal ways to destroy a InstancePool: Destroy the SceneObject directly, if you have a reference, or use PoolRegistry.Destroy(string poolName).",
        "Contains" => "Use PoolRegistry.Pools.Contains(string poolName) instead.",
        "Clear" => "Use PoolRegistry.Pools.DestroyAll() instead.",
        "CopyTo" => "PoolRegistry.Pools cannot be copied",
        _ => "Cannot set PoolRegistry.Pools[key] directly. InstancePools add themselves to PoolRegistry.Pools when created, so there is no need to set them explicitly. Create pools using PoolRegistry.Pools.Create() or add a InstancePool component to a SceneObject."
    };

    private bool IsNameFree(string poolName)
    {
        // Strips the word as InstancePool.OnCreated does, so the name tested is the one the pool
        // will enter under: "EffectsPool" is tested as "Effects", and its object "EffectsPoolPool"
        // also yields "Effects".
        var name = poolName.Replace("Pool", "");
        if (name != poolName) Log.Warning($"'{poolName}' has the word 'Pool' in it. This word is reserved for SceneObject defaul naming. The pool name has been changed to '{name}'");
        if (!ContainsKey(name)) return true;
        Log.Warning($"A pool with the name '{name}' already exists");
        return false;
    }
}
