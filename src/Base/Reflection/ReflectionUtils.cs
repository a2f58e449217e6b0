using System.Reflection;

namespace MAVRO.Base.Reflection;

/// <summary>Finds the classes that offer a service, in the modules whose name begins with a prefix; in all where it is empty.</summary>
public static class ReflectionUtils
{
    public static Type[] GetAllDerivedTypes(AppDomain domain, Type baseType, bool includeBaseType, string? assemblyPrefixFilter)
    {
        var derived = TypesIn(domain, assemblyPrefixFilter).Where(type => type.IsSubclassOf(baseType));
        return [.. includeBaseType ? derived.Append(baseType) : derived];
    }

    public static Type[] GetAllInterfaceImplementations(AppDomain domain, string? assemblyPrefixFilter, params Type[] interfaceTypes) =>
        [.. TypesIn(domain, assemblyPrefixFilter)
            .Where(type => type is { IsClass: true, IsAbstract: false } && interfaceTypes.Any(known => known.IsAssignableFrom(type)))];

    private static IEnumerable<Type> TypesIn(AppDomain domain, string? prefix) => domain.GetAssemblies()
        .Where((Assembly module) => string.IsNullOrEmpty(prefix) || module.FullName!.StartsWith(prefix, StringComparison.Ordinal))
        .SelectMany(ReflectionWrapper.GetTypes);
}
