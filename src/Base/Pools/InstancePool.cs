using MAVRO.Base.Logging;

namespace MAVRO.Base.Pools;

/// <summary>
/// Hands out copies of templates and takes them back, so that a run makes and destroys next to nothing:
/// <c>PoolRegistry.Pools["Effects"]!.Spawn(_spark, position, rotation)</c>. Keep its object at the world's origin, outside of what is shifted back to it.
/// </summary>
public sealed partial class InstancePool : Component
{
    /// <summary>Among all pools: lower ones are filled first, and cleared first.</summary>
    [Authored] public int spawnPriority, despawnPriority;

    /// <summary>Left out: the name of its object without "Pool".</summary>
    [Authored] public string poolName = "";

    /// <summary>Instances stay where they were put in the tree.</summary>
    [Authored] public bool dontReparent;
    [Authored] public bool dontActivateSpawned;

    /// <summary>Tells the <see cref="IPoolable"/> components of an instance when it comes and goes.</summary>
    [Authored] public bool sendEngineEvents;

    [Authored] private bool _dontDestroyOnLoad;
    [Authored] private readonly List<TemplatePoolGroup> _templatePoolGroups = [];

    private readonly List<TemplatePool> _templatePools = new(30);
    private readonly List<IPoolable> _listeners = [];
    private SceneObject? _nursery;

    /// <summary>Its own ways to make and to destroy instances.</summary>
    public InstantiateDelegate? instantiateDelegates { get; set; }
    public Action<SceneObject>? destroyDelegates { get; set; }

    /// <summary>Where instances are, unless they are put elsewhere.</summary>
    public Transform group => Transform;

    public bool dontDestroyOnLoad
    {
        get => _dontDestroyOnLoad;
        set
        {
            _dontDestroyOnLoad = value;
            SceneObject.SetParent(Stage.Current.Root);
        }
    }

    public int TemplatePoolCount => _templatePools.Count;

    /// <summary>Balancing makes an instance that nobody wants yet.</summary>
    internal bool IsPreloading { get; set; }
    private static Log Log => AppLegacyLoggers.Instance.PoolRegistry;

    protected override void OnCreated()
    {
        if (_dontDestroyOnLoad) dontDestroyOnLoad = true;
        if (poolName.Length == 0) poolName = Name.Replace("Pool", "").Replace("(Copy)", "");
        foreach (var authored in _templatePoolGroups)
            foreach (var templatePool in authored.templatePools) Complete(authored, templatePool);
        _templatePoolGroups.Add(new() { name = "Runtime Group" });
        PoolRegistry.Pools.Add(this);
    }

    protected override void OnDestroyed()
    {
        PoolRegistry.Remove(this);
        WipeInstancePool();
    }

    public bool HasTemplatePool(int index) => index >= 0 && index < _templatePools.Count;
    public TemplatePool GetTemplatePool(int index) => _templatePools[index];
    public TemplatePool GetTemplatePool(SceneObject template) => GetTemplatePool(template.Transform);

    /// <summary>Made at the first call. The next balancing then makes one instance ahead.</summary>
    public TemplatePool GetTemplatePool(Transform template)
    {
        foreach (var known in _templatePools)
            if (known.template == template) return known;
        var made = new TemplatePool(template);
        CreateTemplatePool(made);
        _templatePoolGroups[^1].templatePools.Add(made);
        return made;
    }

    public void CreateTemplatePool(TemplatePool templatePool)
    {
        templatePool.spawnPool = this;
        _templatePools.Add(templatePool);
    }

    public TemplatePool CreateAndSetPreloadAmount(Transform template, int amount)
    {
        var templatePool = GetTemplatePool(template);
        templatePool.preloadAmount = amount;
        return templatePool;
    }

    /// <summary>Its instances live on. To destroy them too, use <see cref="TemplatePool.SelfDestruct"/>.</summary>
    public void RemovePoolFor(string templateName)
    {
        for (var i = _templatePools.Count - 1; i >= 0; i--)
            if (_templatePools[i].templateName == templateName) RemovePool(_templatePools[i]);
    }

