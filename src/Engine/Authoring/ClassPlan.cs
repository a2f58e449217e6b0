using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;

namespace MAVRO.Engine.Authoring;

/// <summary>What the engine needs to know of a class, found by reflection once, so that no frame and no copy needs any.</summary>
internal sealed class ClassPlan
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private static readonly ConcurrentDictionary<Type, ClassPlan> _plans = new();
    private readonly Lazy<Action<object, object>> _copy;

    private ClassPlan(Type type)
    {
        Type = type;
        Order = type.GetCustomAttribute<OrderAttribute>()?.Number ?? 0;
        IsFlat = type.IsDefined(typeof(FlatAttribute), inherit: true);
        _copy = new(MakeCopier);
        for (var t = type; t != null; t = t.BaseType)
        {
            foreach (var field in t.GetFields(Own))
            {
                if (field.IsDefined(typeof(NonSerializedAttribute))) continue; // what a record works out for itself
                var name = field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
                if (!IsAuthored(t) && !t.GetMember(name, Own).Any(IsAuthored)) continue; // the field, or the property or event it stands behind
                if (field.IsDefined(typeof(NonSerializedAttribute), false)) continue;
                name = name.TrimStart('_');
                Fields.Add(char.ToUpperInvariant(name[0]) + name[1..], field);
            }
            foreach (var method in t.GetMethods(Own))
            {
                if (IsAuthored(method)) Methods.TryAdd(method.Name, method);
                if (t != typeof(Component) && method.GetBaseDefinition().DeclaringType == typeof(Component) && Enum.TryParse<Hook>(method.Name[2..], out var hook))
                    Hooks |= hook;
            }
        }
    }

    public Type Type { get; }
    public Hook Hooks { get; }
    public int Order { get; }

    /// <summary>See <see cref="FlatAttribute"/>.</summary>
    public bool IsFlat { get; }

    /// <summary>By the name they have in content: <c>_degreesPerSecond</c> is DegreesPerSecond.</summary>
    public Dictionary<string, FieldInfo> Fields { get; } = [];
    public Dictionary<string, MethodInfo> Methods { get; } = [];

    public static ClassPlan Of(Type type) => _plans.GetOrAdd(type, t => new(t));

    /// <summary>Compiles now what the first copy would wait for.</summary>
    public void Prepare() => _ = _copy.Value;

    public object Make() => Activator.CreateInstance(Type, nonPublic: true)!;

    /// <summary>Sets all authored fields of <paramref name="to"/>. References into a tree that is being copied lead to its copy.</summary>
    public void Copy(object from, object to) => _copy.Value(from, to);

    /// <summary>For a name that content can't use: what to do about it.</summary>
    public static string Hint(string name, IEnumerable<ClassPlan> plans, Func<ClassPlan, IEnumerable<string>> choice) =>
        plans.FirstOrDefault(plan => plan.Type.GetMember(name, Own & ~BindingFlags.DeclaredOnly).Length > 0) is { } plan
            ? $": in {plan.Type.Name} it is not marked [Authored]"
            : Spelling.Hint(name, plans.SelectMany(choice));

    private static bool IsAuthored(MemberInfo member) => member.IsDefined(typeof(AuthoredAttribute), false);

    private Action<object, object> MakeCopier()
    {
        var method = new DynamicMethod($"Copy{Type.Name}", null, [typeof(object), typeof(object)], typeof(ClassPlan).Module, skipVisibility: true);
        var il = method.GetILGenerator();
        foreach (var field in Fields.Values)
        {
            il.Emit(OpCodes.Ldarg_1);
            il.Emit(OpCodes.Ldarg_0);
            il.Emit(OpCodes.Ldfld, field);
            if (ValueCopy.MethodFor(field.FieldType) is { } copy) il.Emit(OpCodes.Call, copy);
            il.Emit(OpCodes.Stfld, field);
        }
        il.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object, object>>();
    }
}
