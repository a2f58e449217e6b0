/*
 * Counts letters from the current profile's word hunt, or 0 without a profile.
 */
using MAVRO.App;

namespace MAVRO.LiveEvents.WordHunt;

/// <summary>The word of the day.</summary>
public sealed class WordHuntInstanceData : BaseWordHuntInstanceData
{
    public override int CurrentLetterIndex => AppManagers.Profiles.Current?.WordHunt.CurrentLetterIndex ?? 0;
}
