using System.Numerics;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Triangles of a large mesh that lie together and face alike. Of a row of houses beside the camera most patches are out of view or turned away.</summary>
/// <param name="First">Where they begin in the list of their part.</param>
/// <param name="Count">Three a triangle.</param>
/// <param name="Backs">The box around the directions in which their backs point.</param>
internal readonly record struct Patch(int First, int Count, (Vector3 Min, Vector3 Max) Bounds, (Vector3 Min, Vector3 Max) Backs)
{
    /// <summary>From this many triangles on, a part is worth a draw call for each thing that shows it.</summary>
    private const int ManyTriangles = 450;

    /// <summary>Meshes are cut across the street, into slices of this many units.</summary>
    private const float Slice = 15;

    /// <summary>The same mesh with its large parts in patches. None if it has no such part.</summary>
    public static Mesh? Cut(Mesh mesh)
    {
        if (!Array.Exists(mesh.Triangles, part => part.Length >= ManyTriangles * 3)) return null;
        var parts = Array.ConvertAll(mesh.Triangles, part => part.Length >= ManyTriangles * 3 ? Cut(part, mesh.Positions) : (Triangles: part, Patches: []));
        return new()
        {
            Name = mesh.Name,
            Positions = mesh.Positions,
            Normals = mesh.Normals,
            Uvs = mesh.Uvs,
            Colors = mesh.Colors,
            Bounds = mesh.Bounds,
            Triangles = Array.ConvertAll(parts, part => part.Triangles),
            Patches = Array.ConvertAll(parts, part => part.Patches),
        };
    }

    /// <summary>Whether an eye anywhere in a box sees nothing but their backs.</summary>
    public bool IsTurnedFrom((Vector3 Min, Vector3 Max) eye)
    {
        var (least, most) = (Bounds.Min - eye.Max, Bounds.Max - eye.Min);
        var (one, other) = (Vector3.MaxNative(Backs.Min * least, Backs.Min * most), Vector3.MaxNative(Backs.Max * least, Backs.Max * most));
        return Vector3.Sum(Vector3.MaxNative(one, other)) < 0;
    }

    private static (int[] Triangles, Patch[] Patches) Cut(int[] triangles, Vector3[] positions)
    {
        var (sorted, patches) = (new List<int>(triangles.Length), new List<Patch>());
        foreach (var alike in Enumerable.Range(0, triangles.Length / 3).GroupBy(KindOf).OrderBy(kind => kind.Key))
        {
            var first = sorted.Count;
            foreach (var triangle in alike) sorted.AddRange(triangles.AsSpan(triangle * 3, 3));
            patches.Add(new(first, sorted.Count - first, Around(sorted[first..].Select(corner => positions[corner])), Around(alike.Select(BackOf))));
        }
        return ([.. sorted], [.. patches]);

        Vector3 Corner(int triangle, int end) => positions[triangles[triangle * 3 + end]];

        Vector3 BackOf(int triangle)
        {
            var back = Vector3.Cross(Corner(triangle, 1) - Corner(triangle, 0), Corner(triangle, 2) - Corner(triangle, 0));
            return back / Math.Max(back.Length(), 1e-12f);
        }

        // Directions first: what is seen then comes in few long stretches.
        int KindOf(int triangle)
        {
            var direction = (int)Vector3.Dot(Vector3.Round(BackOf(triangle) * 1.49f), new(1, 3, 9));
            var middle = (Corner(triangle, 0) + Corner(triangle, 1) + Corner(triangle, 2)).Z / 3;
            return direction * 4096 + (int)MathF.Floor(middle / Slice);
        }
    }

    private static (Vector3 Min, Vector3 Max) Around(IEnumerable<Vector3> points) =>
        points.Aggregate((Min: Vector3.PositiveInfinity, Max: Vector3.NegativeInfinity), (box, point) => (Vector3.Min(box.Min, point), Vector3.Max(box.Max, point)));
}
