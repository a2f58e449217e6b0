namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>Runs the season hunt.</summary>
public class SeasonHuntManager
{
    /// <summary>There is something to win with them.</summary>
    public bool shouldSpawnTokens { get; protected set; }

    /// <summary>None before the first season.</summary>
    public ISeasonHuntProgress? CurrentSeasonHunt { get; protected set; }

    public void Initialize() { }

    /// <summary>None between two seasons.</summary>
    public string? GetSeasonIdIfExists() => null;

    /// <summary>Remembers how far the player is, to show after the run what it has added.</summary>
    public void TakeProgressSnapshot() { }
}
