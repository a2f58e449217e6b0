namespace MAVRO.Engine.Drawing;

/// <summary>A large texture for many small sprites. It has no pixels in memory: each sprite goes to the graphics card by itself, and all once more should that lose them.</summary>
internal sealed class SpritePage : Texture
{
    public const int Side = 2048;

    /// <summary>Kept free around each sprite and filled with its edge: smaller copies of the page blend this far.</summary>
    public const int Margin = 8;

    private readonly List<PlacedSprite> _all = new(256), _waiting = new(256);

    public SpritePage() : base(Side, Side) => (Name, Mipmaps, MipmapLevels) = ("sprites", true, 3);

    public void Add(Sprite sprite, int x, int y)
    {
        _all.Add(new(sprite, x, y));
        Renew(sprite, x, y);
    }

    /// <summary>To call again when the sprite has changed.</summary>
    public void Renew(Sprite sprite, int x, int y)
    {
        _waiting.Add(new(sprite, x, y));
        Touch();
    }

    /// <summary>What the graphics card doesn't have yet, or all that it should have.</summary>
    public List<PlacedSprite> Missing(bool all) => all ? _all : _waiting;

    public void TellSent() => _waiting.Clear();
}

/// <summary>A sprite on its page. X and Y are the upper left corner of its margin.</summary>
internal readonly record struct PlacedSprite(Sprite Sprite, int X, int Y)
{
    /// <summary>With its margin, in whole steps of that: then no sprite shares a pixel of the smaller copies with another.</summary>
    public int Width => WithMargin(Sprite.Width);
    public int Height => WithMargin(Sprite.Height);

    public void Draw(Span<byte> pixels)
    {
        var from = Sprite.Pixels.AsSpan();
        for (var y = 0; y < Height; y++)
        {
            var row = from.Slice(Math.Clamp(y - SpritePage.Margin, 0, Sprite.Height - 1) * Sprite.Width * 4, Sprite.Width * 4);
            var to = pixels.Slice(y * Width * 4, Width * 4);
            row.CopyTo(to[(SpritePage.Margin * 4)..]);
            for (var x = 0; x < SpritePage.Margin; x++) row[..4].CopyTo(to[(x * 4)..]);
            for (var x = SpritePage.Margin + Sprite.Width; x < Width; x++) row[^4..].CopyTo(to[(x * 4)..]);
        }
        Sprite.LetGo();
        Sprite.IsPacked = true;
    }

    private static int WithMargin(int side) => (side + 3 * SpritePage.Margin - 1) / SpritePage.Margin * SpritePage.Margin;
}
