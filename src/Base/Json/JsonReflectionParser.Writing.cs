/*
 * Writes objects onto a JSON tape, the counterpart of the reading half. RecursiveWriteValue
 * chooses the form by the declared type and sends objects, lists and maps to methods that open an
 * entry, write the parts through it again and close the entry with their number. The field is
 * handed down through lists and maps, so its settings, such as writing by key or enumerations by
 * name, hold for their elements too. Objects with a key enter the ObjectStore on the way, and
 * fields with a file of their own are registered instead of written.
 */
using System.Collections;
using System.Globalization;
using MAVRO.Base.Numbers;

namespace MAVRO.Base.Json;

internal static partial class JsonReflectionParser
{
    /// <summary>The object as a document.</summary>
    public static JsonDict ReflectionSerialize(AdvancedTypeInfo type, object value, JsonContext context)
    {
        using var tape = new JsonTape("");
        WriteMembers(value, type, context, tape, null);
        // Taken off the tape before it is disposed. The cast holds because WriteMembers puts an
        // object at the root.
        return (JsonDict)tape.Root.ToDocument()!;
    }

    /// <summary>Puts a value behind all others on the tape.</summary>
    /// <param name="name">Of the member, where it is one.</param>
    /// <param name="type">As declared: it decides the form. Only objects are written by what they really are.</param>
    /// <param name="field">The field that holds the value, or the list or map around it.</param>
    private static void RecursiveWriteValue(object? value, AdvancedTypeInfo type, JsonFieldInfo? field, JsonContext context, JsonTape tape, string? name)
    {
        // A field written by key skips the custom serializer, which would put the whole object
        // where only its key belongs.
        if (value != null && context.CustomSerializers?.HasSerializer(type.DeclaredType) == true && field is not { SerializeByKey: true })
        {
            tape.Lay(WriteCustom(value, type, context), name);
            return;
        }
        // Null takes the text branch whatever its type, so all other branches can rely on a value.
        switch (value == null ? JsonKind.Text : type.Kind)
        {
            case JsonKind.Text: tape.Lay(field == null ? value : field.ToLimitedString(value), name); break;
            case JsonKind.Pointer: throw new JsonSerializationException("IntPtr types are not supported.");
            case JsonKind.UInt64: throw new JsonSerializationException("ulongs are not supported.");
            case JsonKind.Date:
                // The first moment stands for no date and is not shifted by the time zone, so that
                // TryReadDate recognises it again.
                var utc = value is DateTime time && time != DateTime.MinValue ? time.ToUniversalTime() : DateTime.MinValue;
                tape.Lay(utc.ToString(DateTimeFormatString, CultureInfo.InvariantCulture), name);
                break;
            case JsonKind.Guid: tape.Lay(value!.ToString(), name); break;
            case JsonKind.SafeInt: tape.Lay(((SafeInt)value!).Value, name); break;
            case JsonKind.SafeLong: tape.Lay(((SafeLong)value!).Value, name); break;
            case JsonKind.SafeFloat: tape.Lay(((SafeFloat)value!).Value, name); break;
            case JsonKind.List: WriteList((IEnumerable)value!, type, field, context, tape, name); break;
            case JsonKind.Map: WriteMap((IDictionary)value!, type, field, context, tape, name); break;
            case JsonKind.Enum: tape.Lay(field is { EnumAsString: true } ? field.ToLimitedString(value) : NumberOf(value!), name); break;
            // Must stand before the plain object case. Only the key is written here, and the
            // context is told of it; for a list of such objects this happens once for each
            // element.
            case JsonKind.Object when field is { SerializeByKey: true }:
                var key = field.GetKey(value);
                context.RegisterSerializeByKeyReference(field, key);
                tape.Lay(key, name);
                break;
            case JsonKind.Object: RecursiveWriteObject(value!, context, tape, name); break;
            default: tape.Lay(value, name); break;
        }
    }

    private static object? WriteCustom(object value, AdvancedTypeInfo type, JsonContext context)
    {
        context.BeginSerialize();
        object? json = type.Kind == JsonKind.List
            ? context.CustomSerializers!.SerializeList(type.DeclaredType, value, context)
            : context.CustomSerializers!.Serialize(type.DeclaredType, value, context);
        context.EndSerialize();
        return json;
    }

    /// <summary>Each object is one more level, so objects that hold each other end in an exception, not in a dead program.</summary>
    private static void RecursiveWriteObject(object value, JsonContext context, JsonTape tape, string? name)
    {
        context.BeginSerialize();
        // The real type may have a custom serializer even if the declared one has none, so it is
        // asked for again.
        var type = value.GetType();
        if (context.CustomSerializers?.HasSerializer(type) == true) tape.Lay(context.CustomSerializers.Serialize(type, value, context), name);
        else WriteMembers(value, AdvancedTypeInfo.Of(type), context, tape, name);
        context.EndSerialize();
    }

