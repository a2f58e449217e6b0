/*
 * Tracks the entities added to it and returns them to the pool once they are done. CleanupEntities
 * asks those behind the observer to despawn but parks only the ones nobody holds any more; the
 * rest stay listed for a later pass. CleanupAllEntities doesn't wait for holders.
 */
using MAVRO.Base.Pools;

namespace MAVRO.Track.Entities;

/// <summary>Takes back counted entities that were passed.</summary>
public sealed class EntityManager(InstancePool entityInstancePool)
{
    private const float EntityCleanupDistance = 50;
    private static readonly Vector3 _outOfBounds = new(0, -1000, 0);

    private readonly List<EntityController> _entities = [], _despawnList = [];

    public IReadOnlyList<EntityController> Entities => _entities;

    public void Add(EntityController entity)
    {
        entity.Setup(this);
        _entities.Add(entity);
    }

    public void CleanupEntities(float observerZ)
    {
        _despawnList.Clear();
        // Removal waits until after this loop, since taking entities out here would shift the
        // indexes under a fixed count.
        for (int i = 0, count = _entities.Count; i < count; i++)
        {
            var entity = _entities[i];
            // With the observer at 200, an entity at 149 is despawned and one at 150 stays.
            if (entity.WorldPosition.Z < observerZ - EntityCleanupDistance) entity.Despawn();
            if (entity.SpawnState == SpawnStateType.Despawned) _despawnList.Add(entity);
        }
        foreach (var entity in _despawnList)
        {
            Park(entity);
            _entities.Remove(entity);
        }
    }

    public void CleanupAllEntities()
    {
        foreach (var entity in _entities)
        {
            entity.ForceDespawnNow();
            Park(entity);
        }
        _entities.Clear();
    }

    /// <summary>The cached places move too: they are compared with the observer's.</summary>
    public void WorldReposition(float amount)
    {
        foreach (var entity in _entities) entity.WorldPosition -= new Vector3(0, 0, amount);
    }

    private void Park(EntityController entity)
    {
        entityInstancePool.Despawn(entity.Transform);
        // Goes through WorldPosition so that the cached place moves along with the object.
        entity.WorldPosition = _outOfBounds;
    }
}
