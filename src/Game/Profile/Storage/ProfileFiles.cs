using System.Security.Cryptography;
using System.Text;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;

namespace MAVRO.Profile.Storage;

/// <summary>
/// The files of the profile folder. What is written together is there together after a kill, or not at all:
/// it goes into a journal first, which the next start brings to its end.
/// </summary>
/// <param name="key">Tells the own journal from a damaged one, or that of another player.</param>
public sealed class ProfileFiles(IStorage storage, byte[]? key)
{
    public const string JournalFile = "profile_journal", SumsFile = "profile_sums", GoodSetFile = "profile_last_good";

    /// <summary>How the systems tell that another program has a file to itself.</summary>
    private const int HeldOnWindows = unchecked((int)0x80070020), HeldOnLinux = 11, HeldOnMac = 35;

    /// <summary>Stands for content that the disk doesn't give.</summary>
    private const string Unknown = "?";

    /// <summary>What stands in the journal, and perhaps not in all of its own files yet.</summary>
    private volatile Dictionary<string, string> _unfinished = [];

    public ProfileSums Sums { get; } = new();

    public bool Exists(string file) => _unfinished.ContainsKey(file) || storage.Exists(file);

    public string Read(string file) =>
        _unfinished.TryGetValue(file, out var text) ? text : Base.Storage.Convert.ToString(storage.ReadStream(file), leaveOpen: false);

    /// <summary>Ends what the program before was writing. To call before anything is read.</summary>
    public async Task Finish(CancellationToken ct)
    {
        Sums.Read(ReadSealed(SumsFile));
        if (!storage.Exists(JournalFile)) return;
        try
        {
            if (ReadJournal() is not { } texts) return; // it lies there until the next one takes its place
            foreach (var file in texts.Keys) Sums.Forget(file);
            _unfinished = texts;
            await WriteUnfinished(ct).ConfigureAwait(false);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            CrashReportWrapper.LogVantorException("[ProfileFiles]::Finish", e); // the disk takes nothing: until it does, the journal is read in place of the files
        }
    }

    /// <summary>One call at a time. If it fails, what couldn't be written goes along with the next one. The sums go along with every one.</summary>
    public async Task Write(IReadOnlyDictionary<string, string> texts, CancellationToken ct)
    {
        var all = new Dictionary<string, string>(_unfinished);
        foreach (var (file, text) in texts) all[file] = text;
        if (all.Count > 1) await WriteJournal(all, ct).ConfigureAwait(false);
        _unfinished = all;
        await WriteUnfinished(ct).ConfigureAwait(false);
    }

    /// <summary>All of them once more, in one file. Not where bits have turned meanwhile: then the set from before is worth more.</summary>
    public async Task KeepGoodSet(IEnumerable<string> files, CancellationToken ct)
    {
        var texts = files.Where(Exists).ToDictionary(file => file, Read);
        if (!texts.All(entry => Sums.Fit(entry.Key, entry.Value))) return;
        var content = JsonApi.Serialize(new GoodSet { Kept = DateTime.UtcNow, Texts = texts })!;
        await StoreSealed(GoodSetFile, content, ct).ConfigureAwait(false);
    }

    /// <summary>None where no start has ever gone well, or where that file is damaged, too.</summary>
    public GoodSet? ReadGoodSet() => ReadSealed(GoodSetFile) is { } content ? JsonApi.Deserialize<GoodSet>(content) : null;

    /// <summary>A copy under another name. What the disk doesn't give goes there itself.</summary>
    public async Task KeepAside(string file, string name, CancellationToken ct)
    {
        byte[] content;
        try { content = Base.Storage.Convert.ToBytes(storage.ReadStream(file), leaveOpen: false); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            await storage.Rename(file, name, ct).ConfigureAwait(false);
            return;
        }
        await Store(name, content, ct).ConfigureAwait(false);
    }

