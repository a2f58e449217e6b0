namespace MAVRO.Profile;

/// <summary>How the game stood when two profiles were merged.</summary>
public sealed record MergeGameSnapshot(DateTime DateTime, string? CurrentSeasonHuntId);
