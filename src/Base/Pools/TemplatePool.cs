using MAVRO.Base.Logging;
using MAVRO.Engine.UI;

namespace MAVRO.Base.Pools;

/// <summary>All instances of one template: those in the game, and those that wait, switched off, for their next turn.</summary>
[Authored]
public sealed class TemplatePool
{
    public Transform? template;

    /// <summary>How many are made ahead of need, a few in each frame.</summary>
    public int preloadAmount = 1;

    public bool limitInstances;
    public int limitAmount = 100;

    /// <summary>At the limit the oldest one is taken back, instead of giving none.</summary>
    public bool limitFIFO;

    /// <summary>Whether those beyond <see cref="cullAbove"/> are destroyed once they are no longer needed.</summary>
    public bool cullDespawned;
    public int cullAbove = 50;

    [NonSerialized] public InstancePool? spawnPool;

    /// <summary>The most that were ever out at once, and how often none was waiting: what to set the preload amount by.</summary>
    [NonSerialized] public int maxActive, loadedOnDemand;

    [NonSerialized] private readonly LinkedList<PooledInstanceData> _spawned = [], _despawned = [];
    [NonSerialized] private bool _initialized;

    public TemplatePool() { }

    public TemplatePool(Transform template)
    {
        this.template = template;
        Complete();
    }

    /// <summary>By the name of the template.</summary>
    public static IComparer<TemplatePool> comparer { get; } = Comparer<TemplatePool>.Create((a, b) => string.Compare(a.template?.Name, b.template?.Name, StringComparison.InvariantCulture));

    [field: NonSerialized] public SceneObject? templateGO { get; private set; }
    [field: NonSerialized] public string templateName { get; private set; } = "";

    /// <summary>A new list of those in the game, the oldest first.</summary>
    public List<Transform> spawned => [.. _spawned.Select(record => record.transform)];
    public List<Transform> despawned => [.. _despawned.Select(record => record.transform)];
    public int totalCount => _spawned.Count + _despawned.Count;

    /// <summary>The template has gone, as with the theme it belonged to.</summary>
    public bool IsInvalid => !templateGO.IsAlive();

    internal LinkedList<PooledInstanceData> Spawned => _spawned;

    /// <summary>How many are still to be made ahead of need: none that would be destroyed again at once.</summary>
    internal int Shortfall => Math.Max((cullDespawned ? Math.Min(preloadAmount, cullAbove) : preloadAmount) - totalCount, 0);

    public bool Contains(Transform instance)
    {
        if (IsInvalid) AppLegacyLoggers.Instance.PoolRegistry.Error($"InstancePool {spawnPool?.poolName}: TemplatePool.templateGO is null");
        return PoolRegistry.GetInstanceData(instance)?.pool == this;
    }

    /// <summary>An authored pool learns what it is a pool of.</summary>
    internal void Complete() => (templateGO, templateName) = (template!.SceneObject, template.Name);

    /// <summary>Takes the one that came back last, or makes one. None at the limit.</summary>
    internal Transform? SpawnInstance(Vector3 position, Quaternion rotation)
    {
        if (limitInstances && limitFIFO && _spawned.Count >= Math.Max(limitAmount, 1)) DespawnInstance(_spawned.First!.Value.transform);
        var instance = Reuse(position, rotation);
        if (instance == null)
        {
            loadedOnDemand++;
            instance = SpawnNew(position, rotation);
        }
        maxActive = Math.Max(maxActive, _spawned.Count);
        return instance;
    }

    /// <summary>An omitted position or rotation is that of the pool. None at the limit.</summary>
    internal Transform? SpawnNew(Vector3 position, Quaternion rotation)
    {
        if (!_initialized)
        {
            _initialized = true;
            templateGO!.Get<ITemplateBehaviour>()?.Initialize();
        }
        if (limitInstances && totalCount >= limitAmount) return null;

        var group = spawnPool!.group;
        if (position == Vector3.Zero) position = group.Position;
        if (rotation == Quaternion.Identity) rotation = group.Rotation;
        var instance = spawnPool.InstantiateTemplate(templateGO!, position, rotation).Transform;
        Enlist(instance, inUse: true);
        if (!spawnPool.dontReparent) Place(instance, group.SceneObject);
        return instance;
    }

