namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Makes a mesh for the distance: corners closer than can be told apart become one, and what has no surface left falls away.</summary>
internal static class FarMesh
{
    /// <summary>Below this many triangles there is nothing to win.</summary>
    private const int FewTriangles = 150;

    /// <summary>How fine things stay at each level, in units.</summary>
    private static readonly float[] _grains = [0.45f, 0.9f, 1.8f];

    /// <summary>Several threads make them.</summary>
    [ThreadStatic] private static MeshThinner? _thinner;

    /// <summary>Makes all levels while others work: a run would have to wait for them.</summary>
    public static void Prepare(Mesh mesh)
    {
        mesh.Far = new(mesh.Version, new Mesh?[_grains.Length]);
        if (IsWorthIt(mesh)) ThreadPool.QueueUserWorkItem(static mesh =>
        {
            for (var level = 0; level < _grains.Length; level++) Make(mesh, level);
        }, mesh, preferLocal: false);
    }

    /// <summary>Whether nothing that <see cref="Prepare"/> has begun is still missing.</summary>
    public static bool IsReady(Mesh mesh) => mesh.Far is not { } far || Array.IndexOf(far.Levels, null) < 0 || !IsWorthIt(mesh);

    /// <param name="pixel">The size of a pixel where the mesh stands, in its own units.</param>
    public static Mesh For(Mesh mesh, float pixel)
    {
        var level = _grains.Length - 1;
        while (level >= 0 && _grains[level] > pixel * 3) level--;
        return level < 0 ? mesh : Make(mesh, level);
    }

    private static Mesh Make(Mesh mesh, int level)
    {
        if (mesh.Far is not { } far || far.Version != mesh.Version) mesh.Far = far = new(mesh.Version, new Mesh?[_grains.Length]);
        return far.Levels[level] ??= IsWorthIt(mesh) ? (_thinner ??= new()).Thin(mesh, _grains[level]) : mesh;
    }

    private static bool IsWorthIt(Mesh mesh)
    {
        if (mesh.Normals.Length == 0 || mesh.Skin != null || mesh.Shapes.Length > 0) return false;
        var corners = 0;
        foreach (var part in mesh.Triangles) corners += part.Length;
        return corners >= FewTriangles * 3;
    }
}

/// <summary>A mesh's simpler forms for the distance, as far as they were needed.</summary>
internal sealed record FarLevels(int Version, Mesh?[] Levels);
