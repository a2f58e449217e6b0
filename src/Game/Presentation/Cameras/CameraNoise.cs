/*
 * Blends hashed values of the four grid corners around a point, so equal inputs give equal results
 * and neighbouring cells meet without a jump.
 */
namespace MAVRO.Presentation.Cameras;

/// <summary>Smooth noise from 0 to 1, for hands that shake.</summary>
internal static class CameraNoise
{
    public static float At(float x, float y)
    {
        // Floor also keeps the fraction positive below zero: -0.25 lies in cell -1 at 0.75.
        var (cellX, cellY) = (MathF.Floor(x), MathF.Floor(y));
        var (u, v) = (Fade(x - cellX), Fade(y - cellY));
        var (i, j) = ((int)cellX, (int)cellY);
        return float.Lerp(float.Lerp(Value(i, j), Value(i + 1, j), u), float.Lerp(Value(i, j + 1), Value(i + 1, j + 1), u), v);
    }

    private static float Fade(float t) => t * t * (3 - 2 * t);

    private static float Value(int x, int y)
    {
        var hash = unchecked((uint)(x * 374761393 + y * 668265263));
        hash = (hash ^ hash >> 13) * 1274126177;
        return (hash ^ hash >> 16) / (float)uint.MaxValue;
    }
}
