namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>Whoever has the characters and boards of the season scores more.</summary>
public sealed class CrewBonusData
{
    public CrewBonusEntryData[] CharacterCrew = [], BoardCrew = [];
}

public sealed class CrewBonusEntryData
{
    /// <summary>A character with its outfit, or a board with its upgrade.</summary>
    public string CrewId = "";
    public int Bonus;
}
