/*
 * Reads a WAV file by walking its chunks: "fmt " tells how samples are stored, and the first
 * "data" chunk ends the walk and goes through ToFloats. The format has to come first, because with
 * none known ToFloats throws. Samples stay in the file's order, with the channels interleaved.
 */
using System.Buffers.Binary;

namespace MAVRO.Engine.Sound;

/// <summary>The samples of a WAV file, from -1 to 1: whole numbers of 8, 16, 24 or 32 bits, or floats.</summary>
internal readonly record struct WaveFile(int Rate, int Channels, float[] Samples)
{
    private const int Pcm = 1, Float = 3, Extensible = 0xFFFE;

    /// <exception cref="InvalidDataException">These bytes are no such file.</exception>
    public static WaveFile Read(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length < 12 || !bytes.StartsWith("RIFF"u8) || !bytes[8..].StartsWith("WAVE"u8)) throw new InvalidDataException("this is no WAV sound");
        var (format, channels, rate, bits) = (0, 0, 0, 0);
        for (var rest = bytes[12..]; rest.Length >= 8;)
        {
            // A chunk that claims more than is left, as in a file cut short, is trimmed to the
            // rest.
            var length = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]), (uint)rest.Length - 8);
            var body = rest.Slice(8, length);
            if (rest.StartsWith("fmt "u8) && length >= 16)
            {
                format = BinaryPrimitives.ReadUInt16LittleEndian(body);
                channels = BinaryPrimitives.ReadUInt16LittleEndian(body[2..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(body[4..]);
                bits = BinaryPrimitives.ReadUInt16LittleEndian(body[14..]);
                // The extensible format keeps the real format code in the first two bytes of its
                // subformat, at 24.
                if (format == Extensible && length >= 26) format = BinaryPrimitives.ReadUInt16LittleEndian(body[24..]);
            }
            else if (rest.StartsWith("data"u8)) return new(rate, channels, ToFloats(body, format, bits));
            // Chunks are padded to even lengths: one of 5 bytes takes 8 + 5 + 1 = 14. The minimum
            // allows for a missing last pad byte.
            rest = rest[Math.Min(rest.Length, 8 + length + length % 2)..];
        }
        throw new InvalidDataException("this WAV file holds no samples");
    }

    private static float[] ToFloats(ReadOnlySpan<byte> data, int format, int bits)
    {
        if ((format, bits) is not ((Pcm, 8 or 16 or 24 or 32) or (Float, 32)))
            throw new InvalidDataException($"WAV samples of {bits} bits in format {format} can't be read: save it with 16 bits");
        var width = bits / 8;
        // The division drops an incomplete sample at the end.
        var samples = new float[data.Length / width];
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = data.Slice(i * width, width);
            // 8-bit samples are unsigned around 128. Those of 24 bits are shifted to the top of an
            // int so that their sign lands in its sign bit: 00 00 40 becomes 0x40000000, or 0.5.
            samples[i] = (format, bits) switch
            {
                (Float, _) => BinaryPrimitives.ReadSingleLittleEndian(sample),
                (_, 8) => (sample[0] - 128) / 128f,
                (_, 16) => BinaryPrimitives.ReadInt16LittleEndian(sample) / 32768f,
                (_, 24) => (sample[0] << 8 | sample[1] << 16 | sample[2] << 24) / 2147483648f,
                _ => BinaryPrimitives.ReadInt32LittleEndian(sample) / 2147483648f,
            };
        }
        return samples;
    }
}
