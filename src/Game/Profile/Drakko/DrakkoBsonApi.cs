using System.Buffers.Binary;
using MAVRO.Base.Json;

namespace MAVRO.Profile.Drakko;

/// <summary>A hash, and behind it a binary document. The hash is not checked: nobody knows any more how it was made.</summary>
public static class DrakkoBsonApi
{
    public const int HASH_SIZE = 20;
    private const int HeaderSize = 4 + HASH_SIZE + 4;

    public static T? Deserialize<T>(ReadOnlyMemory<byte> file)
    {
        var hasHash = BinaryPrimitives.ReadInt32LittleEndian(file.Span) == HASH_SIZE;
        return JsonApi.ReflectionDeserializeDom<T>(DrakkoBsonParser.Parse(file[(hasHash ? HeaderSize : 4)..]));
    }
}
