namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Equal things of equal material that go out in one call. A thing that moves its bones is alone in its group.</summary>
internal sealed class DrawGroup(WorldPainter owner, Mesh mesh, int part, int batch, bool isMirrored, SkinnedRenderer? skinned)
{
    private Instance[] _instances = new Instance[4];

    public Mesh Mesh => mesh;
    public int Part => part;
    public bool IsMirrored => isMirrored;
    public SkinnedRenderer? Skinned => skinned;

    /// <summary>That of any of them: they differ in nothing that counts here.</summary>
    public Material Material { get; private set; } = null!;

    /// <summary>How far ahead the nearest of them is.</summary>
    public float Nearest { get; private set; }
    public int Count { get; private set; }

    /// <summary>Used since the painter last tidied up.</summary>
    public bool IsRecent { get; set; }

    /// <summary>The painter dropped it: whoever kept it asks for a new one.</summary>
    public bool IsForgotten { get; set; }

    /// <summary>Where they begin in the buffer of this picture.</summary>
    public int First { get; set; }
    public ReadOnlySpan<Instance> Instances => _instances.AsSpan(0, Count);

    public bool Fits(WorldPainter painter, Mesh otherMesh, Material material, bool mirrored) =>
        !IsForgotten && owner == painter && mesh == otherMesh && batch == material.Batch && isMirrored == mirrored;

    public void Clear() => Count = 0;

    public void Add(in Placement placement, Material material, float depth)
    {
        if (Count == 0 || depth < Nearest) Nearest = depth;
        if (Count == _instances.Length) Array.Resize(ref _instances, Count * 2);
        ref var instance = ref _instances[Count++];
        instance.Placement = placement;
        if (material.Displacement != 0) instance.Placement.Advance(material.Displacement);
        instance.Color = new(material.Color.R, material.Color.G, material.Color.B, material.Color.A);
        instance.TextureOffset = material.TextureOffset;
        Material = material;
        IsRecent = true;
    }
}
