using System.Numerics;
using System.Runtime.InteropServices;
using MAVRO.Engine.Drawing.Gpu;

namespace MAVRO.Engine.Drawing.Effects;

/// <summary>A corner of something that turns to the camera.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct FacingVertex
{
    public Vector3 Position;
    public Vector2 Uv;
    public Color32 Color;
}

/// <summary>Soft things made anew for every picture, so that they face whoever looks: particles and trails.</summary>
public abstract class FacingRenderer : Component
{
    private static readonly Material _plain = new() { Shader = "facing", Queue = 3000 };

    [Authored] private Material? _material;

    /// <summary>Shown over the flat pictures of its camera, not under them: for effects of the user interface.</summary>
    [Authored] public bool OverPictures { get; set; }

    /// <summary>As all users share it.</summary>
    public Material SharedMaterial { get => _material ?? _plain; set => _material = value; }

    /// <summary>As this effect's own, made on first reading.</summary>
    public Material Material => _material is { IsInstance: true } own ? own : _material = SharedMaterial.Clone(isInstance: true);

    /// <summary>How many quads the next <see cref="Write"/> needs at most.</summary>
    internal abstract int QuadCount { get; }

    /// <summary>A ball around everything.</summary>
    internal abstract (Vector3 Center, float Radius) Sphere { get; }

    /// <summary>Writes four corners a quad and returns how many quads there are.</summary>
    internal abstract int Write(Span<FacingVertex> into, in Sight sight);

    /// <summary>The world moved under what is kept in its space.</summary>
    internal abstract void Shift(Vector3 by);

    protected internal override void OnEnabled() => Stage.Current.Part<Scenery>().Facing.Add(this);
    protected internal override void OnDisabled() => Stage.Current.Part<Scenery>().Facing.Remove(this);
}
