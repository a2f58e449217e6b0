using System.Numerics;
using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.UI;

public enum ImageType { Simple, Sliced, Tiled, Filled }

/// <summary>Radial starts at the top and runs clockwise.</summary>
public enum FillMethod { Horizontal, Vertical, Radial }

/// <summary>Shows a sprite, or a plain surface without one. Sliced and filled ones keep the borders of the sprite, if it has any.</summary>
public class Image : Graphic
{
    /// <summary>The part of the picture that the fill leaves, while the shape is being filled.</summary>
    private Area _window;

    /// <summary>Where the sprite is on the texture that it is drawn with, the lower left corner first.</summary>
    private Area _part;

    [Authored] public Sprite? Sprite { get; set => Set(ref field, value); }
    [Authored] public ImageType Type { get; set => Set(ref field, value); } = ImageType.Sliced;
    [Authored] public FillMethod FillMethod { get; set => Set(ref field, value); }

    /// <summary>0 fills from the left or the bottom, 1 from the right or the top.</summary>
    [Authored] public int FillOrigin { get; set => Set(ref field, value); }
    [Authored] public float FillAmount { get; set => Set(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Of the sprite: 2 halves its borders.</summary>
    [Authored] public float PixelsPerUnit { get; set => Set(ref field, value); } = 1;

    /// <summary>Shows the sprite as large as it fits without distortion.</summary>
    [Authored] public bool KeepsAspect { get; set => Set(ref field, value); }

    /// <summary>Behind a group or a text the picture follows them.</summary>
    public override int LayoutPriority => -1;

    public override float GetPreferredSize(int axis)
    {
        if (Sprite is not { } sprite) return -1;
        var outside = sprite.Outside;
        return (axis == 0 ? sprite.Width - outside.X - outside.Z : sprite.Height - outside.Y - outside.W) / PixelsPerUnit;
    }

    /// <summary>Its picture is read and gets its place: a banner may come in the middle of a run.</summary>
    internal override void Anticipate()
    {
        base.Anticipate();
        FindTexture();
    }

    protected override void Fill(FlatShape shape)
    {
        (var texture, _part) = FindTexture();
        shape.Use(texture);
        if (Type == ImageType.Filled && FillAmount <= 0.001f) return;
        var place = FindPlace();
        _window = Type == ImageType.Filled ? CutOff(place) : Area.Everywhere;
        if (Type == ImageType.Filled && FillMethod == FillMethod.Radial && FillAmount < 1) FillRound(shape, place);
        else if (Sprite is { } sprite && IsInPieces(sprite)) FillSlices(shape, sprite, place);
        else AddPart(shape, place, new(Vector2.Zero, Vector2.One));
    }

    private bool IsInPieces(Sprite sprite) => Type != ImageType.Simple && (sprite.Border != default || sprite.IsTiled || Type == ImageType.Tiled);

    /// <summary>Stores a value that the shape depends on.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkDirty();
    }

    /// <summary>The rectangle, with what the sprite draws outside of it.</summary>
    protected Area FindPlace()
    {
        var area = Rect.Area;
        if (Sprite is not { } sprite) return area;
        var outside = sprite.Outside / PixelsPerUnit;
        if (!KeepsAspect) return area.Inset(-outside);
        var size = new Vector2(GetPreferredSize(0), GetPreferredSize(1));
        var scale = Math.Min(area.Width / size.X, area.Height / size.Y);
        return Area.OfSize(area.Center - size * scale / 2, size * scale).Inset(-outside * scale);
    }

    private (Texture? Texture, Area Part) FindTexture() =>
        Material == null && Sprite != null ? Stage.Current.Part<SpriteAtlas>().Find(Sprite) : (Sprite, new(new(0, 1), new(1, 0)));

    private Area CutOff(Area place)
    {
        var size = place.Size * FillAmount;
        return (FillMethod, FillOrigin) switch
        {
            (FillMethod.Horizontal, 0) => place with { Max = new(place.Min.X + size.X, place.Max.Y) },
            (FillMethod.Horizontal, _) => place with { Min = new(place.Max.X - size.X, place.Min.Y) },
            (FillMethod.Vertical, 0) => place with { Max = new(place.Max.X, place.Min.Y + size.Y) },
            (FillMethod.Vertical, _) => place with { Min = new(place.Min.X, place.Max.Y - size.Y) },
            _ => place,
        };
    }

    /// <summary>Three by three parts. Borders shrink together where the rectangle is smaller than both.</summary>
    private void FillSlices(FlatShape shape, Sprite sprite, Area place)
    {
        var (pixels, border) = (new Vector2(sprite.Width, sprite.Height), sprite.Border);
        var (near, far) = (new Vector2(border.X, border.Y), new Vector2(border.Z, border.W));
        var sum = Vector2.Max((near + far) / PixelsPerUnit, new(0.001f));
        var scale = Vector2.Min(place.Size / sum, Vector2.One) / PixelsPerUnit;
        Span<Vector2> lines = [place.Min, place.Min + near * scale, place.Max - far * scale, place.Max];
        Span<Vector2> cuts = [Vector2.Zero, near / pixels, Vector2.One - far / pixels, Vector2.One];
        // A middle that has less room than it needs is cut, not squeezed: smaller copies of the texture would show there.
        var excess = sprite.IsTiled ? Vector2.Zero : Vector2.Max(cuts[2] - cuts[1] - (lines[2] - lines[1]) * PixelsPerUnit / pixels, Vector2.Zero) / 2;
        var tile = sprite.IsTiled || Type == ImageType.Tiled ? Vector2.Max((pixels - near - far) / PixelsPerUnit, Vector2.One) : new(float.MaxValue);
        for (var x = 0; x < 3; x++)
        {
            for (var y = 0; y < 3; y++)
            {
                var part = new Area(new(lines[x].X, lines[y].Y), new(lines[x + 1].X, lines[y + 1].Y));
                var margin = excess * new Vector2(x == 1 ? 1 : 0, y == 1 ? 1 : 0);
                var source = new Area(new Vector2(cuts[x].X, cuts[y].Y) + margin, new Vector2(cuts[x + 1].X, cuts[y + 1].Y) - margin);
                if (!part.IsEmpty) Repeat(shape, part, source, new(x == 1 ? tile.X : float.MaxValue, y == 1 ? tile.Y : float.MaxValue));
            }
        }
    }

    /// <summary>Covers a part with whole copies of about this size, so that patterns go on into the borders.</summary>
    private void Repeat(FlatShape shape, Area part, Area source, Vector2 tile)
    {
        var (columns, rows) = (Math.Max((int)MathF.Round(part.Width / tile.X), 1), Math.Max((int)MathF.Round(part.Height / tile.Y), 1));
        var size = part.Size / new Vector2(columns, rows);
        for (var x = 0; x < columns; x++)
            for (var y = 0; y < rows; y++)
                AddPart(shape, Area.OfSize(part.Min + size * new Vector2(x, y), size), source);
    }

    /// <summary>The piece of a part that the fill leaves, with its piece of the sprite in fractions from the lower left.</summary>
    private void AddPart(FlatShape shape, Area place, Area source)
    {
        var cut = place.Cut(_window);
        if (cut.IsEmpty) return;
        var (from, to) = ((cut.Min - place.Min) / place.Size, (cut.Max - place.Min) / place.Size);
        shape.AddQuad(cut, new(ToUv(source.Min + source.Size * from), ToUv(source.Min + source.Size * to)), Color);
    }

    private Vector2 ToUv(Vector2 fraction) => _part.Min + _part.Size * fraction;

    /// <summary>A fan around the middle, through those corners that the angle has passed.</summary>
    private void FillRound(FlatShape shape, Area place)
    {
        int Add(Vector2 direction) // reaches the edge of a square of size 2
        {
            var at = direction / Math.Max(Math.Max(MathF.Abs(direction.X), MathF.Abs(direction.Y)), 0.001f) * (direction == default ? 0 : 1);
            return shape.Add(place.Center + at * place.Size / 2, ToUv((at + Vector2.One) / 2), Color);
        }

        var end = FillAmount * MathF.Tau;
        var middle = Add(default);
        var last = Add(Vector2.UnitY);
        for (var corner = MathF.Tau / 8; corner < end; corner += MathF.Tau / 4)
        {
            var next = Add(new(MathF.Sin(corner), MathF.Cos(corner)));
            shape.AddTriangle(middle, last, next);
            last = next;
        }
        shape.AddTriangle(middle, last, Add(new(MathF.Sin(end), MathF.Cos(end))));
    }
}
