/*
 * Turns BSON bytes into nested dictionaries and lists. Documents and arrays are read by the same
 * routine, which hands each key and value to a callback, and values that are documents themselves
 * lead back into it. One reader is passed through the whole recursion and holds the only position,
 * so the order of the reads is the format. Data that end too early, nest too deeply or hold an
 * unlisted kind raise an exception instead of giving a partial result.
 */
using System.Buffers.Binary;
using System.Text;
using MAVRO.Base.Json;

namespace MAVRO.Profile.Drakko;

/// <summary>Reads a binary document into the form in which texts in JSON are read. It comes from outside: no length is believed that the data don't have.</summary>
public static class DrakkoBsonParser
{
    /// <summary>
    /// Counts the outermost document too, so the 65th level throws. Without a bound, hostile
    /// nesting could overflow the stack, which .NET can't catch.
    /// </summary>
    private const int DeepestNesting = 64;

    /// <param name="bytes">The document and nothing in front of it.</param>
    public static JsonDict Parse(ReadOnlyMemory<byte> bytes)
    {
        var document = new JsonDict();
        ReadDocument(new(bytes), DeepestNesting, document.Add);
        return document;
    }

    private static void ReadDocument(Reader reader, int depth, Action<string, object?> add)
    {
        if (depth == 0) throw new InvalidDataException($"The document is nested deeper than {DeepestNesting} times.");
        // The position is taken before the length is read, because the length counts its own four
        // bytes and the closing zero. An empty document has length 5: from 0 the end is 4, where
        // the reader already stands, and the loop is skipped.
        var end = reader.Position + reader.ReadInt32() - 1;
        while (reader.Position < end)
        {
            var kind = reader.ReadByte();
            var key = reader.ReadNullTerminatedString();
            add(key, ReadValue(reader, depth - 1, kind, key));
        }
        // Steps over the closing zero, so that a parent goes on at its next element.
        reader.ReadByte();
    }

    private static object? ReadValue(Reader reader, int depth, byte kind, string key)
    {
        switch (kind)
        {
            case 0x01: return reader.ReadDouble();
            case 0x02: return reader.ReadString();
            case 0x03:
                var document = new JsonDict();
                ReadDocument(reader, depth, document.Add);
                return document;
            case 0x04:
                var list = new JsonList();
                // Array elements carry keys as well, but these are dropped: the order in the data
                // decides.
                ReadDocument(reader, depth, (_, value) => list.Add(value));
                return list;
            case 0x05: return reader.ReadBinary();
            case 0x07: return reader.ReadBytes(12).ToArray();
            case 0x08: return reader.ReadByte() == 1;
            case 0x09: return ToText(reader.ReadInt64());
            case 0x0A: return null;
            case 0x10: return reader.ReadInt32();
            case 0x11: return (ulong)reader.ReadInt64();
            case 0x12: return reader.ReadInt64();
            case 0x13: return reader.ReadDecimal();
            default:
                // Only the wording differs by kind. An unlisted kind has to stop the parse, since
                // the length of its value is unknown and the next element can't be found.
                var fault = kind switch
                {
                    0x06 or 0x0C or 0x0E => "Deprecated element kind,",
                    0x0B or 0x0D or 0x0F or 0x7F or 0xFF => "Unsupported element",
                    _ => "Unknown element"
                };
                throw new InvalidDataException($"{fault} key={key} kind=0x{kind:X} pos=0x{reader.Position:X}");
        }
    }

    private static string ToText(long milliseconds)
    {
        // FromUnixTimeMilliseconds throws outside this range, so extreme values end up at the
        // first or last date instead.
        var (first, last) = (DateTimeOffset.MinValue.ToUnixTimeMilliseconds(), DateTimeOffset.MaxValue.ToUnixTimeMilliseconds());
        var time = DateTimeOffset.FromUnixTimeMilliseconds(Math.Clamp(milliseconds, first, last));
        // The F digits drop trailing zeros, and the point with them: 0 gives 1970-01-01T00:00:00Z
        // and 1500 gives 1970-01-01T00:00:01.5Z.
        return time.UtcDateTime.ToString("yyyy'-'MM'-'dd'T'HH':'mm':'ss.FFFFFFF'Z'", System.Globalization.CultureInfo.InvariantCulture);
    }

    /// <summary>The lowest bytes come first.</summary>
    private sealed class Reader(ReadOnlyMemory<byte> bytes)
    {
        public int Position { get; private set; }

        public ReadOnlySpan<byte> ReadBytes(int count)
        {
            // Compares with what is left rather than adding count to the position, as that sum
            // could overflow for a huge count. The numeric reads pass through here too.
            if (count < 0 || count > bytes.Length - Position)
                throw new EndOfStreamException($"{count} bytes were announced, but there are {bytes.Length - Position}.");
            Position += count;
            return bytes.Span.Slice(Position - count, count);
        }

        public byte ReadByte() => ReadBytes(1)[0];
        public int ReadInt32() => BinaryPrimitives.ReadInt32LittleEndian(ReadBytes(4));
        public long ReadInt64() => BinaryPrimitives.ReadInt64LittleEndian(ReadBytes(8));
        public double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(ReadBytes(8));
        public decimal ReadDecimal() => new([ReadInt32(), ReadInt32(), ReadInt32(), ReadInt32()]);

        /// <summary>Its length counts the zero behind it.</summary>
        public string ReadString() => Encoding.UTF8.GetString(ReadBytes(ReadInt32())[..^1]);

        public string ReadNullTerminatedString()
        {
            var length = bytes.Span[Position..].IndexOf((byte)0);
            if (length < 0) throw new EndOfStreamException("A name has no end.");
            // Takes the zero along, so that the reader moves past it, and then cuts it from the
            // text.
            return Encoding.UTF8.GetString(ReadBytes(length + 1)[..^1]);
        }

        public object ReadBinary()
        {
            // The length covers the content alone, not the subtype byte between them. Subtype 4
            // becomes a Guid, whose constructor throws unless there are 16 bytes.
            var length = ReadInt32();
            var isGuid = ReadByte() == 4;
            var content = ReadBytes(length);
            return isGuid ? new Guid(content) : content.ToArray();
        }
    }
}
