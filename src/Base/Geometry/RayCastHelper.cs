using MAVRO.Engine.Physics;

namespace MAVRO.Base.Geometry;

/// <summary>Ray casts that make no garbage: after a true answer the hit is in <see cref="LastResult"/>, until the next cast.</summary>
public static class RayCastHelper
{
    /// <summary>One place: what was hit.</summary>
    public static readonly RayHit[] LastResult = new RayHit[1];
    public static readonly RayHit[] MoreResults = new RayHit[5];

    private static CollisionWorld World => Stage.Current.Part<CollisionWorld>();

    public static bool Raycast(Vector3 origin, Vector3 direction, float maxDistance, int layerMask, TriggerRule triggers = TriggerRule.Hit) =>
        World.Raycast(origin, direction, maxDistance, layerMask, LastResult, triggers) > 0;

    /// <summary>However far it is.</summary>
    public static bool Raycast(Vector3 origin, Vector3 direction, int layerMask) => Raycast(origin, direction, float.PositiveInfinity, layerMask);

    /// <summary>The nearest of the first five. Hits come in order, so the first of them is it.</summary>
    public static bool RaycastNearest(Vector3 origin, Vector3 direction, float maxDistance, int layerMask)
    {
        if (World.Raycast(origin, direction, maxDistance, layerMask, MoreResults) < 1) return false;
        LastResult[0] = MoreResults[0];
        return true;
    }
}
