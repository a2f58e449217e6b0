/*
 * Turns an activation mode and a chance into yes or no. ShouldActivate may draw a random number,
 * so equal calls can differ; CanActivate draws none and doesn't ask about the season hunt, so its
 * answer depends on its arguments alone.
 */
using MAVRO.App;
using MAVRO.Base.Chance;

namespace MAVRO.Track.Spawning;

/// <summary>Decides whether a spawn set may place something this time.</summary>
public static class SpawnModeHelper
{
    public static bool ShouldActivate(ActivationMode mode, float chance) => mode switch
    {
        ActivationMode.Always => true,
        ActivationMode.SeasonToken => AppManagers.SeasonHunt is { shouldSpawnTokens: true, CurrentSeasonHunt.IsComplete: false } && Draw(chance),
        ActivationMode.Chance => Draw(chance),
        _ => false,
    };

    /// <summary>Whether it ever may.</summary>
    public static bool CanActivate(ActivationMode mode, float chance) => mode switch
    {
        ActivationMode.Always or ActivationMode.SeasonToken => true,
        ActivationMode.Chance => chance > 0,
        _ => false,
    };

    private static bool Draw(float chance) => MavroRandomContainer.Instance.Random.Value <= chance;
}
