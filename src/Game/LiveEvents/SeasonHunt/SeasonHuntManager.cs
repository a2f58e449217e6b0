namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>Runs the season hunt.</summary>
public class SeasonHuntManager
{
    public void Initialize() { }

    /// <summary>None between two seasons.</summary>
    public string? GetSeasonIdIfExists() => null;
}
