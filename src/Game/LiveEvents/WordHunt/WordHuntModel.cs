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

    /// <summary>How things stood on the day before, should the clock go back to it: one that is wrong for one start must neither end the streak nor pay a word twice.</summary>
    public WordHuntProgress? Before;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>A new day begins with the first letter. A day on which the player wasn't there ends the streak; one without a complete word doesn't.</summary>
    public void SetCurrentWord(string word, DateTime now)
    {
        if ((now.Date - LastCheckedDate).Days != 0) ComeBack(now.Date);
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
        AddNewFromRuns($"{LastCheckedDate:s}", 1);
        NotifyChanges();
    }

    public void IncrementStreak()
    {
        CurrentStreak++;
        NotifyChanges();
    }

    /// <summary>To the day before, if that is nearer, or as near and this one is still to come: the clock was wrong in between. Of two days in a row, the longer streak goes on.</summary>
    private void ComeBack(DateTime today)
    {
        var (before, last) = (Before, LastCheckedDate);
        Before = new() { LastCheckedDate = last, Streak = CurrentStreak, LetterIndex = CurrentLetterIndex };
        if (before == null) return;
        var (gap, lastGap) = ((today - before.LastCheckedDate).Duration(), (today - last).Duration());
        if (gap > lastGap || gap == lastGap && last < today) return;
        var isInRow = (last - before.LastCheckedDate).Days is >= -1 and <= 1;
        (LastCheckedDate, CurrentLetterIndex) = (before.LastCheckedDate, before.LetterIndex);
        CurrentStreak = isInRow ? Math.Max(before.Streak, CurrentStreak) : before.Streak;
    }
}

/// <summary>What is kept of days that are not now.</summary>
public sealed class WordHuntProgress
{
    public DateTime LastCheckedDate;
    public int Streak;
    public int LetterIndex;
}
