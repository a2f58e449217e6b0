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

    /// <summary>Its list is shared from then on.</summary>
    public void OverrideWith(CharacterHuntModel model) =>
        (CurrentEventStart, CurrentWordIndex, CurrentLetterIndex, HasCompletedPreviousCharacter, PendingCharacterRewards) =
        (model.CurrentEventStart, model.CurrentWordIndex, model.CurrentLetterIndex, model.HasCompletedPreviousCharacter, model.PendingCharacterRewards);
}
