/*
 * Independent helpers that change how a renderer's mesh or material looks and share no state.
 * Flickering and the running texture work in each frame, while the other two do their work once.
 * MeshCombineGroup is the involved one: it copies the meshes below into lists, moved into its own
 * space, and switches their renderers off.
 */
using MAVRO.Base.Clocks;
using MAVRO.Base.Components;
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Meshes;

/// <summary>Switches a mesh on and off by a pattern of ones and zeros.</summary>
public sealed class MeshFlickering : Component
{
    [Authored] private Renderer _Mesh;

    /// <summary>Signs of the pattern a second.</summary>
    [Authored] private float _FlickerSpeed = 1;
    [Authored] private string _FlickerPattern = "";

    /// <summary>
    /// With the pattern 1101 at speed 4, the time 0.6 gives 2.4, cut to index 2, a zero: off. The
    /// length is tested first, so an empty pattern means off and not a division by zero.
    /// </summary>
    protected override void OnUpdate() =>
        _Mesh.Enabled = _FlickerPattern.Length > 0 && _FlickerPattern[(int)(VantorTime.time * _FlickerSpeed) % _FlickerPattern.Length] == '1';
}

/// <summary>Gives a mesh other bounds, for shaders that move it further than it knows.</summary>
public sealed class MeshBoundsExpander : CacheBehavior
{
    [Authored] private Vector3 _finalCenter, _finalSize;

    protected override void OnCreated()
    {
        // The bounds are given as lowest and highest corner: a center of (0, 1, 0) and a size of
        // (2, 4, 2) make (-1, -1, -1) to (1, 3, 1).
        if (renderer?.Mesh is { } mesh) mesh.Bounds = (_finalCenter - _finalSize / 2, _finalCenter + _finalSize / 2);
    }
}

/// <summary>Lets the texture of a surface run.</summary>
public sealed class TextureOffsetAnimation : CacheBehavior
{
    /// <summary>Textures a second.</summary>
    [Authored] private Vector2 _speed;
    /// <summary>
    /// The authored value is where the texture starts; OnCreated shows it before any time has
    /// passed.
    /// </summary>
    [Authored] private Vector2 _offset;

    protected override void OnCreated() => Show();

    protected override void OnUpdate()
    {
        _offset += VantorTime.deltaTime * _speed;
        Show();
    }

    private void Show()
    {
        if (renderer?.Material is { } material) material.TextureOffset = _offset;
    }
}

/// <summary>Makes one mesh of all below that wear the same material.</summary>
public sealed class MeshCombineGroup : Component
{
    private const int MostVertices = 65000;

    [Authored] private Material _material;

    /// <summary>Left out, it is made.</summary>
    [Authored] private Renderer? _renderer;

    /// <summary>Left out, all below are taken.</summary>
    [Authored] private List<Renderer> _renderers = [];

    protected override void OnStarted()
    {
        if (_renderers.Count == 0) SceneObject.GetAllBelow(into: _renderers);
        _renderer ??= SceneObject.Add<MeshRenderer>();
        // The target may itself be among those found below. Left in, its own mesh could go into
        // the combined one.
        _renderers.Remove(_renderer);
        var (positions, normals, uvs, colors, triangles) = (new List<Vector3>(), new List<Vector3>(), new List<Vector2>(), new List<Color32>(), new List<int>());
        // Leads from the world into the space of this object, where the combined mesh will hang.
        Matrix4x4.Invert(MatrixOf(Transform), out var toHere);
        foreach (var renderer in _renderers)
        {
            // Renderers with no mesh, with several materials or with another one stay as they are
            // and go on drawing themselves.
            if (renderer.Mesh is not { } mesh || renderer.SharedMaterials.Count != 1 || renderer.SharedMaterial != _material) continue;
            // Tested before anything is copied, so no mesh is cut in two. With 60000 collected,
            // 4999 more still fit but 5000 don't; that renderer and all after it then stay
            // separate.
            if (positions.Count + mesh.Positions.Length >= MostVertices)
            {
                EngineLog.Warning($"Max combined vertex count exceeded {SceneObject.Name}");
                break;
            }
            // Corners are counted within their own mesh, so they are shifted by what is already
            // collected: after 100 positions, corner 3 becomes 103. The matrix goes from the
            // renderer to the world, then to here.
            var (first, place) = (positions.Count, MatrixOf(renderer.Transform) * toHere);
            foreach (var position in mesh.Positions) positions.Add(Vector3.Transform(position, place));
            // Directions must not be shifted, so TransformNormal leaves the translation out;
            // Normalize takes off the length that scaling adds.
            foreach (var normal in mesh.Normals) normals.Add(Vector3.Normalize(Vector3.TransformNormal(normal, place)));
            uvs.AddRange(mesh.Uvs);
            colors.AddRange(mesh.Colors);
            foreach (var part in mesh.Triangles)
                foreach (var corner in part) triangles.Add(first + corner);
            // Off only once its mesh is copied, or it would be drawn twice.
            renderer.Enabled = false;
        }
        var combined = new Mesh
        {
            Name = SceneObject.Name,
            Positions = [.. positions],
            Normals = [.. normals],
            Uvs = [.. uvs],
            Colors = [.. colors],
            Triangles = [[.. triangles]],
        };
        combined.FindBounds();
        (_renderer.Mesh, _renderer.SharedMaterial, _renderer.Enabled) = (combined, _material, true);
    }

    /// <summary>
    /// With row vectors the left matrix acts first: scale, turn, then move. In another order the
    /// position would be turned or scaled as well.
    /// </summary>
    private static Matrix4x4 MatrixOf(Transform transform) =>
        Matrix4x4.CreateScale(transform.Scale) * Matrix4x4.CreateFromQuaternion(transform.Rotation) * Matrix4x4.CreateTranslation(transform.Position);
}
