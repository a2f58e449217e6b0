/*
 * Walks lists by index, which avoids the enumerator object that foreach over the interface would
 * create. Nearly every method first calls Check, so a null list or function throws even when there
 * is nothing to walk. The exception is FirstOrDefault without a predicate, which accepts null. The
 * searches stop at the first match, while the counts and sums visit the whole list.
 */
namespace MAVRO.Base.Collections;

/// <summary>Questions to a list that make no garbage: for code that runs in every frame.</summary>
public static class IListExtensions
{
    public static bool All<T>(this IList<T> list, Func<T, bool> predicate)
    {
        Check(list, predicate, nameof(predicate));
        for (var i = 0; i < list.Count; i++)
            if (!predicate(list[i])) return false;
        // An empty list passes.
        return true;
    }

    /// <summary>An absent list has no first element either.</summary>
    public static T? FirstOrDefault<T>(this IList<T>? list) => list is { Count: > 0 } ? list[0] : default;

    public static T? FirstOrDefault<T>(this IList<T> list, Func<T, bool> predicate)
    {
        Check(list, predicate, nameof(predicate));
        for (var i = 0; i < list.Count; i++)
            if (predicate(list[i])) return list[i];
        // For value types a miss looks like a found default: 0 may mean either.
        return default;
    }

    /// <summary>The first element from which the selector takes this value.</summary>
    public static T? FindOrDefault<T, TValue>(this IList<T> list, TValue value, Func<T, TValue> selector)
    {
        Check(list, selector, nameof(selector));
        for (var i = 0; i < list.Count; i++)
            if (EqualityComparer<TValue>.Default.Equals(selector(list[i]), value)) return list[i];
        return default;
    }

    public static bool Contains<T>(this IList<T> list, T value)
    {
        // There is no function to check here, so the list stands in for it.
        Check(list, list, nameof(list));
        return list.IndexOf(value) >= 0;
    }

    public static int CountElements<T>(this IList<T> list, Func<T, bool> predicate)
    {
        Check(list, predicate, nameof(predicate));
        var count = 0;
        for (var i = 0; i < list.Count; i++)
            if (predicate(list[i])) count++;
        return count;
    }

    /// <summary>Wraps around where the sum is too large.</summary>
    public static int Sum<T>(this IList<T> list, Func<T, int> selector)
    {
        Check(list, selector, nameof(selector));
        var sum = 0;
        // int.MaxValue plus 1 gives int.MinValue, even in a build that checks for overflow.
        for (var i = 0; i < list.Count; i++) sum = unchecked(sum + selector(list[i]));
        return sum;
    }

    public static float Sum<T>(this IList<T> list, Func<T, float> selector)
    {
        Check(list, selector, nameof(selector));
        var sum = 0f;
        for (var i = 0; i < list.Count; i++) sum += selector(list[i]);
        return sum;
    }

    public static void Sort<T>(this T[] array, Comparison<T> comparision)
    {
        Check(array, comparision, nameof(comparision));
        // Sorts in place, and elements that compare as equal may change their order.
        Array.Sort(array, comparision);
    }

    private static void Check(object? list, object? function, string name)
    {
        if (list == null) throw new ArgumentNullException("lst", "supplied list is null");
        if (function == null) throw new ArgumentNullException(name, $"supplied {name} is null");
    }
}
