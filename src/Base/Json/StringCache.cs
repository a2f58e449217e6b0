using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace MAVRO.Base.Json;

/// <summary>
/// The names that documents repeat. Reading a name seen lately gives the same text again instead of a new one.
/// The places are fixed and the newest name takes its own, so that a document full of odd names costs nothing.
/// </summary>
internal sealed class StringCache
{
    /// <summary>2 to the power of 13.</summary>
    private const int Places = 8192;
    private const int LongestName = 64;

    private readonly Place[] _places = new Place[Places];

    public void Add(string name)
    {
        if (IsKept(name) && name.AsSpan().IndexOfAny('"', '\\') < 0) _places[PlaceOf(name)].Name = name;
    }

    /// <summary>The name that followed when this one was last read: objects of a kind repeat their order. No quotation mark or backslash is in it.</summary>
    /// <param name="place">Of the name before; 0 at the start of an object. It moves on.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public string? Expect(ref int place) => _places[place = _places[place].Next].Name;

    /// <param name="name">As it stands in the text, without escapes.</param>
    /// <param name="before">The place of the name before.</param>
    /// <param name="place">Where this one is.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public string Get(ReadOnlySpan<char> name, int before, out int place)
    {
        place = 0;
        if (!IsKept(name)) return name.ToString();
        place = PlaceOf(name);
        _places[before].Next = (short)place;
        ref var known = ref _places[place].Name;
        return known != null && name.SequenceEqual(known) ? known : known = name.ToString();
    }

    private static bool IsKept(ReadOnlySpan<char> name) => name.Length is > 0 and <= LongestName;

    /// <summary>Looks at four letters each at the start, in the middle and at the end, which tells names apart well enough.</summary>
    private static int PlaceOf(ReadOnlySpan<char> name)
    {
        var hash = (ulong)name.Length;
        if (name.Length < 4)
        {
            foreach (var letter in name) hash = Mix(hash, letter);
        }
        else
        {
            hash = Mix(hash, Four(name));
            hash = Mix(hash, Four(name[((name.Length - 4) / 2)..]));
            hash = Mix(hash, Four(name[^4..]));
        }
        return (int)(hash >> 51);
    }

    private static ulong Four(ReadOnlySpan<char> letters) => MemoryMarshal.Read<ulong>(MemoryMarshal.AsBytes(letters));
    private static ulong Mix(ulong hash, ulong letters) => (BitOperations.RotateLeft(hash, 23) ^ letters) * 0x9E3779B97F4A7C15;

    private struct Place
    {
        public string? Name;
        public short Next;
    }
}
