using MAVRO.Base.Numbers;
using MAVRO.Profile;

namespace MAVRO.LiveEvents.CharacterHunt;

/// <summary>Which character the player hunts, and the letters so far.</summary>
public sealed class CharacterHuntModel : ModelBase
{
    public const string StaticIdentifier = "characterHunt", FilePath = "character_hunt.json";

    /// <summary>The day the event began: a later one begins anew.</summary>
    public DateTime CurrentEventStart;
    public SafeInt CurrentWordIndex;
    public SafeInt CurrentLetterIndex;
    public bool HasCompletedPreviousCharacter;

    /// <summary>Characters won whose reward has not been shown yet, the first one first.</summary>
    public List<int>? PendingCharacterRewards = [];

    /// <summary>How far the player was in the event before, should it come back: one start with a wrong clock must not make it pay again.</summary>
    public CharacterHuntProgress? Before;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>A new one begins at nothing. The one that is on, and the one before, go on.</summary>
    /// <param name="leastGap">Days that are closer belong to the same event.</param>
    public void SetEvent(DateTime day, TimeSpan leastGap)
    {
        if (IsOf(CurrentEventStart)) return;
        var progress = Before is { } before && IsOf(before.EventStart) ? before : new() { EventStart = day };
        Before = new()
        {
            EventStart = CurrentEventStart,
            WordIndex = CurrentWordIndex,
            LetterIndex = CurrentLetterIndex,
            HasCompletedPreviousCharacter = HasCompletedPreviousCharacter,
            PendingRewards = PendingCharacterRewards
        };
        (CurrentEventStart, CurrentWordIndex, CurrentLetterIndex) = (progress.EventStart, progress.WordIndex, progress.LetterIndex);
        (HasCompletedPreviousCharacter, PendingCharacterRewards) = (progress.HasCompletedPreviousCharacter, progress.PendingRewards);
        NotifyChanges();

        bool IsOf(DateTime start) => (day - start).Duration() < leastGap;
    }

    public void IncrementLetterIndex()
    {
        CurrentLetterIndex += 1;
        NotifyChanges();
    }

    /// <summary>The last one stays, with its letters.</summary>
    public void IncrementWordIndex(int cap)
    {
        var next = Math.Min(cap, CurrentWordIndex + 1);
        if (next == CurrentWordIndex) return;
        (CurrentWordIndex, CurrentLetterIndex) = (next, 0);
        NotifyChanges();
    }

    public void SetCompletedPreviousCharacter(bool value)
    {
        HasCompletedPreviousCharacter = value;
        NotifyChanges();
    }

    public void AddPendingCharacterRewards(int value)
    {
        (PendingCharacterRewards ??= []).Add(value);
        NotifyChanges();
    }

    public void ClearPendingcharacterRewards()
    {
        PendingCharacterRewards?.Clear();
        NotifyChanges();
    }

    /// <summary>-1 when nothing waits.</summary>
    public int PeekNextPendingCharacterReward() => PendingCharacterRewards is [var first, ..] ? first : -1;

    /// <inheritdoc cref="PeekNextPendingCharacterReward"/>
    public int DequeueNextPendingCharacterReward()
    {
        if (PendingCharacterRewards is not [var first, ..] waiting) return -1;
        waiting.RemoveAt(0);
        NotifyChanges();
        return first;
    }

    /// <summary>Its lists are shared from then on.</summary>
    public void OverrideWith(CharacterHuntModel model)
    {
        CurrentEventStart = model.CurrentEventStart;
        CurrentWordIndex = model.CurrentWordIndex;
        CurrentLetterIndex = model.CurrentLetterIndex;
        HasCompletedPreviousCharacter = model.HasCompletedPreviousCharacter;
        PendingCharacterRewards = model.PendingCharacterRewards;
        Before = model.Before;
    }
}

/// <summary>What is kept of an event that isn't on.</summary>
public sealed class CharacterHuntProgress
{
    public DateTime EventStart;
    public SafeInt WordIndex;
    public SafeInt LetterIndex;
    public bool HasCompletedPreviousCharacter;
    public List<int>? PendingRewards = [];
}
