using MAVRO.Base.Configuration;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Platform.Backend;

namespace MAVRO.Content.Remote;

/// <summary>Turns our own ids of remote content, <c>mavro://project/identifier/version/file</c>, into addresses on the content host.</summary>
public static class CDN
{
    private const string Scheme = "mavro://";

    /// <summary>The host that the settings name. Without one, a name that no server can have.</summary>
    public static readonly Uri DefaultBaseURI = new((FindHost() ?? LocalBackend.AddressOf("content")) + "/v1.0");

    private static string _baseURI = FormatBaseURI(DefaultBaseURI);
    private static string? _forceCatalogTag;

    /// <summary>The version that all content comes in, whatever its ids say. Blank text lifts the rule.</summary>
    public static string? ForceCatalogTag { set => _forceCatalogTag = string.IsNullOrWhiteSpace(value) ? null : value; }

    /// <summary>Where none is set, nothing is asked.</summary>
    public static bool HasHost => !LocalBackend.IsMine(BaseURI);

    internal static Uri BaseURI { get => new(_baseURI); set => _baseURI = FormatBaseURI(value); }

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

    private static string? FindHost()
    {
        var host = Settings.Fetch<ContentHostSettings>().Host.TrimEnd('/');
        if (host.Length == 0 || Uri.TryCreate(host, UriKind.Absolute, out var address) && SafeRedirects.IsSafe(address)) return host.Length == 0 ? null : host;
        EngineLog.Error($"The content host '{host}' isn't asked: its address has to begin with https://.");
        return null;
    }
}

/// <summary>Who has newer content than the program brought along.</summary>
[Settings("content_host")]
public sealed class ContentHostSettings
{
    /// <summary><c>https://content.example.org</c>. Empty: nobody is asked.</summary>
    public string Host = "";
}
