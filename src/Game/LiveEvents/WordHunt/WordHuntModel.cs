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

    /// <summary>A new day begins with the first letter. A day on which the player wasn't there ends the streak; one without a complete word doesn't.</summary>
    public void SetCurrentWord(string word, DateTime now)
    {
        var days = (now.Date - LastCheckedDate).Days;
        if (LastCheckedDate > now.Date) LastCheckedDate = now.Date; // the clock was set back
        if (days > 1) CurrentStreak = 0;
        CurrentLetterIndex = Math.Min(CurrentLetterIndex, word.Length);
        if (days >= 1) (CurrentLetterIndex, LastCheckedDate) = (0, now.Date);
        NotifyChanges();
    }

    public void IncrementLetterIndex()
    {
        CurrentLetterIndex++;
        NotifyChanges();
    }

    public void IncrementStreak()
    {
        CurrentStreak++;
        NotifyChanges();
    }
}
