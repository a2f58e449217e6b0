using MAVRO.App.Core;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;

namespace MAVRO.Content.Remote;

/// <summary>
/// Keeps the catalogs of remote content on the version that the client manifest names. All content ships with the program at present,
/// so there is nothing to fetch: what remains is to remember the version, build by build.
/// </summary>
public static class Catalogs
{
    public enum CatalogUpdateStatus { None, ExpiredData, ContentTag, NewBuild, LocalBuild }

    private const string LocalBuildId = "local", FirstTag = "1.0.0", Folder = "catalogs";

    /// <summary>Brings the content to the version that the client manifest names for this build. Whatever goes wrong, the game starts with the content that it has.</summary>
    public static async Task Follow(ClientManifest? manifest, Log log, CancellationToken cancellation)
    {
        var (buildId, tag) = (Details.Instance.BuildIdentifier, manifest?.GetKeyedAssetsContentTag(Details.Instance.BuildIdentifier));
        CDN.ForceCatalogTag = tag;
        if (string.IsNullOrEmpty(tag)) tag = FirstTag;
        try
        {
            switch (await GetCatalogUpdateStatus(buildId, tag, cancellation, log))
            {
                case CatalogUpdateStatus.ExpiredData or CatalogUpdateStatus.ContentTag:
                    await Update(buildId, tag, cancellation, log);
                    break;
                case CatalogUpdateStatus.NewBuild or CatalogUpdateStatus.LocalBuild:
                    DeleteCache(null);
                    await (tag == FirstTag ? UpdateStoredContentTag(log, buildId, tag, cancellation) : Update(buildId, tag, cancellation, log));
                    break;
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DeleteCache(null);
            log.Error("KeyedAssets.Catalogs: Error while updating catalogs");
            log.Exception(e);
        }
    }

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

    /// <summary>Forgets all catalogs that were downloaded: the next start begins with those that came with the program.</summary>
    public static void DeleteCache(Log? log)
    {
        var folder = Path.Combine(AppFolders.Persistent, Folder);
        if (!Directory.Exists(folder))
        {
            log?.Info("KeyedAssets.Catalogs: Catalogs Directory does not exist");
            return;
        }
        log?.Info("KeyedAssets.Catalogs: Deleting Catalogs Directory");
        try { Directory.Delete(folder, recursive: true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { log?.Error("KeyedAssets.Catalogs: Error trying to Delete Catalogs Directory " + e.Message); }
    }

    public static async Task UpdateStoredContentTag(Log? log, string buildId, string contentTag, CancellationToken cancellation)
    {
        var versions = new BuildContentVersionService(log);
        if (!string.Equals(await versions.GetBuildContentTag(buildId, cancellation), contentTag, StringComparison.OrdinalIgnoreCase))
            await versions.AddBuildContentTag(buildId, contentTag, cancellation);
    }
}
