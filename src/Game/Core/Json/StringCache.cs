using System.Runtime.CompilerServices;

namespace MAVRO.Core.Json;

/// <summary>
/// The names that documents repeat. Reading a name seen lately gives the same text again instead of a new one.
/// The places are fixed and the newest name takes its own, so that a document full of odd names costs nothing.
/// </summary>
internal sealed class StringCache
{
    private const int Places = 8192, LongestName = 64;

    private readonly string?[] _names = new string?[Places];

    public void Add(string name)
    {
        if (name.Length is > 0 and <= LongestName) _names[PlaceOf(name)] = name;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public string Get(ReadOnlySpan<char> name)
    {
        if (name.Length is 0 or > LongestName) return name.ToString();
        ref var known = ref _names[PlaceOf(name)];
        return known != null && name.SequenceEqual(known) ? known : known = name.ToString();
    }

    private static uint PlaceOf(ReadOnlySpan<char> name)
    {
        var hash = (uint)name.Length;
        foreach (var letter in name) hash = (hash << 5 | hash >> 27) * 31 ^ letter;
        return (hash ^ hash >> 15) % Places;
    }
}
