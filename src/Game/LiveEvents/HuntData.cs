using MAVRO.LiveEvents.CharacterHunt;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.LiveEvents.WordHunt;

namespace MAVRO.LiveEvents;

/// <summary>Season, word and character hunts.</summary>
public sealed class HuntData
{
    public WordHuntData? WordHunt;
    public CharacterHuntData? CharacterHunt;

    /// <summary>What all seasons share.</summary>
    public SeasonHuntConfigurationData? SeasonHuntConfiguration;
    public SeasonHuntData[] SeasonHunts = [];
}