    /// <summary>Makes one ahead of need. It is created but not enabled: nothing of it is seen or heard. False at the limit.</summary>
    internal bool Preload()
    {
        if (limitInstances && totalCount >= limitAmount) return false;
        spawnPool!.IsPreloading = true;
        try
        {
            var instance = SpawnNew(Vector3.Zero, Quaternion.Identity)!;
            instance.SceneObject.Prepare();
            DespawnInstance(instance, sendMessage: false);
        }
        finally { spawnPool.IsPreloading = false; }
        return true;
    }

    internal void DespawnInstance(Transform instance, bool sendMessage = true)
    {
        if (PoolRegistry.GetInstanceData(instance) is not { inUse: true } record) throw new NotImplementedException();
        if (!instance.IsAlive())
        {
            Forget(record); // destroyed together with the object it was under
            return;
        }
        record.inUse = false;
        _spawned.Remove(record.node);
        _despawned.AddLast(record.node);
        if (sendMessage) spawnPool!.Tell(instance, isSpawned: false);
        if (record.inUse) return; // a listener has given it a new task
        instance.SceneObject.Active = false;
        if (!spawnPool!.dontReparent) Place(instance, spawnPool.group.SceneObject);
        if (cullDespawned && totalCount > cullAbove) PoolRegistry.TriggerPoolBalancing();
    }

    /// <summary>Takes in an object that was made elsewhere.</summary>
    internal void AddUnpooled(Transform instance, bool despawn)
    {
        if (despawn) instance.SceneObject.Active = false;
        Enlist(instance, inUse: !despawn);
    }

    /// <summary>Destroys the one that came back last. False if there is nothing to spare.</summary>
    internal bool Cull()
    {
        if (!cullDespawned || totalCount <= cullAbove || _despawned.Last is not { } last) return false;
        Discard(last.Value);
        return true;
    }

    internal void DestroyAllInstances()
    {
        while (_despawned.Last is { } waiting) Discard(waiting.Value);
        while (_spawned.Last is { } used) Discard(used.Value);
    }

    internal void SelfDestruct()
    {
        DestroyAllInstances();
        (template, templateGO, spawnPool) = (null, null, null);
    }

    /// <summary>Rectangles keep their place in the layout, all others their place in the world.</summary>
    internal static void Place(Transform instance, SceneObject parent) => instance.SceneObject.SetParent(parent, keepWorld: instance is not Rect);

    private Transform? Reuse(Vector3 position, Quaternion rotation)
    {
        while (_despawned.Last?.Value is { } record)
        {
            if (!record.transform.IsAlive())
            {
                AppLegacyLoggers.Instance.PoolRegistry.Error("Make sure you didn't delete a despawned instance directly.");
                Forget(record);
                continue;
            }
            record.inUse = true;
            record.Uses++;
            _despawned.Remove(record.node);
            _spawned.AddLast(record.node);
            if (record.transform is Rect && position == Vector3.Zero) return record.transform; // its layout places it
            record.transform.Position = position;
            record.transform.Rotation = rotation;
            return record.transform;
        }
        return null;
    }

    private void Enlist(Transform instance, bool inUse)
    {
        instance.Name += $"{totalCount + 1:000}";
        var record = new PooledInstanceData(instance, this) { inUse = inUse, Uses = 1 };
        (inUse ? _spawned : _despawned).AddLast(record.node);
        PoolRegistry.RegisterInstance(record);
    }

    private void Discard(PooledInstanceData record)
    {
        Forget(record);
        if (record.transform.IsAlive()) spawnPool!.DestroyInstance(record.transform.SceneObject);
    }

    private static void Forget(PooledInstanceData record)
    {
        record.node.List?.Remove(record.node);
        record.inUse = false;
        PoolRegistry.UnregisterInstance(record);
    }
}
