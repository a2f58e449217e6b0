/*
 * Turns a parsed JSON document into typed objects. RecursiveReadValue picks a reader by the kind
 * of the type, and objects, lists and maps call it again for what they contain. An object is
 * constructed first and then filled field by field; references by key and callbacks are handed to
 * the context. A number that can't be converted becomes 0 and is reported, while a value of the
 * wrong shape mostly throws a FormatException.
 */
using System.Globalization;
using MAVRO.Analytics.Reports;
using MAVRO.Core.Logging;
using MAVRO.Foundation.Numbers;

namespace MAVRO.Core.Json;

internal static partial class JsonReflectionParser
{
    /// <summary>
    /// Ready boxes for -1 to 1024, so that common ints need no new object. Number n lies at index n
    /// + 1: -1 at 0, 7 at 8, 1024 at 1025. The range test for Int32 in RecursiveReadValue must keep
    /// to these bounds, or the index leaves the array.
    /// </summary>
    private static readonly object[] _smallInts = [.. Enumerable.Range(-1, 1026).Select(number => (object)number)];

    public static object? RecursiveReadValue(AdvancedTypeInfo type, object? json, JsonContext context)
    {
        if (json == null) return null;
        // Asked before the kinds, so a custom serializer can take over a type that the switch
        // could read itself.
        if (context.CustomSerializers?.HasSerializer(type.DeclaredType) == true) return ReadCustom(type, json, context);
        // Numbers are converted and text takes any value in its written form, so 12 in a text
        // field becomes "12". Bools, documents and Guids aren't converted from other shapes: they
        // throw.
        return type.Kind switch
        {
            JsonKind.Object => json is JsonDict dict ? RecursiveReadObject(type, dict, context) : throw Mismatch(json, "a " + type.Type.FullName),
            JsonKind.Int32 => json is long and >= -1 and <= 1024 ? _smallInts[(int)(long)json + 1] : ConvertOrDefault<int>(json),
            JsonKind.Int64 => json as long? ?? ConvertOrDefault<long>(json),
            JsonKind.Float => ConvertOrDefault<float>(json),
            JsonKind.Double => ConvertOrDefault<double>(json),
            JsonKind.Int16 => ConvertOrDefault<short>(json),
            JsonKind.Int8 => ConvertOrDefault<sbyte>(json),
            JsonKind.UInt32 => ConvertOrDefault<uint>(json),
            JsonKind.UInt16 => ConvertOrDefault<ushort>(json),
            JsonKind.UInt8 => ConvertOrDefault<byte>(json),
            JsonKind.Char => ConvertOrDefault<char>(json),
            JsonKind.SafeInt => new SafeInt(ConvertOrDefault<int>(json)),
            JsonKind.SafeLong => new SafeLong(ConvertOrDefault<long>(json)),
            JsonKind.SafeFloat => new SafeFloat(ConvertOrDefault<float>(json)),
            JsonKind.Bool => json is bool ? json : throw Mismatch(json, "a bool"),
            JsonKind.Text => json as string ?? TextOf(json),
            JsonKind.DocumentList => json is JsonList ? json : throw Mismatch(json, "a JsonList"),
            JsonKind.DocumentDict => json is JsonDict ? json : throw Mismatch(json, "a JsonDict"),
            JsonKind.Enum => ParseEnum(type, json, out _),
            JsonKind.List => ReadList(type, json, context, RecursiveReadValue),
            JsonKind.Map => ReadMap(type, json, context, RecursiveReadValue),
            JsonKind.Date => ReadDate(json),
            JsonKind.Guid => json is string text ? Guid.Parse(text) : throw Mismatch(json, "a " + type.Type.FullName),
            _ => throw Mismatch(json, "a " + type.Type.FullName),
        };
    }

    /// <summary>Null for an abstract class.</summary>
    public static object? ReflectionDeserialize(AdvancedTypeInfo type, JsonDict json, JsonContext context)
    {
        var made = type.Class.Construct(context);
        if (made != null) ReflectionDeserializeOnto(type, made, json, context);
        return made;
    }

