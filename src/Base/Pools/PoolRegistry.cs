namespace MAVRO.Base.Pools;

/// <summary>All pools by name, every instance they made, and the balancing that fills and clears them a little in each frame.</summary>
public static class PoolRegistry
{
    public static InstancePoolsDict Pools => Keeper.Pools;

    /// <summary>Hears of every instance that is made or taken in.</summary>
    public static Action<Transform>? OnObjectInstantiated { get => Keeper.OnObjectInstantiated; set => Keeper.OnObjectInstantiated = value; }

    /// <summary>The component that balancing runs on: it must stay active. Nothing is balanced without one.</summary>
    public static Component? PoolBalancingBehaviour { get => Keeper.Balancer.Host; set => Keeper.Balancer.Host = value; }

    /// <summary>Milliseconds in each frame. More behind a loading screen.</summary>
    public static int BalancingBudgetMS { get => Keeper.Balancer.BudgetMS; set => Keeper.Balancer.BudgetMS = value; }

    /// <summary>Switching it off lets the work that is under way come to its end.</summary>
    public static bool BalancingEnabled { set => Keeper.Balancer.Enabled = value; }
    public static bool Working => Keeper.Balancer.IsWorking;

    private static PoolKeeper Keeper => Stage.Current.Part<PoolKeeper>();

    /// <summary>Asks for the pools to be filled up and cleared. Needed after a change of preload amounts.</summary>
    public static void TriggerPoolBalancing() => Keeper.Balancer.Trigger();

    /// <summary>The same at once, dropping what is under way, and with reports from 0 to 1.</summary>
    public static void BeginBalancing(Action<float>? onProgress) => Keeper.Balancer.Begin(onProgress);

    public static void RegisterInstance(PooledInstanceData record)
    {
        Keeper.PooledLookup.Add(record.instanceId, record);
        OnObjectInstantiated?.Invoke(record.transform);
    }

    public static void UnregisterInstance(PooledInstanceData record) => Keeper.PooledLookup.Remove(record.instanceId);

    /// <summary>None for what came from no pool.</summary>
    public static PooledInstanceData? GetInstanceData(Transform instance) => Keeper.PooledLookup.GetValueOrDefault(instance.Id);

    /// <summary>Sends an instance home, wherever that is. What came from no pool is left as it is.</summary>
    public static void Despawn(Transform instance)
    {
        if (GetInstanceData(instance) is not { } record) return;
        if (record.pool.spawnPool.OrNull() is { } spawnPool) spawnPool.Despawn(instance);
        DestroyIfInvalid(record.pool);
    }

    /// <summary>A pool whose template has gone is destroyed with all its instances.</summary>
    public static void DestroyIfInvalid(TemplatePool? templatePool)
    {
        if (templatePool is not { IsInvalid: true, spawnPool: { } spawnPool }) return;
        spawnPool.RemovePool(templatePool);
        templatePool.SelfDestruct();
    }

    public static void Remove(InstancePool pool) => Pools.Remove(pool);
}

/// <summary>The pools of one stage.</summary>
internal sealed class PoolKeeper : StagePart
{
    public InstancePoolsDict Pools { get; } = new();
    public Dictionary<int, PooledInstanceData> PooledLookup { get; } = [];
    public PoolBalancer Balancer => field ??= new(Pools);
    public Action<Transform>? OnObjectInstantiated { get; set; }

    protected override void Attach(Stage stage) { }
}
