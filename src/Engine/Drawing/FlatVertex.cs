using System.Numerics;
using System.Runtime.InteropServices;

namespace MAVRO.Engine.Drawing;

/// <summary>A corner of what is drawn flat: a picture, or a letter of a distance field.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct FlatVertex
{
    /// <summary>For <see cref="Outline"/>: an ordinary picture.</summary>
    public const float Picture = -1;

    /// <summary>For <see cref="Outline"/>: only the colour, whatever texture its batch has.</summary>
    public const float Plain = -2;

    /// <summary>In the units of the picture it belongs to, y up.</summary>
    public Vector2 Position;

    /// <summary>0 0 is the upper left corner of the texture.</summary>
    public Vector2 Uv;
    public Color32 Color;

    /// <summary>The colour of a letter's outline.</summary>
    public Color32 Line;

    /// <summary>How far the outline reaches out of a letter, in pixels of the distance field, or <see cref="Picture"/>.</summary>
    public float Outline;
}
