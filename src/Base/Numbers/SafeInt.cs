using System.Globalization;

namespace MAVRO.Base.Numbers;

/// <summary>
/// An int that never stands in memory as such: it hides behind an offset that changes with every write.
/// Use it like an int. With ints it stays masked; with a wider number or a fraction the result is of that kind,
/// and <see cref="Round"/> brings it back.
/// </summary>
public struct SafeInt
{
    private readonly int _offset;
    private readonly int _value;

    public SafeInt(int number)
    {
        _offset = SafeValue.DrawOffset();
        _value = unchecked(number + _offset);
    }

    public int Value { readonly get => unchecked(_value - _offset); set => this = new(value); }

    /// <summary>The nearest whole number, halves to the even one: for sums and products with a fraction.</summary>
    public static SafeInt Round(float number) => new((int)Math.Round((double)number));

    public void Dispose() => this = default;

    public static implicit operator int(SafeInt masked) => masked.Value;
    public static implicit operator SafeInt(int number) => new(number);

    public static SafeInt operator +(SafeInt a, SafeInt b) => unchecked(a.Value + b.Value);
    public static SafeInt operator -(SafeInt a, SafeInt b) => unchecked(a.Value - b.Value);
    public static SafeInt operator *(SafeInt a, SafeInt b) => unchecked(a.Value * b.Value);
    public static SafeInt operator /(SafeInt a, SafeInt b) => unchecked((int)SafeValue.Divide(a.Value, b.Value));
    public static SafeInt operator %(SafeInt a, SafeInt b) => (int)SafeValue.Remainder(a.Value, b.Value);
    public static SafeInt operator ++(SafeInt a) => a + 1;
    public static SafeInt operator --(SafeInt a) => a - 1;

    public override readonly bool Equals(object? other) => SafeValue.AreEqual(Value, other);
    public override readonly int GetHashCode() => Value;
    public override readonly string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}
