namespace MAVRO.Challenges.Data;

/// <summary>The challenges there are.</summary>
public sealed class ChallengeDataCollection;
