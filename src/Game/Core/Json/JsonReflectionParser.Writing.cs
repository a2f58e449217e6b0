/*
 * Turns objects into a tree of JsonDict, JsonList and plain values, led by type information
 * gathered through reflection. RecursiveWriteValue picks the form by the declared kind and hands
 * containers and objects to WriteList, WriteMap and RecursiveWriteObject, which come back to it
 * for what they hold. ReflectionSerialize does one object by walking its cached fields through
 * SerializeFieldsFrom. The JsonContext travels along the whole way with the custom serializers,
 * the store of keyed objects and the field filter, and its BeginSerialize and EndSerialize are
 * called in pairs around each nested object.
 */
using System.Collections;
using System.Globalization;
using MAVRO.Foundation.Numbers;

namespace MAVRO.Core.Json;

internal static partial class JsonReflectionParser
{
    /// <param name="type">As declared: it decides the form. Only objects are written by what they really are.</param>
    /// <param name="field">The field that holds the value, or the list or map around it.</param>
    public static object? RecursiveWriteValue(object? value, AdvancedTypeInfo type, JsonFieldInfo? field, JsonContext context)
    {
        // Nulls end here, so the casts and the helpers below can count on a value.
        if (value == null) return null;
        // Looked up by the declared type, before the kind matters. A field that is serialized by
        // key passes this by, since its key must be written and not its content.
        if (context.CustomSerializers?.HasSerializer(type.DeclaredType) == true && field is not { SerializeByKey: true }) return WriteCustom(value, type, context);
        switch (type.Kind)
        {
            case JsonKind.Text: return field == null ? value : field.ToLimitedString(value);
            case JsonKind.Pointer: throw new JsonSerializationException("IntPtr types are not supported.");
            case JsonKind.UInt64: throw new JsonSerializationException("ulongs are not supported.");
            // MinValue is not converted: in a time zone west of UTC the conversion would move it
            // by some hours, and it would no longer read as MinValue.
            case JsonKind.Date: return (value is DateTime time && time != DateTime.MinValue ? time.ToUniversalTime() : DateTime.MinValue).ToString(DateTimeFormatString, CultureInfo.InvariantCulture);
            case JsonKind.Guid: return value.ToString();
            case JsonKind.SafeInt: return ((SafeInt)value).Value;
            case JsonKind.SafeLong: return ((SafeLong)value).Value;
            case JsonKind.SafeFloat: return ((SafeFloat)value).Value;
            case JsonKind.List: return WriteList((IEnumerable)value, type, field, context);
            case JsonKind.Map: return WriteMap((IDictionary)value, type, field, context);
            case JsonKind.Enum: return field is { EnumAsString: true } ? field.ToLimitedString(value) : NumberOf(value);
            // Must stand before the plain Object case, which would write the whole object. Here
            // the key alone goes into the JSON, and the context is told which field used it.
            case JsonKind.Object when field is { SerializeByKey: true }:
                var key = field.GetKey(value);
                context.RegisterSerializeByKeyReference(field, key);
                return key;
            case JsonKind.Object: return RecursiveWriteObject(value, context);
            default: return value;
        }
    }

    public static JsonDict ReflectionSerialize(AdvancedTypeInfo type, object value, JsonContext context)
    {
        var fields = type.Class.CachedSerializedFields;
        var json = new JsonDict(fields.Count);
        // The object enters the store before its fields are walked, so it is already there while
        // nested values are being written.
        if (type.Class.TypeHasKey && type.Class.GetKey(value) is { } key) context.ObjectStore.Set(type.Type, key, value);
        SerializeFieldsFrom(fields, value, json, context);
        if (context.IncludeStatics) SerializeFieldsFrom(type.Class.CachedSerializedStaticFields, value, json, context);
        return json;
    }

    private static object? WriteCustom(object value, AdvancedTypeInfo type, JsonContext context)
    {
        context.BeginSerialize();
        // Lists have a method of their own among the custom serializers; the kind of the declared
        // type decides between the two.
        object? json = type.Kind == JsonKind.List
            ? context.CustomSerializers!.SerializeList(type.DeclaredType, value, context)
            : context.CustomSerializers!.Serialize(type.DeclaredType, value, context);
        context.EndSerialize();
        return json;
    }

    /// <summary>Each object is one more level, so objects that hold each other end in an exception, not in a dead program.</summary>
    private static JsonDict? RecursiveWriteObject(object value, JsonContext context)
    {
        context.BeginSerialize();
        // The actual type counts here, so a derived object in a field of its base type is written
        // with its own fields or its own custom serializer.
        var type = value.GetType();
        var json = context.CustomSerializers?.HasSerializer(type) == true
            ? context.CustomSerializers.Serialize(type, value, context)
            : ReflectionSerialize(AdvancedTypeInfo.Of(type), value, context);
        context.EndSerialize();
        return json;
    }

    private static void SerializeFieldsFrom(IReadOnlyList<JsonFieldInfo> fields, object owner, JsonDict json, JsonContext context)
    {
        for (var i = 0; i < fields.Count; i++)
        {
            var field = fields[i];
            // Asked before anything else, so a filtered field is not read and leads to no file
            // reference.
            if (context.ShouldFilterField?.Invoke(field) == true) continue;
            // Such a field adds nothing to this JSON; its content is dealt with from the owner by
            // CreateFileReference.
            if (field.SerializedFileName != null)
            {
                CreateFileReference(owner, field, context);
                continue;
            }
            var value = field.GetValue(owner);
            // Leaves the member out altogether. An enumeration stored as a number is written even
            // when it is 0.
            if (field.IgnoreIfDefault && IsDefaultValue(value, field)) continue;
            field.WriteValue(RecursiveWriteValue(value, field.Plan, field, context), json);
        }
    }

    private static JsonList WriteList(IEnumerable elements, AdvancedTypeInfo type, JsonFieldInfo? field, JsonContext context)
    {
        var json = new JsonList(elements is ICollection { Count: var count } ? count : 0);
        // The field is passed on to each element, so its settings, such as EnumAsString or
        // SerializeByKey, hold inside lists and maps too.
        foreach (var element in elements) json.Add(RecursiveWriteValue(element, type.Element, field, context));
        return json;
    }

    private static JsonDict WriteMap(IDictionary map, AdvancedTypeInfo type, JsonFieldInfo? field, JsonContext context)
    {
        var json = new JsonDict(map.Count);
        foreach (DictionaryEntry entry in map) json[GetKey(entry.Key, type.Key, field)] = RecursiveWriteValue(entry.Value, type.Element, field, context);
        return json;
    }

    private static string GetKey(object key, AdvancedTypeInfo type, JsonFieldInfo? field)
    {
        // An enumeration key follows the same rule as a value: 3 becomes "3", or its name with
        // EnumAsString. Objects that have a key stand for themselves by it.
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
    /// An enumeration based on int gives an int, one on any other type a long: a byte-based 3
    /// becomes 3L.
    /// </summary>
    private static object NumberOf(object enumeration) =>
        Enum.GetUnderlyingType(enumeration.GetType()) == typeof(int) ? (int)enumeration : System.Convert.ToInt64(enumeration, CultureInfo.InvariantCulture);
}
