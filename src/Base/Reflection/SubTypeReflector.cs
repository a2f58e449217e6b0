/*
 * Searches the loaded assemblies anew on each call for concrete classes below a given class, which
 * is itself left out. Assemblies are first dropped by name prefix, then IsBelow tests each class.
 */
namespace MAVRO.Base.Reflection;

/// <summary>Finds the classes one can make that derive from a given one.</summary>
public static class SubTypeReflector
{
    /// <summary>
    /// Compared with the start of the full name, as in "Name, Version=...". The comma in the last
    /// entry limits it to that exact name, while "System" also covers System.Core.
    /// </summary>
    private static readonly string[] _modulesOfThePlatform = ["System", "Microsoft", "mscorlib", "netstandard", "WindowsBase", "MAVRO.Engine,"];

    public static List<Type> GetSubTypes<T>() => GetSubTypes(typeof(T));

    /// <param name="typeT">An open generic class stands for all its constructed forms.</param>
    public static List<Type> GetSubTypes(Type typeT)
    {
        if (!typeT.IsClass) throw new ArgumentException("Given type must be a class.", nameof(typeT));
        return [.. AppDomain.CurrentDomain.GetAssemblies()
            .Where(module => !_modulesOfThePlatform.Any(prefix => module.FullName!.StartsWith(prefix, StringComparison.Ordinal)))
            .SelectMany(ReflectionWrapper.GetTypes)
            .Where(type => type is { IsClass: true, IsAbstract: false } && IsBelow(type, typeT))];
    }

    private static bool IsBelow(Type type, Type parent)
    {
        if (!parent.IsGenericTypeDefinition) return type.IsSubclassOf(parent);
        // A base such as List<int> is not equal to List<>, so each level is reduced to its generic
        // definition before comparing.
        for (var level = type; type != parent && level != null; level = level.BaseType)
            if (level.IsGenericType && level.GetGenericTypeDefinition() == parent) return true;
        return false;
    }
}
