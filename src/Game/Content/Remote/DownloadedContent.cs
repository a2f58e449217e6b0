using MAVRO.App.Core;
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Engine.Authoring;
using Convert = MAVRO.Base.Storage.Convert;

namespace MAVRO.Content.Remote;

/// <summary>
/// Content that came after the program. Each file is named after its hash, so nothing in use is ever written over;
/// a version lies over the shipped content from the next start on.
/// One that the game didn't get home with, twice, isn't used again: the last that it did get home with serves, or what was shipped.
/// </summary>
/// <param name="shipped">The content folder of the program.</param>
public sealed class DownloadedContent(string folder, string shipped)
{
    private const string Newest = "newest.json", Proven = "proven.json", Refused = "refused.json", Tries = "tries.txt";
    private const int MostTries = 2;

    private readonly FileStorage _storage = new(folder);
    private readonly Dictionary<string, ContentFile> _inUse = new(StringComparer.OrdinalIgnoreCase);
    private ContentAddition? _used;

    /// <summary>The content in the player's own folder.</summary>
    public static DownloadedContent Instance { get => field ??= new(Path.Combine(AppFolders.Persistent, "catalogs"), GameContent.Folder); set; }

    /// <summary>To call before anything is read. Where nothing was ever fetched, it is one look at the disk.</summary>
    public void LayOver(ContentLibrary library)
    {
        if (!Directory.Exists(folder)) return;
        try { _used = Choose(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { EngineLog.Warning($"The game starts without newer content: {e.Message}"); }
        foreach (var file in _used?.Files ?? [])
        {
            _inUse[file.Path] = file;
            library.AddFile(file.Path, () => Read(file));
        }
    }

    /// <summary>A file that lies over a shipped one, or none.</summary>
    public byte[]? Find(string path) => _inUse.TryGetValue(path, out var file) ? Read(file) : null;

    /// <summary>The game got home with it.</summary>
    public void Prove()
    {
        try
        {
            if (_used == null || !_storage.Exists(Tries)) return;
            Write(Proven, _used);
            if (ReadVersion(Newest)?.Catalog == _used.Catalog) _storage.Delete(Newest);
            _storage.Delete(Tries);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { EngineLog.Warning($"Content {_used?.Tag} stays on trial: {e.Message}"); }
    }

    /// <summary>The game couldn't start. Whether a version on trial is to blame: it is refused now, and the next start goes without it.</summary>
    public bool GiveUp()
    {
        if (_used == null || !_storage.Exists(Tries)) return false;
        try { Refuse(_used); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; } // after a few tries it goes all the same
        return true;
    }

    /// <summary>Whether there is any need to fetch the version with this tag, or this catalog.</summary>
    public bool Knows(string tagOrCatalog) => Versions().Any(version => version.Tag == tagOrCatalog || version.Catalog == tagOrCatalog);

    public bool Has(ContentFile file) => new FileInfo(Path.Combine(folder, file.Hash)) is { Exists: true } kept && kept.Length == file.Size;

    public void Keep(ContentFile file, byte[] bytes) => _storage.WriteTransactional(file.Hash, new MemoryStream(bytes));

    /// <summary>All its files are here: the next start takes it.</summary>
    public void Take(ContentAddition version)
    {
        _storage.Delete(Tries);
        Write(Newest, version);
        _storage.Prune([Newest, Proven, Refused, .. Versions().Append(_used).SelectMany(known => known?.Files ?? []).Select(file => file.Hash)]);
    }

    /// <summary>The host names a version that is known here. Another one, fetched meanwhile, isn't for the next start any more.</summary>
    public void GoBackTo(string catalog)
    {
        if (ReadVersion(Newest) is { } newest && newest.Catalog != catalog) Drop(Newest);
    }

    /// <summary>The next start begins with what was shipped. What this one uses stays until then.</summary>
    public void Forget() => _storage.Prune([.. _inUse.Values.Select(file => file.Hash)]);

    /// <summary>When the shipped file was written; 0 where there is none.</summary>
    public long TimeOfShipped(string path) => new FileInfo(Path.Combine(shipped, path)) is { Exists: true } file ? file.LastWriteTimeUtc.Ticks : 0;

    private IEnumerable<ContentAddition> Versions() => new[] { Newest, Proven, Refused }.Select(ReadVersion).OfType<ContentAddition>();

    private ContentAddition? Choose()
    {
        if (ReadVersion(Newest) is { } newest)
        {
            var tries = _storage.Exists(Tries) ? Convert.ToString(_storage.ReadStream(Tries), leaveOpen: false).Length : 0;
            if (!IsWhole(newest)) Drop(Newest);
            else if (tries == MostTries) Refuse(newest);
            else
            {
                _storage.Write(Tries, Convert.ToStream(new string('.', tries + 1)));
                return newest;
            }
        }
        if (ReadVersion(Proven) is not { } proven) return null;
        if (IsWhole(proven)) return proven;
        Drop(Proven);
        return null;
    }

    private void Refuse(ContentAddition version)
    {
        EngineLog.Error($"Content {version.Tag} is refused: the game didn't start with it.");
        Write(Refused, version);
        Drop(Newest);
    }

    private void Drop(string name)
    {
        _storage.Delete(name);
        _storage.Delete(Tries);
    }

    /// <summary>Nothing is missing or cut, and neither the program nor what it brought along has changed since.</summary>
    private bool IsWhole(ContentAddition version) =>
        version.Program == AppCore.Version && version.Files.All(file => Has(file) && TimeOfShipped(file.Path) == file.Over);

    /// <summary>In place of a damaged file stands the shipped one. The next start misses it, and drops the version.</summary>
    private byte[] Read(ContentFile file)
    {
        if (_storage.Exists(file.Hash))
        {
            var bytes = Convert.ToBytes(_storage.ReadStream(file.Hash), leaveOpen: false);
            if (ContentHost.HashOf(bytes) == file.Hash) return bytes;
            _storage.Delete(file.Hash);
        }
        EngineLog.Error($"The newer {file.Path} is damaged.");
        return File.ReadAllBytes(Path.Combine(shipped, file.Path));
    }

    /// <summary>None where there is none, or a damaged one.</summary>
    private ContentAddition? ReadVersion(string name)
    {
        if (!_storage.Exists(name)) return null;
        try
        {
            var version = JsonApi.Deserialize<ContentAddition>(Convert.ToString(_storage.ReadStream(name), leaveOpen: false));
            return version is { Files: not null } ? version : null;
        }
        catch (Exception e) when (e is FormatException or JsonReflectionException) { return null; }
    }

    private void Write(string name, ContentAddition version) => _storage.WriteTransactional(name, Convert.ToStream(JsonApi.Serialize(version)!));
}
