using System.Text;

namespace MAVRO.Base.Json;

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
    public static bool LastDecodeSuccessful => JsonParser.LastFailure == null;

    /// <summary>Null where the text cannot be read; the log then says where and why.</summary>
    public static object? DeserializeDom(string? json) => JsonParser.DeserializeDom(json);

    /// <summary>Whether it is read as a moment. Anything else would count as none.</summary>
    public static bool IsDate(string text) => JsonReflectionParser.TryReadDate(text, out _);

    /// <summary>Null where a value has no form in JSON.</summary>
    public static string? SerializeDom(object? json, JsonContext? context = null) => JsonParser.SerializeDom(json, context ?? new());

    /// <summary>Where the last text read on this thread failed; -1 where it did not.</summary>
    public static int GetLastErrorIndex() => JsonParser.LastFailure?.Index ?? -1;

    /// <summary>What stands where the last text failed; empty where it did not.</summary>
    public static string GetLastErrorSnippet() => JsonParser.LastFailure?.Snippet ?? "";

    /// <summary>Null where the text holds no object that can be read: what is stored may be damaged, so never take this for a new object.</summary>
    public static object? Deserialize(string? json, Type type, JsonContext? context = null)
    {
        using var tape = JsonParser.Read(json);
        return tape?.Root.Kind == JsonTokenKind.Dict ? JsonReflectionParser.Deserialize(type, tape.Root, context) : null;
    }

    /// <summary>Null where the text cannot be read: what is stored may be damaged, so never take this for a new object.</summary>
    public static T? Deserialize<T>(string? json, JsonContext? context = null)
    {
        using var tape = JsonParser.Read(json);
        if (tape == null) return default;
        var value = typeof(T) == typeof(object) ? tape.Root.ToDocument() : JsonReflectionParser.Deserialize(typeof(T), tape.Root, context);
        return value == null ? default : (T)value;
    }

    public static string? Serialize(object? value, Type type, JsonContext? context = null) => JsonParser.Serialize(value, type, context ?? new());

    public static string? Serialize<T>(T value, JsonContext? context = null) => Serialize(value, typeof(T), context);

    public static object? ReflectionDeserializeDom(Type type, object? jsonobj, JsonContext? context = null) => JsonReflectionParser.Deserialize(type, jsonobj, context);
    public static T? ReflectionDeserializeDom<T>(object? jsonobj, JsonContext? context = null) => JsonReflectionParser.Deserialize<T>(jsonobj, context);
    public static object? ReflectionSerializeDom(Type type, object? data, JsonContext? context = null) => JsonReflectionParser.Serialize(type, data, context);
    public static object? ReflectionSerializeDom<T>(T data, JsonContext? context = null) => JsonReflectionParser.Serialize(data, context);

    /// <summary>Reads one object of a batch: references and callbacks wait for the end of the batch.</summary>
    public static object? ReflectionDeserializeDomAsType(Type objType, JsonDict json, JsonContext? context = null) =>
        JsonReflectionParser.ReflectionDeserialize(objType, json, context ?? new());

    /// <summary>Sets the members that the document names on an object that exists already.</summary>
    public static void DeserializeOnto<T>(T target, JsonDict json, JsonContext? context = null) where T : class =>
        JsonReflectionParser.DeserializeOnto(target, json, context ?? new());

    public static JsonDict ReflectionSerializeDomAsType(Type objType, object data, JsonContext? context = null) =>
        JsonReflectionParser.ReflectionSerialize(AdvancedTypeInfo.Of(objType), data, context ?? new());

    /// <summary>Looks at the classes of a document before it is read, so that reading need not.</summary>
    public static void PrepareReflectionForSerialization(params Type[] types) => JsonReflectionParser.PrepareReflectionForSerialization(types);

    /// <summary>Sets any JSON text on lines of its own, character by character: it need not be sound.</summary>
    public static string BeautifyJson(string json)
    {
        var text = new StringBuilder(json.Length * 2);
        var (depth, isInText, backslashes) = (0, false, 0);
        foreach (var letter in json)
        {
            if (letter == '"' && backslashes % 2 == 0) isInText = !isInText;
            backslashes = letter == '\\' ? backslashes + 1 : 0;

            if (!isInText && letter is '}' or ']') StartLine(--depth);
            text.Append(letter);
            if (isInText) continue;
            if (letter is '{' or '[') StartLine(++depth);
            else if (letter == ',') StartLine(depth);
            else if (letter == ':') text.Append(' ');
        }
        return text.ToString();

        void StartLine(int tabs)
        {
            text.AppendLine();
            for (var i = 0; i < Math.Min(tabs, JsonTextReader.DeepestNesting); i++) text.Append(INDENT_STRING);
        }
    }
}
