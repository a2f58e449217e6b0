using MAVRO.Base.Components;
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.World;

/// <summary>Rows fill their range edge to edge; of a single layer one object shows at a time.</summary>
public enum BgLayerStyle { FillRandom, FillSequential, SingleRandom, SingleSequential }

public enum BgLayerColorMode { Full, Gradient, VertexColor }

/// <summary>A layer of the scenery behind a city.</summary>
[Authored]
public sealed class BackgroundLayer
{
    public List<BackgroundLayerObject> Templates = [];
    public BgLayerStyle Style;

    /// <summary>Sideways for each unit that the character runs ahead.</summary>
    public float Speed;
    public Vector3 Offset;
    public BgLayerColorMode ColorMode;

    /// <summary>None: the one that all backdrops share.</summary>
    public Material? Material;

    /// <summary>For <see cref="BgLayerColorMode.Full"/>.</summary>
    public Color Tint = Color.White;

    /// <summary>At the top and at the foot, for <see cref="BgLayerColorMode.Gradient"/>.</summary>
    public Color GradientA = Color.White, GradientB = Color.White;
}

/// <summary>A piece of far scenery.</summary>
public sealed class BackgroundLayerObject : CacheBehavior
{
    [Authored] private Renderer _renderer;

    /// <summary>In the world, as the piece first stood.</summary>
    public (Vector3 Min, Vector3 Max) CachedBounds { get; private set; }

    public void SetMaterial(Material material) => _renderer.SharedMaterial = material;
    public (Vector3 Min, Vector3 Max) GetBounds() => _renderer.Bounds;

    protected override void OnCreated() => CachedBounds = GetBounds();
}
