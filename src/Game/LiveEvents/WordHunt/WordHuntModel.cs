using MAVRO.Profile;

namespace MAVRO.LiveEvents.WordHunt;

/// <summary>The letters of today's word that the player has.</summary>
public sealed class WordHuntModel : ModelBase
{
    public const string StaticIdentifier = "wordHunt", FilePath = "word_hunt.json";

    /// <summary>The last day on which a word was set.</summary>
    public DateTime LastCheckedDate;

    /// <summary>Days in a row with a complete word.</summary>
    public int CurrentStreak;
    public int CurrentLetterIndex;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;
}
