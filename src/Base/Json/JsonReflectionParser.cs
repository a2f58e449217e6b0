namespace MAVRO.Base.Json;

/// <summary>
/// Turns documents into typed objects and back. Reading forgives wrong numbers, which become 0 and are reported; where a value
/// of another structure stands, the whole read fails. Works on any thread, each batch with its own context.
/// </summary>
internal static partial class JsonReflectionParser
{
    public const string DateTimeFormatString = "yyyy'-'MM'-'dd'T'HH':'mm':'ss.FFFFFFF'Z'";
    public const string DateTimeFormatString2 = "yyyy'-'MM'-'dd'T'HH':'mm':'ss'Z'";

    public static T? Deserialize<T>(object? json, JsonContext? context) => Deserialize(typeof(T), json, context) is { } value ? (T)value : default;

    public static object? Deserialize(Type type, object? json, JsonContext? context)
    {
        using var tape = JsonTape.Of(json);
        return Deserialize(type, tape.Root, context);
    }

    public static object? Deserialize(Type type, JsonPlace json, JsonContext? context)
    {
        context ??= new();
        context.BeginDeserialize();
        var value = RecursiveReadValue(AdvancedTypeInfo.Of(type), json, context);
        context.EndDeserialize();
        return value;
    }

    public static object? Serialize<T>(T value, JsonContext? context) => Serialize(typeof(T), value, context);

    public static object? Serialize(Type type, object? value, JsonContext? context)
    {
        using var tape = SerializeOnTape(type, value, context ?? new());
        return tape.Root.ToDocument();
    }

    /// <summary>For whoever needs no document, but its text.</summary>
    public static JsonTape SerializeOnTape(Type type, object? value, JsonContext context)
    {
        var tape = new JsonTape("");
        context.BeginSerialize();
        RecursiveWriteValue(value, AdvancedTypeInfo.Of(type), null, context, tape, null);
        context.EndSerialize();
        return tape;
    }

    /// <summary>Looks at these classes and all that they hold, so that the names of their members are known before the first document.</summary>
    public static void PrepareReflectionForSerialization(IEnumerable<Type> types)
    {
        var visited = new HashSet<Type>();
        var waiting = new Stack<Type>(types);
        while (waiting.TryPop(out var type))
        {
            if (!visited.Add(type)) continue;
            var plan = AdvancedTypeInfo.Of(type);
            if (plan.Kind is JsonKind.List or JsonKind.Map) waiting.Push(plan.Element.Type);
            if (plan.Kind != JsonKind.Object) continue;
            foreach (var field in plan.Class.CachedSerializedFields)
            {
                JsonParser.RegisterCommonString(field.SerializedName);
                waiting.Push(field.ValueType);
            }
        }
    }
}
