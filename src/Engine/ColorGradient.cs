using System.Globalization;

namespace MAVRO.Engine;

/// <summary>Colours along a line from 0 to 1, with keys of their own for alpha. Before the first and after the last it stays the same. In content: <c>0:#FFCC00 1:#FF660000</c>.</summary>
public sealed class ColorGradient((Color Color, float Time)[] colors, (float Alpha, float Time)[] alphas)
{
    public IReadOnlyList<(Color Color, float Time)> Colors => colors;
    public IReadOnlyList<(float Alpha, float Time)> Alphas => alphas;

    public static ColorGradient Parse(string text, IFormatProvider? format)
    {
        var keys = new List<(Color Color, float Time)>();
        foreach (var key in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (key.Split(':') is not [var time, var color] || !float.TryParse(time, CultureInfo.InvariantCulture, out var at))
                throw new FormatException($"'{text}' is no gradient: write its keys as time:colour, like 0:#FFCC00 1:#FF660000");
            keys.Add((Color.Parse(color, format), at));
        }
        keys.Sort((a, b) => a.Time.CompareTo(b.Time));
        return new([.. keys], [.. keys.Select(key => (key.Color.A, key.Time))]);
    }

    public Color At(float time)
    {
        var (r, g, b) = colors.Length == 0 ? (0, 0, 0) : Blend(time);
        return new(r, g, b, AlphaAt(time));
    }

    private (float R, float G, float B) Blend(float time)
    {
        var next = 0;
        while (next < colors.Length && colors[next].Time < time) next++;
        var (from, to) = (colors[Math.Max(next - 1, 0)], colors[Math.Min(next, colors.Length - 1)]);
        var part = Part(from.Time, to.Time, time);
        return (float.Lerp(from.Color.R, to.Color.R, part), float.Lerp(from.Color.G, to.Color.G, part), float.Lerp(from.Color.B, to.Color.B, part));
    }

    private float AlphaAt(float time)
    {
        if (alphas.Length == 0) return 1;
        var next = 0;
        while (next < alphas.Length && alphas[next].Time < time) next++;
        var (from, to) = (alphas[Math.Max(next - 1, 0)], alphas[Math.Min(next, alphas.Length - 1)]);
        return float.Lerp(from.Alpha, to.Alpha, Part(from.Time, to.Time, time));
    }

    private static float Part(float from, float to, float time) => to > from ? Math.Clamp((time - from) / (to - from), 0, 1) : 0;
}
