using System.Globalization;
using System.Numerics;

namespace MAVRO.Engine.UI;

/// <summary>The part of the parent that a rectangle holds to, in fractions from its lower left corner. In content a name like TopLeft, or four numbers.</summary>
public readonly record struct Anchors(Vector2 Min, Vector2 Max)
{
    private static readonly Dictionary<string, Anchors> _names = new()
    {
        ["Fill"] = new(Vector2.Zero, Vector2.One),
        ["Center"] = At(0.5f, 0.5f),
        ["Left"] = At(0, 0.5f),
        ["Right"] = At(1, 0.5f),
        ["Top"] = At(0.5f, 1),
        ["Bottom"] = At(0.5f, 0),
        ["TopLeft"] = At(0, 1),
        ["TopRight"] = At(1, 1),
        ["BottomLeft"] = At(0, 0),
        ["BottomRight"] = At(1, 0),
        ["FillTop"] = new(new(0, 1), Vector2.One),
        ["FillBottom"] = new(Vector2.Zero, new(1, 0)),
        ["FillLeft"] = new(Vector2.Zero, new(0, 1)),
        ["FillRight"] = new(new(1, 0), Vector2.One),
        ["FillWidth"] = new(new(0, 0.5f), new(1, 0.5f)),
        ["FillHeight"] = new(new(0.5f, 0), new(0.5f, 1)),
    };

    public static Anchors Fill => new(Vector2.Zero, Vector2.One);
    public static Anchors Center => At(0.5f, 0.5f);

    public static Anchors At(float x, float y) => new(new(x, y), new(x, y));

    public static Anchors Parse(string text, IFormatProvider? _)
    {
        if (_names.TryGetValue(text, out var named)) return named;
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[4];
        for (var i = 0; i < 4; i++)
            if (parts.Length != 4 || !float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                throw new FormatException($"there are no anchors '{text}'{Spelling.Hint(text, _names.Keys)}, or write left, bottom, right and top like 0 0.5 1 1");
        return new(new(numbers[0], numbers[1]), new(numbers[2], numbers[3]));
    }
}
