using System.Buffers.Binary;

namespace MAVRO.Engine.Sound.Vorbis;

/// <summary>A sound as an Ogg Vorbis file holds it: packets, each of which gives a few hundred frames.</summary>
internal sealed class VorbisFile
{
    private const int PageHeader = 27, WholeSegment = 255, TablesPacket = 2, FirstPage = 2;

    /// <param name="bytes">If the file was cut, the sound is as long as what is left of it; if several were joined, the first counts.</param>
    /// <exception cref="InvalidDataException">It isn't that.</exception>
    public VorbisFile(byte[] bytes)
    {
        var ends = new List<int>();
        Data = new byte[bytes.Length + sizeof(ulong)];
        var frames = Unwrap(bytes, ends);
        if (ends.Count <= TablesPacket || !Data.AsSpan(0, Setup.Magic).SequenceEqual("\x01vorbis"u8)) throw new InvalidDataException("this is no Ogg Vorbis sound");
        (Channels, Rate) = (Data[11], BinaryPrimitives.ReadInt32LittleEndian(Data.AsSpan(12)));
        (Short, Long) = (1 << (Data[28] & 15), 1 << (Data[28] >> 4));
        if (Short < 64 || Long < Short || Long > 8192) throw new InvalidDataException("this sound has blocks of an impossible length");
        try { Setup = Setup.Read(Data.AsSpan(ends[1]..ends[2]), Channels); }
        catch (Exception e) when (e is IndexOutOfRangeException or ArgumentException or OverflowException) { throw new InvalidDataException("this sound has broken tables", e); }
        Packets = FindFrames(ends);
        Frames = (int)Math.Min(frames, Packets.LastOrDefault().NextFrame);
    }

    /// <summary>Frames a second.</summary>
    public int Rate { get; }
    public int Channels { get; }
    public int Frames { get; }
    public Setup Setup { get; }

    /// <summary>What a packet stands for before it is joined with the next: this many frames, or with fast changes fewer.</summary>
    public int Long { get; }
    public int Short { get; }

    /// <summary>One packet after the other.</summary>
    public byte[] Data { get; }

    /// <summary>Those of sound: where each begins and ends, and the frame that comes after it.</summary>
    public (int Begin, int End, int NextFrame)[] Packets { get; }

    /// <summary>Takes the packets out of the pages they are spread over.</summary>
    /// <returns>How many frames there are, as the last page says.</returns>
    private long Unwrap(byte[] bytes, List<int> ends)
    {
        var (frames, length) = (0L, 0);
        for (var at = 0; at + PageHeader < bytes.Length;)
        {
            var page = bytes.AsSpan(at);
            var body = PageHeader + page[PageHeader - 1];
            if (!page.StartsWith("OggS"u8)) throw new InvalidDataException("this is no Ogg Vorbis sound");
            if (page.Length < body || ends.Count > TablesPacket && (page[5] & FirstPage) != 0) break;
            if (BinaryPrimitives.ReadInt64LittleEndian(page[6..]) is > 0 and var position) frames = position;
            foreach (var segment in page[PageHeader..body])
            {
                if (page.Length - body < segment) return frames; // cut short
                page.Slice(body, segment).CopyTo(Data.AsSpan(length));
                (body, length) = (body + segment, length + segment);
                if (segment < WholeSegment) ends.Add(length);
            }
            at += body;
        }
        return frames;
    }

    private (int, int, int)[] FindFrames(List<int> ends)
    {
        var packets = new List<(int, int, int)>(ends.Count);
        var (last, frame) = (0, 0);
        for (var i = TablesPacket + 1; i < ends.Count; i++)
        {
            var bits = new BitReader(Data, ends[i - 1], ends[i]);
            if (Setup.ReadMode(ref bits) is not { } mode) continue;
            var size = mode.IsLong ? Long : Short;
            if (last > 0) frame += (last + size) / 4; // the first has nothing to be joined with
            packets.Add((ends[i - 1], ends[i], frame));
            last = size;
        }
        return [.. packets];
    }
}
