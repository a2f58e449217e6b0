using MAVRO.App.Core;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;

namespace MAVRO.Content.Remote;

/// <summary>Keeps remote content on the version that the client manifest names. Where it names none, every start asks the host what is new for this release.</summary>
public static class Catalogs
{
    public enum CatalogUpdateStatus { None, ExpiredData, ContentTag, NewBuild, LocalBuild }

    private const string LocalBuildId = "local", FirstTag = "1.0.0";

    /// <summary>Brings the content to the version that the client manifest names for this build. Whatever goes wrong, the game keeps the content that it has.</summary>
    public static async Task Follow(ClientManifest? manifest, Log log, CancellationToken cancellation)
    {
        var (buildId, tag) = (Details.Instance.BuildIdentifier, manifest?.GetKeyedAssetsContentTag(Details.Instance.BuildIdentifier));
        CDN.ForceCatalogTag = tag;
        var isNamed = !string.IsNullOrEmpty(tag);
        if (!isNamed) tag = FirstTag;
        try
        {
            var status = await GetCatalogUpdateStatus(buildId, tag!, cancellation, log);
            if (status == CatalogUpdateStatus.NewBuild) DeleteCache(null); // it was for another one
            var hasNews = CDN.HasHost && !(isNamed && DownloadedContent.Instance.Knows(tag!));
            if (status != CatalogUpdateStatus.None || hasNews) await Update(buildId, tag!, cancellation, log);
        }
        catch (NetworkException e) { log.Warning("KeyedAssets.Catalogs: " + e.Message); }
        catch (Exception e) when (e is not OperationCanceledException)
        {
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
            var missing = string.IsNullOrEmpty(buildId) ? nameof(buildId) : nameof(contentTag);
            log?.Error($"KeyedAssets.Catalogs: Trying to Update KeyedAssets catalogs with empty {missing}");
            return;
        }
        log?.Info("KeyedAssets.Catalogs: Updating catalogs... Content Version: " + contentTag);
        var isNewer = CDN.HasHost && await Task.Run(() => Fetch(contentTag, log, cancellation), cancellation);
        await UpdateStoredContentTag(log, buildId, contentTag, cancellation);
        log?.Info("KeyedAssets.Catalogs: " + (isNewer ? "The next start has newer content" : "CatalogUpdateCheck found not catalog to update"));
    }

    /// <summary>Forgets what was downloaded: the next start begins with what came with the program.</summary>
    public static void DeleteCache(Log? log)
    {
        log?.Info("KeyedAssets.Catalogs: Deleting Catalogs Directory");
        try { DownloadedContent.Instance.Forget(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { log?.Error("KeyedAssets.Catalogs: Error trying to Delete Catalogs Directory " + e.Message); }
    }

    public static async Task UpdateStoredContentTag(Log? log, string buildId, string contentTag, CancellationToken cancellation)
    {
        var versions = new BuildContentVersionService(log);
        if (!string.Equals(await versions.GetBuildContentTag(buildId, cancellation), contentTag, StringComparison.OrdinalIgnoreCase))
            await versions.AddBuildContentTag(buildId, contentTag, cancellation);
    }

    private static async Task<bool> Fetch(string tag, Log? log, CancellationToken cancellation)
    {
        var host = new ContentHost(DownloadedContent.Instance, GameContent.Folder, log);
        if (await host.FindNewer(cancellation) is not var (catalog, hash)) return false;
        await host.Take(catalog, hash, tag, cancellation);
        return true;
    }
}
