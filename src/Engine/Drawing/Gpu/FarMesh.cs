namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>A mesh's simpler forms: for the distance, where what they lack is too small to be seen, and for the shadow of what has bones.</summary>
internal sealed class FarMesh(Mesh mesh)
{
    /// <summary>Below this many triangles there is nothing to win.</summary>
    private const int FewTriangles = 48;

    /// <summary>A level that keeps more of the one before isn't worth its own draw call.</summary>
    private const float WorthKeeping = 0.85f;

    /// <summary>How many pixels a level's tolerance may span. That is a sum over all surfaces that meet: each of them is off by about one.</summary>
    private const float Pixels = 4f;

    private const float ShadowTolerance = 0.15f;

    /// <summary>The tolerance of each level, in units. The first lacks nothing: it is only cut into patches.</summary>
    private static readonly float[] _distant = [0, 0.15f, 0.3f, 0.6f, 1.2f];

    private readonly Lazy<Mesh?[]> _levels = new(() => MakeToKeep(mesh));

    /// <summary>Whether asking for a level costs no time.</summary>
    public bool IsReady => _levels.IsValueCreated;

    /// <summary>From fine to coarse. None where the mesh itself serves.</summary>
    public Mesh?[] Levels => _levels.Value;

    /// <summary>Makes all levels while others work: a run would have to wait for them.</summary>
    public static void Prepare(Mesh mesh) => ThreadPool.QueueUserWorkItem(static far => _ = far.Levels, mesh.Far = new(mesh), preferLocal: false);

    /// <param name="pixel">The size of a pixel where the mesh stands, in its own units.</param>
    public static Mesh For(Mesh mesh, float pixel)
    {
        var level = _distant.Length - 1;
        while (level > 0 && _distant[level] > pixel * Pixels) level--;
        return mesh.Skin != null ? mesh : Level(mesh, level);
    }

    public static Mesh ForShadow(Mesh skinned) => Level(skinned, 0);

    /// <summary>What was written into may be again in the next frame: it stays as it is.</summary>
    private static Mesh Level(Mesh mesh, int level)
    {
        if (mesh.Version > 0 || TrianglesOf(mesh) < FewTriangles) return mesh;
        var far = mesh.Far ??= new(mesh);
        return far.Levels[level] ?? mesh;
    }

    private static int TrianglesOf(Mesh mesh)
    {
        var corners = 0;
        foreach (var part in mesh.Triangles) corners += part.Length;
        return corners / 3;
    }

    /// <summary>Their arrays go when the graphics card has them: there are as many again as in the meshes themselves.</summary>
    private static Mesh?[] MakeToKeep(Mesh mesh)
    {
        var levels = Make(mesh);
        foreach (var level in levels) level?.Restore = Restore;
        return levels;

        void Restore()
        {
            foreach (var (level, again) in levels.Zip(Make(mesh)))
                if (level is { IsLetGo: true }) level.Take(again!);
        }
    }

    private static Mesh?[] Make(Mesh mesh)
    {
        var (levels, triangles) = (new Mesh?[_distant.Length], TrianglesOf(mesh));
        if (triangles < FewTriangles) return levels;
        var thinner = new MeshThinner(mesh);
        if (mesh.Skin != null) return [thinner.Thin(ShadowTolerance).ToMesh()];
        levels[0] = Patch.Cut(mesh);
        for (var level = 1; level < levels.Length; level++)
        {
            levels[level] = levels[level - 1];
            if (thinner.Thin(_distant[level]).Triangles > triangles * WorthKeeping) continue;
            var thin = thinner.ToMesh();
            (levels[level], triangles) = (Patch.Cut(thin) ?? thin, thinner.Triangles);
        }
        return levels;
    }
}
