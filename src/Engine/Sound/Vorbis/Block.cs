using System.Numerics;

namespace MAVRO.Engine.Sound.Vorbis;

/// <summary>What all blocks of a length have in common: the way from loudness by frequency to a wave, and how each fades into the next.</summary>
internal sealed class Block
{
    private static readonly Block?[] _known = new Block?[32];
    private readonly Vector2[] _turns, _roots;
    private readonly int[] _order;

    private Block(int length)
    {
        Length = length;
        Rise = [.. Enumerable.Range(0, length).Select(i => (float)Math.Sin(Math.PI / 2 * Math.Pow(Math.Sin(Math.PI / 2 * (i + 0.5) / length), 2)))];
        var half = length / 2;
        _turns = [.. Enumerable.Range(0, half).Select(i => Turn((i + 0.125) / length / 2))];
        _roots = [.. Enumerable.Range(0, half / 2).Select(i => Turn((double)i / half))];
        _order = new int[half];
        for (var i = 1; i < half; i++) _order[i] = _order[i / 2] / 2 | ((i & 1) != 0 ? half / 2 : 0);
    }

    /// <summary>How many frequencies it has.</summary>
    public int Length { get; }

    /// <summary>From 0 to 1. Backwards, the way down: the squares of both add up to 1.</summary>
    public float[] Rise { get; }

    /// <param name="length">A power of two.</param>
    public static Block Of(int length) => _known[BitOperations.Log2((uint)length)] ??= new(length);

    /// <summary>Each value becomes the sum of all, times the cosine of pi (i + 1/2) (k + 1/2) / length: a Fourier transform of half the length does it.</summary>
    public void Transform(Span<float> values)
    {
        var (half, last) = (_order.Length, values.Length - 1);
        Span<Vector2> points = stackalloc Vector2[half];
        for (var i = 0; i < half; i++) points[_order[i]] = Multiply(new(values[2 * i], values[last - 2 * i]), _turns[i]);
        for (var (size, step) = (1, half / 2); size < half; size *= 2, step /= 2)
        {
            for (var first = 0; first < half; first += 2 * size)
            {
                for (var i = 0; i < size; i++)
                {
                    ref var a = ref points[first + i];
                    ref var b = ref points[first + i + size];
                    var turned = Multiply(b, _roots[i * step]);
                    (a, b) = (a + turned, a - turned);
                }
            }
        }
        for (var i = 0; i < half; i++)
        {
            var point = Multiply(points[i], _turns[i]);
            (values[2 * i], values[last - 2 * i]) = (point.X, -point.Y);
        }
    }

    /// <summary>Backwards, by a part of the whole turn.</summary>
    private static Vector2 Turn(double part) => new((float)Math.Cos(Math.Tau * part), (float)-Math.Sin(Math.Tau * part));

    private static Vector2 Multiply(Vector2 a, Vector2 b) => new(a.X * b.X - a.Y * b.Y, a.X * b.Y + a.Y * b.X);
}
