/*
 * Adds to List one shared, read-only empty list for each element type.
 */
namespace MAVRO.Base.Collections;

public class CustomList<T> : List<T>
{
    /// <summary>Always the same one.</summary>
    public static IReadOnlyList<T> Empty => CachedEmpty;

    private static readonly IReadOnlyList<T> CachedEmpty = new List<T>().AsReadOnly();
}
