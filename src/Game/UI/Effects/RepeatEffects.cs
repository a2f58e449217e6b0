/*
 * Builds further copies of a mesh, either in a row or as a mirrored block of four. Both effects
 * drop the existing triangles, append new vertices and index only those. The distance between
 * copies comes from Rect, not from the bounds of the mesh.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Effects;

/// <summary>
/// Both moves along the two axes at once, so the copies lie on a diagonal, not in a grid.
/// </summary>
public enum RepeatQuadType { Horizontal, Vertical, Both }

/// <summary>Draws a graphic several times in a line.</summary>
public sealed class RepeatQuadImageEffect : MeshEffect
{
    /// <summary>The way from one copy to the next.</summary>
    [Authored] private float _offsetX, _offsetY;

    /// <summary>The graphic itself counts.</summary>
    [Authored] private int _amount = 1;
    [Authored] private RepeatQuadType _type;

    protected override void Change(FlatShape shape)
    {
        // Copied out first, since Add changes the shape that is read. Only whole quads count: of
        // 10 vertices, 8 are taken.
        var copied = shape.Vertices.AsSpan(0, shape.VertexCount / 4 * 4).ToArray();
        var step = Rect.Size + new Vector2(_offsetX, _offsetY);
        if (_type == RepeatQuadType.Horizontal) step.Y = 0;
        if (_type == RepeatQuadType.Vertical) step.X = 0;
        shape.ClearTriangles();
        // Copy 0 lies in the original place; with an amount of 0 no triangles are added back.
        for (var copy = 0; copy < _amount; copy++)
        {
            for (var i = 0; i < copied.Length; i++)
            {
                var index = shape.Add(copied[i] with { Position = copied[i].Position + step * copy });
                // The fourth vertex closes a quad: at index 7 the triangles are 4, 5, 6 and 6, 7,
                // 4.
                if (i % 4 != 3) continue;
                shape.AddTriangle(index - 3, index - 2, index - 1);
                shape.AddTriangle(index - 1, index, index - 3);
            }
        }
    }
}

/// <summary>Draws a simple image four times as a square, each mirrored to its neighbours. The rectangle is the upper left one.</summary>
public sealed class SquareRepeatImageEffect : MeshEffect
{
    [Authored] private Color _color = Color.White;

    public Color Color { get => _color; set => _color = value; }

    protected override void Change(FlatShape shape)
    {
        if (shape.VertexCount < 4) return;
        // Vertices 0 and 2 have to be opposite corners for this to span the image's texture area.
        var (area, uv) = (Rect.Area, new Area(shape.Vertices[0].Uv, shape.Vertices[2].Uv));
        var isPlain = shape.Vertices[0].Outline;
        shape.ClearTriangles();
        for (var i = 0; i < 4; i++)
        {
            var (right, below) = (i % 2 == 1, i >= 2);
            var place = Area.OfSize(area.Min + area.Size * new Vector2(right ? 1 : 0, below ? -1 : 0), area.Size);
            // Swapped ends mirror the copy, so that touching edges read the same texture
            // coordinate.
            var (left, end) = right ? (uv.Max.X, uv.Min.X) : (uv.Min.X, uv.Max.X);
            var (bottom, top) = below ? (uv.Max.Y, uv.Min.Y) : (uv.Min.Y, uv.Max.Y);
            var first = Add(shape, place.Min, new(left, bottom), isPlain);
            Add(shape, new(place.Max.X, place.Min.Y), new(end, bottom), isPlain);
            Add(shape, new(place.Min.X, place.Max.Y), new(left, top), isPlain);
            Add(shape, place.Max, new(end, top), isPlain);
            shape.AddTriangle(first + 3, first + 1, first);
            shape.AddTriangle(first + 3, first, first + 2);
        }
    }

    private int Add(FlatShape shape, Vector2 position, Vector2 uv, float kind) => shape.Add(new FlatVertex { Position = position, Uv = uv, Color = _color, Outline = kind });
}
