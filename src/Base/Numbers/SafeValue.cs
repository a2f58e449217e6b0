namespace MAVRO.Base.Numbers;

/// <summary>What the masked numbers share: where their offsets come from, and the divisions that must not throw in mid-run.</summary>
public static class SafeValue
{
    public static readonly Random SafeValueRandom = Random.Shared;

    internal static int DrawOffset() => SafeValueRandom.Next(-1000, 1000);

    /// <summary>Wraps around like all masked arithmetic. By zero gives 0.</summary>
    internal static long Divide(long a, long b) => b switch { 0 => 0, -1 => unchecked(-a), _ => a / b };

    internal static long Remainder(long a, long b) => b is 0 or -1 ? 0 : a % b;

    internal static bool AreEqual(long number, object? other) => other switch
    {
        int plain => number == plain,
        long plain => number == plain,
        float plain => (float)number == plain,
        SafeInt masked => number == masked.Value,
        SafeLong masked => number == masked.Value,
        SafeFloat masked => (float)number == masked.Value,
        _ => false
    };
}
