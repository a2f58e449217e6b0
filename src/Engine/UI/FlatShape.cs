using System.Numerics;
using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.UI;

/// <summary>The triangles of one graphic, in the coordinates of its rectangle. Its arrays grow once and are kept.</summary>
public sealed class FlatShape
{
    private readonly List<FlatPart> _parts = [default];

    public FlatVertex[] Vertices { get; private set; } = new FlatVertex[4];
    public int VertexCount { get; private set; }
    public int[] Indices { get; private set; } = new int[6];
    public int IndexCount { get; private set; }
    internal List<FlatPart> Parts => _parts;

    /// <summary>Makes room for so many quads ahead of need.</summary>
    public void Expect(int quads)
    {
        while (Vertices.Length < quads * 4) Vertices = Grow(Vertices);
        while (Indices.Length < quads * 6) Indices = Grow(Indices);
    }

    public void Clear()
    {
        (VertexCount, IndexCount) = (0, 0);
        _parts.Clear();
        _parts.Add(default);
    }

    /// <summary>What the triangles from here on are drawn with. Letters and pictures can share a part; a picture that is none is plain white.</summary>
    public void Use(Texture? picture, Texture? letters = null)
    {
        if (_parts.Count > 0 && _parts[^1].FirstIndex == IndexCount) _parts.RemoveAt(_parts.Count - 1);
        _parts.Add(new(IndexCount, picture, letters));
    }

    /// <summary>Adds a corner, and returns its index.</summary>
    public int Add(in FlatVertex vertex)
    {
        if (VertexCount == Vertices.Length) Vertices = Grow(Vertices);
        Vertices[VertexCount] = vertex;
        return VertexCount++;
    }

    /// <summary>A corner of a picture.</summary>
    public int Add(Vector2 position, Vector2 uv, Color32 color) =>
        Add(new FlatVertex { Position = position, Uv = uv, Color = color, Outline = FlatVertex.Picture });

    public void AddTriangle(int a, int b, int c)
    {
        if (IndexCount + 3 > Indices.Length) Indices = Grow(Indices);
        (Indices[IndexCount], Indices[IndexCount + 1], Indices[IndexCount + 2]) = (a, b, c);
        IndexCount += 3;
    }

    /// <summary>Four corners in the order lower left, upper left, upper right, lower right.</summary>
    public void AddQuad(Area place, Area uv, Color32 color)
    {
        var first = Add(place.Min, uv.Min, color);
        Add(new(place.Min.X, place.Max.Y), new(uv.Min.X, uv.Max.Y), color);
        Add(place.Max, uv.Max, color);
        Add(new(place.Max.X, place.Min.Y), new(uv.Max.X, uv.Min.Y), color);
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first + 2, first + 3, first);
    }

    /// <summary>Drops all triangles and corners, but not the first textures. For effects that build the shape anew.</summary>
    public void ClearTriangles()
    {
        (VertexCount, IndexCount) = (0, 0);
        _parts.RemoveRange(1, _parts.Count - 1);
    }

    private static T[] Grow<T>(T[] full)
    {
        Array.Resize(ref full, full.Length * 2);
        return full;
    }
}

/// <summary>Triangles from an index on that are drawn with the same textures.</summary>
internal readonly record struct FlatPart(int FirstIndex, Texture? Picture, Texture? Letters);