    private static void WriteMembers(object value, AdvancedTypeInfo type, JsonContext context, JsonTape tape, string? name)
    {
        // The object is already complete, so unlike in reading it is stored before its fields.
        // Writing the same keyed object twice in one batch without IgnoreKeys makes Set throw; a
        // second mention has to go by key.
        if (type.Class.TypeHasKey && !context.IgnoreKeys && type.Class.GetKey(value) is { } key) context.ObjectStore.Set(type.Type, key, value);
        var at = tape.Open(JsonTokenKind.Dict, name);
        var count = SerializeFieldsFrom(type.Class.Fields, value, context, tape);
        if (context.IncludeStatics) count += SerializeFieldsFrom(type.Class.StaticFields, value, context, tape);
        // The count is known only now, since filters, files and default values leave members out.
        tape.Close(at, count);
        // Fields.HasNamesakes does not cover a static field whose name matches that of an instance
        // field, so with statics the names are always compared.
        if (context.IncludeStatics || type.Class.Fields.HasNamesakes) MergeNamesakes(tape, at, name);
    }

    /// <summary>
    /// Returns how many members were really laid on the tape. Each skipped field must also skip the
    /// count, because readers step through exactly that many members.
    /// </summary>
    private static int SerializeFieldsFrom(JsonFieldMap map, object owner, JsonContext context, JsonTape tape)
    {
        var count = 0;
        foreach (var field in map.Fields)
        {
            if (context.ShouldFilterField?.Invoke(field) == true) continue;
            if (field.SerializedFileName != null)
            {
                CreateFileReference(owner, field, context);
                continue;
            }
            var value = field.GetValue(owner);
            // An int of 0 or an empty text is left out, but an empty list, or an enumeration
            // written as a number, is not. On reading, the member then keeps what a new object
            // holds there.
            if (field.IgnoreIfDefault && IsDefaultValue(value, field)) continue;
            RecursiveWriteValue(value, field.Plan, field, context, tape, field.SerializedName);
            count++;
        }
        return count;
    }

    private static void WriteList(IEnumerable elements, AdvancedTypeInfo type, JsonFieldInfo? field, JsonContext context, JsonTape tape, string? name)
    {
        var (at, count) = (tape.Open(JsonTokenKind.List, name), 0);
        foreach (var element in elements)
        {
            RecursiveWriteValue(element, type.Element, field, context, tape, null);
            // Counted by hand, as a plain IEnumerable does not tell its length.
            count++;
        }
        tape.Close(at, count);
    }

    private static void WriteMap(IDictionary map, AdvancedTypeInfo type, JsonFieldInfo? field, JsonContext context, JsonTape tape, string? name)
    {
        var at = tape.Open(JsonTokenKind.Dict, name);
        foreach (DictionaryEntry entry in map) RecursiveWriteValue(entry.Value, type.Element, field, context, tape, GetKey(entry.Key, type.Key, field));
        // The size of the map is the right count because each entry lays exactly one value, null
        // included.
        tape.Close(at, map.Count);
        MergeNamesakes(tape, at, name);
    }

    /// <summary>In a document two names that differ only in case are one: the later value counts.</summary>
    private static void MergeNamesakes(JsonTape tape, int at, string? name)
    {
        if (!HasNamesakes(tape.Root.At(at))) return;
        // The document is made before the cut, which removes what it is made from, and is then
        // laid under the same name. Members "a": 1 and "A": 2 end as a single member with 2.
        var merged = tape.ToDocument(at);
        tape.Cut(at);
        tape.Lay(merged, name);
    }

    /// <summary>
    /// An enumeration key with value 2 becomes "2", or its name where the field asks for names, and
    /// ParseEnum reads both. An object is represented by its own key, anything else by its text in
    /// the invariant culture.
    /// </summary>
    private static string GetKey(object key, AdvancedTypeInfo type, JsonFieldInfo? field)
    {
        var value = type.Kind == JsonKind.Enum && field is not { EnumAsString: true } ? NumberOf(key)
            : type.HasKey ? type.Class.GetKey(key)
            : key;
        return System.Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>Only texts, plain numbers, enumerations by name and missing objects can be left out.</summary>
    private static bool IsDefaultValue(object? value, JsonFieldInfo field) => value switch
    {
        null or "" => true,
        Enum when field.EnumAsString => System.Convert.ToInt64(value, CultureInfo.InvariantCulture) == 0,
        _ => field.Field.FieldType.IsPrimitive && value.Equals(Activator.CreateInstance(field.Field.FieldType)),
    };

    /// <summary>
    /// A boxed enumeration can be unboxed only to its exact underlying type, hence the test. Other
    /// sizes become long, and a value beyond its range throws an OverflowException.
    /// </summary>
    private static object NumberOf(object enumeration) =>
        Enum.GetUnderlyingType(enumeration.GetType()) == typeof(int) ? (int)enumeration : System.Convert.ToInt64(enumeration, CultureInfo.InvariantCulture);
}
