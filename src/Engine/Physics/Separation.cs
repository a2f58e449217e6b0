using System.Numerics;

namespace MAVRO.Engine.Physics;

/// <summary>The distance from the core of an upright capsule to a volume, with the normal towards the core.</summary>
internal static class Separation
{
    /// <summary>A face this near to being the closest feature gives its own normal. So the seam between two flush boxes never turns a normal, and nobody trips over it.</summary>
    private const float Flush = 1e-3f;

    /// <summary>Below 0 when the core itself is inside.</summary>
    /// <param name="foot">The lower end of the core.</param>
    /// <param name="point">The nearest point of the volume, the highest of several.</param>
    public static float Of(in Volume volume, Vector3 foot, float length, out Vector3 normal, out Vector3 point) => volume.IsRound
        ? Round(volume, foot, length, out normal, out point)
        : Box(volume, foot, length, out normal, out point);

    /// <summary>Both cores are upright, so their gap in height is that of two intervals.</summary>
    private static float Round(in Volume other, Vector3 foot, float length, out Vector3 normal, out Vector3 point)
    {
        var (low, high, top) = (other.Center.Y - other.Half.Y, other.Center.Y + other.Half.Y, foot.Y + length);
        var (mine, its) = foot.Y > high ? (foot.Y, high) : top < low ? (top, low) : (MathF.Min(top, high), MathF.Min(top, high));
        var onIt = other.Center with { Y = its };
        var gap = foot with { Y = mine } - onIt;
        var distance = gap.Length();
        normal = distance > 1e-6f ? gap / distance : Vector3.UnitY;
        point = onIt + normal * other.Radius;
        return distance - other.Radius;
    }

    private static float Box(in Volume box, Vector3 foot, float length, out Vector3 normal, out Vector3 point)
    {
        var half = box.Half;
        var start = foot - box.Center;
        var way = new Vector3(0, length, 0);
        if (!box.IsAligned) (start, way) = (box.ToLocalDirection(start), box.Up * length);

        // The face with the largest distance separates best.
        var (low, high) = (Vector3.Min(start, start + way), Vector3.Max(start, start + way));
        var (over, under) = (low - half, -high - half);
        var best = Vector3.Max(over, under);
        var axis = best.X >= best.Y ? (best.X >= best.Z ? 0 : 2) : (best.Y >= best.Z ? 1 : 2);
        var face = best[axis];
        var n = Vector3.Zero;
        n[axis] = over[axis] >= under[axis] ? 1 : -1;

        var t = !box.IsAligned ? Nearest(start, way, half) : length > 0 ? Math.Clamp((half.Y - start.Y) / length, 0, 1) : 0;
        var core = start + way * t;
        var onBox = Vector3.Clamp(core, -half, half);
        var gap = core - onBox;
        var distance = gap.Length();
        if (distance < 1e-6f)
        {
            distance = face; // inside: out by the nearest face
            onBox[axis] = n[axis] * half[axis];
        }
        else if (distance - face > Flush) n = gap / distance;

        (normal, point) = box.IsAligned ? (n, onBox + box.Center) : (box.ToWorldDirection(n), box.ToWorld(onBox));
        return distance;
    }

    /// <summary>The largest share of the way at which it is nearest to the box. The slope of the squared distance grows in straight pieces, so its root lies between two of at most seven breaks.</summary>
    private static float Nearest(Vector3 start, Vector3 way, Vector3 half)
    {
        const float level = 1e-6f;
        if (Slope(start, way, half, 1) <= level) return 1;
        var (before, slopeBefore) = (0f, Slope(start, way, half, 0));
        if (slopeBefore > level) return 0;

        Span<float> breaks = stackalloc float[7];
        var count = 0;
        for (var i = 0; i < 3; i++)
        {
            if (MathF.Abs(way[i]) < 1e-9f) continue;
            var (near, far) = ((half[i] - start[i]) / way[i], (-half[i] - start[i]) / way[i]);
            if (near is > 0 and < 1) breaks[count++] = near;
            if (far is > 0 and < 1) breaks[count++] = far;
        }
        breaks[count++] = 1;
        breaks[..count].Sort();
        foreach (var t in breaks[..count])
        {
            var slope = Slope(start, way, half, t);
            if (slope > level) return slopeBefore >= 0 ? before : before + (t - before) * (-slopeBefore / (slope - slopeBefore));
            (before, slopeBefore) = (t, slope);
        }
        return 1;
    }

    private static float Slope(Vector3 start, Vector3 way, Vector3 half, float t)
    {
        var at = start + way * t;
        return Vector3.Dot(at - Vector3.Clamp(at, -half, half), way);
    }
}
