namespace MAVRO.Core.Json;

/// <summary>The fields of a class that take part in documents, in order. Every thread keeps its own, so no lock is needed.</summary>
public sealed class JsonClassInfo
{
    internal static bool IsList(Type type) => FindInterface(type, typeof(IList<>)) != null;
    internal static bool IsMap(Type type) => FindInterface(type, typeof(IDictionary<,>)) != null;

    internal static Type? FindInterface(Type type, Type definition)
    {
        if (type.IsGenericType && type.GetGenericTypeDefinition() == definition) return type;
        foreach (var known in type.GetInterfaces())
            if (known.IsGenericType && known.GetGenericTypeDefinition() == definition) return known;
        return null;
    }
}
