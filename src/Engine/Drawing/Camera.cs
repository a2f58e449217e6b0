using System.Numerics;

namespace MAVRO.Engine.Drawing;

/// <summary>Shows the world from where its object stands, looking forward.</summary>
public sealed class Camera : Component
{
    /// <summary>Cameras are drawn from low to high, each over the ones before.</summary>
    [Authored] public int Depth { get; set; }

    /// <summary>The layers it shows, one bit each.</summary>
    [Authored] public int LayerMask { get; set; } = -1;
    [Authored] public bool Orthographic { get; set; }

    /// <summary>Half the height it shows, if orthographic.</summary>
    [Authored] public float OrthographicSize { get; set; } = 5;

    /// <summary>Vertical, in degrees.</summary>
    [Authored] public float FieldOfView { get; set; } = 60;
    [Authored] public float Near { get; set; } = 1;
    [Authored] public float Far { get; set; } = 2000;

    /// <summary>The part of the target it fills: left, bottom, width and height as fractions.</summary>
    [Authored] public Vector4 Viewport { get; set; } = new(0, 0, 1, 1);
}
