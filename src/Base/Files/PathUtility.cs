/*
 * Joins any number of path parts into one.
 */
namespace MAVRO.Base.Files;

public static class PathUtility
{
    /// <summary>
    /// A rooted part discards those before it: on Unix "a", "/b", "c" gives "/b/c".
    /// </summary>
    public static string CombinePaths(params string[] parts) => parts.Aggregate("", Path.Combine);
}
