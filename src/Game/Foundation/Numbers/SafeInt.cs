using System.Globalization;

namespace MAVRO.Foundation.Numbers;

/// <summary>
/// An int that never stands in memory as such: it hides behind an offset that changes with every write.
/// Use it like an int. With plain ints it stays masked; with a wider number the result is that wider, plain type.
/// </summary>
public struct SafeInt(int number)
{
    private readonly int _offset = SafeValue.DrawOffset();
    private readonly int _value;

    public int Value { readonly get => unchecked(_value - _offset); set => this = new(value); }

    /// <summary>The nearest whole number, halves to the even one: for products with a factor.</summary>
    public static SafeInt Round(float number) => new((int)MathF.Round(number));

    public void Dispose() => this = default;

    public static implicit operator int(SafeInt masked) => masked.Value;
    public static implicit operator SafeInt(int number) => new(number);

    public static SafeInt operator +(SafeInt a, SafeInt b) => unchecked(a.Value + b.Value);
}
