using System.Buffers.Binary;
using System.Numerics;

namespace MAVRO.Engine.Sound.Vorbis;

/// <summary>Takes numbers of any width out of a packet, the lowest bits first.</summary>
/// <param name="data">Goes on for eight bytes after the last packet.</param>
internal struct BitReader(byte[] data, int firstByte, int endByte)
{
    private readonly long _end = endByte * 8L;
    private long _position = firstByte * 8L;

    /// <summary>More was read than the packet holds.</summary>
    public readonly bool IsOver => _position > _end;

    /// <summary>The bits that a number may need.</summary>
    public static int WidthOf(int most) => 32 - BitOperations.LeadingZeroCount((uint)most);

    public bool ReadFlag() => Read(1) != 0;

    /// <param name="width">Up to 32 bits.</param>
    public int Read(int width)
    {
        var bits = (int)(Next & ((1UL << width) - 1));
        _position += width;
        return bits;
    }

    /// <summary>What comes next, at least 57 bits of it.</summary>
    public readonly ulong Next => _position > _end ? 0 : BinaryPrimitives.ReadUInt64LittleEndian(data.AsSpan((int)(_position >> 3))) >> (int)(_position & 7);

    public void Skip(int width) => _position += width;
}
