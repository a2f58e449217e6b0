namespace MAVRO.Core.Json;

/// <summary>
/// Reads and writes JSON: as a document of <see cref="JsonDict"/>, <see cref="JsonList"/> and plain values, or as typed objects whose public fields are the members.
/// Works on any thread. Reading a text never throws; writing refuses infinity and NaN.
/// </summary>
public static class JsonApi
{
    /// <summary>One step of indentation.</summary>
    public const string INDENT_STRING = "\t";

    /// <summary>The characters that every write starts with room for.</summary>
    public static int BuilderCapacity { get; set; } = 2000;

    /// <summary>Whether the last text read on this thread was sound. Ask before any await: a text "null" and a broken one both give null.</summary>
    public static bool LastDecodeSuccessful => throw new NotImplementedException();

    /// <summary>Null where the text cannot be read; the log then says where and why.</summary>
    public static object? DeserializeDom(string? json) => throw new NotImplementedException();

    /// <summary>Null where a value has no form in JSON.</summary>
    public static string? SerializeDom(object? json, JsonContext? context = null) => throw new NotImplementedException();

    /// <summary>Null where the text cannot be read: what is stored may be damaged, so never take this for a new object.</summary>
    public static object? Deserialize(string? json, Type type, JsonContext? context = null) => throw new NotImplementedException();

    /// <inheritdoc cref="Deserialize(string, Type, JsonContext)"/>
    public static T? Deserialize<T>(string? json, JsonContext? context = null) => throw new NotImplementedException();

    public static string? Serialize(object? value, Type type, JsonContext? context = null) => throw new NotImplementedException();
    public static string? Serialize<T>(T value, JsonContext? context = null) => throw new NotImplementedException();

    public static object? ReflectionDeserializeDom(Type type, object? jsonobj, JsonContext? context = null) => throw new NotImplementedException();
    public static T? ReflectionDeserializeDom<T>(object? jsonobj, JsonContext? context = null) => throw new NotImplementedException();
    public static object? ReflectionSerializeDom(Type type, object? data, JsonContext? context = null) => throw new NotImplementedException();
    public static object? ReflectionSerializeDom<T>(T data, JsonContext? context = null) => throw new NotImplementedException();
    public static object? ReflectionDeserializeDomAsType(Type objType, JsonDict json, JsonContext? context = null) => throw new NotImplementedException();
    public static JsonDict ReflectionSerializeDomAsType(Type objType, object data, JsonContext? context = null) => throw new NotImplementedException();

    /// <summary>Looks at the classes of a document before it is read, so that reading need not.</summary>
    public static void PrepareReflectionForSerialization(params Type[] types) => throw new NotImplementedException();
}
