namespace MAVRO.Challenges.TopRun;

/// <summary>The weekly tournament.</summary>
public sealed class TopRunData;
