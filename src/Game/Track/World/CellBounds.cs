/*
 * Holds a box as its centre and full size and works out the corners on demand, so that a move
 * changes only the centre.
 */
namespace MAVRO.Track.World;

/// <summary>An upright box.</summary>
public readonly record struct CellBounds(Vector3 Center, Vector3 Size)
{
    public Vector3 Min => Center - Size / 2;
    public Vector3 Max => Center + Size / 2;

    /// <summary>In content: six numbers, the centre and then the size.</summary>
    public static CellBounds Parse(string text, IFormatProvider? format)
    {
        // A part that is no number becomes NaN and fails below like a wrong count. "0 1 0 2 2 4"
        // gives Min (-1, 0, -2) and Max (1, 2, 2).
        var numbers = text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(part => float.TryParse(part, format, out var number) ? number : float.NaN).ToArray();
        return numbers.Length == 6 && !numbers.Any(float.IsNaN)
            ? new(new(numbers.AsSpan(0, 3)), new(numbers.AsSpan(3, 3)))
            : throw new FormatException($"'{text}' should be 6 numbers with spaces between: where the middle is, then how large");
    }

    public CellBounds MovedBy(Vector3 by) => this with { Center = Center + by };
}
