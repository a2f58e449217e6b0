using System.Reflection;

namespace MAVRO.Base.Reflection;

/// <summary>Finds a type again by its stored name, wherever it lives now.</summary>
public sealed class AssemblyHelper
{
    private static readonly Lazy<AssemblyHelper> _instance = new(() => new());

    private readonly Dictionary<string, Assembly> _assemblyMap = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Type> _typeMap = new(StringComparer.OrdinalIgnoreCase);

    private AssemblyHelper()
    {
        foreach (var module in AppDomain.CurrentDomain.GetAssemblies()) _assemblyMap[module.GetName().Name!] = module;
    }

    /// <param name="assemblyNameHint">Where to look first.</param>
    public static Type? GetTypeOrNull(string typeName, string? assemblyNameHint) => _instance.Value.Find(typeName, assemblyNameHint);

    /// <summary>Also finds a type whose module was loaded later than all this began.</summary>
    internal static void Remember(Type type) => _instance.Value._typeMap[type.FullName!] = type;

    private Type? Find(string typeName, string? hint)
    {
        if (_typeMap.TryGetValue(typeName, out var known)) return known;
        var found = hint != null && _assemblyMap.TryGetValue(hint, out var module) ? module.GetType(typeName) : null;
        found ??= _assemblyMap.Values.Select(other => other.GetType(typeName)).FirstOrDefault(type => type != null);
        if (found != null) _typeMap[typeName] = found;
        return found;
    }
}
