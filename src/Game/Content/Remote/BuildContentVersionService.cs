/*
 * Stores a content tag for each build id in a JSON file. The service reads the file through the
 * read-writer at its first call and then works on the dictionary in memory; adding a tag writes
 * the whole dictionary back. Catalogs makes a new service for each lookup or update, so what is in
 * memory lasts no longer than that.
 */
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using Convert = MAVRO.Base.Storage.Convert;

namespace MAVRO.Content.Remote;

/// <summary>Remembers which version of the content each build of the program last had.</summary>
public sealed class BuildContentVersionService(BuildContentVersionReadWriter file)
{
    private Dictionary<string, string>? _buildContentVersionData;

    public BuildContentVersionService(Log? log) : this(new BuildContentVersionReadWriter(log)) { }

    public async Task<string?> GetBuildContentTag(string buildId, CancellationToken cancellation)
    {
        await Initialize(cancellation);
        return _buildContentVersionData!.GetValueOrDefault(buildId);
    }

    public async Task AddBuildContentTag(string buildId, string tag, CancellationToken cancellation)
    {
        // The write replaces the whole file, so the tags of other builds have to be read first or
        // they would be lost.
        await Initialize(cancellation);
        _buildContentVersionData![buildId] = tag;
        await file.WriteBuildContentVersionData(_buildContentVersionData, cancellation);
    }

    /// <summary>
    /// No file or an unreadable one becomes an empty dictionary, so later calls on this instance
    /// don't read again.
    /// </summary>
    private async Task Initialize(CancellationToken cancellation) => _buildContentVersionData ??= await file.ReadBuildContentVersionData(cancellation) ?? [];
}

/// <summary>Keeps the versions in one small file: a JSON object of texts.</summary>
public sealed class BuildContentVersionReadWriter(IStorage storage, Log? log)
{
    private const string FileName = "content_versions.json";

    public BuildContentVersionReadWriter(Log? log) : this(new FileStorage(AppFolders.Persistent, log), log) { }

    /// <summary>None where there is no file, or one that nobody can read: the next write replaces it.</summary>
    public async Task<Dictionary<string, string>?> ReadBuildContentVersionData(CancellationToken cancellation)
    {
        if (!storage.Exists(FileName)) return null;
        // Stands outside the try: errors of the storage itself go on to the caller, and only a
        // FormatException counts as unreadable content.
        var text = Convert.ToString(await storage.ReadStream(FileName, cancellation), leaveOpen: false);
        try
        {
            // The JSON text "null" gives no dictionary; throwing here sends it the same way as
            // other unreadable text.
            return JsonApi.Deserialize<Dictionary<string, string>>(text) ?? throw new FormatException("It holds no JSON.");
        }
        catch (FormatException e)
        {
            log?.Error("Error trying to read BuildContentVersionData file " + e.Message);
            return null;
        }
    }

    public Task WriteBuildContentVersionData(Dictionary<string, string> versions, CancellationToken cancellation) =>
        storage.WriteTransactional(FileName, Convert.ToStream(JsonApi.Serialize(versions)!), cancellation);
}
