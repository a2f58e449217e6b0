namespace MAVRO.Base.Geometry;

/// <summary>Distances, overlaps and powers of two.</summary>
public static partial class MathUtils
{
    public static float Distance(float x1, float y1, float z1, float x2, float y2, float z2, bool squared)
    {
        var distance = Vector3.DistanceSquared(new(x1, y1, z1), new(x2, y2, z2));
        return squared ? distance : MathF.Sqrt(distance);
    }

    /// <summary>On and off three times a second, off first.</summary>
    public static bool BlinkState(float time) => time * 3 - MathF.Floor(time * 3) > 0.5f;

    public static bool CirclePointOverlap(Vector2 point, Vector2 center, float radius) => Vector2.DistanceSquared(point, center) <= radius * radius;

    public static bool LineCircleOverlap(Vector2 p1, Vector2 p2, Vector2 center, float radius)
    {
        var line = p2 - p1;
        if (line == Vector2.Zero) return false;
        var nearest = p1 + line * Clamp01(Vector2.Dot(center - p1, line) / line.LengthSquared());
        return CirclePointOverlap(nearest, center, radius);
    }

    /// <summary>Both ends belong to it, whichever comes first.</summary>
    public static bool InRange(int from, int to, int value) => from < to ? from <= value && value <= to : to <= value && value <= from;

    /// <inheritdoc cref="InRange(int, int, int)"/>
    public static bool InRange(float from, float to, float value) => from < to ? from <= value && value <= to : to <= value && value <= from;

    /// <summary>From inside, the distance is that to the way out.</summary>
    public static bool RaySphereIntersect(Vector3 origin, Vector3 direction, Vector3 center, float radius, out float distance) => RaySphereIntersect(origin - center, direction, radius, out distance);

    /// <summary>For a sphere at the origin.</summary>
    public static bool RaySphereIntersect(Vector3 origin, Vector3 direction, float radius, out float distance)
    {
        distance = 0;
        var (a, b, c) = (Vector3.Dot(direction, direction), 2 * Vector3.Dot(direction, origin), Vector3.Dot(origin, origin) - radius * radius);
        var disc = b * b - 4 * a * c;
        if (disc < 0) return false;
        var q = b < 0 ? -0.5f * (b - MathF.Sqrt(disc)) : -0.5f * (b + MathF.Sqrt(disc));
        var (one, two) = (q / a, q == 0 ? 0 : c / q);
        var (near, far) = (MathF.Min(one, two), MathF.Max(one, two));
        if (far < 0) return false;
        distance = near < 0 ? far : near;
        return true;
    }

    /// <summary>Whether the axes, taken as endless lines, pass each other too closely. Parallel ones never do.</summary>
    public static bool CapsuleCapsuleOverlap(Vector3 x1, Vector3 x2, float xr, Vector3 y1, Vector3 y2, float yr)
    {
        var normal = Vector3.Cross(x2 - x1, y2 - y1);
        return normal != Vector3.Zero && MathF.Abs(Vector3.Dot(y1 - x1, normal)) / normal.Length() < xr + yr;
    }

    public static bool SphereAABBOverlap(Vector3 center, float radius, Vector3 min, Vector3 max) =>
        Vector3.DistanceSquared(center, Vector3.Clamp(center, min, max)) <= radius * radius;

    public static bool SphereCapsuleOverlap(Vector3 center, float radius, Vector3 from, Vector3 to, float capsuleRadius)
    {
        var axis = to - from;
        var nearest = axis == Vector3.Zero ? from : from + axis * Clamp01(Vector3.Dot(center - from, axis) / axis.LengthSquared());
        return Vector3.DistanceSquared(center, nearest) <= (radius + capsuleRadius) * (radius + capsuleRadius);
    }

    /// <summary>From three quarters of a power on, that one: 5 gives 4, 6 gives 8.</summary>
    public static int NearestPowerOf2(int x)
    {
        var y = x + x / 3;
        return y == 0 ? 2 : 1 << Math.ILogB(y);
    }

    /// <summary>Not below n, and at least 1.</summary>
    public static int NextPowOfTwo(int n) => n <= 1 ? 1 : n > 1 << 30 ? 1 << 30 : (int)BitOperations.RoundUpToPowerOf2((uint)n);
}
