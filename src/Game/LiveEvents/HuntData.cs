/*
 * Holds the hunts as they are read from JSON. After reading, AfterDeserialize hands the seasons
 * and the themes to Themes.Complete, so SeasonHunts and SeasonThemes must both be filled by then.
 */
using MAVRO.Base.Json;
using MAVRO.LiveEvents.CharacterHunt;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.LiveEvents.WordHunt;

namespace MAVRO.LiveEvents;

/// <summary>Season, word and character hunts.</summary>
public sealed class HuntData : IAfterDeserializeCallback
{
    public WordHuntData? WordHunt;
    public CharacterHuntData? CharacterHunt;

    /// <summary>What all seasons share.</summary>
    public SeasonHuntConfigurationData? SeasonHuntConfiguration;
    public SeasonHuntData[] SeasonHunts = [];
    public Dictionary<string, SeasonHuntData> SeasonThemes = [];

    public void AfterDeserialize() => Themes.Complete(SeasonHunts, SeasonThemes);
}
