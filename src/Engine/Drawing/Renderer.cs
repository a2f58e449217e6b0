using System.Numerics;
using MAVRO.Engine.Drawing.Gpu;

namespace MAVRO.Engine.Drawing;

/// <summary>Shows a mesh where its object stands.</summary>
public abstract class Renderer : Component
{
    /// <summary>One for each triangle list of the mesh. The last one serves all that follow.</summary>
    [Authored] private Material[] _materials = [];

    [Authored] public Mesh? Mesh { get; set; }

    /// <summary>Shown in its place from <see cref="FarFrom"/> on.</summary>
    [Authored] public Mesh? FarMesh { get; set; }

    /// <summary>It keeps its small parts so many times further than other things do: for signs that must be read from afar.</summary>
    [Authored] public float Fineness { get; set; } = 1;
    [Authored] public float FarFrom { get; set; } = 150;

    /// <summary>The distances ahead of the camera between which it shows: two renderers can share a place, one for near and one for far.</summary>
    [Authored] public Vector2 Range { get; set; } = new(float.MinValue, float.MaxValue);

    /// <summary>The first material as all users share it.</summary>
    public Material? SharedMaterial { get => _materials.Length > 0 ? _materials[0] : null; set => SharedMaterials = value == null ? [] : [value]; }

    /// <summary>An array is taken as it is: many renderers may share one.</summary>
    public IReadOnlyList<Material> SharedMaterials { get => _materials; set => _materials = value as Material[] ?? [.. value]; }

    /// <summary>The first material as this renderer's own: made on first reading, so that changes stay here.</summary>
    public Material? Material { get => _materials.Length > 0 ? OwnMaterial(0) : null; set => SharedMaterial = value; }

    /// <summary>In the world, around what is drawn. A point where there is no mesh.</summary>
    public (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            if (!Mesh.IsAlive()) return (Transform.Position, Transform.Position);
            var (center, half) = ((Mesh.Bounds.Min + Mesh.Bounds.Max) / 2, (Mesh.Bounds.Max - Mesh.Bounds.Min) / 2);
            var placement = Placement.Of(Transform);
            var reach = new Vector3(Reach(placement.X, half), Reach(placement.Y, half), Reach(placement.Z, half));
            var middle = placement.Apply(center);
            return (middle - reach, middle + reach);
        }
    }

    /// <summary>Whether any camera has it in view, on screen or off.</summary>
    public bool IsVisible
    {
        get
        {
            if (!IsActiveAndEnabled || !Mesh.IsAlive()) return false;
            var (center, radius) = Sphere(Placement.Of(Transform));
            foreach (var camera in Stage.Current.Part<Scenery>().Cameras)
                if ((camera.LayerMask & SceneObject.Layer.Mask) != 0 && camera.Sight.Sees(center, radius, out _)) return true;
            return false;
        }
    }

    /// <summary>The painter's lists that this renderer is in, for its first triangle lists.</summary>
    internal KeptGroups Groups;

    /// <summary>In the list of all renderers.</summary>
    internal int Place { get; set; }

    /// <summary>The material of one triangle list as this renderer's own.</summary>
    public Material OwnMaterial(int index)
    {
        if (_materials[index].IsInstance) return _materials[index];
        _materials = [.. _materials]; // a template's list stays as it was
        return _materials[index] = _materials[index].Clone(isInstance: true);
    }

    internal Material? MaterialOf(int part) => _materials.Length == 0 ? null : _materials[Math.Min(part, _materials.Length - 1)];

    /// <summary>Around all that may be drawn, for asking cheaply whether it is in view.</summary>
    internal virtual (Vector3 Center, float Radius) Sphere(in Placement placement)
    {
        var (min, max) = Mesh!.Bounds;
        return (placement.Apply((min + max) / 2), (max - min).Length() / 2 * placement.Stretch);
    }

    /// <summary>All that its first drawing needs, which may be in the middle of a run.</summary>
    internal override void Anticipate()
    {
        var scenery = Stage.Current.Part<Scenery>();
        scenery.Expect(Mesh);
        scenery.Expect(FarMesh);
    }

    protected internal override void OnCreated() => Anticipate();

    protected internal override void OnEnabled() => Stage.Current.Part<Scenery>().Add(this);
    protected internal override void OnDisabled() => Stage.Current.Part<Scenery>().Remove(this);

    private static float Reach(Vector4 row, Vector3 half) => MathF.Abs(row.X) * half.X + MathF.Abs(row.Y) * half.Y + MathF.Abs(row.Z) * half.Z;
}
