using System.Globalization;
using System.Reflection;
using MAVRO.Base.Json.Validation;
using MAVRO.Base.Reflection;

namespace MAVRO.Base.Json;

/// <summary>The fields of a class that take part in documents, in order: those of its bases first. Every thread keeps its own, so no lock is needed.</summary>
public sealed class JsonClassInfo
{
    [ThreadStatic] private static Dictionary<Type, JsonClassInfo>? _cachedClassInfo;

    private readonly Type _type;
    private readonly bool _hasConstructor;
    private JsonFieldInfo? _keyField;
    private FieldInfo? _jsonContextField;

    public JsonClassInfo(Type type)
    {
        _type = type;
        _hasConstructor = type.GetConstructor([]) != null;
        Fields = new(GetJsonFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic));
        StaticFields = new(GetJsonFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic));
    }

    public IReadOnlyList<JsonFieldInfo> CachedSerializedFields => Fields.Fields;
    public IReadOnlyList<JsonFieldInfo> CachedSerializedStaticFields => StaticFields.Fields;

    /// <summary>What its members say where nobody has said anything. Only to read from.</summary>
    internal object? Fresh => field ??= Construct(new());

    internal JsonFieldMap Fields { get; }
    internal JsonFieldMap StaticFields { get; }

    public bool TypeHasKey => _keyField != null;
    public string? KeySerializedName => _keyField?.SerializedName;

    private static Dictionary<Type, JsonClassInfo> Cache => _cachedClassInfo ??= [];

    public static JsonClassInfo GetJsonTypeReflection(Type type)
    {
        if (!Cache.TryGetValue(type, out var info)) Cache[type] = info = new(type);
        return info;
    }

    public static JsonClassInfo? GetNonCachedTypeReflection(Type? type) => type == null ? null : new(type);
    public static bool IsClassInfoCached(Type type) => Cache.ContainsKey(type);
    public static void DiscardClassInfoCache() => Cache.Clear();

    /// <summary>Public fields take part unless marked otherwise, private ones only where marked. Properties never do.</summary>
    public static JsonFieldInfo? GetSerializationFieldInfoOrNull(FieldInfo field)
    {
        var takesPart = (field.IsPublic && !field.IsDefined(typeof(NotSerializedAttribute))) || field.IsDefined(typeof(ForceSerializedAttribute));
        if (!takesPart) return null;

        var info = new JsonFieldInfo
        {
            Field = field,
            ValueType = LookupValueType(field),
            SerializedName = GetSerializedName(field),
            IsRequired = field.IsDefined(typeof(RequiredAttribute)),
            Least = field.GetCustomAttribute<MinimumValueAttribute>()?.Value ?? double.NegativeInfinity,
            Most = field.GetCustomAttribute<MaximumValueAttribute>()?.Value ?? double.PositiveInfinity,
        };
        foreach (var modifier in field.GetCustomAttributes<JsonFieldInfoModifierAttribute>(true)) modifier.ModifyFieldInfo(info);
        return info;
    }

    public static string GetSerializedName(FieldInfo field) => field.GetCustomAttribute<SerializedAsAttribute>()?.SerializedAsName ?? field.Name;

    public static Type LookupValueType(FieldInfo field) =>
        FindInterface(field.FieldType, typeof(IList<>))?.GetGenericArguments()[0]
        ?? FindInterface(field.FieldType, typeof(IDictionary<,>))?.GetGenericArguments()[1]
        ?? field.FieldType;

    /// <summary>The text by which others refer to the object, or null where it has none.</summary>
    public string? GetKey(object? target)
    {
        if (target == null) return null;
        if (!_type.IsInstanceOfType(target)) throw new JsonReflectionException($"Object must be descendant of the type associated with the JsonClassInfo instance. ({_type.FullName})");
        return _keyField?.GetValue(target) is { } key ? System.Convert.ToString(key, CultureInfo.InvariantCulture) : null;
    }

    /// <summary>Null for an abstract class. One without a public constructor starts with every field zero or null.</summary>
    public object? Construct(JsonContext context)
    {
        if (_type.IsAbstract) return null;
        var made = _hasConstructor ? Activator.CreateInstance(_type)! : ReflectionWrapper.GetUninitializedObject(_type);
        _jsonContextField?.SetValue(made, context);
        return made;
    }

    internal static bool IsList(Type type) => FindInterface(type, typeof(IList<>)) != null;
    internal static bool IsMap(Type type) => FindInterface(type, typeof(IDictionary<,>)) != null;

    internal static Type? FindInterface(Type type, Type definition)
    {
        if (type.IsGenericType && type.GetGenericTypeDefinition() == definition) return type;
        foreach (var known in type.GetInterfaces())
            if (known.IsGenericType && known.GetGenericTypeDefinition() == definition) return known;
        return null;
    }

    private List<JsonFieldInfo> GetJsonFields(BindingFlags memberKind)
    {
        var infos = new List<JsonFieldInfo>();
        foreach (var field in ReflectionWrapper.GetFieldsForTree(_type, memberKind))
        {
            if (field.FieldType == typeof(JsonContext)) _jsonContextField = field;
            if (GetSerializationFieldInfoOrNull(field) is not { } info) continue;
            if (info.IsKeyField) _keyField = info;
            infos.Add(info);
        }
        return infos;
    }
}
