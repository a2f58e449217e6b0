using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using MAVRO.Base.Logging;

namespace MAVRO.Backend.Ostrel;

/// <summary>Turns the name of a set of game data into the hash that it stands for now, once in a session.</summary>
public sealed partial class ReferenceGamedataResolver(Log? logger, IDownloader downloader, string hostname)
{
    private readonly Log _logger = logger ?? Log.Null;
    private readonly ConcurrentDictionary<string, string> _known = new();

    /// <summary>What is a hash already stays as it is.</summary>
    public async Task<GamedataIdentifier> Resolve(GamedataIdentifier set, CancellationToken cancellation)
    {
        if (Hash().IsMatch(set.Key)) return set;
        if (_known.TryGetValue(set.Key, out var known)) return set with { Key = known };

        var answer = await downloader.Download(URL.ForGamedataReference(hostname, set.Game, set.Key), cancellation).ConfigureAwait(false);
        var text = Base.Storage.Convert.ToString(answer, leaveOpen: false);
        var hash = Hash().Match(text);
        if (!hash.Success)
        {
            var message = $"Failed resolving gamedata reference: {set.Key}, invalid hash: {text[..Math.Min(text.Length, 200)]}";
            _logger.Error(message);
            throw new ValidationException(message);
        }
        return set with { Key = _known[set.Key] = hash.Value };
    }

    [GeneratedRegex(@"\b[0-9a-f]{40}\b")]
    private static partial Regex Hash();
}
