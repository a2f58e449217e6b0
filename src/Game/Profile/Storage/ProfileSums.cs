using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using MAVRO.Base.Json;

namespace MAVRO.Profile.Storage;

/// <summary>
/// Notices bits that have turned in a file since it was written. It knows one save of each file, and has no say about any other:
/// what an older game saved, what somebody put back by hand, and what a kill left half way counts as it is.
/// </summary>
public sealed class ProfileSums
{
    private ConcurrentDictionary<string, FileSum> _files = [];

    /// <param name="saved">When the part was saved, as the file itself tells.</param>
    public void Note(string file, string text, DateTime saved) => _files[file] = new() { Saved = MomentOf(saved), Sum = SumOf(file, text) };

    /// <summary>It isn't what that save has written.</summary>
    public bool Contradict(string file, string text, DateTime saved) =>
        _files.TryGetValue(file, out var known) && known.Saved == MomentOf(saved) && !Fit(file, text);

    /// <summary>Nothing has happened to the file since it was last read or written.</summary>
    public bool Fit(string file, string text) => _files.TryGetValue(file, out var known) && known.Sum == SumOf(file, text);

    public void Forget(string file) => _files.TryRemove(file, out _);

    public string Write() => JsonApi.Serialize(new Dictionary<string, FileSum>(_files))!;

    /// <summary>None of them: the sums themselves are damaged, or there are none yet.</summary>
    public void Read(string? text) => _files = new((text == null ? null : JsonApi.Deserialize<Dictionary<string, FileSum>>(text)) ?? []);

    /// <summary>The same in every time zone.</summary>
    private static long MomentOf(DateTime saved) => saved == default ? 0 : saved.ToUniversalTime().Ticks;

    private static string SumOf(string file, string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{file}\n{text}")));

    private sealed class FileSum
    {
        [SerializedAs("saved")] public long Saved;
        [SerializedAs("sum")] public string Sum = "";
    }
}
