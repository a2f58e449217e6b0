using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Profile.Migration;

namespace MAVRO.Profile.Storage;

/// <summary>Knows the file of one part of the profile: every form it ever had, and the present one.</summary>
public abstract class ModelLocalStreamer
{
    /// <summary>What couldn't be read is copied to a name with this ending before it is written over. The next ones get a number in front of it.</summary>
    public const string UnreadableEnding = ".unreadable";

    public abstract Type ModelType { get; }
    public abstract string File { get; }

    /// <summary>The version that is written.</summary>
    public abstract int CurrentVersion { get; }

    /// <summary>There is a file, and it is damaged, or nothing can be made of it.</summary>
    public abstract bool IsUnreadable { get; }

    /// <summary>There is a file, and it can't even be opened: it belongs to somebody else, or a program holds it. Nothing will be written over it, for it may be whole.</summary>
    public abstract bool IsClosed { get; }

    /// <summary>None if there is no file, or none that can be read. That is reported, and the file is kept.</summary>
    public abstract ModelBase? Read();

    /// <summary>What the file held when this text was kept of it.</summary>
    public abstract ModelBase? FromText(string text);

    /// <summary>The text of a model as it stands now, on the thread that changes it. What changes later isn't in it.</summary>
    public abstract string Take(ModelBase model);

    /// <summary>What the file is to hold of such a text. For any thread.</summary>
    public abstract string Wrap(string text);

    /// <summary>Before the file is written over: it may be from a newer version of the game, or open with another key.</summary>
    public abstract Task KeepUnreadable(CancellationToken ct);

    /// <summary>For the copy in the backend: plain, and it counts as no save.</summary>
    public abstract ModelStoredData GetStoredModel(ModelBase model);

    public abstract ModelBase? FromStoredData(ModelStoredData? stored);
    public abstract void Delete();
}

/// <inheritdoc/>
/// <param name="encryption">None: only plain files are read.</param>
/// <param name="useEncryption">False: files are written plain. Both kinds are read.</param>
public sealed class ModelLocalStreamer<T>(
    int currentVersion, string path, ProfileFiles files, ProfileEncryption? encryption, bool useEncryption, ModelMigrators migrator) : ModelLocalStreamer where T : ModelBase
{
    private const int MostUnreadable = 5;

    private static readonly ProfileSerializer _nonEncryptedSerializer = new();
    private readonly ProfileSerializer _encryptedSerializer = new(encryption);

    private readonly Dictionary<int, Func<ProfileSerializer, string, ModelBase?>> _entries = new()
    {
        [currentVersion] = (serializer, data) => serializer.Deserialize<T>(data)
    };

    private volatile bool _isUnreadable, _isClosed;

    public override Type ModelType => typeof(T);
    public override string File => path;
    public override int CurrentVersion => currentVersion;
    public override bool IsUnreadable => _isUnreadable;
    public override bool IsClosed => _isClosed;

    /// <summary>The first is the oldest, and the last is written over when there are more.</summary>
    private IEnumerable<string> UnreadableNames =>
        Enumerable.Range(1, MostUnreadable).Select(number => path + (number == 1 ? "" : $".{number}") + UnreadableEnding);

    /// <summary>Another version that can be read, and the class it had.</summary>
    public ModelLocalStreamer<T> AddEntry<TOlder>(int version) where TOlder : ModelBase
    {
        _entries.Add(version, (serializer, data) => serializer.Deserialize<TOlder>(data));
        return this;
    }

    public override ModelBase? Read()
    {
        if (!files.Exists(path)) return null;
        try
        {
            var text = files.Read(path);
            var model = FromText(text);
            _isUnreadable = model == null || files.Sums.Contradict(path, text, model.LastSaved);
            if (!_isUnreadable) files.Sums.Note(path, text, model!.LastSaved);
            else if (model != null) CrashReportWrapper.LogVantorException($"[ModelLocalStreamer]::{path} isn't what was saved");
            return model;
        }
        catch (Exception e)
        {
            (_isUnreadable, _isClosed) = (true, ProfileFiles.IsClosed(e));
            CrashReportWrapper.LogVantorException($"[ModelLocalStreamer]::Read::{path}", e);
            return null;
        }
    }

    public override ModelBase? FromText(string text) =>
        _nonEncryptedSerializer.Deserialize<ModelStoredData>(text) is { } stored ? FromStoredData(stored) : null;

    public override string Take(ModelBase model)
    {
        (model.StoredAs, model.LastSaved, model.Dirty) = (model.Identifier, DateTime.UtcNow, false);
        try { return ProfileSerializer.SerializeAsString(model); }
        catch
        {
            model.Dirty = true;
            throw;
        }
    }

    public override string Wrap(string text) => ProfileSerializer.SerializeAsString(new ModelStoredData
    {
        Version = currentVersion,
        Data = useEncryption ? _encryptedSerializer.Protect(text) : text,
        Encrypted = useEncryption
    });

    public override async Task KeepUnreadable(CancellationToken ct)
    {
        if (!_isUnreadable) return;
        if (_isClosed) throw new UnauthorizedAccessException($"{path} could not be opened, and is not replaced.");
        if (files.Exists(path))
        {
            var name = UnreadableNames.FirstOrDefault(free => !files.Exists(free)) ?? UnreadableNames.Last();
            await files.KeepAside(path, name, ct).ConfigureAwait(false);
        }
        _isUnreadable = false;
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
            var known = read(stored.Encrypted ? _encryptedSerializer : _nonEncryptedSerializer, stored.Data!);
            if (known != null) CommonSense.PutRight(known);
            var model = migrator.Migrate(known);
            if (known is { StoredAs: { } name } && name != model!.Identifier)
            {
                CrashReportWrapper.LogVantorException($"[ModelLocalStreamer]::{path} holds {name}");
                return null;
            }
            if (model == null) return null;
            model.LastSaved = known!.LastSaved;
            if (stored.Version != currentVersion) model.Dirty = true;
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
        foreach (var name in UnreadableNames.Prepend(path)) files.Delete(name);
        _isUnreadable = _isClosed = false;
    }
}
