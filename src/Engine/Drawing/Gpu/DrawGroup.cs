using System.Runtime.CompilerServices;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Equal things of equal material that go out in one call. A thing that moves its bones is alone in its group. Groups are used again for other things: a new street must not leave garbage.</summary>
internal sealed class DrawGroup
{
    private WorldPainter? _owner;
    private int _batch;

    public Mesh Mesh { get; private set; } = null!;
    public int Part { get; private set; }
    public bool IsMirrored { get; private set; }
    public SkinnedRenderer? Skinned { get; private set; }

    /// <summary>That of any of them: they differ in nothing that counts here.</summary>
    public Material Material { get; private set; } = null!;

    /// <summary>How far ahead the nearest of them is.</summary>
    public float Nearest { get; private set; }
    public int Count { get; private set; }

    /// <summary>Used since the painter last tidied up.</summary>
    public bool IsRecent { get; set; }

    /// <summary>Where they begin in the buffer of this picture.</summary>
    public int First { get; set; }

    /// <summary>What it holds from now on.</summary>
    public DrawGroup For(WorldPainter owner, Mesh mesh, int part, int batch, bool isMirrored, SkinnedRenderer? skinned)
    {
        _owner = owner;
        Mesh = mesh;
        Part = part;
        _batch = batch;
        IsMirrored = isMirrored;
        Skinned = skinned;
        return this;
    }

    /// <summary>The painter has dropped it: whoever kept it asks for another one.</summary>
    public void Release()
    {
        _owner = null;
        Mesh = null!;
        Skinned = null;
        Material = null!;
        Count = 0;
    }

    public bool Fits(WorldPainter painter, Mesh mesh, int part, int batch, bool isMirrored, SkinnedRenderer? skinned) =>
        _owner == painter && Mesh == mesh && Part == part && _batch == batch && IsMirrored == isMirrored && Skinned == skinned;

    public void Clear() => Count = 0;

    /// <returns>Its place among them.</returns>
    public int Add(Material material, float depth)
    {
        if (Count == 0 || depth < Nearest) Nearest = depth;
        Material = material;
        IsRecent = true;
        return Count++;
    }
}

/// <summary>The groups that a renderer was last drawn in. Few meshes have more triangle lists: those share the places, and are looked up more often.</summary>
[InlineArray(Length)]
internal struct KeptGroups
{
    public const int Length = 4;

    private DrawGroup? _first;
}
