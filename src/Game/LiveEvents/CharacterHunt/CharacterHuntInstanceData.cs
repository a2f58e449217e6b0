using MAVRO.App;
using MAVRO.LiveEvents.WordHunt;

namespace MAVRO.LiveEvents.CharacterHunt;

/// <summary>The name of the character that the player hunts.</summary>
public sealed class CharacterHuntInstanceData : BaseWordHuntInstanceData
{
    public override int CurrentLetterIndex => AppManagers.Profiles.Current?.CharacterHunt.CurrentLetterIndex ?? 0;
}
