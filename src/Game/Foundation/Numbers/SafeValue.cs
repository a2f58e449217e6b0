namespace MAVRO.Foundation.Numbers;

/// <summary>What the masked numbers share: where their offsets come from, and when an integer equals a number of any other kind.</summary>
public static class SafeValue
{
    public static readonly Random SafeValueRandom = Random.Shared;

    internal static int DrawOffset() => SafeValueRandom.Next(-1000, 1000);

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
