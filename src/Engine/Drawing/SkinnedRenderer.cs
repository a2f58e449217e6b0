using System.Numerics;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing.Gpu;

namespace MAVRO.Engine.Drawing;

/// <summary>Shows a mesh that follows the bones of a rig, and takes other forms by weight.</summary>
public sealed class SkinnedRenderer : Renderer, IShaped
{
    [Authored] private Rig? _rig;
    private (Mesh Mesh, Skeleton Skeleton)? _bound;
    private int[] _bones = [];
    private float[] _weights = [];

    /// <summary>Unless authored, the nearest one above.</summary>
    public Rig? Rig { get => _rig.OrNull() ?? (_rig = SceneObject.GetAbove<Rig>()); set => _rig = value; }

    /// <summary>The weights of all shapes, in their order. 1 is the full shape; other numbers overdo or reverse it.</summary>
    public ReadOnlySpan<float> Shapes => Weights;

    /// <summary>Counts changes of the weights.</summary>
    internal int ShapesVersion { get; private set; }

    /// <summary>The mesh in its present form, on the graphics card.</summary>
    internal GpuMesh? Formed { get; set; }

    private float[] Weights => _weights.Length == (Mesh?.Shapes.Length ?? 0) ? _weights : _weights = new float[Mesh!.Shapes.Length];

    public int ShapeIndex(string name) => Mesh == null ? -1 : Array.FindIndex(Mesh.Shapes, shape => shape.Name == name);

    public float GetShape(int index) => index >= 0 && index < Weights.Length ? Weights[index] : 0;

    public void SetShape(int index, float weight)
    {
        if (index < 0 || index >= Weights.Length || Weights[index] == weight) return;
        Weights[index] = weight;
        ShapesVersion++;
    }

    /// <summary>How each bone of the mesh has moved, as three rows a bone.</summary>
    internal void Pose(Span<Vector4> into)
    {
        var skin = Mesh!.Skin!;
        if (Rig is not { } rig || !rig.Skeleton.IsAlive()) return;
        if (_bound != (Mesh, rig.Skeleton)) Bind(rig.Skeleton, skin);
        var pose = rig.Pose();
        for (var i = 0; i < _bones.Length; i++)
        {
            var m = _bones[i] < 0 ? Matrix4x4.Identity : skin.FromMesh[i] * pose[_bones[i]];
            into[i * 3] = new(m.M11, m.M21, m.M31, m.M41);
            into[i * 3 + 1] = new(m.M12, m.M22, m.M32, m.M42);
            into[i * 3 + 2] = new(m.M13, m.M23, m.M33, m.M43);
        }
    }

    /// <summary>Limbs reach past the box of the resting mesh.</summary>
    internal override (Vector3 Center, float Radius) Sphere(in Placement placement)
    {
        var (center, radius) = base.Sphere(placement);
        return (center, radius * 1.6f);
    }

    internal override void Anticipate()
    {
        base.Anticipate();
        if (Mesh?.Skin is { } skin && SceneObject.GetAbove<Rig>()?.Skeleton.OrNull() is { } skeleton && _bound == null) Bind(skeleton, skin);
    }

    private void Bind(Skeleton skeleton, MeshSkin skin)
    {
        _bones = Array.ConvertAll(skin.BoneNames, skeleton.IndexOf);
        _bound = (Mesh!, skeleton);
    }
}
