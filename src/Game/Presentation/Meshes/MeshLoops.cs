/*
 * Moves a place through a row of meshes as time goes by. MeshLoop counts in meshes, not seconds,
 * folds the count by the wrap mode and hands it to Show. MeshFlipBook shows the whole mesh at that
 * place, while MeshMorpher blends two neighbours into a mesh of its own; SetMorph can also be
 * called directly.
 */
using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Meshes;

public enum MeshWrapMode { Default, Once, Loop, PingPong, ClampForever }

/// <summary>Goes through a row of meshes in a given time.</summary>
public abstract class MeshLoop : Component
{
    [Authored] protected Renderer _target;

    /// <summary>Seconds from the first mesh to the last.</summary>
    [Authored] private float _loopDuration = 1;
    [Authored] protected MeshWrapMode _wrapMode;
    protected float _animTime;

    [Authored] public bool Animate { get; set; }
    protected abstract int Count { get; }

    /// <summary>A place between two meshes.</summary>
    protected abstract void Show(float place);

    protected override void OnUpdate()
    {
        if (!Animate) return;
        var last = Count - 1;
        // Five meshes in 2 seconds: last is 4, so _animTime grows by 2 a second and reaches 4 on
        // time.
        _animTime += VantorTime.deltaTime * last / _loopDuration;
        // With last at 4, a time of 5 gives 4 - |5 - 4| = 3 in PingPong, on the way back, stays at
        // 4 in Once, and gives 1 in the other modes, which start over at 4.
        Show(_wrapMode switch
        {
            MeshWrapMode.PingPong => last - MathF.Abs(_animTime % (2 * last) - last),
            MeshWrapMode.Once => Math.Clamp(_animTime, 0, last),
            _ => _animTime % last,
        });
    }
}

/// <summary>Shows the mesh of the moment as it is.</summary>
public sealed class MeshFlipBook : MeshLoop
{
    [Authored] private Mesh[] _meshes = [];

    protected override int Count => _meshes.Length;
    /// <summary>
    /// The fraction is cut off: 2.9 still shows mesh 2.
    /// </summary>
    protected override void Show(float place) => _target.Mesh = _meshes[Math.Clamp((int)place, 0, _meshes.Length - 1)];
    protected override void OnCreated() => Show(0);
    protected override void OnEnabled() => _animTime = 0;
}

/// <summary>Leads the corners of one mesh over to those of the next. All have the same corners.</summary>
public sealed class MeshMorpher : MeshLoop
{
    [Authored] private Mesh[] _morphTargets = [];
    private readonly Mesh _mesh = new() { Name = "morphed" };

    public IReadOnlyList<Mesh> MorphTargets => _morphTargets;
    protected override int Count => _morphTargets.Length;

    public void SetMorph(float place)
    {
        // Ends one before the last so that first + 1 exists: place 4 of five meshes gives first 3
        // and t 1, the last mesh in full. At least two targets are needed, as Math.Clamp throws
        // when its maximum is below its minimum.
        var first = Math.Clamp((int)place, 0, _morphTargets.Length - 2);
        var (from, to, t) = (_morphTargets[first].Positions, _morphTargets[first + 1].Positions, Math.Clamp(place - first, 0, 1));
        for (var i = 0; i < from.Length; i++) _mesh.Positions[i] = Vector3.Lerp(from[i], to[i], t);
        _mesh.FindBounds();
        _mesh.Touch();
    }

    public void Reset()
    {
        _animTime = 0;
        SetMorph(0);
    }

    protected override void Show(float place) => SetMorph(place);

    protected override void OnCreated()
    {
        var first = _morphTargets[0];
        // Copied because SetMorph writes into this array and would otherwise overwrite the first
        // target. The rest is taken from the first target and doesn't follow the morph.
        _mesh.Positions = [.. first.Positions];
        _mesh.Normals = first.Normals;
        _mesh.Uvs = first.Uvs;
        _mesh.Colors = first.Colors;
        _mesh.Triangles = first.Triangles;
        SetMorph(0);
    }

    protected override void OnEnabled()
    {
        _target.Mesh = _mesh;
        // Only Once begins again when enabled; the other modes go on from where they stopped.
        if (_wrapMode == MeshWrapMode.Once) _animTime = 0;
    }

    protected override void OnDisabled() => _target.Mesh = null;
}
