using MAVRO.Core.Logging;

namespace MAVRO.Content.Remote;

/// <summary>
/// Keeps the catalogs of remote content on the version that the client manifest names. All content ships with the program at present,
/// so there is nothing to fetch: what remains is to remember the version, build by build.
/// </summary>
public static class Catalogs
{
    public enum CatalogUpdateStatus { None, ExpiredData, ContentTag, NewBuild, LocalBuild }

    private const string LocalBuildId = "local";

    /// <summary>Whether the version has changed since this build last looked, and why.</summary>
    public static async Task<CatalogUpdateStatus> GetCatalogUpdateStatus(string buildId, string contentTag, CancellationToken cancellation, Log? log = null)
    {
        var stored = await new BuildContentVersionService(log).GetBuildContentTag(buildId, cancellation);
        if (string.IsNullOrEmpty(stored)) return CatalogUpdateStatus.NewBuild;
        if (buildId == LocalBuildId) return CatalogUpdateStatus.LocalBuild;
        return stored == contentTag ? CatalogUpdateStatus.None : CatalogUpdateStatus.ContentTag;
    }

    public static async Task Update(string buildId, string contentTag, CancellationToken cancellation, Log? log = null)
    {
        if (string.IsNullOrEmpty(buildId) || string.IsNullOrEmpty(contentTag))
        {
            log?.Error($"KeyedAssets.Catalogs: Trying to Update KeyedAssets catalogs with empty {(string.IsNullOrEmpty(buildId) ? nameof(buildId) : nameof(contentTag))}");
            return;
        }
        log?.Info("KeyedAssets.Catalogs: Updating catalogs... Content Version: " + contentTag);
        await UpdateStoredContentTag(log, buildId, contentTag, cancellation);
        log?.Info("KeyedAssets.Catalogs: CatalogUpdateCheck found not catalog to update");
    }

    public static async Task UpdateStoredContentTag(Log? log, string buildId, string contentTag, CancellationToken cancellation)
    {
        var versions = new BuildContentVersionService(log);
        if (!string.Equals(await versions.GetBuildContentTag(buildId, cancellation), contentTag, StringComparison.OrdinalIgnoreCase))
            await versions.AddBuildContentTag(buildId, contentTag, cancellation);
    }
}
