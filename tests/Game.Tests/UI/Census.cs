/*
 * Measures what is still reachable by walking the object graph with reflection. The constructor
 * reads the static fields of four named assemblies and hands each value to Note, which filters it
 * and remembers it once. Open then takes remembered objects off a stack and passes their own
 * fields or items back to Note until the stack is empty. Take runs a fresh walk and counts the
 * result by kind.
 */
using System.Reflection;
using MAVRO.Engine.Tweens;

namespace MAVRO.Game.Tests.UI;

/// <summary>Counts objects, tweens and listeners that the game and its engine still hold on to, from their static fields onwards.</summary>
public sealed class Census
{
    /// <summary>
    /// Shared by later walks, so each type is reflected over once.
    /// </summary>
    private static readonly Dictionary<Type, FieldInfo[]> _fields = [];
    /// <summary>
    /// Compares by reference, so two equal records count as two objects.
    /// </summary>
    private readonly HashSet<object> _known = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// An explicit stack instead of recursion, so a long chain of references cannot overflow the
    /// call stack.
    /// </summary>
    private readonly Stack<object> _waiting = [];

    private Census()
    {
        var ours = AppDomain.CurrentDomain.GetAssemblies().Where(assembly => assembly.GetName().Name is "Vantor" or "MAVRO.Base" or "MAVRO.Engine" or "MAVRO.Platform");
        foreach (var type in ours.SelectMany(assembly => assembly.GetTypes()))
        {
            if (type.ContainsGenericParameters || type.Name.StartsWith("<>", StringComparison.Ordinal)) continue; // the compiler keeps delegates there from their first use on
            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (!field.IsLiteral) Note(field.GetValue(null));
        }
        while (_waiting.TryPop(out var next)) Open(next);
    }

    public static (int Objects, int Tweens, int Listeners) Take()
    {
        var known = new Census()._known;
        return (known.Count(o => o is EngineObject and not DataAsset), known.Count(o => o is Tween), known.Count(o => o is Delegate));
    }

    private void Note(object? o)
    {
        if (o is null or string or Pointer or MemberInfo or Assembly or Module || o.GetType().IsPrimitive || o.GetType().IsEnum) return;
        if (_known.Add(o)) _waiting.Push(o);
    }

    private void Open(object o)
    {
        if (o is Array items)
        {
            // Arrays of numbers hold no references, so their items are skipped.
            if (items.GetType().GetElementType() is { IsPrimitive: false, IsPointer: false })
                foreach (var item in items) Note(item);
            return;
        }
        foreach (var field in FieldsOf(o.GetType())) Note(field.GetValue(o));
    }

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (_fields.TryGetValue(type, out var known)) return known;
        var all = new List<FieldInfo>();
        // Reflection on a derived type leaves out the private fields of its bases, so each level
        // is asked for its own.
        for (var own = type; own != null; own = own.BaseType)
            all.AddRange(own.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => !field.FieldType.IsPrimitive && !field.FieldType.IsPointer && !field.FieldType.IsByRefLike && field.FieldType != typeof(string)));
        return _fields[type] = [.. all];
    }
}