    public void Delete(string file)
    {
        if (_unfinished.Count > 0 || storage.Exists(JournalFile)) // or it would come back
        {
            storage.Delete(JournalFile, default).Wait();
            _unfinished = [];
        }
        storage.Delete(file, default).Wait();
        Sums.Forget(file);
    }

    /// <summary>Whether a file couldn't even be opened. Others, on a worn disk, open and give nothing.</summary>
    public static bool IsClosed(Exception e) => e is UnauthorizedAccessException or IOException { HResult: HeldOnWindows or HeldOnLinux or HeldOnMac };

    private static string Hash(ReadOnlySpan<byte> content) => System.Convert.ToHexStringLower(SHA256.HashData(content));

    private async Task WriteUnfinished(CancellationToken ct)
    {
        var texts = _unfinished;
        await Task.WhenAll(texts.Select(entry => Store(entry.Key, entry.Value, ct)).Append(StoreSealed(SumsFile, Sums.Write(), ct))).ConfigureAwait(false);
        if (texts.Count > 1) await storage.Delete(JournalFile, ct).ConfigureAwait(false);
        _unfinished = [];
    }

    private Task Store(string file, string text, CancellationToken ct) => Store(file, Encoding.UTF8.GetBytes(text), ct);

    private async Task Store(string file, byte[] content, CancellationToken ct)
    {
        using var bytes = new MemoryStream(content);
        await storage.WriteTransactional(file, bytes, ct).ConfigureAwait(false);
    }

    private Task WriteJournal(Dictionary<string, string> texts, CancellationToken ct)
    {
        var entries = texts.Select(entry => new JournalEntry { File = entry.Key, Before = HashOf(entry.Key), Text = entry.Value }).ToList();
        return StoreSealed(JournalFile, JsonApi.Serialize(entries)!, ct);
    }

    /// <summary>None for a damaged journal, that of another player, and one that is older than the files.</summary>
    private Dictionary<string, string>? ReadJournal()
    {
        if (ReadSealed(JournalFile) is not { } content || JsonApi.Deserialize<List<JournalEntry>>(content) is not { } entries) return null;
        return entries.TrueForAll(IsCurrent) ? entries.ToDictionary(entry => entry.File, entry => entry.Text) : null;

        bool IsCurrent(JournalEntry entry)
        {
            var now = HashOf(entry.File);
            return now == entry.Before || now == Hash(Encoding.UTF8.GetBytes(entry.Text)) || now == Unknown || entry.Before == Unknown;
        }
    }

    private Task StoreSealed(string file, string content, CancellationToken ct) => Store(file, $"{Seal(content)}\n{content}", ct);

    /// <summary>None where it isn't what the game wrote there, to the last bit.</summary>
    private string? ReadSealed(string file)
    {
        try
        {
            if (!storage.Exists(file)) return null;
            var text = Base.Storage.Convert.ToString(storage.ReadStream(file), leaveOpen: false);
            return text.Split('\n', 2) is [var seal, var content] && seal == Seal(content) ? content : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }

    private string Seal(string content) => System.Convert.ToHexStringLower(HMACSHA256.HashData(key ?? [], Encoding.UTF8.GetBytes(content)));

    private string HashOf(string file)
    {
        try { return storage.Exists(file) ? Hash(Base.Storage.Convert.ToBytes(storage.ReadStream(file), leaveOpen: false)) : ""; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return Unknown; } // it is replaced all the same
    }

    /// <summary>All files as they were when a start had gone well.</summary>
    public sealed class GoodSet
    {
        [SerializedAs("kept")] public DateTime Kept;
        [SerializedAs("files")] public Dictionary<string, string> Texts = [];
    }

    private sealed class JournalEntry
    {
        [SerializedAs("file")] public string File = "";

        /// <summary>Tells the content that is replaced. Empty where there is no file yet.</summary>
        [SerializedAs("before")] public string Before = "";
        [SerializedAs("text")] public string Text = "";
    }
}
