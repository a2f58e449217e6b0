using System.Numerics;
using MAVRO.Engine.Drawing.Gpu;

namespace MAVRO.Engine.Drawing;

/// <summary>Triangles in memory. Their copy on the graphics card is made at the first drawing and renewed after <see cref="Touch"/>.</summary>
public class Mesh : DataAsset
{
    public Vector3[] Positions { get; set; } = [];
    public Vector3[] Normals { get; set; } = [];
    public Vector2[] Uvs { get; set; } = [];

    /// <summary>Light that the surface keeps, not as the eye sees it but as it adds up. Alpha lets contact shadows fade.</summary>
    public Color32[] Colors { get; set; } = [];

    /// <summary>Three a triangle, fronts counter-clockwise as seen by the camera. One list for each material.</summary>
    public int[][] Triangles { get; set; } = [];

    /// <summary>Only if bones move it.</summary>
    public MeshSkin? Skin { get; set; }

    /// <summary>Other forms it can take, in part or fully.</summary>
    public MeshShape[] Shapes { get; set; } = [];

    /// <summary>The box around all positions.</summary>
    public (Vector3 Min, Vector3 Max) Bounds { get; set; }

    internal int Version { get; private set; }
    internal GpuMesh? Copy { get; set; }

    /// <summary>Somebody is there who will show it.</summary>
    internal bool IsExpected { get; set; }

    internal FarMesh? Far { get; set; }

    /// <summary>One list for each part, empty for small ones. Only what <see cref="FarMesh"/> makes has them.</summary>
    internal Patch[][]? Patches { get; init; }

    /// <summary>Fills the arrays again, of a mesh that nobody but the graphics card needs.</summary>
    internal Action? Restore { get; set; }

    /// <summary>The arrays are empty because <see cref="LetGo"/> emptied them: a mesh may also have nothing to show.</summary>
    internal bool IsLetGo { get; private set; }

    /// <summary>The copy on the graphics card is enough, until that loses it.</summary>
    internal void LetGo()
    {
        if (Restore == null) return;
        Take(new() { Triangles = Array.ConvertAll(Triangles, static _ => Array.Empty<int>()), Skin = Skin == null ? null : Skin with { Bones = [], Weights = [] } });
        IsLetGo = true;
    }

    internal void Take(Mesh other)
    {
        Positions = other.Positions;
        Normals = other.Normals;
        Uvs = other.Uvs;
        Colors = other.Colors;
        Triangles = other.Triangles;
        Skin = other.Skin;
        IsLetGo = false;
    }

    /// <summary>To call after writing into the arrays.</summary>
    public void Touch() => Version++;

    public void FindBounds()
    {
        if (Positions.Length == 0) return;
        var (min, max) = (Positions[0], Positions[0]);
        foreach (var position in Positions) (min, max) = (Vector3.Min(min, position), Vector3.Max(max, position));
        Bounds = (min, max);
    }
}
