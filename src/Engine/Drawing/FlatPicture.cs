using System.Numerics;
using MAVRO.Engine.Drawing.Gpu;

namespace MAVRO.Engine.Drawing;

/// <summary>Where flat things are cut off: a rounded rectangle in the units of the vertices, or all but one.</summary>
public readonly record struct FlatClip(Vector2 Min, Vector2 Max, float Radius = 0, bool IsHole = false)
{
    public static FlatClip None => new(new(float.MinValue), new(float.MaxValue));
}

/// <summary>Triangles that share a texture, a material and a clip, and so one draw call. The distance field of letters is a second texture, so that text and pictures mix freely.</summary>
public readonly record struct FlatBatch(int FirstIndex, int IndexCount, Texture? Texture, Texture? Letters, Material? Material, FlatClip Clip);

/// <summary>Something flat over the world: a canvas hands its triangles to the renderer in one of these, and changes them only when something changed.</summary>
public sealed class FlatPicture
{
    private const int UsualQuads = 256;

    public FlatVertex[] Vertices = new FlatVertex[4 * UsualQuads];
    public int VertexCount;
    public int[] Indices = new int[6 * UsualQuads];
    public int IndexCount;
    public List<FlatBatch> Batches { get; } = new(16);

    /// <summary>Drawn after this camera's world. None: after all cameras.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Among the pictures of one camera: lower ones lie behind.</summary>
    public int Order { get; set; }

    /// <summary>From the units of the vertices to pixels of the target, origin at its bottom left.</summary>
    public Matrix3x2 ToPixels { get; set; } = Matrix3x2.Identity;

    /// <summary>Counts changes of vertices, indices or batches: the renderer uploads only then.</summary>
    public int Version { get; set; }

    internal FlatCopy? Copy { get; set; }
}
