using System.Reflection;

namespace MAVRO.Engine.Authoring;

/// <summary>How the value of an authored field passes to a copy: lists and records are copied, references into the copied tree lead to the copy, all else is shared.</summary>
internal static class ValueCopy
{
    /// <summary>None when the value can be taken as it is.</summary>
    public static MethodInfo? MethodFor(Type type)
    {
        if (type.IsValueType && HoldsReferences(type))
            throw new InvalidOperationException($"{type} holds references that a copy has to change: make it a class.");
        if (type.IsValueType || type == typeof(string)) return null;
        if (type.IsArray) return Method(nameof(Items), type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)) return Method(nameof(List), type.GenericTypeArguments[0]);
        if (typeof(Delegate).IsAssignableFrom(type)) return Method(nameof(Listeners), type);
        if (type.IsInterface || type == typeof(object) || typeof(EngineObject).IsAssignableFrom(type)) return Method(nameof(Reference), type); // an object: what a call takes along
        return ClassPlan.Of(type).Fields.Count > 0 ? Method(nameof(Record), type) : null;
    }

    public static T? Reference<T>(T? value) where T : class => value is EngineObject { Twin: { } twin } ? (T)(object)twin : value;

    public static T[]? Items<T>(T[]? values)
    {
        if (values is null or []) return values;
        var copy = (T[])values.Clone();
        if (Of<T>.Copy is { } deep)
            foreach (ref var item in copy.AsSpan()) item = deep(item);
        return copy;
    }

    public static List<T>? List<T>(List<T>? values) => values == null ? null : Of<T>.Copy is { } deep ? values.ConvertAll(item => deep(item)) : [.. values];

    public static T? Record<T>(T? value) where T : class
    {
        if (value is null) return null;
        var plan = ClassPlan.Of(value.GetType()); // it may be a subclass
        var copy = plan.Make();
        (value as IStoredRecord)?.OnBeforeSerialize();
        plan.Copy(value, copy);
        (copy as IStoredRecord)?.OnAfterDeserialize();
        return (T)copy;
    }

    /// <summary>A copy keeps the listeners wired in content, not those that code added to the original.</summary>
    public static T? Listeners<T>(T? listeners) where T : Delegate
    {
        Delegate? copy = null;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            if (listener.Target is AuthoredCall call) copy = Delegate.Combine(copy, listener.Method.CreateDelegate(typeof(T), Record(call)));
        return (T?)copy;
    }

    private static bool HoldsReferences(Type type) =>
        type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Any(field => typeof(EngineObject).IsAssignableFrom(field.FieldType));

    private static MethodInfo Method(string name, Type type) => typeof(ValueCopy).GetMethod(name)!.MakeGenericMethod(type);

    private static class Of<T>
    {
        public static readonly Func<T, T>? Copy = MethodFor(typeof(T))?.CreateDelegate<Func<T, T>>();
    }
}
