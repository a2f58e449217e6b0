namespace MAVRO.Base.Geometry;

/// <summary>From one value to another at a changing speed.</summary>
public static partial class MathUtils
{
    /// <summary>Fast, then slow. Not clamped.</summary>
    public static float EaseOut(float t) => 1 + (t - 1) * (t - 1) * (t - 1);

    /// <summary>Slow, then fast. Not clamped.</summary>
    public static float EaseIn(float t) => t * t * t;
    public static float EaseIn(float a, float b, float t) => Lerp(a, b, EaseIn(Clamp01(t)));

    /// <summary>Slow at both ends.</summary>
    public static float CubicSCurve(float t)
    {
        var c = Clamp01(t);
        return c * c * (3 - 2 * c);
    }

    public static float SmootherStep(float from, float to, float t)
    {
        var c = Clamp01(t);
        return Lerp(from, to, c * c * c * (c * (6 * c - 15) + 10));
    }

    /// <summary>Goes too far and settles.</summary>
    public static float Berp(float start, float end, float t)
    {
        var c = Clamp01(t);
        var v = (MathF.Sin(c * MathF.PI * (0.2f + 2.5f * c * c * c)) * MathF.Pow(1 - c, 2.2f) + c) * (1 + 1.2f * (1 - c));
        return start + (end - start) * v;
    }

    private static float Clamp01(float x) => x < 0 ? 0 : x > 1 ? 1 : x;
    private static float Lerp(float a, float b, float x) => a + (b - a) * Clamp01(x);
    private static Vector3 Lerp(Vector3 a, Vector3 b, float x) => a + (b - a) * Clamp01(x);
}
