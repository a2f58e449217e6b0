using System.Collections;
using System.Runtime.CompilerServices;

namespace MAVRO.Base.Json;

/// <summary>Makes and fills the collections of one type: the usual ones by their typed side, which costs far less.</summary>
internal abstract class JsonCollection
{
    /// <param name="count">How many elements will come.</param>
    public abstract object Make(int count);

    /// <summary>Elements come in their order.</summary>
    public virtual void Add(object list, int index, object? value) => ((IList)list).Add(value);
    public virtual void Put(object map, object key, object? value) => ((IDictionary)map)[key] = value;

    /// <summary>A member declared by its interface holds the platform's own collection.</summary>
    public static JsonCollection OfList(Type type, Type element)
    {
        if (type.IsArray) return Make(typeof(Arrays<>), element);
        return type.IsInterface || type == typeof(List<>).MakeGenericType(element) ? Make(typeof(Lists<>), element) : new Others(type);
    }

    /// <inheritdoc cref="OfList"/>
    public static JsonCollection OfMap(Type type, Type key, Type value) =>
        type.IsInterface || type == typeof(Dictionary<,>).MakeGenericType(key, value) ? Make(typeof(Maps<,>), key, value) : new Others(type);

    private static JsonCollection Make(Type kind, params Type[] of) => (JsonCollection)Activator.CreateInstance(kind.MakeGenericType(of))!;

    private sealed class Arrays<T> : JsonCollection
    {
        public override object Make(int count) => count == 0 ? Array.Empty<T>() : new T[count];
        public override void Add(object list, int index, object? value) => Unsafe.As<T[]>(list)[index] = (T)value!;
    }

    private sealed class Lists<T> : JsonCollection
    {
        public override object Make(int count) => new List<T>(count);
        public override void Add(object list, int index, object? value) => Unsafe.As<List<T>>(list).Add((T)value!);
    }

    private sealed class Maps<TKey, TValue> : JsonCollection where TKey : notnull
    {
        public override object Make(int count) => new Dictionary<TKey, TValue>(count);
        public override void Put(object map, object key, object? value) => Unsafe.As<Dictionary<TKey, TValue>>(map)[(TKey)key] = (TValue)value!;
    }

    private sealed class Others(Type type) : JsonCollection
    {
        private readonly object[] _arguments = type.GetConstructor([]) != null ? []
            : type.GetConstructor([typeof(int)]) != null ? [0]
            : throw new FormatException($"A {type} cannot be made: it has no constructor without arguments.");

        public override object Make(int count) => Activator.CreateInstance(type, _arguments)!;
    }
}
