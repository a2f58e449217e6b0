/*
 * Keeps what is told of a player as pairs of key and value in an array, to which
 * GetOrCreateDataEntry adds a key only when FindDataEntry has not found it.
 */
using System.Globalization;
using MAVRO.Base.Json;

namespace MAVRO.Accounts.Friends;

/// <summary>A player as others know one: by what is told of them, each under a key.</summary>
public class BaseMetaPlayer
{
    public const string ScoreKey = "score";

    [SerializedAs("metadata")] public PlayerMetaData[] Metadata = [];

    public PlayerMetaData? FindDataEntry(string key)
    {
        foreach (var entry in Metadata)
            if (entry.key == key) return entry;
        return null;
    }

    public PlayerMetaData GetOrCreateDataEntry(string key)
    {
        if (FindDataEntry(key) is { } known) return known;
        var made = new PlayerMetaData { key = key };
        // A new array takes the old one's place, so whoever still holds the former one won't see
        // the added entry.
        Metadata = [.. Metadata, made];
        return made;
    }

    public void SetData(string key, string? value) => GetOrCreateDataEntry(key).value = value;

    public void SetDataIfNotExist(string key, string? value)
    {
        if (FindDataEntry(key) == null) SetData(key, value);
    }

    public virtual void SetScore(long score) => SetData(ScoreKey, score.ToString(CultureInfo.InvariantCulture));
    /// <summary>
    /// Gives 0 for a missing entry, a null value or a text that is no long.
    /// </summary>
    public virtual long GetScore() => long.TryParse(FindDataEntry(ScoreKey)?.value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var score) ? score : 0;
}
