namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>How far the player is in a season.</summary>
public interface ISeasonHuntProgress
{
    /// <summary>All tiers are unlocked.</summary>
    bool IsComplete { get; }
    bool IsExpired { get; }
    bool ReachedTimeGate { get; }
    int CurrentTokens { get; }
    int CurrentTierIndex { get; }
    bool CurrentTierRepeating { get; }
}
