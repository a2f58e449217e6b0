using System.Numerics;
using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.UI;

/// <summary>Gathers small sprites on large textures as they are first shown, so that a whole screen takes few draw calls.</summary>
internal sealed class SpriteAtlas : StagePart
{
    private const int PageSize = 2048, LargestSide = 400;

    /// <summary>Kept free around each sprite and filled with its edge: smaller copies of the page blend this far.</summary>
    private const int Margin = 8;

    private readonly Dictionary<Sprite, Place> _places = new(512);
    private readonly List<Shelf> _shelves = new(64);
    private Texture? _page;
    private int _top;

    /// <summary>The texture to draw a sprite with, and its part of it: the lower left corner first.</summary>
    public (Texture Texture, Area Part) Find(Sprite sprite)
    {
        if (!sprite.MayBePacked || Math.Max(sprite.Width, sprite.Height) > LargestSide)
        {
            sprite.Expect();
            return (sprite, new(new(0, 1), new(1, 0)));
        }
        if (!_places.TryGetValue(sprite, out var place)) place = Reserve(sprite);
        if (place.Version != sprite.Version)
        {
            _places[sprite] = place with { Version = sprite.Version };
            Draw(sprite, place);
        }
        var corner = new Vector2(place.X, place.Y);
        return (place.Page, new Area(corner + new Vector2(0, sprite.Height), corner + new Vector2(sprite.Width, 0)) / PageSize);
    }

    protected internal override void Attach(Stage stage) { }

    private Place Reserve(Sprite sprite)
    {
        // Whole steps of the margin: then no sprite shares a pixel of the smaller copies with another.
        var (width, height) = ((sprite.Width + 3 * Margin - 1) / Margin * Margin, (sprite.Height + 3 * Margin - 1) / Margin * Margin);
        var index = ShelfFor(width, height);
        var shelf = _shelves[index];
        _shelves[index] = shelf with { Used = shelf.Used + width };
        return new(_page!, shelf.Used + Margin, shelf.Y + Margin, -1);
    }

    private int ShelfFor(int width, int height)
    {
        for (var i = 0; i < _shelves.Count; i++)
            if (_shelves[i].Height >= height && _shelves[i].Height <= height * 5 / 4 + Margin && _shelves[i].Used + width <= PageSize) return i;
        if (_page == null || _top + height > PageSize)
        {
            if (_page != null) Finish(_page);
            _page = new Texture(PageSize, PageSize) { Name = "sprites", Mipmaps = true, MipmapLevels = 3 };
            _top = 0;
            _shelves.Clear();
        }
        _shelves.Add(new(_top, height, 0));
        _top += height;
        return _shelves.Count - 1;
    }

    /// <summary>A full page lives on the graphics card. Should that lose it, its sprites are drawn together anew.</summary>
    private void Finish(Texture page)
    {
        page.Source = () =>
        {
            var pixels = new byte[PageSize * PageSize * 4];
            foreach (var (sprite, place) in _places)
                if (place.Page == page) Draw(sprite, place, pixels);
            return pixels;
        };
        if (page.IsCopied) page.LetGo();
    }

    private static void Draw(Sprite sprite, Place place)
    {
        Draw(sprite, place, place.Page.Pixels);
        place.Page.Touch(place.Y - Margin, sprite.Height + 2 * Margin);
    }

    private static void Draw(Sprite sprite, Place place, byte[] page)
    {
        for (var y = -Margin; y < sprite.Height + Margin; y++)
        {
            var from = sprite.Pixels.AsSpan(Math.Clamp(y, 0, sprite.Height - 1) * sprite.Width * 4, sprite.Width * 4);
            var to = page.AsSpan(((place.Y + y) * PageSize + place.X - Margin) * 4, (sprite.Width + 2 * Margin) * 4);
            from.CopyTo(to[(Margin * 4)..]);
            for (var x = 0; x < Margin; x++)
            {
                from[..4].CopyTo(to[(x * 4)..]);
                from[^4..].CopyTo(to[^((x + 1) * 4)..]);
            }
        }
        sprite.LetGo();
    }

    private readonly record struct Shelf(int Y, int Height, int Used);

    private readonly record struct Place(Texture Page, int X, int Y, int Version);
}
