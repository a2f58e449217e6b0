using System.Buffers.Binary;
using System.IO.Compression;
using MAVRO.Base.Json;

namespace MAVRO.Profile.Drakko;

/// <summary>A hash, and behind it a binary document. The hash is not checked: nobody knows any more how it was made.</summary>
public static class DrakkoBsonApi
{
    public const int HASH_SIZE = 20;
    private const int HeaderSize = 4 + HASH_SIZE + 4, MostBytes = 64 * 1024 * 1024;

    public static T? Deserialize<T>(ReadOnlyMemory<byte> file)
    {
        var hasHash = BinaryPrimitives.ReadInt32LittleEndian(file.Span) == HASH_SIZE;
        return JsonApi.ReflectionDeserializeDom<T>(DrakkoBsonParser.Parse(file[(hasHash ? HeaderSize : 4)..]));
    }

    /// <summary>The same file packed into a text, as the old servers sent it.</summary>
    public static T? DeserializeBase64GZippedResponse<T>(string text)
    {
        using var packed = new GZipStream(new MemoryStream(Convert.FromBase64String(text)), CompressionMode.Decompress);
        var bytes = new MemoryStream();
        var part = new byte[81920];
        for (int count; (count = packed.Read(part)) > 0; bytes.Write(part, 0, count))
            if (bytes.Length + count > MostBytes) throw new InvalidDataException($"A save has at most {MostBytes} bytes.");
        return Deserialize<T>(bytes.ToArray());
    }
}
