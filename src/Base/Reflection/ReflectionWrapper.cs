using System.Reflection;
using System.Runtime.CompilerServices;

namespace MAVRO.Base.Reflection;

/// <summary>The one door to run-time type information: what the platform answers, with the few rules of our own. Nothing is cached here.</summary>
public static class ReflectionWrapper
{
    public static IEnumerable<Attribute> GetCustomAttributes(MemberInfo member, bool inherit) => Attribute.GetCustomAttributes(member, inherit);
    public static bool HasCustomAttributes(MemberInfo member, bool inherit) => Attribute.GetCustomAttributes(member, inherit).Length > 0;
    public static bool IsAttributeDefined(MemberInfo member, Type attribute) => Attribute.IsDefined(member, attribute);

    /// <summary>The attribute of this type or a derived one. Two of them are an error.</summary>
    public static Attribute? GetCustomAttribute(MemberInfo member, Type attribute) => Attribute.GetCustomAttribute(member, attribute);

    public static MethodInfo? GetMethod(Type type, string name, BindingFlags flags) => type.GetMethod(name, flags);
    public static FieldInfo[] GetFields(Type type, BindingFlags flags) => type.GetFields(flags);

    /// <summary>The fields of a class and all its bases, each once: those of the root first, then what each level adds. Documents keep this order.</summary>
    public static List<FieldInfo> GetFieldsForTree(Type type, BindingFlags flags)
    {
        var fields = new List<FieldInfo>();
        var known = new HashSet<(Type?, string)>(); // constants have no handle
        Visit(type);
        return fields;

        void Visit(Type level)
        {
            if (level.BaseType is { } parent) Visit(parent);
            foreach (var field in level.GetFields(flags))
                if (known.Add((field.DeclaringType, field.Name))) fields.Add(field);
        }
    }

    /// <summary>The public constructor with exactly these parameters, or none.</summary>
    public static ConstructorInfo? GetConstructor(Type type, params Type[] parameters) => type.GetConstructor(parameters);
    public static ConstructorInfo[] GetConstructors(Type type, BindingFlags flags) => type.GetConstructors(flags);

    /// <summary>An instance with every field zero or null: neither constructor nor field initialisers run.</summary>
    public static object GetUninitializedObject(Type type) => RuntimeHelpers.GetUninitializedObject(type);

    /// <summary>A class derives from itself. An open generic interface is never a parent: only its constructed forms are implemented.</summary>
    public static bool DerivesFrom(Type type, Type parent)
    {
        if (parent.IsInterface) return type.GetInterfaces().Contains(parent);
        for (var level = type; level != null; level = level.BaseType)
            if (level == parent) return true;
        return false;
    }

    public static bool IsDerivedOrEqual(Type? a, Type b) => a == b || a?.IsSubclassOf(b) == true;

    /// <summary>Looks through every loaded type anew, each time it is enumerated.</summary>
    public static IEnumerable<Type> GetDerivedTypes(Type parent) => AllTypes().Where(type => DerivesFrom(type, parent));

    /// <inheritdoc cref="GetDerivedTypes"/>
    public static IEnumerable<Type> GetTypesWithAttribute(Type attribute)
    {
        if (!DerivesFrom(attribute, typeof(Attribute))) throw new ArgumentException("Type must be an attribute type.");
        foreach (var type in AllTypes())
            if (GetCustomAttribute(type, attribute) != null) yield return type;
    }

    /// <summary>How a type implements an interface: asked for the open list, a list of ints answers with the list of ints.</summary>
    public static Type? GetInterface(Type type, Type @interface)
    {
        if (@interface.IsGenericType && @interface.GetGenericArguments().Any(argument => argument.FullName != null))
            throw new ArgumentException("Closed generic interface types are not supported by GetInterface.");
        return type.GetInterface(@interface.FullName!);
    }

    public static bool IsGenericType(Type type) => type.IsGenericType;
    public static Type[] GetGenericArguments(Type type) => type.GetGenericArguments();
    public static bool IsPrimitive(Type type) => type.IsPrimitive;
    public static bool IsAbstract(Type type) => type.IsAbstract;
    public static bool IsValueType(Type type) => type.IsValueType;
    public static bool IsEnum(Type type) => type.IsEnum;
    public static bool IsNullablePrimitive(Type type) => Nullable.GetUnderlyingType(type) is { IsPrimitive: true };

    /// <summary>Made by the compiler rather than written by somebody, closures included.</summary>
    public static bool IsCompilerGenerated(Type type) => type.IsDefined(typeof(CompilerGeneratedAttribute), false) || type.Name.Contains("DisplayClass");

    public static Assembly GetAssembly(Type type) => type.Assembly;

    /// <summary>What can be loaded of a module: one broken reference must not hide all others.</summary>
    public static IEnumerable<Type> GetTypes(Assembly module)
    {
        try { return module.GetTypes(); }
        catch (ReflectionTypeLoadException e) { return e.Types.OfType<Type>(); }
    }

    internal static Type? GetBaseType(Type type) => type.BaseType;

    private static IEnumerable<Type> AllTypes() => AppDomain.CurrentDomain.GetAssemblies().SelectMany(GetTypes);
}
