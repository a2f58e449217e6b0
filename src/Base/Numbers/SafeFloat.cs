/*
 * Keeps a float as the sum of its bit pattern and a random offset, and unmasks it for each
 * calculation. Operators compute with plain floats, and the implicit conversion masks the result
 * under a newly drawn offset.
 */
using System.Globalization;

namespace MAVRO.Base.Numbers;

/// <summary>A masked float: see <see cref="SafeInt"/>. The offset lies on its bits, so that it reads back exactly.</summary>
public struct SafeFloat
{
    private readonly int _offset;
    private readonly int _value;

    public SafeFloat(float number)
    {
        _offset = SafeValue.DrawOffset();
        // Adds to the bits as an integer, since adding to the float itself could round. With an
        // offset of 5, 1.0f has the bits 1065353216 and is stored as 1065353221; subtracting 5
        // restores it exactly.
        _value = unchecked(BitConverter.SingleToInt32Bits(number) + _offset);
    }

    public float Value { readonly get => BitConverter.Int32BitsToSingle(unchecked(_value - _offset)); set => this = new(value); }

    /// <summary>
    /// Leaves offset and value at 0, which reads as 0, just as a field that was never set does.
    /// </summary>
    public void Dispose() => this = default;

    public static implicit operator float(SafeFloat masked) => masked.Value;
    public static implicit operator SafeFloat(float number) => new(number);
    public static implicit operator SafeFloat(SafeInt masked) => new(masked.Value);
    /// <summary>
    /// A float holds whole numbers exactly only up to 16777216: 16777217 comes out as 16777216.
    /// </summary>
    public static implicit operator SafeFloat(SafeLong masked) => new(masked.Value);

    public static SafeFloat operator +(SafeFloat a, SafeFloat b) => a.Value + b.Value;
    public static SafeFloat operator -(SafeFloat a, SafeFloat b) => a.Value - b.Value;
    public static SafeFloat operator *(SafeFloat a, SafeFloat b) => a.Value * b.Value;
    /// <summary>
    /// By zero this gives infinity or NaN, unlike the masked whole numbers, which give 0.
    /// </summary>
    public static SafeFloat operator /(SafeFloat a, SafeFloat b) => a.Value / b.Value;
    public static SafeFloat operator %(SafeFloat a, SafeFloat b) => a.Value % b.Value;
    public static SafeFloat operator ++(SafeFloat a) => a + 1;
    public static SafeFloat operator --(SafeFloat a) => a - 1;

    public override readonly bool Equals(object? other) => other switch
    {
        int plain => Value == plain,
        long plain => Value == plain,
        float plain => Value == plain,
        SafeInt masked => Value == masked.Value,
        SafeLong masked => Value == masked.Value,
        SafeFloat masked => Value == masked.Value,
        _ => false
    };

    /// <summary>
    /// 0 and -0 are equal but differ in their bits, so both must get the same hash.
    /// </summary>
    public override readonly int GetHashCode() => Value == 0 ? 0 : BitConverter.SingleToInt32Bits(Value);
    public override readonly string ToString() => Value.ToString("G7", CultureInfo.InvariantCulture);
}
