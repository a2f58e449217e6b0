using System.Numerics;

namespace MAVRO.Engine.Drawing;

/// <summary>Triangles in memory. Their copy on the graphics card is made at the first drawing and renewed after <see cref="Touch"/>.</summary>
public sealed class Mesh : DataAsset
{
    public Vector3[] Positions { get; set; } = [];
    public Vector3[] Normals { get; set; } = [];
    public Vector2[] Uvs { get; set; } = [];
    public Color32[] Colors { get; set; } = [];

    /// <summary>Three a triangle, fronts counter-clockwise as seen by the camera. One list for each material.</summary>
    public int[][] Triangles { get; set; } = [];

    /// <summary>The box around all positions.</summary>
    public (Vector3 Min, Vector3 Max) Bounds { get; set; }

    internal int Version { get; private set; }

    /// <summary>To call after writing into the arrays.</summary>
    public void Touch() => Version++;
}
