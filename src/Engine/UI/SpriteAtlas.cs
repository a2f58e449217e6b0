using System.Numerics;
using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.UI;

/// <summary>Gathers small sprites on large textures as they are first shown, so that a whole screen takes few draw calls.</summary>
internal sealed class SpriteAtlas : StagePart
{
    private const int LargestSide = 400;

    private readonly Dictionary<Sprite, Place> _places = new(512);
    private readonly List<Shelf> _shelves = new(64);
    private SpritePage? _page;
    private int _top;

    /// <summary>The texture to draw a sprite with, and its part of it: the lower left corner first.</summary>
    public (Texture Texture, Area Part) Find(Sprite sprite)
    {
        if (!sprite.MayBePacked || Math.Max(sprite.Width, sprite.Height) > LargestSide)
        {
            sprite.Expect();
            return (sprite, new(new(0, 1), new(1, 0)));
        }
        if (!_places.TryGetValue(sprite, out var place)) _places[sprite] = place = Add(sprite);
        if (place.Version != sprite.Version)
        {
            _places[sprite] = place with { Version = sprite.Version };
            place.Page.Renew(sprite, place.X, place.Y);
        }
        var corner = new Vector2(place.X + SpritePage.Margin, place.Y + SpritePage.Margin);
        return (place.Page, new Area(corner + new Vector2(0, sprite.Height), corner + new Vector2(sprite.Width, 0)) / SpritePage.Side);
    }

    protected internal override void Attach(Stage stage) { }

    private Place Add(Sprite sprite)
    {
        sprite.Expect();
        var size = new PlacedSprite(sprite, 0, 0);
        var index = ShelfFor(size.Width, size.Height);
        var shelf = _shelves[index];
        _shelves[index] = shelf with { Used = shelf.Used + size.Width };
        _page!.Add(sprite, shelf.Used, shelf.Y);
        return new(_page, shelf.Used, shelf.Y, sprite.Version);
    }

    private int ShelfFor(int width, int height)
    {
        for (var i = 0; i < _shelves.Count; i++)
        {
            var shelf = _shelves[i];
            var isOfItsHeight = shelf.Height >= height && shelf.Height <= height * 5 / 4 + SpritePage.Margin;
            if (isOfItsHeight && shelf.Used + width <= SpritePage.Side) return i;
        }
        if (_page == null || _top + height > SpritePage.Side)
        {
            (_page, _top) = (new(), 0);
            _shelves.Clear();
        }
        _shelves.Add(new(_top, height, 0));
        _top += height;
        return _shelves.Count - 1;
    }

    private readonly record struct Shelf(int Y, int Height, int Used);

    private readonly record struct Place(SpritePage Page, int X, int Y, int Version);
}