    /// <summary>Sets the members that the document names, and leaves all others as they are.</summary>
    public static void ReflectionDeserializeOnto(AdvancedTypeInfo type, object target, JsonDict json, JsonContext context)
    {
        DeserializeFieldsOnto(type.Class.CachedSerializedFields, target, json, context);
        if (context.IncludeStatics) DeserializeFieldsOnto(type.Class.CachedSerializedStaticFields, target, json, context);
        // This comes after the fields, because the key is taken from the filled object.
        // DictionaryResolveKey later finds the object in the store by that key.
        if (type.Class.TypeHasKey && type.Class.GetKey(target) is { } key) context.ObjectStore.Set(type.Type, key, target);
    }

    /// <summary>A number that makes no sense becomes 0, and somebody hears of it.</summary>
    public static T ConvertOrDefault<T>(object json) where T : struct
    {
        if (JsonNumber.TryConvert<T>(json, out var number, out var failure)) return number;
        var message = $"Input JSON is invalid: failed to parse field of type {typeof(T).FullName} from data of type {json.GetType().FullName}. With value {TextOf(json)}";
        // A failure without an exception is only a warning in the log; one with an exception goes
        // to the crash reports. Reading goes on after both.
        if (failure == null) AppLegacyLoggers.Instance.Json.Warning(message);
        else CrashReportWrapper.LogVantorException(message, failure);
        return default;
    }

