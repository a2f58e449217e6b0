using System.Numerics;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.Engine.Text;

public sealed partial class Label
{
    /// <summary>The id of a link, as its markup gives it.</summary>
    public string GetLink(int index) => Read().Markup.Links[index];

    /// <summary>The index of the link under a pixel, as seen by a camera, or -1. Without one the text belongs to a canvas above all cameras.</summary>
    public int FindLink(Vector2 pixel, Camera? camera) => CanvasList.FindPoint(Rect, pixel, camera) is { } point ? FindLink(point) : -1;

    /// <summary>The index of the link under a point in the coordinates of the rectangle, or -1.</summary>
    public int FindLink(Vector2 point)
    {
        var layout = Arrange();
        foreach (ref readonly var letter in layout.Letters)
        {
            var (min, max) = (letter.Pen - new Vector2(0, 0.3f * layout.Size), letter.Pen + new Vector2(letter.Width, layout.Size));
            if (point.X >= min.X && point.X < max.X && point.Y >= min.Y && point.Y < max.Y) return layout.Markup.LinkAt(letter.Character);
        }
        return -1;
    }

    /// <summary>Where the cursor stands before a character of a literal text, in the coordinates of the rectangle.</summary>
    public float GetCursor(int character)
    {
        var letters = Arrange().Letters;
        foreach (ref readonly var letter in letters)
            if (letter.Character >= character) return letter.Pen.X;
        if (letters.Length > 0) return letters[^1].Pen.X + letters[^1].Width;
        return Align switch { TextAlign.Left => Rect.Area.Min.X, TextAlign.Right => Rect.Area.Max.X, _ => Rect.Area.Center.X };
    }

    /// <summary>The character before which a cursor at this place would stand.</summary>
    public int FindCursor(float x)
    {
        foreach (ref readonly var letter in Arrange().Letters)
            if (x < letter.Pen.X + letter.Width / 2) return letter.Character;
        return Text.Length;
    }

    protected override void Fill(FlatShape shape)
    {
        var layout = Arrange();
        var atlas = _fonts!.Atlas;
        // A new letter may give the atlas a new texture, and all letters new places: they have to be there before the first is drawn.
        var before = atlas.Texture;
        foreach (ref readonly var letter in layout.Letters) atlas.Get(letter.Font, letter.Glyph);
        if (before != atlas.Texture)
            foreach (ref readonly var letter in layout.Letters) atlas.Get(letter.Font, letter.Glyph);
        shape.Use(null, atlas.Texture);
        // All outlines lie below all letters, or each would cut into the one before it. They are hollow, so that a text can fade.
        var hollow = new Color(0, 0, 0, 0);
        var style = IsPlain ? null : Style;
        if (style != null && style.Shadow != Vector2.Zero)
        {
            var color = style.Shadow.Length() < style.Outline ? hollow : style.ShadowColor;
            Fill(shape, layout, style.Shadow * layout.Size, color, style.ShadowColor);
        }
        if (style is { Outline: > 0 }) Fill(shape, layout, default, hollow, style.OutlineColor);
        Fill(shape, layout, default, null, default);
    }

    /// <param name="color">None: the text's own.</param>
    private void Fill(FlatShape shape, TextLayout layout, Vector2 shift, Color? color, Color line)
    {
        var atlas = _fonts!.Atlas;
        var toUv = 1f / atlas.Texture.Width;
        var outline = color == null ? 0 : Math.Min(Style!.Outline * GlyphAtlas.Em, DistanceField.Spread - 0.5f);
        foreach (ref readonly var letter in layout.Letters)
        {
            if (letter.IsBlank || (VisibleCharacters >= 0 && letter.Character >= VisibleCharacters)) continue;
            var picture = atlas.Get(letter.Font, letter.Glyph);
            if (picture.IsEmpty) continue;
            var min = letter.Pen + shift + picture.Corner * layout.Size;
            var max = min + new Vector2(picture.Width, picture.Height) * (layout.Size / GlyphAtlas.Em);
            var (left, top) = (picture.X * toUv, picture.Y * toUv);
            var (right, bottom) = (left + picture.Width * toUv, top + picture.Height * toUv);
            var corner = new FlatVertex
            {
                Color = color is { } given ? given with { A = given.A * Color.A } : layout.Markup.ColorAt(letter.Character, Color),
                Line = line with { A = line.A * Color.A },
                Outline = outline,
            };
            var first = shape.Add(corner with { Position = min, Uv = new(left, bottom) });
            shape.Add(corner with { Position = new(min.X, max.Y), Uv = new(left, top) });
            shape.Add(corner with { Position = max, Uv = new(right, top) });
            shape.Add(corner with { Position = new(max.X, min.Y), Uv = new(right, bottom) });
            shape.AddTriangle(first, first + 1, first + 2);
            shape.AddTriangle(first + 2, first + 3, first);
        }
    }
}
