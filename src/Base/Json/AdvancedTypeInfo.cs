using System.Collections.Frozen;
using MAVRO.Base.Numbers;

namespace MAVRO.Base.Json;

/// <summary>How values of a type are read and written. Found out once for each type and thread.</summary>
public sealed class AdvancedTypeInfo
{
    [ThreadStatic] private static Dictionary<Type, AdvancedTypeInfo>? _known;

    private static readonly FrozenDictionary<Type, JsonKind> _kinds = new Dictionary<Type, JsonKind>
    {
        [typeof(long)] = JsonKind.Int64,
        [typeof(int)] = JsonKind.Int32,
        [typeof(short)] = JsonKind.Int16,
        [typeof(sbyte)] = JsonKind.Int8,
        [typeof(ulong)] = JsonKind.UInt64,
        [typeof(uint)] = JsonKind.UInt32,
        [typeof(ushort)] = JsonKind.UInt16,
        [typeof(byte)] = JsonKind.UInt8,
        [typeof(nint)] = JsonKind.Pointer,
        [typeof(nuint)] = JsonKind.Pointer,
        [typeof(char)] = JsonKind.Char,
        [typeof(float)] = JsonKind.Float,
        [typeof(double)] = JsonKind.Double,
        [typeof(SafeLong)] = JsonKind.SafeLong,
        [typeof(SafeInt)] = JsonKind.SafeInt,
        [typeof(SafeFloat)] = JsonKind.SafeFloat,
        [typeof(bool)] = JsonKind.Bool,
        [typeof(string)] = JsonKind.Text,
        [typeof(JsonList)] = JsonKind.DocumentList,
        [typeof(JsonDict)] = JsonKind.DocumentDict,
        [typeof(DateTime)] = JsonKind.Date,
        [typeof(Guid)] = JsonKind.Guid,
    }.ToFrozenDictionary();

    private Type? _elementType, _keyType;
    private Dictionary<string, object>? _enumNames;

    private AdvancedTypeInfo(Type type)
    {
        DeclaredType = type;
        Type = type = Nullable.GetUnderlyingType(type) ?? type;
        if (_kinds.TryGetValue(type, out var kind)) Kind = kind;
        else if (type.IsEnum) Kind = JsonKind.Enum;
        else if (JsonClassInfo.FindInterface(type, typeof(IList<>)) is { } list)
            (Kind, _elementType) = (JsonKind.List, list.GetGenericArguments()[0]);
        else if (JsonClassInfo.FindInterface(type, typeof(IDictionary<,>)) is { } map)
            (Kind, _keyType, _elementType) = (JsonKind.Map, map.GetGenericArguments()[0], map.GetGenericArguments()[1]);
    }

    /// <summary>As it was asked for; <see cref="Type"/> is without the nullable wrapper.</summary>
    public Type DeclaredType { get; }
    public Type Type { get; }
    public JsonKind Kind { get; }
    public bool IsNeverNull => Type.IsValueType && DeclaredType == Type;

    /// <summary>Of the elements of a list or the values of a map.</summary>
    public AdvancedTypeInfo Element => field ??= Of(_elementType!);

    /// <summary>Of the keys of a map.</summary>
    public AdvancedTypeInfo Key => field ??= Of(_keyType!);

    /// <summary>Of a list or a map.</summary>
    internal JsonCollection Collection => field ??= Kind == JsonKind.List
        ? JsonCollection.OfList(Type, _elementType!)
        : JsonCollection.OfMap(Type, _keyType!, _elementType!);

    /// <summary>Throws for a class of the platform that keeps its values to itself, like a set or a time span: it would be written as nothing.</summary>
    public JsonClassInfo Class => field ??= FindClass();

    /// <summary>Objects of such a class can be named by key.</summary>
    public bool HasKey => Kind == JsonKind.Object && Class.TypeHasKey;

    public static AdvancedTypeInfo Of(Type type)
    {
        var known = _known ??= [];
        if (!known.TryGetValue(type, out var info)) known[type] = info = new(type);
        return info;
    }

    /// <summary>The value of an enumeration by the name of one member, case ignored.</summary>
    public object? FindEnumMember(ReadOnlySpan<char> name)
    {
        if (_enumNames == null)
        {
            _enumNames = new(StringComparer.OrdinalIgnoreCase);
            foreach (var known in Enum.GetNames(Type)) _enumNames.TryAdd(known, Enum.Parse(Type, known));
        }
        return _enumNames.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var member) ? member : null;
    }

    private JsonClassInfo FindClass()
    {
        var found = JsonClassInfo.GetJsonTypeReflection(Type);
        var isOfPlatform = Type != typeof(object) && Type.Namespace?.StartsWith("System", StringComparison.Ordinal) == true;
        return found.CachedSerializedFields.Count > 0 || !isOfPlatform
            ? found
            : throw new JsonSerializationException($"{Type} has no form in JSON: use a list, a number or a text.");
    }
}

public enum JsonKind
{
    Object,
    Int64, Int32, Int16, Int8, UInt64, UInt32, UInt16, UInt8, Char, Float, Double, Pointer,
    SafeLong, SafeInt, SafeFloat,
    Bool, Text, DocumentList, DocumentDict, Enum, List, Map, Date, Guid,
}
