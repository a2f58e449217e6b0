using System.Numerics;

namespace MAVRO.Engine.Sound.Vorbis;

/// <summary>A list of entries with a code for each, frequent ones short. An entry may stand for several values at once.</summary>
internal sealed class Codebook
{
    private const int Mark = 0x564342, ShortCode = 9, Nothing = int.MinValue;

    /// <summary>Two ways from each node, for the next bit: to another node, or to an entry, kept as its complement.</summary>
    private readonly List<int> _ways = [Nothing, Nothing];
    private readonly List<bool> _isFull = [false];

    /// <summary>Where the next bits lead, so that most codes take one look: an entry and the length of its code, or a node.</summary>
    private readonly (int Way, int Length)[] _short = new (int, int)[1 << ShortCode];
    private readonly float[] _values = [];

    /// <param name="room">How many values all books of a sound may still hold: a few bytes can ask for more than there is memory.</param>
    public Codebook(ref BitReader bits, ref int room)
    {
        if (bits.Read(24) != Mark) throw new InvalidDataException("a codebook is missing");
        (Dimensions, Entries) = (bits.Read(16), bits.Read(24));
        if (Dimensions == 0 || Entries == 0) throw new InvalidDataException("a codebook is empty");
        if ((long)Dimensions * Entries > room) throw new InvalidDataException("its codebooks are too large");
        room -= Dimensions * Entries;
        ReadCodes(ref bits);
        for (var next = 0; next < _short.Length; next++) _short[next] = Follow(next);
        var kind = bits.Read(4);
        if (kind is 1 or 2) _values = ReadValues(ref bits, isLattice: kind == 1);
        else if (kind != 0) throw new InvalidDataException("a codebook holds values of an unknown kind");
    }

    /// <summary>How many values an entry stands for.</summary>
    public int Dimensions { get; }
    public int Entries { get; }

    /// <summary>The next entry, or -1 at the end of the packet.</summary>
    public int Read(ref BitReader bits)
    {
        var next = bits.Next;
        var (way, length) = _short[next & ((1 << ShortCode) - 1)];
        for (; way >= 0; length++) way = _ways[2 * way + (int)(next >> length & 1)];
        bits.Skip(length);
        return way == Nothing || bits.IsOver ? -1 : ~way;
    }

    /// <summary>The values of the next entry; none at the end of the packet.</summary>
    public ReadOnlySpan<float> ReadValues(ref BitReader bits)
    {
        var entry = Read(ref bits);
        return entry < 0 || _values.Length == 0 ? default : _values.AsSpan(entry * Dimensions, Dimensions);
    }

    private void ReadCodes(ref BitReader bits)
    {
        if (bits.ReadFlag()) // sorted by length
        {
            var length = bits.Read(5) + 1;
            for (var entry = 0; entry < Entries && !bits.IsOver; length++)
                for (var count = bits.Read(BitReader.WidthOf(Entries - entry)); count > 0 && entry < Entries; count--) Add(entry++, length);
            return;
        }
        var hasGaps = bits.ReadFlag();
        for (var entry = 0; entry < Entries && !bits.IsOver; entry++)
            if (!hasGaps || bits.ReadFlag()) Add(entry, bits.Read(5) + 1);
    }

    private void Add(int entry, int length)
    {
        if (!Place(0, length, ~entry)) throw new InvalidDataException("a codebook has more codes than there can be");
    }

    /// <summary>Each code is the first that is free at its length.</summary>
    private bool Place(int node, int length, int entry)
    {
        for (var way = 2 * node; way < 2 * node + 2; way++)
        {
            if (length == 1 && _ways[way] == Nothing)
            {
                _ways[way] = entry;
                return true;
            }
            if (length == 1 || IsClosed(_ways[way])) continue;
            if (_ways[way] == Nothing)
            {
                _ways[way] = _isFull.Count;
                _isFull.Add(false);
                _ways.AddRange([Nothing, Nothing]);
            }
            if (Place(_ways[way], length - 1, entry)) return true;
        }
        _isFull[node] = IsClosed(_ways[2 * node]) && IsClosed(_ways[2 * node + 1]);
        return false;
    }

    private bool IsClosed(int way) => way >= 0 ? _isFull[way] : way != Nothing;

    private (int Way, int Length) Follow(int next)
    {
        var (way, length) = (0, 0);
        for (; way >= 0 && length < ShortCode; length++) way = _ways[2 * way + (next >> length & 1)];
        return (way, length);
    }

    /// <param name="isLattice">A few numbers in all their combinations, else numbers of its own for each entry.</param>
    private float[] ReadValues(ref BitReader bits, bool isLattice)
    {
        var (least, step, width, addsUp) = (ReadNumber(ref bits), ReadNumber(ref bits), bits.Read(4) + 1, bits.ReadFlag());
        var numbers = new int[isLattice ? LatticeSide() : Entries * Dimensions];
        for (var i = 0; i < numbers.Length; i++) numbers[i] = bits.Read(width);

        var values = new float[Entries * Dimensions];
        for (var entry = 0; entry < Entries; entry++)
        {
            var (last, rest) = (0f, entry);
            for (var i = 0; i < Dimensions; i++, rest /= numbers.Length)
            {
                var value = numbers[isLattice ? rest % numbers.Length : entry * Dimensions + i] * step + least + last;
                if (addsUp) last = value;
                values[entry * Dimensions + i] = value;
            }
        }
        return values;
    }

    /// <summary>The largest number whose power by the dimensions is no more than the entries.</summary>
    private int LatticeSide()
    {
        var side = 1;
        while (BigInteger.Pow(side + 1, Dimensions) <= Entries) side++;
        return side;
    }

    private static float ReadNumber(ref BitReader bits)
    {
        var number = bits.Read(32);
        var size = (number & 0x1FFFFF) * MathF.Pow(2, ((number >> 21) & 0x3FF) - 788);
        return number < 0 ? -size : size;
    }
}
