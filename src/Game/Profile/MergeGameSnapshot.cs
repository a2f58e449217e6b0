namespace MAVRO.Profile;

/// <summary>How the game stood when two profiles were merged.</summary>
/// <param name="WordLength">Of the word of the day.</param>
public sealed record MergeGameSnapshot(DateTime DateTime, string? CurrentSeasonHuntId, int WordLength = 0);
