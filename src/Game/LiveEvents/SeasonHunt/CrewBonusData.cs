using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>Whoever has the characters and boards of the season scores more.</summary>
public sealed class CrewBonusData
{
    public CrewBonusEntryData[] CharacterCrew = [], BoardCrew = [];

    /// <summary>None if it isn't in the crew.</summary>
    public CrewBonusEntryData? BonusEntryForCharacter(string? id) => id == null ? null : Array.Find(CharacterCrew, member => CharacterOutfitIdentifier.FromID(member.CrewId).Equals(CharacterOutfitIdentifier.FromID(id)));

    /// <inheritdoc cref="BonusEntryForCharacter"/>
    public CrewBonusEntryData? BonusEntryForBoard(string? id) => id == null ? null : Array.Find(BoardCrew, member => BoardUpgradeIdentifier.FromID(member.CrewId).Equals(BoardUpgradeIdentifier.FromID(id)));
}

public sealed class CrewBonusEntryData
{
    /// <summary>A character with its outfit, or a board with its upgrade.</summary>
    public string CrewId = "";
    public int Bonus;
}
