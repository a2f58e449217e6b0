namespace MAVRO.Track.Entities;

/// <summary>Speaks for the entity above it, for colliders that stand on objects of their own.</summary>
public sealed class EntityChildCollider : Component, IEntityProvider
{
    /// <summary>None: that of the nearest entity above.</summary>
    [Authored] private EntityType? _entityType;
    [Authored] private CollisionDirectionForEntity _collisionDirections = CollisionDirectionForEntity.All;

    public EntityType? EntityType => _entityType ?? SceneObject.Parent?.GetAbove<IEntityProvider>()?.EntityType;
    public CollisionDirectionForEntity CollisionDirections => _collisionDirections;
}
