/*
 * Holds three ints that can't change after construction, so sums, differences and multiples come
 * back as new values. Equality and hash are built from the same three numbers, which lets cells
 * serve as keys of a dictionary. Parse reads a cell from text, and the implicit conversion hands
 * it to code that works with Vector3.
 */
namespace MAVRO.Base.Geometry;

/// <summary>Whole cells of the track's grid.</summary>
public readonly struct Vector3i(int x, int y, int z) : IEquatable<Vector3i>
{
    /// <summary>
    /// Filled from the constructor's parameters; default skips the constructor and leaves all three
    /// at 0, which zero relies on.
    /// </summary>
    [Authored] public readonly int x = x, y = y, z = z;

    public static Vector3i zero => default;
    public static Vector3i one => new(1, 1, 1);
    public static Vector3i forward => new(0, 0, 1);
    public static Vector3i back => new(0, 0, -1);
    public static Vector3i up => new(0, 1, 0);
    public static Vector3i down => new(0, -1, 0);
    public static Vector3i right => new(1, 0, 0);
    public static Vector3i left => new(-1, 0, 0);

    /// <summary>In content: three whole numbers with spaces between.</summary>
    public static Vector3i Parse(string text, IFormatProvider? format)
    {
        // Empty pieces are dropped, so "1  0 4" with two spaces still gives three parts.
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return parts.Length == 3 && int.TryParse(parts[0], format, out var x) && int.TryParse(parts[1], format, out var y) && int.TryParse(parts[2], format, out var z)
            ? new(x, y, z)
            : throw new FormatException($"'{text}' should be 3 whole numbers with spaces between, like 1 0 4");
    }

    /// <summary>Steps from one to the other along the grid.</summary>
    public static int Manhatten(Vector3i a, Vector3i b) => Math.Abs(a.x - b.x) + Math.Abs(a.y - b.y) + Math.Abs(a.z - b.z);

    /// <summary>
    /// Floats hold whole numbers exactly only up to 16,777,216; larger coordinates may be rounded.
    /// </summary>
    public static implicit operator Vector3(Vector3i v) => v.AsVector3();
    public static Vector3i operator +(Vector3i a, Vector3i b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static Vector3i operator -(Vector3i a, Vector3i b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static Vector3i operator *(Vector3i a, int scale) => new(a.x * scale, a.y * scale, a.z * scale);
    public static bool operator ==(Vector3i a, Vector3i b) => a.Equals(b);
    public static bool operator !=(Vector3i a, Vector3i b) => !a.Equals(b);

    public Vector3 AsVector3() => new(x, y, z);
    public bool Equals(Vector3i other) => (x, y, z) == (other.x, other.y, other.z);
    public override bool Equals(object? other) => other is Vector3i vector && Equals(vector);
    /// <summary>
    /// Overflow may wrap here, as a hash needs no true size. (0,1,0) and (0,0,23) share one, and
    /// Equals then tells them apart.
    /// </summary>
    public override int GetHashCode() => unchecked(((17 * 23 + x) * 23 + y) * 23 + z);
    public override string ToString() => $"[Vector3i] ({x},{y},{z})";
}
