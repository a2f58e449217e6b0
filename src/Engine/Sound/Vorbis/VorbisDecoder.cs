/*
 * Turns Vorbis packets into 16-bit samples, the channels taking turns. Read hands out what lies
 * between _used and _ready in _joined; once that is spent, ReadPacket decodes one more packet and
 * Join blends it with the one before. A packet alone gives no sound, so the first after Seek only
 * prepares the next. The buffers are made once and overwritten packet by packet, so two readers
 * can't share a decoder. Without a Seek it starts at frame 0.
 */
namespace MAVRO.Engine.Sound.Vorbis;

/// <summary>Reads a sound from any frame on. It leaves no garbage, so that music can be read while a run goes on.</summary>
internal sealed class VorbisDecoder
{
    private readonly VorbisFile _file;
    private readonly Block _long, _short;
    private readonly float[] _together;
    private readonly short[] _joined;

    /// <summary>By channel: what the packet that is being read becomes, and what the one before became.</summary>
    private float[][] _waves, _wavesBefore;
    /// <summary>
    /// Refilled by ReadSpectra for each group with arrays out of _waves; entries past its count are
    /// left over from earlier groups.
    /// </summary>
    private readonly float[][] _wanted;
    private readonly int[][] _heights;
    private readonly bool[] _isHeard, _isWritten;
    private Block? _before;
    /// <summary>
    /// _skipped counts frames still to be dropped after a Seek, while _used and _ready count
    /// samples in _joined.
    /// </summary>
    private int _packet, _skipped, _used, _ready;

    public VorbisDecoder(VorbisFile file)
    {
        var (channels, length) = (file.Channels, file.Long / 2);
        (_file, _long, _short) = (file, Block.Of(length), Block.Of(file.Short / 2));
        (_together, _joined, _wanted) = (new float[length * channels], new short[length * channels], new float[channels][]);
        (_waves, _wavesBefore, _heights) = (new float[channels][], new float[channels][], new int[channels][]);
        (_isHeard, _isWritten) = (new bool[channels], new bool[channels]);
        for (var i = 0; i < channels; i++) (_waves[i], _wavesBefore[i], _heights[i]) = (new float[length], new float[length], new int[Floor.MostPoints]);
    }

    /// <summary>
    /// Expects a frame from 0 on. The first packet has NextFrame 0, so packet 0 is a valid answer
    /// even if the search never moves.
    /// </summary>
    public void Seek(int frame)
    {
        var packets = _file.Packets;
        var (from, to) = (0, packets.Length - 1); // the last packet that ends at this frame or before: it goes into the next one
        while (from < to)
        {
            // Rounds up, or the search would hang with two packets left. If packets end at 0, 1024
            // and 2048, frame 1500 leads to packet 1 with 476 frames to skip.
            var middle = (from + to + 1) / 2;
            if (packets[middle].NextFrame <= frame) from = middle;
            else to = middle - 1;
        }
        _packet = from;
        _before = null;
        _used = 0;
        _ready = 0;
        _skipped = packets.Length == 0 ? 0 : frame - packets[from].NextFrame;
    }

    /// <summary>Fills this with frames, a sample for each channel in turn.</summary>
    /// <returns>How many samples there were: fewer only at the end.</returns>
    public int Read(Span<short> samples)
    {
        var read = 0;
        while (read < samples.Length)
        {
            // The first packet after a Seek succeeds with nothing ready: count is then 0 and the
            // loop asks for the next.
            if (_used == _ready && !ReadPacket()) break;
            var count = Math.Min(_ready - _used, samples.Length - read);
            _joined.AsSpan(_used, count).CopyTo(samples[read..]);
            (_used, read) = (_used + count, read + count);
        }
        return read;
    }

    /// <returns>False at the end.</returns>
    private bool ReadPacket()
    {
        if (_packet >= _file.Packets.Length) return false;
        var (begin, end, _) = _file.Packets[_packet++];
        var bits = new BitReader(_file.Data, begin, end);
        // Can't be null: VorbisFile lists only packets whose mode could be read.
        var mode = _file.Setup.ReadMode(ref bits)!;
        var block = mode.IsLong ? _long : _short;
        ReadWaves(ref bits, mode.Mapping, block);
        // Has to come before the swap below, since Join takes the older packet from _wavesBefore
        // and the new one from _waves.
        if (_before != null) Join(_before, block);
        _before = block;
        (_waves, _wavesBefore) = (_wavesBefore, _waves);
        return true;
    }

