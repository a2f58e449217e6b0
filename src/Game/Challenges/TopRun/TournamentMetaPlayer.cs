/*
 * Holds one entrant's scores and brackets and, as key and value strings, the multiplier, character
 * and board of a run. ConvertToMetadataArray writes those strings and the getters read them back,
 * so both must keep the same keys. TopRunManager puts the player's own score into scores.current,
 * which GetScore returns.
 */
using System.Globalization;
using MAVRO.Accounts.Friends;
using MAVRO.Base.Json;

namespace MAVRO.Challenges.TopRun;

/// <summary>Somebody in the tournament.</summary>
public sealed class TournamentMetaPlayer : MetaPlayer, IAfterDeserializeCallback
{
    public TournamentScoreSet scores = new();

    /// <summary>How they stand now, and how they did last week.</summary>
    public string? CurrentBracket { get; set; }

    /// <inheritdoc cref="CurrentBracket"/>
    public string? PastBracket { get; set; }

    /// <summary>
    /// A null score set or metadata list becomes an empty one and null entries are dropped, so that
    /// TopRunManager can read scores.current without a check.
    /// </summary>
    void IAfterDeserializeCallback.AfterDeserialize() => (scores, Metadata) = (scores ?? new(), [.. (Metadata ?? []).Where(entry => entry != null)]);

    public override long GetScore() => scores.current;
    /// <summary>
    /// The text "12" gives 12; a missing or unreadable entry gives 0.
    /// </summary>
    public int GetMultiplier() => int.TryParse(FindDataEntry(MultiplierKey)?.value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var multiplier) ? multiplier : 0;
    public string? GetCharacterId() => FindDataEntry(CharacterKey)?.value;
    public string? GetBoardId() => FindDataEntry(BoardKey)?.value;

    public void SetScoreMetadata(TopRunScoreMetadata metadata)
    {
        foreach (var entry in ConvertToMetadataArray(metadata)) SetData(entry.key!, entry.value);
    }

    public void SetIfNotExist(TopRunScoreMetadata metadata)
    {
        foreach (var entry in ConvertToMetadataArray(metadata)) SetDataIfNotExist(entry.key!, entry.value);
    }

    public static PlayerMetaData[] ConvertToMetadataArray(TopRunScoreMetadata metadata) =>
    [
        new() { key = MultiplierKey, value = metadata.Multiplier.ToString(CultureInfo.InvariantCulture) },
        new() { key = CharacterKey, value = metadata.Character },
        new() { key = BoardKey, value = metadata.Board },
    ];
}

public sealed class TournamentScoreSet
{
    /// <summary>Of this week and of the last.</summary>
    public long current, past;
}

/// <summary>With what a score was made.</summary>
public sealed record TopRunScoreMetadata(int Multiplier, string? Character, string? Board);
