using MAVRO.Platform.Backend;

namespace MAVRO.Content.Remote;

/// <summary>Turns our own ids of remote content, <c>mavro://project/identifier/version/file</c>, into addresses on the content host.</summary>
public static class CDN
{
    private const string Scheme = "mavro://";

    public static readonly Uri DefaultBaseURI = new(LocalBackend.AddressOf("content") + "/v1.0");

    private static readonly string _baseURI = FormatBaseURI(DefaultBaseURI);
    private static string? _forceCatalogTag;

    /// <summary>The version that all content comes in, whatever its ids say. Blank text lifts the rule.</summary>
    public static string? ForceCatalogTag { set => _forceCatalogTag = string.IsNullOrWhiteSpace(value) ? null : value; }

    public static string FormatBaseURI(Uri uri) => uri.AbsoluteUri.TrimEnd('/');

    /// <summary>What to load for an id. Ids of another scheme, and those that lack a part, stay as they are.</summary>
    /// <param name="isCatalog">A catalog or its check sum, not one of the files that it lists.</param>
    public static string InternalIdTransformFunc(string internalId, bool isCatalog)
    {
        if (!internalId.StartsWith(Scheme, StringComparison.Ordinal) || !Uri.TryCreate(internalId, UriKind.Absolute, out var uri)) return internalId;
        return uri.AbsolutePath.TrimStart('/').Split('/', 3) is [var identifier, var version, var resource]
            ? isCatalog ? URLForCatalog(uri.Host, identifier, version, resource) : URLForBundle(uri.Host, identifier, version, resource)
            : internalId;
    }

    public static string URLForCatalog(string project, string identifier, string version, string resource) => Address(project, identifier, "catalog", version, resource);
    public static string URLForBundle(string project, string identifier, string version, string resource) => Address(project, identifier, "bundle", version, resource);

    private static string Address(string project, string identifier, string kind, string version, string resource) =>
        $"{_baseURI}/{project}/{identifier}/{kind}/{_forceCatalogTag ?? version}/{resource}";
}
