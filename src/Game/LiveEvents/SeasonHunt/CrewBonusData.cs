using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>Whoever has the characters and boards of the season scores more.</summary>
public sealed class CrewBonusData
{
    public CrewBonusEntryData[] CharacterCrew = [], BoardCrew = [];

    /// <summary>None if it isn't in the crew.</summary>
    public CrewBonusEntryData? BonusEntryForCharacter(string? id)
    {
        if (id == null) return null;
        var wanted = CharacterOutfitIdentifier.FromID(id);
        return Array.Find(CharacterCrew, member => CharacterOutfitIdentifier.FromID(member.CrewId).Equals(wanted));
    }

    /// <inheritdoc cref="BonusEntryForCharacter"/>
    public CrewBonusEntryData? BonusEntryForBoard(string? id)
    {
        if (id == null) return null;
        var wanted = BoardUpgradeIdentifier.FromID(id);
        return Array.Find(BoardCrew, member => BoardUpgradeIdentifier.FromID(member.CrewId).Equals(wanted));
    }
}

public sealed class CrewBonusEntryData
{
    /// <summary>A character with its outfit, or a board with its upgrade.</summary>
    public string CrewId = "";
    public int Bonus;
}