    private void ReadWaves(ref BitReader bits, Mapping mapping, Block block)
    {
        var channels = _file.Channels;
        for (var i = 0; i < channels; i++) _isWritten[i] = _isHeard[i] = mapping.FloorOf(i).Read(ref bits, _heights[i]);
        // If one of a couple is heard, both spectra are in the packet, because Part needs the two
        // to restore either.
        foreach (var (size, angle) in mapping.Couples) _isWritten[size] = _isWritten[angle] = _isWritten[size] || _isWritten[angle];
        // After the swap these arrays still hold the packet before last, which would sound through
        // where no spectrum is read.
        foreach (var wave in _waves) Array.Clear(wave, 0, block.Length);
        for (var group = 0; group < mapping.Groups; group++) ReadSpectra(ref bits, mapping, group, block.Length);
        // Couples are undone last to first, as a channel may belong to several, and before Shape,
        // because they were formed from the unshaped spectra.
        for (var i = mapping.Couples.Length - 1; i >= 0; i--) Part(_waves[mapping.Couples[i].Size].AsSpan(0, block.Length), _waves[mapping.Couples[i].Angle]);
        for (var i = 0; i < channels; i++)
        {
            var wave = _waves[i].AsSpan(0, block.Length);
            // A silent channel may have received a spectrum for its partner's sake, so it is wiped
            // here and not earlier.
            if (_isHeard[i])
            {
                mapping.FloorOf(i).Shape(_heights[i], wave);
                block.Transform(wave);
            }
            else wave.Clear();
        }
    }

    private void ReadSpectra(ref BitReader bits, Mapping mapping, int group, int length)
    {
        var (residue, members, wanted) = (mapping.ResidueOf(group), 0, 0);
        for (var i = 0; i < _waves.Length; i++)
        {
            if (mapping.GroupOf(i) != group) continue;
            // Counts silent channels too: they keep their place in an interleaved spectrum.
            members++;
            if (_isWritten[i]) _wanted[wanted++] = _waves[i];
        }
        if (wanted == 0) return;
        if (!residue.IsInterleaved || members == 1)
        {
            residue.Read(ref bits, _wanted.AsSpan(0, wanted), length);
            return;
        }
        Array.Clear(_together, 0, length * members);
        residue.Read(ref bits, [_together], length * members);
        var first = 0;
        for (var i = 0; i < _waves.Length; i++)
        {
            if (mapping.GroupOf(i) != group) continue;
            // With two members, _together holds a0 b0 a1 b1, so the first takes 0, 2, 4 and the
            // second 1, 3, 5.
            for (var (k, at) = (0, first); k < length; k++, at += members) _waves[i][k] = _together[at];
            first++;
        }
    }

    /// <summary>Two channels are written as the louder one and the difference.</summary>
    private static void Part(Span<float> sizes, Span<float> angles)
    {
        for (var i = 0; i < sizes.Length; i++)
        {
            var (size, angle) = (sizes[i], angles[i]);
            // The signs tell which channel was louder: (5, 2) becomes (5, 3), (5, -2) becomes (3,
            // 5), and (-5, 2) becomes (-5, -3).
            var other = size > 0 == angle > 0 ? size - angle : size + angle;
            (sizes[i], angles[i]) = angle > 0 ? (size, other) : (other, size);
        }
    }

    /// <summary>The second half of a block fades into the first half of the next. A short one does so in the middle of a long one.</summary>
    private void Join(Block before, Block block)
    {
        // The shorter block sets the length of the fade. From length 1024 to 128, the old wave
        // plays alone for 448 frames, then both fade over 128, which makes 576. From 128 to 1024
        // the fade comes first, and the new wave, read from 448 on, plays alone for the other 448.
        var (shared, channels) = (before.Length < block.Length ? before : block, _waves.Length);
        var (start, rise) = ((before.Length - shared.Length) / 2, shared.Rise);
        var (end, shift) = (start + shared.Length, (before.Length - block.Length) / 2);
        var count = (before.Length + block.Length) / 2;
        for (var channel = 0; channel < channels; channel++)
        {
            var (old, now) = (_wavesBefore[channel], _waves[channel]);
            for (var (i, at) = (0, channel); i < count; i++, at += channels)
            {
                var value = i < end ? SecondHalf(old, before.Length, i) * (i < start ? 1 : rise[end - 1 - i]) : 0;
                if (i >= start) value += FirstHalf(now, block.Length, i - shift) * (i < end ? rise[i - start] : 1);
                _joined[at] = (short)(Math.Clamp(value, -1, 1) * short.MaxValue);
            }
        }
        _used = Math.Min(_skipped, count) * channels;
        _skipped -= Math.Min(_skipped, count);
        _ready = count * channels;
    }

    /// <summary>A transformed block is a quarter of the wave: the rest mirrors it.</summary>
    private static float FirstHalf(float[] wave, int length, int i) => i < length / 2 ? wave[i + length / 2] : -wave[length * 3 / 2 - 1 - i];

    /// <summary>
    /// With length 8, FirstHalf gives values 4 to 7, then 7 to 4 negated; this gives 3 to 0, then 0
    /// to 3, all negated.
    /// </summary>
    private static float SecondHalf(float[] wave, int length, int i) => i < length / 2 ? -wave[length / 2 - 1 - i] : -wave[i - length / 2];
}
