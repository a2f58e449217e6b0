using System.Numerics;
using SkiaSharp;

namespace MAVRO.Engine.Text;

/// <summary>Turns an outline into a picture of distances, from which letters of any size and with any outline are drawn.</summary>
internal sealed class DistanceField
{
    /// <summary>Distances are told apart up to this many pixels from the outline, inside and outside.</summary>
    public const int Spread = 8;

    private readonly List<(Vector2 From, Vector2 To)> _lines = [];
    private readonly List<(float X, int Turn)> _crossings = [];
    private float[] _squares = [];
    private int _stride;

    /// <summary>Draws into a field of the given size. <paramref name="origin"/> is the place of its top left corner on the outline's own grid.</summary>
    public void Draw(SKPath outline, Vector2 origin, int width, int height, float embolden, Span<byte> into, int stride)
    {
        Flatten(outline, origin);
        _stride = (width / Vector<float>.Count + 1) * Vector<float>.Count;
        if (_squares.Length < _stride * height) _squares = new float[_stride * height];
        Array.Fill(_squares, Spread * Spread * 4, 0, _stride * height);
        foreach (var (from, to) in _lines) Near(height, from, to);

        for (var y = 0; y < height; y++)
        {
            Cross(y + 0.5f);
            var (next, turns) = (0, 0);
            for (var x = 0; x < width; x++)
            {
                while (next < _crossings.Count && _crossings[next].X <= x + 0.5f) turns += _crossings[next++].Turn;
                var distance = MathF.Sqrt(_squares[y * _stride + x]);
                if (turns == 0) distance = -distance;
                into[y * stride + x] = (byte)Math.Clamp(((distance + embolden) / (2 * Spread) + 0.5f) * 255 + 0.5f, 0, 255);
            }
        }
    }

    private void Flatten(SKPath outline, Vector2 origin)
    {
        _lines.Clear();
        // Faces may draw a letter with strokes that overlap: their inner edges are no outline.
        using var simple = new SKPath();
        using var walk = (outline.Simplify(simple) ? simple : outline).CreateRawIterator();
        Span<SKPoint> p = stackalloc SKPoint[4];
        Vector2 start = default, at = default;
        SKPathVerb verb;
        while ((verb = walk.Next(p)) != SKPathVerb.Done)
        {
            if (verb == SKPathVerb.Move) start = at = Point(p[0]);
            else if (verb == SKPathVerb.Close) Line(start);
            else if (verb == SKPathVerb.Line) Line(Point(p[1]));
            else
            {
                var (a, b, c) = (at, Point(p[1]), Point(p[2]));
                var d = verb == SKPathVerb.Cubic ? Point(p[3]) : c;
                var weight = verb == SKPathVerb.Conic ? walk.ConicWeight() : 1;
                var steps = Math.Clamp((int)(MathF.Sqrt((b - a).Length() + (c - b).Length() + (d - c).Length()) * 1.5f), 2, 16);
                for (var i = 1; i <= steps; i++)
                {
                    var (t, u) = (i / (float)steps, 1 - i / (float)steps);
                    Line(verb == SKPathVerb.Cubic
                        ? u * u * u * a + 3 * u * u * t * b + 3 * u * t * t * c + t * t * t * d
                        : (u * u * a + 2 * u * t * weight * b + t * t * c) / (u * u + 2 * u * t * weight + t * t));
                }
            }
        }

        Vector2 Point(SKPoint point) => new Vector2(point.X, point.Y) - origin;

        void Line(Vector2 to)
        {
            if (to != at) _lines.Add((at, to));
            at = to;
        }
    }

    /// <summary>Notes how near each pixel around is to a piece of the outline, many at once.</summary>
    private void Near(int height, Vector2 from, Vector2 to)
    {
        var low = Vector2.Max(Vector2.Min(from, to) - new Vector2(Spread + 1), Vector2.Zero);
        var high = Vector2.Max(from, to) + new Vector2(Spread + 1);
        var along = to - from;
        var perSquare = 1 / along.LengthSquared();
        var end = Math.Min((int)high.X + 1, _stride);
        for (var y = (int)low.Y; y < Math.Min(high.Y, height); y++)
        {
            var up = new Vector<float>(y + 0.5f - from.Y);
            for (var x = (int)low.X / Vector<float>.Count * Vector<float>.Count; x < end; x += Vector<float>.Count)
            {
                var right = Vector<float>.Indices + new Vector<float>(x + 0.5f - from.X);
                var part = Vector.Clamp((right * along.X + up * along.Y) * perSquare, Vector<float>.Zero, Vector<float>.One);
                var (dx, dy) = (right - part * along.X, up - part * along.Y);
                var nearest = _squares.AsSpan(y * _stride + x);
                Vector.Min(new Vector<float>(nearest), dx * dx + dy * dy).CopyTo(nearest);
            }
        }
    }

    /// <summary>Where a row of pixels meets the outline, from left to right.</summary>
    private void Cross(float y)
    {
        _crossings.Clear();
        foreach (var (from, to) in _lines)
            if (from.Y <= y != to.Y <= y) _crossings.Add((from.X + (y - from.Y) / (to.Y - from.Y) * (to.X - from.X), from.Y < to.Y ? 1 : -1));
        _crossings.Sort(static (a, b) => a.X.CompareTo(b.X));
    }
}
