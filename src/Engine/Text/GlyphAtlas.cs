using System.Numerics;
using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.Text;

/// <summary>Where the picture of a letter lies in the atlas, and where it goes on a text, in ems from the pen, y up.</summary>
internal readonly record struct GlyphPicture(int X, int Y, int Width, int Height, Vector2 Corner)
{
    public bool IsEmpty => Width == 0;
}

/// <summary>The distance fields of all letters in use, in one texture. It grows, and when it can't it starts afresh: both give a new texture, so that what is drawn with the old one stays right until it is built again.</summary>
internal sealed class GlyphAtlas
{
    /// <summary>Pixels an em.</summary>
    public const int Em = 64;

    private const int FirstSize = 1024, Gap = 1;

    private readonly Dictionary<(Font Font, ushort Glyph), GlyphPicture> _pictures = [];
    private readonly DistanceField _field = new();
    private readonly int _largest;
    private int _x = Gap, _y = Gap, _rowHeight;

    public GlyphAtlas(int largest = 4096)
    {
        _largest = largest;
        Texture = Make(Math.Min(FirstSize, largest));
    }

    public event Action? Renewed;

    /// <summary>One channel. Half is the outline, and the ends are <see cref="DistanceField.Spread"/> pixels away from it.</summary>
    public Texture Texture { get; private set; }

    public GlyphPicture Get(Font font, ushort glyph)
    {
        if (_pictures.TryGetValue((font, glyph), out var known)) return known;
        return _pictures[(font, glyph)] = Draw(font, glyph);
    }

    private GlyphPicture Draw(Font font, ushort glyph)
    {
        using var outline = font.Outline(glyph);
        if (outline == null || outline.IsEmpty) return default;
        var box = outline.TightBounds;
        const int margin = DistanceField.Spread + 1;
        var (left, top) = ((int)MathF.Floor(box.Left) - margin, (int)MathF.Floor(box.Top) - margin);
        var (width, height) = ((int)MathF.Ceiling(box.Right) + margin - left, (int)MathF.Ceiling(box.Bottom) + margin - top);
        if (Math.Max(width, height) + 2 * Gap > _largest) return default;

        while (!Place(width, height)) Renew();
        var picture = new GlyphPicture(_x, _y, width, height, new Vector2(left, -top - height) / Em);
        _field.Draw(outline, new(left, top), width, height, font.Embolden * Em, Texture.Pixels.AsSpan(_y * Texture.Width + _x), Texture.Width);
        Texture.Touch(_y, height);
        _x += width + Gap;
        _rowHeight = Math.Max(_rowHeight, height);
        return picture;
    }

    /// <summary>Letters stand in rows.</summary>
    private bool Place(int width, int height)
    {
        if (_x + width + Gap > Texture.Width) (_x, _y, _rowHeight) = (Gap, _y + _rowHeight + Gap, 0);
        return _x + width + Gap <= Texture.Width && _y + height + Gap <= Texture.Height;
    }

    private void Renew()
    {
        var old = Texture;
        (_x, _y, _rowHeight) = (Gap, Gap, 0);
        Texture = Make(Math.Min(old.Width * 2, _largest));
        // All are drawn again as they are asked for: those that nobody shows any more give way.
        _pictures.Clear();
        Renewed.Raise();
    }

    private static Texture Make(int size) => new(size, size, TextureFormat.Single) { Name = "letters" };
}
