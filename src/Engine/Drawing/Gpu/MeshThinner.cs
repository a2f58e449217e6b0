using System.Numerics;
using System.Runtime.InteropServices;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Joins the corners of a mesh that share a cell. The work comes up in the middle of runs, so its lists are used again for the next mesh.</summary>
internal sealed class MeshThinner
{
    private const int Sides = 6;

    private readonly Dictionary<ulong, int> _places = [];
    private readonly Dictionary<int, int> _corners = [];
    private readonly List<int> _outermost = [], _kept = [], _triangles = [];
    private int[] _placeOf = [], _cornerOf = [];

    public Mesh Thin(Mesh mesh, float grain)
    {
        _places.Clear();
        _corners.Clear();
        _outermost.Clear();
        _kept.Clear();
        var count = mesh.Positions.Length;
        if (_placeOf.Length < count) (_placeOf, _cornerOf) = (new int[count * 2], new int[count * 2]);
        for (var i = 0; i < count; i++)
        {
            var (at, uv) = (mesh.Positions[i] / grain, i < mesh.Uvs.Length ? mesh.Uvs[i] : default);
            ref var place = ref CollectionsMarshal.GetValueRefOrAddDefault(_places, KeyOf(at, uv), out var isKnown);
            if (!isKnown)
            {
                place = _outermost.Count;
                _outermost.Add(i);
            }
            else if (Vector3.Dot(mesh.Positions[i] - mesh.Positions[_outermost[place]], mesh.Normals[i]) > 0) _outermost[place] = i; // plates stay in front of their wall
            _placeOf[i] = place;
            ref var corner = ref CollectionsMarshal.GetValueRefOrAddDefault(_corners, place * Sides + SideOf(mesh.Normals[i]), out isKnown);
            if (!isKnown)
            {
                corner = _kept.Count;
                _kept.Add(i);
            }
            _cornerOf[i] = corner;
        }

        var thin = new Mesh
        {
            Name = mesh.Name,
            Positions = Pick(mesh.Positions, ofPlace: true),
            Normals = Pick(mesh.Normals),
            Uvs = Pick(mesh.Uvs),
            Colors = Pick(mesh.Colors),
            Triangles = Array.ConvertAll(mesh.Triangles, Keep),
            Bounds = mesh.Bounds,
        };
        return thin;
    }

    /// <summary>Cell and colour: parts of different colour keep apart.</summary>
    private static ulong KeyOf(Vector3 at, Vector2 uv) =>
        (ushort)(int)MathF.Floor(at.X) | (ulong)(ushort)(int)MathF.Floor(at.Y) << 16 | (ulong)(ushort)(int)MathF.Floor(at.Z) << 32 | (ulong)(ushort)((int)(uv.X * 16) + (int)(uv.Y * 4) * 16) << 48;

    /// <param name="ofPlace">What the outermost corner at the same place has.</param>
    private T[] Pick<T>(T[] all, bool ofPlace = false)
    {
        if (all.Length == 0) return [];
        var picked = new T[_kept.Count];
        for (var i = 0; i < picked.Length; i++) picked[i] = all[ofPlace ? _outermost[_placeOf[_kept[i]]] : _kept[i]];
        return picked;
    }

    private int[] Keep(int[] triangles)
    {
        _triangles.Clear();
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            if (_placeOf[a] == _placeOf[b] || _placeOf[b] == _placeOf[c] || _placeOf[c] == _placeOf[a]) continue;
            _triangles.Add(_cornerOf[a]);
            _triangles.Add(_cornerOf[b]);
            _triangles.Add(_cornerOf[c]);
        }
        return [.. _triangles];
    }

    /// <summary>Which of six sides a surface faces.</summary>
    private static int SideOf(Vector3 normal)
    {
        var size = Vector3.Abs(normal);
        if (size.X >= size.Y && size.X >= size.Z) return normal.X > 0 ? 0 : 1;
        return size.Y >= size.Z ? normal.Y > 0 ? 2 : 3 : normal.Z > 0 ? 4 : 5;
    }
}
