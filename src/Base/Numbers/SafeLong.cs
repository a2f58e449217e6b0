/*
 * Keeps a long as the sum of itself and a random offset, and unmasks it for each calculation.
 * Arithmetic among whole numbers stays exact or wraps around, while arithmetic with a SafeFloat
 * passes through float and Round. Each result is masked anew, under its own offset.
 */
using System.Globalization;

namespace MAVRO.Base.Numbers;

/// <summary>A masked long: see <see cref="SafeInt"/>. With a <see cref="SafeFloat"/> the result is rounded back to a whole number, halves to the even one.</summary>
public struct SafeLong
{
    private readonly long _offset;
    private readonly long _value;

    public SafeLong(long number)
    {
        _offset = SafeValue.DrawOffset();
        // May wrap around near the ends of the range; the subtraction in Value wraps back by the
        // same amount, so every long survives.
        _value = unchecked(number + _offset);
    }

    public long Value { readonly get => unchecked(_value - _offset); set => this = new(value); }

    /// <summary>
    /// Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    public static SafeLong Round(float number) => new((long)Math.Round((double)number));

    public void Dispose() => this = default;

    public static implicit operator long(SafeLong masked) => masked.Value;
    public static implicit operator SafeLong(long number) => new(number);
    public static implicit operator SafeLong(SafeInt masked) => new(masked.Value);

    public static SafeLong operator +(SafeLong a, SafeLong b) => unchecked(a.Value + b.Value);
    public static SafeLong operator -(SafeLong a, SafeLong b) => unchecked(a.Value - b.Value);
    public static SafeLong operator *(SafeLong a, SafeLong b) => unchecked(a.Value * b.Value);
    /// <summary>
    /// Goes through SafeValue because a plain division throws by zero, and for the smallest long by
    /// -1. Here 7 / 0 is 0, and the smallest long by -1 wraps around to itself.
    /// </summary>
    public static SafeLong operator /(SafeLong a, SafeLong b) => SafeValue.Divide(a.Value, b.Value);
    public static SafeLong operator %(SafeLong a, SafeLong b) => SafeValue.Remainder(a.Value, b.Value);
    public static SafeLong operator ++(SafeLong a) => a + 1;
    public static SafeLong operator --(SafeLong a) => a - 1;

    /// <summary>
    /// Without these overloads the long would convert to a SafeFloat, and the result would be one
    /// too. The long still becomes a float for the sum, so large numbers lose their last digits:
    /// 16777217 + 0 gives 16777216.
    /// </summary>
    public static SafeLong operator +(SafeLong a, SafeFloat b) => Round(a.Value + b.Value);
    public static SafeLong operator -(SafeLong a, SafeFloat b) => Round(a.Value - b.Value);
    public static SafeLong operator -(SafeFloat a, SafeLong b) => Round(a.Value - b.Value);
    public static SafeLong operator *(SafeLong a, SafeFloat b) => Round(a.Value * b.Value);
    public static SafeLong operator /(SafeLong a, SafeFloat b) => Round(a.Value / b.Value);
    public static SafeLong operator %(SafeLong a, SafeFloat b) => Round(a.Value % b.Value);

    public override readonly bool Equals(object? other) => SafeValue.AreEqual(Value, other);
    public override readonly int GetHashCode() => Value.GetHashCode();
    public override readonly string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}
