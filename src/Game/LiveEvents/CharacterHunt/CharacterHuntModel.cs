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

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void BeginEvent(DateTime day)
    {
        (CurrentEventStart, CurrentWordIndex, CurrentLetterIndex, HasCompletedPreviousCharacter, PendingCharacterRewards) = (day, 0, 0, false, []);
        NotifyChanges();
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

    /// <summary>Its list is shared from then on.</summary>
    public void OverrideWith(CharacterHuntModel model) =>
        (CurrentEventStart, CurrentWordIndex, CurrentLetterIndex, HasCompletedPreviousCharacter, PendingCharacterRewards) =
        (model.CurrentEventStart, model.CurrentWordIndex, model.CurrentLetterIndex, model.HasCompletedPreviousCharacter, model.PendingCharacterRewards);
}
