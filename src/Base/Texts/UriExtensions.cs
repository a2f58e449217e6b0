namespace MAVRO.Base.Texts;

public static class UriExtensions
{
    /// <summary>Joins the paths on with exactly one slash each.</summary>
    public static Uri Append(this Uri uri, params string[] paths) => new(paths.Aggregate(uri.AbsoluteUri, (current, path) => $"{current.TrimEnd('/')}/{path.TrimStart('/')}"));
}
