using System.Numerics;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Makes a mesh for the distance: corners closer than can be told apart become one, and what has no surface left falls away.</summary>
internal static class FarMesh
{
    /// <summary>Below this many triangles there is nothing to win.</summary>
    private const int FewTriangles = 150;

    /// <summary>How fine things stay at each level, in units.</summary>
    private static readonly float[] _grains = [0.45f, 0.9f, 1.8f];

    /// <param name="pixel">The size of a pixel where the mesh stands, in its own units.</param>
    public static Mesh For(Mesh mesh, float pixel)
    {
        var level = _grains.Length - 1;
        while (level >= 0 && _grains[level] > pixel * 2) level--;
        if (level < 0 || mesh.Normals.Length == 0 || mesh.Skin != null || mesh.Shapes.Length > 0) return mesh;
        if (mesh.Far.Version != mesh.Version) mesh.Far = (new Mesh?[_grains.Length], mesh.Version);
        return mesh.Far.Levels[level] ??= mesh.Triangles.Sum(part => part.Length) < FewTriangles * 3 ? mesh : Thin(mesh, _grains[level]);
    }

    private static Mesh Thin(Mesh mesh, float grain)
    {
        var places = new Dictionary<(int, int, int, int), int>(); // cell and colour: parts of different colour keep apart
        var corners = new Dictionary<(int Place, int Side), int>();
        var (placeOf, cornerOf, outermost) = (new int[mesh.Positions.Length], new int[mesh.Positions.Length], new List<int>());
        var kept = new List<int>();
        for (var i = 0; i < mesh.Positions.Length; i++)
        {
            var (at, uv) = (mesh.Positions[i] / grain, i < mesh.Uvs.Length ? mesh.Uvs[i] : default);
            var key = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y), (int)MathF.Floor(at.Z), (int)(uv.X * 16) + (int)(uv.Y * 4) * 16);
            if (!places.TryGetValue(key, out var place))
            {
                places[key] = place = outermost.Count;
                outermost.Add(i);
            }
            else if (Vector3.Dot(mesh.Positions[i] - mesh.Positions[outermost[place]], mesh.Normals[i]) > 0) outermost[place] = i; // plates stay in front of their wall
            placeOf[i] = place;
            var side = SideOf(mesh.Normals[i]);
            if (!corners.TryGetValue((place, side), out var corner))
            {
                corners[(place, side)] = corner = kept.Count;
                kept.Add(i);
            }
            cornerOf[i] = corner;
        }

        var thin = new Mesh
        {
            Name = mesh.Name,
            Positions = [.. kept.Select(i => mesh.Positions[outermost[placeOf[i]]])],
            Normals = [.. kept.Select(i => mesh.Normals[i])],
            Uvs = mesh.Uvs.Length == 0 ? [] : [.. kept.Select(i => mesh.Uvs[i])],
            Colors = mesh.Colors.Length == 0 ? [] : [.. kept.Select(i => mesh.Colors[i])],
            Triangles = [.. mesh.Triangles.Select(part => Keep(part, placeOf, cornerOf))],
            Bounds = mesh.Bounds,
        };
        return thin;
    }

    private static int[] Keep(int[] triangles, int[] placeOf, int[] cornerOf)
    {
        var kept = new List<int>();
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            if (placeOf[a] == placeOf[b] || placeOf[b] == placeOf[c] || placeOf[c] == placeOf[a]) continue;
            kept.AddRange([cornerOf[a], cornerOf[b], cornerOf[c]]);
        }
        return [.. kept];
    }

    /// <summary>Which of six sides a surface faces.</summary>
    private static int SideOf(Vector3 normal)
    {
        var size = Vector3.Abs(normal);
        if (size.X >= size.Y && size.X >= size.Z) return normal.X > 0 ? 0 : 1;
        return size.Y >= size.Z ? normal.Y > 0 ? 2 : 3 : normal.Z > 0 ? 4 : 5;
    }
}
