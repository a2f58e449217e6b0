using System.Numerics;

namespace MAVRO.Engine.Text;

/// <summary>A text set into a rectangle: shaped once, then broken into lines for any size and room. Works without a window.</summary>
public sealed partial class TextLayout(Fonts fonts)
{
    /// <summary>A single line that shrinks no further than this looks better than two of full size.</summary>
    private const float LeastForOneLine = 0.8f;

    private readonly Shaper _shaper = fonts.Shaper;
    private Letter[] _letters = [];
    private int _count;
    private Letter _dot;
    private Font? _font;

    public Markup Markup { get; } = new();

    /// <summary>The size that the text got in the end.</summary>
    public float Size { get; private set; }

    /// <summary>From the first line to the last, each from left to right.</summary>
    public ReadOnlySpan<PlacedLetter> Letters => _placed.AsSpan(0, _placedCount);

    private float Ascent => _font?.Ascent ?? 1;
    private float Descent => _font?.Descent ?? 0.2f;
    private float LineHeight => _font?.LineHeight ?? 1.2f;
    private float CapHeight => _font?.CapHeight ?? 0.7f;

    /// <summary>Takes a text. A literal one has no markup: whatever is written there is shown.</summary>
    public void Read(ReadOnlySpan<char> text, Font? font, bool isLiteral = false)
    {
        _font = font ?? fonts.Default;
        _dot = _shaper.Shape(".", _font) is [var dot, ..] ? dot : default;
        Markup.Read(text, isLiteral);
        var shaped = _shaper.Shape(Markup.Plain, _font);
        if (_letters.Length < shaped.Length) _letters = new Letter[Math.Max(shaped.Length, _letters.Length * 2)];
        shaped.CopyTo(_letters);
        _count = shaped.Length;
    }

    /// <summary>The width and height that the text takes if lines may be this long.</summary>
    public Vector2 Measure(in TextFormat format, float width = float.PositiveInfinity)
    {
        var size = Math.Max(format.LeastSize > 0 ? Fit(format, new(width, float.PositiveInfinity)) : format.Size, 0.01f);
        Break(format.Wrap ? width / size : float.PositiveInfinity);
        return new Vector2(_widest, Ascent + Descent + (_lines.Count - 1) * LineHeight * format.LineSpacing) * size;
    }

    /// <summary>Puts each letter into its place in a rectangle.</summary>
    public void Arrange(in TextFormat format, Vector2 min, Vector2 max)
    {
        var room = Vector2.Max(max - min, Vector2.Zero);
        Size = Math.Max(format.LeastSize > 0 ? Fit(format, room) : format.Size, 0.01f);
        if (format.LeastSize > 0 || format.Align == TextAlign.Center) BreakEvenly(format.Wrap ? room.X / Size : float.PositiveInfinity);
        else Break(format.Wrap ? room.X / Size : float.PositiveInfinity);
        if (format.Overflow != TextOverflow.Spill) Shorten(format, room / Size);
        Place(format, min, max);
    }

    /// <summary>The largest size at which the text fits: on one line if that doesn't make it small, else on as many as there is room for.</summary>
    private float Fit(in TextFormat format, Vector2 room)
    {
        Break(float.PositiveInfinity);
        var oneLine = Math.Min(room.X / Math.Max(_widest, 0.001f), room.Y / HeightOf(_lines.Count, format));
        if (!format.Wrap || oneLine >= format.Size * LeastForOneLine) return Math.Clamp(oneLine, format.LeastSize, Math.Max(format.Size, format.LeastSize));

        var (low, high) = (Math.Max(format.LeastSize, oneLine), format.Size);
        if (low >= high) return low;
        if (Fits(high, format, room)) return high;
        // To a hundredth of the whole span: nobody sees less.
        for (var i = 0; i < 7; i++)
        {
            var middle = (low + high) / 2;
            if (Fits(middle, format, room)) low = middle;
            else high = middle;
        }
        return low;
    }

    private bool Fits(float size, in TextFormat format, Vector2 room)
    {
        Break(room.X / size);
        return !_isWordBroken && _widest * size <= room.X + 0.01f && HeightOf(_lines.Count, format) * size <= room.Y + 0.01f;
    }

    /// <summary>Of the letters themselves: the air above the first line and below the last may be lost.</summary>
    private float HeightOf(int lines, in TextFormat format) => CapHeight + Descent + (lines - 1) * LineHeight * format.LineSpacing;
}
