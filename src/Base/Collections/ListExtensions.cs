using MAVRO.Base.Chance;

namespace MAVRO.Base.Collections;

public static class ListExtensions
{
    /// <summary>Quick, because the last element takes the free place.</summary>
    public static void RemoveUnorderedAt<T>(this List<T> list, int index)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(index, list.Count);
        list[index] = list[^1];
        list.RemoveAt(list.Count - 1);
    }

    /// <inheritdoc cref="RemoveUnorderedAt"/>
    public static bool RemoveUnordered<T>(this List<T> list, T element)
    {
        var index = list.IndexOf(element);
        if (index < 0) return false;
        list.RemoveUnorderedAt(index);
        return true;
    }

    /// <summary>By the program's own generator. Where the order has to be repeated, use <see cref="MavroRandom.Shuffle"/>.</summary>
    public static void Shuffle<T>(this List<T> list)
    {
        for (var n = list.Count; n > 1; n--)
        {
            var k = EngineRandomGen.Range(0, n);
            (list[k], list[n - 1]) = (list[n - 1], list[k]);
        }
    }

    public static bool ContainsElement<T>(this T[] array, T element) => Array.IndexOf(array, element) >= 0;

    /// <summary>Disposes all elements and empties the list.</summary>
    public static void Dispose<T>(this List<T> list) where T : IDisposable
    {
        foreach (var element in list) element.Dispose();
        list.Clear();
    }

    public static T ElementAtOrDefault<T>(this List<T> list, int index, T @default) => index >= 0 && index < list.Count ? list[index] : @default;
}

public static class IEnumerableExtensions
{
    public static void ForEach<T>(this IEnumerable<T> sequence, Action<T> action)
    {
        foreach (var element in sequence) action(element);
    }
}
