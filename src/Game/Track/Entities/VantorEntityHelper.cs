/*
 * Asks the CollisionWorld for colliders in a sphere, in a box or along a ray, and returns the
 * VantorEntity found on them. The sphere and box queries share one static collider list, cleared
 * before each use, so they must not run on two threads at once. An entity with several colliders
 * can appear more than once in their results.
 */
using MAVRO.Engine.Physics;

namespace MAVRO.Track.Entities;

/// <summary>Finds the things around a place on the track.</summary>
public static class VantorEntityHelper
{
    public const float DefaultBoxHeight = 60;

    private static readonly List<Collider> _colliderCache = new(100);

    /// <summary>
    /// Overwrites the caller's list: whatever it held before is cleared.
    /// </summary>
    public static void FindEntitiesWithinSphere(Vector3 position, float radius, List<VantorEntity> result, int layerMask)
    {
        result.Clear();
        _colliderCache.Clear();
        Stage.Current.Part<CollisionWorld>().OverlapSphere(position, radius, layerMask, _colliderCache);
        foreach (var collider in _colliderCache)
            if (collider.SceneObject.Get<VantorEntity>() is { } entity) result.Add(entity);
    }

    /// <summary>Ahead of a place, from it on.</summary>
    public static List<VantorEntity> FindEntitiesWithinBox(Vector3 startPosition, float distance, int layerMask = CollisionWorld.AllLayers) =>
        FindEntitiesWithinBox(startPosition, distance, DefaultBoxHeight, DefaultBoxHeight, layerMask);

    public static List<VantorEntity> FindEntitiesWithinBox(Vector3 startPosition, float distance, float width, float height, int layerMask)
    {
        _colliderCache.Clear();
        var half = distance / 2;
        // The box is given by its centre, so it is moved ahead by half the distance: from Z 20
        // with distance 100 the centre is at 70, and the box reaches from 20 to 120.
        Stage.Current.Part<CollisionWorld>().OverlapBox(startPosition + new Vector3(0, 0, half), new(width, height, half), layerMask, _colliderCache);
        var found = new List<VantorEntity>();
        foreach (var collider in _colliderCache)
            if ((collider.SceneObject.Get<VantorEntity>() ?? collider.SceneObject.Parent?.Get<VantorEntity>()) is { } entity) found.Add(entity);
        return found;
    }

    /// <summary>
    /// Gives one entity at most. If the collider that was hit has none, the list is empty, even if
    /// an entity stands behind it.
    /// </summary>
    public static IReadOnlyList<VantorEntity> FindEntitiesInDirection(Vector3 startPosition, Vector3 direction, float distance, int layerMask)
    {
        if (!Stage.Current.Part<CollisionWorld>().Raycast(startPosition, direction, distance, layerMask, out var hit)) return [];
        return hit.Collider.SceneObject.Get<VantorEntity>() is { } entity ? [entity] : [];
    }
}
