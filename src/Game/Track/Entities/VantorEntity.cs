using MAVRO.Base.Components;

namespace MAVRO.Track.Entities;

/// <summary>A thing on the track that one can meet. It comes and goes with its chunk.</summary>
public class VantorEntity : CacheBehavior, IEntityProvider
{
    [Authored] private EntityType? _entityType;

    /// <summary>Who is taken away together with this one.</summary>
    [Authored] private List<VantorEntity> _linkedEntities = [];

    public virtual EntityType? EntityType => _entityType;
    public virtual CollisionDirectionForEntity CollisionDirections => CollisionDirectionForEntity.All;

    public virtual void Enable() => SceneObject.Active = true;

    public virtual void Disable()
    {
        if (!SceneObject.ActiveInHierarchy) return; // also ends a circle of links
        SceneObject.Active = false;
        foreach (var linked in _linkedEntities) linked.Disable();
    }

    public virtual void Spawn()
    {
        if (!SceneObject.ActiveInHierarchy) SceneObject.Active = true;
    }

    public virtual void Despawn() { }
}
