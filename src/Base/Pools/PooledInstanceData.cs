namespace MAVRO.Base.Pools;

/// <summary>What the pools know of one instance.</summary>
public sealed class PooledInstanceData
{
    public PooledInstanceData(Transform instance, TemplatePool templatePool)
    {
        (transform, pool, instanceId) = (instance, templatePool, instance.Id);
        node = new(this);
    }

    /// <summary>Its place among the spawned or the despawned ones.</summary>
    public LinkedListNode<PooledInstanceData> node { get; }
    public bool inUse { get; internal set; }
    public int instanceId { get; }
    public Transform transform { get; }
    public TemplatePool pool { get; }

    /// <summary>How often it has been handed out: whoever returns it late can see whether it is still theirs.</summary>
    internal int Uses { get; set; }
}
