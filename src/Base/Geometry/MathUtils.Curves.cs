namespace MAVRO.Base.Geometry;

/// <summary>Smooth lines through points.</summary>
public static partial class MathUtils
{
    public static Vector3 QuadraticBezier(Vector3 p0, Vector3 p1, Vector3 p2, float t) => (1 - t) * (1 - t) * p0 + 2 * (1 - t) * t * p1 + t * t * p2;

    public static Vector3 CubicBezier(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t)
    {
        var u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    }

    public static float CubicBezier(float p0, float p1, float p2, float p3, float t)
    {
        var u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    }

    /// <summary>From p0 to p1, leaving along m0 and arriving along m1.</summary>
    public static Vector3 HermiteInterpolate(float t, Vector3 p0, Vector3 m0, Vector3 p1, Vector3 m1)
    {
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * p0 + (t3 - 2 * t2 + t) * m0 + (3 * t2 - 2 * t3) * p1 + (t3 - t2) * m1;
    }

    /// <inheritdoc cref="HermiteInterpolate(float, Vector3, Vector3, Vector3, Vector3)"/>
    public static float HermiteInterpolate(float t, float p0, float m0, float p1, float m1)
    {
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * p0 + (t3 - 2 * t2 + t) * m0 + (3 * t2 - 2 * t3) * p1 + (t3 - t2) * m1;
    }

    public static Vector3 HermiteDerivativeInterpolate(float t, Vector3 p0, Vector3 m0, Vector3 p1, Vector3 m1)
    {
        var t2 = t * t;
        return (6 * t2 - 6 * t) * p0 + (3 * t2 - 4 * t + 1) * m0 + (6 * t - 6 * t2) * p1 + (3 * t2 - 2 * t) * m1;
    }

    public static float HermiteDerivativeInterpolate(float t, float p0, float m0, float p1, float m1)
    {
        var t2 = t * t;
        return (6 * t2 - 6 * t) * p0 + (3 * t2 - 4 * t + 1) * m0 + (6 * t - 6 * t2) * p1 + (3 * t2 - 2 * t) * m1;
    }

    /// <summary>From p1 to p2, on a line through all four.</summary>
    public static Vector3 CatmulRomInterpolate(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) => HermiteInterpolate(t, p1, (p2 - p0) * 0.5f, p2, (p3 - p1) * 0.5f);

    /// <summary>The same where each point has its time: t goes from t1 to t2.</summary>
    public static Vector3 CatmulRomInterpolate(float t, Vector3 p0, float t0, Vector3 p1, float t1, Vector3 p2, float t2, Vector3 p3, float t3)
    {
        var length = t2 - t1;
        return length == 0 ? p1 : HermiteInterpolate((t - t1) / length, p1, length * Slope(p0, t0, p2, t2), p2, length * Slope(p1, t1, p3, t3));
    }

    public static Vector3 CatmulRomDerivativeInterpolate(float t, Vector3 p0, float t0, Vector3 p1, float t1, Vector3 p2, float t2, Vector3 p3, float t3)
    {
        var length = t2 - t1;
        return length == 0 ? Vector3.Zero : HermiteDerivativeInterpolate((t - t1) / length, p1, length * Slope(p0, t0, p2, t2), p2, length * Slope(p1, t1, p3, t3));
    }

    public static Vector3 CatmulRomInterpolate(float t, Waypoint w0, Waypoint w1, Waypoint w2, Waypoint w3) => CatmulRomInterpolate(t, w0.p, w0.t, w1.p, w1.t, w2.p, w2.t, w3.p, w3.t);

    /// <summary>Through p1 at half the way.</summary>
    public static Vector3 ThreePointSplineInterpolate(float t, Vector3 p0, Vector3 p1, Vector3 p2)
    {
        var c = Clamp01(t);
        return c < 0.5f ? CatmulRomInterpolate(2 * c, p0, p0, p1, p2) : CatmulRomInterpolate(2 * (c - 0.5f), p0, p1, p2, p2);
    }

    /// <summary>The parabola through three points, p1 at half the way.</summary>
    public static Vector3 QuadraticInterpolate(float t, Vector3 p0, Vector3 p1, Vector3 p2)
    {
        var c = Clamp01(t);
        return (1 - c) * (1 - 2 * c) * p0 + 4 * c * (1 - c) * p1 + c * (2 * c - 1) * p2;
    }

    /// <summary>Where a path is at a time, and which way it goes: not normalised, and zero outside the path. Fewer than two nodes change nothing.</summary>
    /// <param name="nodes">In the order of their times.</param>
    public static void LinearInterpolate(float t, IReadOnlyList<Waypoint> nodes, ref Vector3 position, ref Vector3 tangent)
    {
        if (nodes.Count < 2) return;
        var i = NodeAfter(t, nodes);
        var (a, b) = (nodes[Math.Clamp(i - 1, 0, nodes.Count - 1)], nodes[Math.Min(i, nodes.Count - 1)]);
        position = Lerp(a.p, b.p, a.t == b.t ? 0 : (t - a.t) / (b.t - a.t));
        tangent = b.p - a.p;
    }

    /// <inheritdoc cref="LinearInterpolate"/>
    public static void CatmulRomInterpolate(float t, IReadOnlyList<Waypoint> nodes, ref Vector3 position, ref Vector3 tangent)
    {
        if (nodes.Count < 2) return;
        var (i, last) = (NodeAfter(t, nodes), nodes.Count - 1);
        var (a, b, c, d) = (nodes[Math.Clamp(i - 2, 0, last)], nodes[Math.Clamp(i - 1, 0, last)], nodes[Math.Min(i, last)], nodes[Math.Min(i + 1, last)]);
        position = CatmulRomInterpolate(t, a, b, c, d);
        tangent = CatmulRomDerivativeInterpolate(t, a.p, a.t, b.p, b.t, c.p, c.t, d.p, d.t);
    }

    /// <summary>Turns a line with corners into a smooth one. Its last point is left for whoever closes the line.</summary>
    public static void CatmulRomSubdivide(IReadOnlyList<Vector3> inPoints, int segmentSlices, List<Vector3> outPoints)
    {
        outPoints.Clear();
        if (inPoints.Count < 4)
        {
            outPoints.AddRange(inPoints);
            return;
        }
        var last = inPoints.Count - 1;
        for (var j = 0; j < last; j++)
            for (var k = 0; k < segmentSlices; k++)
                outPoints.Add(CatmulRomInterpolate((float)k / segmentSlices, inPoints[Math.Max(j - 1, 0)], inPoints[j], inPoints[j + 1], inPoints[Math.Min(j + 2, last)]));
    }

    private static Vector3 Slope(Vector3 a, float ta, Vector3 b, float tb) => ta == tb ? Vector3.Zero : (b - a) / (tb - ta);

    private static int NodeAfter(float t, IReadOnlyList<Waypoint> nodes)
    {
        var i = 0;
        while (i < nodes.Count && nodes[i].t < t) i++;
        return i;
    }
}