    /// <summary>Takes names in any case, several of them with commas between, and numbers, also as text. What names no member is number 0.</summary>
    public static object ParseEnum(AdvancedTypeInfo type, object json, out bool isKnown)
    {
        isKnown = true;
        switch (json)
        {
            // Numbers count as known even where no member has that value, since Enum.ToObject
            // doesn't check.
            case long number: return Enum.ToObject(type.Type, (int)number);
            case int number: return Enum.ToObject(type.Type, number);
            case string text when type.FindEnumMember(text) is { } member: return member;
            // Text that begins with a digit and names no member can only be a whole number: "12"
            // gives the value 12, while "3x" leaves the switch as unknown.
            case string text when text.Length > 0 && char.IsNumber(text[0]):
                if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var parsed)) return Enum.ToObject(type.Type, parsed);
                break;
            // "A, B" is combined here. So is "-1" read here, because its first character is no
            // digit and Enum.TryParse takes numbers as well.
            case string text when text.Length > 0 && Enum.TryParse(type.Type, text, ignoreCase: true, out var combined): return combined!;
        }
        // DictionaryResolveKey leaves the entry out on this answer; RecursiveReadValue ignores it
        // and uses the 0.
        isKnown = false;
        return Enum.ToObject(type.Type, 0);
    }

    private static object? ReadCustom(AdvancedTypeInfo type, object json, JsonContext context)
    {
        context.BeginDeserialize();
        // JSON of another shape, such as a number where an object is due, reaches the serializer
        // as null.
        var value = type.Kind == JsonKind.List
            ? context.CustomSerializers!.DeserializeList(type.DeclaredType, json as JsonList, context)
            : context.CustomSerializers!.Deserialize(type.DeclaredType, json as JsonDict, context);
        context.EndDeserialize();
        return value;
    }

    private static object? RecursiveReadObject(AdvancedTypeInfo type, JsonDict json, JsonContext context)
    {
        var value = ReflectionDeserialize(type, json, context);
        // Registered rather than called. Members were read in the line before, so nested objects
        // are registered ahead of the one that holds them.
        if (value is IAfterDeserializeCallback callback) context.RegisterSerializationCallBack(callback);
        return value;
    }

    private static void DeserializeFieldsOnto(IReadOnlyList<JsonFieldInfo> fields, object target, JsonDict json, JsonContext context)
    {
        for (var i = 0; i < fields.Count; i++)
        {
            var field = fields[i];
            if (context.ShouldFilterField?.Invoke(field) == true) continue;
            // The order of these cases counts. A field with a file name gets its reference without
            // a look at the document. Where ReadValue gives null the field keeps its value, so a
            // default of 5 survives. For a field by key the value is the key, which goes to the
            // context instead of being read as an object.
            if (field.SerializedFileName != null) CreateFileReference(target, field, context);
            else if (field.ReadValue(json) is not { } value) continue;
            else if (field.SerializeByKey) context.RegisterDeserializeByKeyReference(target, field, value);
            else field.SetValue(target, RecursiveReadValue(field.Plan, value, context));
        }
    }

    /// <summary>Where a single value or a text with commas stands in place of a list, it counts as one.</summary>
    private static object ReadList(AdvancedTypeInfo type, object json, JsonContext context, Func<AdvancedTypeInfo, object?, JsonContext, object?> read)
    {
        var elements = json as JsonList ?? SplitAtCommas(json);
        var list = type.MakeList(elements.Count);
        var element = type.Element;
        for (var i = 0; i < elements.Count; i++)
        {
            var value = read(element, elements[i], context);
            // A null element throws only where a value type is declared as itself; where
            // DeclaredType and Type differ, null goes into the list.
            if (value == null && element.DeclaredType.IsValueType && element.DeclaredType == element.Type) throw Mismatch("null", "a " + element.Type.FullName);
            // A list that MakeList returns with places in it, like an array, is filled by index;
            // an empty one grows.
            if (i < list.Count) list[i] = value;
            else list.Add(value);
        }
        return list;
    }

    private static object ReadMap(AdvancedTypeInfo type, object json, JsonContext context, Func<AdvancedTypeInfo, object?, JsonContext, object?> read)
    {
        if (json is not JsonDict members) throw Mismatch(json, "a Dictionary");
        var map = type.MakeMap();
        // Entries are set by index, not added, so the later of two names that resolve to one key
        // wins, as "1" and "01" do for int keys.
        foreach (var (name, member) in members)
            if (DictionaryResolveKey(name, type.Key, context) is { } key) map[key] = read(type.Element, member, context);
        return map;
    }

    /// <summary>Null for a name that the enumeration does not know: its entry is left out.</summary>
    private static object? DictionaryResolveKey(string name, AdvancedTypeInfo type, JsonContext context) => type.Kind switch
    {
        JsonKind.Text => name,
        JsonKind.Enum => ParseEnum(type, name, out var isKnown) is var key && isKnown ? key : null,
        JsonKind.Object when type.HasKey => context.ObjectStore.Get(type.Type, name),
        _ => System.Convert.ChangeType(name, type.Type, CultureInfo.InvariantCulture),
    };

    private static object ReadDate(object json)
    {
        if (json is not string text) throw Mismatch(json, "a DateTime");
        // Text without a zone is read as UTC, but the result is in local time: 12:00 becomes 14:00
        // on a machine two hours ahead.
        if (DateTime.TryParseExact(text, [DateTimeFormatString, DateTimeFormatString2], CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time)) return time;
        // Text in neither format doesn't stop the reading: it is logged beside both formats, and
        // the earliest date stands in.
        EngineLog.Info(text);
        EngineLog.Info(DateTimeFormatString);
        EngineLog.Info(DateTimeFormatString2);
        return DateTime.MinValue;
    }

    /// <summary>
    /// Elements come out as trimmed texts: "a, b" gives two, the number 5 gives "5", and an empty
    /// text gives one empty element rather than none.
    /// </summary>
    private static JsonList SplitAtCommas(object json) => new(TextOf(json).Split(',', StringSplitOptions.TrimEntries));

    /// <summary>
    /// Fifteen digits drop the rounding noise of a double, so 0.1 + 0.2 reads "0.3"; the invariant
    /// culture keeps the decimal point the same on every machine.
    /// </summary>
    private static string TextOf(object json) => json is double number
        ? number.ToString("G15", CultureInfo.InvariantCulture)
        : System.Convert.ToString(json, CultureInfo.InvariantCulture) ?? "";

    private static FormatException Mismatch(object json, string wanted) => new($"Cannot translate value {TextOf(json)} to {wanted}");
}
