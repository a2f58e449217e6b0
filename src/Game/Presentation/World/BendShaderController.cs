/*
 * Writes two bend factors into the look of the current stage. The single instance applies the
 * default bend when it is created, so a stage must exist at its first use.
 */
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.World;

/// <summary>Lets the world sink away and turn aside in the distance.</summary>
public sealed class BendShaderController
{
    /// <summary>
    /// At a distance of 100 the square is 10000, which makes -5 for X and -3 for Y.
    /// </summary>
    private readonly Vector2 _defaultBend = new(-0.0005f, -0.0003f);

    private BendShaderController() => EnableBend();

    public static BendShaderController Instance { get; } = new();

    private static WorldLook Look => Stage.Current.Part<WorldLook>();

    public void EnableBend() => ApplyBend(_defaultBend.X, _defaultBend.Y);
    public void DisableBend() => ApplyBend(0, 0);

    /// <summary>Each times the squared distance.</summary>
    public void ApplyBend(float x, float y)
    {
        Look.Set(ShaderConstants._BendX, x);
        Look.Set(ShaderConstants._BendY, y);
    }

    public (float X, float Y) GetBend() => (Look.GetFloat(ShaderConstants._BendX), Look.GetFloat(ShaderConstants._BendY));
}
