using System.Numerics;

namespace MAVRO.Engine.Physics;

/// <summary>What a ray met.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>Whether a query sees trigger volumes.</summary>
public enum TriggerRule { Hit, Ignore }

/// <summary>A line from a point in a direction of length 1.</summary>
internal readonly struct Ray(Vector3 origin, Vector3 direction)
{
    public Vector3 At(float distance) => origin + direction * distance;

    /// <summary>A volume in which the ray starts is not met.</summary>
    public bool Meets(in Volume volume, float limit, out float distance, out Vector3 normal) => volume.IsRound
        ? MeetsRound(volume, limit, out distance, out normal)
        : MeetsBox(volume, limit, out distance, out normal);

    private bool MeetsBox(in Volume box, float limit, out float distance, out Vector3 normal)
    {
        (distance, normal) = (0, Vector3.Zero);
        var (start, way, half) = (origin - box.Center, direction, box.Half);
        if (!box.IsAligned) (start, way) = (box.ToLocalDirection(start), box.ToLocalDirection(way));
        var (near, far, axis) = (float.MinValue, limit, 0);
        for (var i = 0; i < 3; i++)
        {
            if (MathF.Abs(way[i]) < 1e-9f)
            {
                if (MathF.Abs(start[i]) > half[i]) return false;
                continue;
            }
            var (enter, leave) = ((-half[i] - start[i]) / way[i], (half[i] - start[i]) / way[i]);
            if (enter > leave) (enter, leave) = (leave, enter);
            if (enter > near) (near, axis) = (enter, i);
            far = MathF.Min(far, leave);
            if (near > far) return false;
        }
        if (near < 0) return false;
        distance = near;
        normal[axis] = way[axis] > 0 ? -1 : 1;
        if (!box.IsAligned) normal = box.ToWorldDirection(normal);
        return true;
    }

    /// <summary>Walks on by the distance to the volume, which is exact, until it touches.</summary>
    private bool MeetsRound(in Volume round, float limit, out float distance, out Vector3 normal)
    {
        (distance, normal) = (0, Vector3.Zero);
        for (var i = 0; i < 48 && distance <= limit; i++)
        {
            var gap = Separation.Of(round, At(distance), 0, out normal, out _);
            if (gap < 1e-4f) return distance > 0;
            var speed = Vector3.Dot(direction, normal);
            if (speed >= 0) return false;
            distance += gap / -speed;
        }
        return false;
    }
}
