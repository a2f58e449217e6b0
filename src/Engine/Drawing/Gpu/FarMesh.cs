namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Makes a mesh for the distance: corners closer than can be told apart become one, and what has no surface left falls away.</summary>
internal static class FarMesh
{
    /// <summary>Below this many triangles there is nothing to win.</summary>
    private const int FewTriangles = 150;

    /// <summary>How fine things stay at each level, in units.</summary>
    private static readonly float[] _grains = [0.45f, 0.9f, 1.8f];

    /// <summary>Snapshots are drawn on several threads.</summary>
    [ThreadStatic] private static MeshThinner? _thinner;

    /// <param name="pixel">The size of a pixel where the mesh stands, in its own units.</param>
    public static Mesh For(Mesh mesh, float pixel)
    {
        var level = _grains.Length - 1;
        while (level >= 0 && _grains[level] > pixel * 2) level--;
        if (level < 0 || mesh.Normals.Length == 0 || mesh.Skin != null || mesh.Shapes.Length > 0) return mesh;
        if (mesh.Far.Version != mesh.Version) mesh.Far = (new Mesh?[_grains.Length], mesh.Version);
        return mesh.Far.Levels[level] ??= mesh.Triangles.Sum(part => part.Length) < FewTriangles * 3 ? mesh : (_thinner ??= new()).Thin(mesh, _grains[level]);
    }
}
