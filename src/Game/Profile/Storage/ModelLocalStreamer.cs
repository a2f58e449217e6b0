using System.Text;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Profile.Migration;

namespace MAVRO.Profile.Storage;

/// <summary>Owns the file of one part of the profile: reads every form it ever had, writes the present one.</summary>
public abstract class ModelLocalStreamer
{
    /// <summary>What couldn't be read is moved to a name with this ending before it is written over. The next ones get a number in front of it.</summary>
    public const string UnreadableEnding = ".unreadable";

    public abstract Type ModelType { get; }

    /// <summary>The version that is written.</summary>
    public abstract int CurrentVersion { get; }

    /// <summary>None if there is no file, or none that can be read. That is reported, and the file is kept.</summary>
    public abstract ModelBase? Read();

    /// <summary>Takes the text of a model at once, on this thread, and stores it on another. Of two calls the later text lands last.</summary>
    public abstract Task Write(ModelBase model, CancellationToken ct = default);

    /// <summary>For the copy in the backend: plain, and it counts as no save.</summary>
    public abstract ModelStoredData GetStoredModel(ModelBase model);

    public abstract ModelBase? FromStoredData(ModelStoredData? stored);
    public abstract void Delete();
}

/// <inheritdoc/>
/// <param name="encryption">None: only plain files are read.</param>
/// <param name="useEncryption">False: files are written plain. Both kinds are read.</param>
public sealed class ModelLocalStreamer<T>(int currentVersion, string path, IStorage storage, ProfileEncryption? encryption, bool useEncryption, ModelMigrators migrator) : ModelLocalStreamer where T : ModelBase
{
    private const int MostUnreadable = 5;

    private static readonly ProfileSerializer _nonEncryptedSerializer = new();
    private readonly ProfileSerializer _encryptedSerializer = new(encryption);
    private readonly Dictionary<int, Func<ProfileSerializer, string, ModelBase?>> _entries = new() { [currentVersion] = (serializer, data) => serializer.Deserialize<T>(data) };
    private readonly SemaphoreSlim _gate = new(1);
    private int _lastTaken, _lastStored;
    private volatile bool _isUnreadable;

    /// <summary>The first is the oldest, and the last is written over when there are more.</summary>
    private IEnumerable<string> UnreadableNames => Enumerable.Range(1, MostUnreadable).Select(number => path + (number == 1 ? "" : $".{number}") + UnreadableEnding);

    public override Type ModelType => typeof(T);
    public override int CurrentVersion => currentVersion;

    /// <summary>Another version that can be read, and the class it had.</summary>
    public ModelLocalStreamer<T> AddEntry<TOlder>(int version) where TOlder : ModelBase
    {
        _entries.Add(version, (serializer, data) => serializer.Deserialize<TOlder>(data));
        return this;
    }

    public override ModelBase? Read()
    {
        if (!storage.Exists(path)) return null;
        try
        {
            var text = Base.Storage.Convert.ToString(storage.ReadStream(path), leaveOpen: false);
            var stored = _nonEncryptedSerializer.Deserialize<ModelStoredData>(text);
            var model = stored == null ? null : FromStoredData(stored);
            _isUnreadable = model == null;
            if (model is { Dirty: true }) Rewrite(model);
            return model;
        }
        catch (Exception e)
        {
            _isUnreadable = true;
            CrashReportWrapper.LogVantorException($"[ModelLocalStreamer]::Read::{path}", e);
            return null;
        }
    }

    public override Task Write(ModelBase model, CancellationToken ct = default)
    {
        var number = Interlocked.Increment(ref _lastTaken);
        model.LastSaved = DateTime.UtcNow;
        model.Dirty = false; // what changes from here on isn't in this text
        string plain;
        try { plain = ProfileSerializer.SerializeAsString(model); }
        catch
        {
            model.Dirty = true;
            throw;
        }
        return Task.Run(() => Store(number, plain, model, ct), ct);
    }

    public override ModelStoredData GetStoredModel(ModelBase model) => new() { Version = currentVersion, Data = ProfileSerializer.SerializeAsString(model) };

    public override ModelBase? FromStoredData(ModelStoredData? stored)
    {
        try
        {
            if (!_entries.TryGetValue(stored!.Version, out var read))
            {
                CrashReportWrapper.LogVantorException($"ProfileManager::Version not supported - {stored.Version}");
                return null;
            }
            var model = migrator.Migrate(read(stored.Encrypted ? _encryptedSerializer : _nonEncryptedSerializer, stored.Data!));
            if (model != null && stored.Version != currentVersion) model.Dirty = true;
            return model;
        }
        catch (Exception)
        {
            CrashReportWrapper.LogVantorException(stored switch
            {
                null => "ProfileManager:: Null entry",
                { Data: null or "" } => "ProfileManager:: Null Data",
                { Encrypted: true } when !ProfileEncryption.IsValidString(stored.Data) => "ProfileManager:: Invalid Encrypted Data",
                _ => $"ProfileManager::Failed to deserialize file - {stored.Version} - {stored.Data.Length}"
            });
            return null;
        }
    }

    /// <summary>Also what couldn't be read: it may tell of the player all the same.</summary>
    public override void Delete()
    {
        foreach (var name in UnreadableNames.Prepend(path)) storage.Delete(name, default).Wait();
        _isUnreadable = false;
    }

    /// <summary>From an older form to the present one. If that fails, the next save does it.</summary>
    private void Rewrite(ModelBase model)
    {
        try { Write(model).Wait(); }
        catch (AggregateException e) { CrashReportWrapper.LogVantorException($"[ModelLocalStreamer]::Read::{path}", e); }
    }

    private async Task Store(int number, string plain, ModelBase model, CancellationToken ct)
    {
        try
        {
            var data = useEncryption ? _encryptedSerializer.Protect(plain) : plain;
            var wrapper = ProfileSerializer.SerializeAsString(new ModelStoredData { Version = currentVersion, Data = data, Encrypted = useEncryption });
            await _gate.WaitAsync(ct).ConfigureAwait(false);
            try
            {
                if (number < _lastStored) return; // a newer text was faster
                await KeepUnreadable(ct).ConfigureAwait(false);
                using var bytes = new MemoryStream(Encoding.UTF8.GetBytes(wrapper));
                await storage.WriteTransactional(path, bytes, ct).ConfigureAwait(false);
                _lastStored = number;
            }
            finally { _gate.Release(); }
        }
        catch
        {
            model.Dirty = true;
            throw;
        }
    }

    /// <summary>It may be from a newer version of the game, or open with another key.</summary>
    private async Task KeepUnreadable(CancellationToken ct)
    {
        if (!_isUnreadable) return;
        if (storage.Exists(path))
        {
            var name = UnreadableNames.FirstOrDefault(name => !storage.Exists(name)) ?? UnreadableNames.Last();
            await using var unreadable = storage.ReadStream(path);
            await storage.WriteTransactional(name, unreadable, ct).ConfigureAwait(false);
        }
        _isUnreadable = false;
    }
}
