/*
 * Finds the objects that a document names by key. ReadReference walks lists and maps with the same
 * ReadList and ReadMap that read plain values, and takes each object from the ObjectStore, which
 * must be filled by then, as an unknown key throws. CollectReferenceUnknownKeys walks the same
 * shapes without throwing for unknown keys and gathers them by type instead.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Base.Json;

internal static partial class JsonReflectionParser
{
    /// <summary>The objects that a key, a list or a map of keys names.</summary>
    public static object? ReadReference(AdvancedTypeInfo type, object? json, JsonContext context)
    {
        using var tape = JsonTape.Of(json);
        return ReadReference(type, tape.Root, context);
    }

    public static void CollectReferenceUnknownKeys(AdvancedTypeInfo type, object? json, JsonContext context, Dictionary<Type, HashSet<string>> unknown)
    {
        if (json == null || type.Type.IsValueType) return;
        if (type.Kind == JsonKind.List)
        {
            // Splits a text at commas as ReadList does, so "a, b" is checked as two keys. Both
            // must keep to the same rule.
            foreach (var element in json as JsonList ?? SplitAtCommas(json)) CollectReferenceUnknownKeys(type.Element, element, context, unknown);
        }
        else if (type.Kind == JsonKind.Map)
        {
            foreach (var (name, value) in json as JsonDict ?? [])
            {
                // Names count as references only where the key type itself has a key.
                if (type.Key.HasKey) CollectReferenceUnknownKeys(type.Key, name, context, unknown);
                CollectReferenceUnknownKeys(type.Element, value, context, unknown);
            }
        }
        else if (!context.ObjectStore.HasObject(type.Type, TextOf(json)))
        {
            // Ignores case like the store, so "Abc" and "abc" are listed once.
            if (!unknown.TryGetValue(type.Type, out var keys)) unknown[type.Type] = keys = new(StringComparer.OrdinalIgnoreCase);
            keys.Add(TextOf(json));
        }
    }

    private static object? ReadReference(AdvancedTypeInfo type, JsonPlace json, JsonContext context)
    {
        if (json.Kind == JsonTokenKind.Null) return null;
        if (type.Kind == JsonKind.List) return ReadList(type, json, context, ReadReference);
        if (type.Kind == JsonKind.Map) return json.Kind == JsonTokenKind.Dict ? ReadMap(type, json, context, ReadReference) : throw Mismatch(json, type);
        // The key is compared as text, so 7 and "7" find the same object.
        if (!type.Type.IsValueType) return context.ObjectStore.Get(type.Type, TextOf(json.ToDocument()));
        AppLegacyLoggers.Instance.Json.Error($"Unsupported data type in Settings: {type.Type.FullName}");
        return null;
    }

    /// <summary>Only a <see cref="JsonFileSerializer"/> asks for the list. Without one the field keeps its value.</summary>
    private static void CreateFileReference(object owner, JsonFieldInfo field, JsonContext context) =>
        context.JsonFileReferences?.Add(new(field.SerializedFileName!, owner, field));
}