    public Transform? GetTemplate(Transform instance) => PoolRegistry.GetInstanceData(instance)?.pool.template;
    public SceneObject? GetTemplate(SceneObject instance) => PoolRegistry.GetInstanceData(instance.Transform)?.pool.templateGO;

    /// <summary>How many instances balancing has to make and to destroy.</summary>
    public int GetBalanceOperations()
    {
        var sum = 0;
        foreach (var p in _templatePools)
            sum += p.Shortfall + (p.cullDespawned ? Math.Max(p.totalCount - p.cullAbove, 0) : 0);
        return sum;
    }

    public void WipeInstancePool()
    {
        Clear();
        foreach (var templatePool in _templatePools) templatePool.SelfDestruct();
        foreach (var known in _templatePoolGroups) known.templatePools.Clear();
        _templatePools.Clear();
    }

    /// <summary>Destroys all instances, also those in the game.</summary>
    public void Clear()
    {
        StopRoutines();
        foreach (var templatePool in _templatePools) templatePool.DestroyAllInstances();
    }

    internal void RemovePool(TemplatePool templatePool)
    {
        _templatePools.Remove(templatePool);
        foreach (var known in _templatePoolGroups) known.templatePools.Remove(templatePool);
    }

    internal SceneObject InstantiateTemplate(SceneObject template, Vector3 position, Quaternion rotation)
    {
        if (instantiateDelegates != null) return instantiateDelegates(template, position, rotation);
        if (!IsPreloading || InstanceHandler.InstantiateDelegates != null) return InstanceHandler.InstantiateTemplate(template, position, rotation);

        if (!_nursery.IsAlive()) _nursery = new SceneObject("Nursery", SceneObject) { Active = false };
        var instance = template.Copy(_nursery, position, rotation);
        instance.Active = false;
        return instance;
    }

    internal void DestroyInstance(SceneObject instance)
    {
        if (destroyDelegates != null) destroyDelegates(instance);
        else InstanceHandler.DestroyInstance(instance);
    }

    internal void Tell(Transform instance, bool isSpawned)
    {
        if (!sendEngineEvents) return;
        var start = _listeners.Count; // a listener may spawn more: that call works above ours
        instance.SceneObject.GetAllBelow(inactive: true, _listeners);
        var end = _listeners.Count;
        for (var i = start; i < end; i++)
        {
            var listener = _listeners[i];
            try
            {
                if (isSpawned) listener.OnSpawned(this);
                else listener.OnDespawned(this);
            }
            catch (Exception e) { Stage.Current.Failed(listener as EngineObject, e); }
        }
        _listeners.RemoveRange(start, end - start);
    }

    private void Complete(TemplatePoolGroup authored, TemplatePool templatePool)
    {
        if (!templatePool.template.IsAlive())
        {
            Log.Warning($"Initialization Warning: Pool '{poolName}' Group '{authored.name}'contains a TemplatePool with no template reference. Skipping.");
            return;
        }
        templatePool.Complete();
        CreateTemplatePool(templatePool);
        if (!templatePool.cullDespawned || templatePool.cullAbove >= templatePool.preloadAmount) return;
        Log.Warning($"Initialization Warning: Pool '{poolName}' Group '{authored.name}' contains a TemplatePool with active culling that is lower than the preload value. Setting preload amount to the culling amount.");
        templatePool.preloadAmount = templatePool.cullAbove;
    }
}

/// <summary>Template pools that belong together, for whoever writes them.</summary>
[Authored]
public sealed class TemplatePoolGroup
{
    public string name = "";
    public List<TemplatePool> templatePools = new(20);

    public static IComparer<TemplatePoolGroup> comparer { get; } = Comparer<TemplatePoolGroup>.Create((a, b) => string.Compare(a.name, b.name, StringComparison.InvariantCulture));
}
