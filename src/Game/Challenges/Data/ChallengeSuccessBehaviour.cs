namespace MAVRO.Challenges.Data;

/// <summary>Whether the best run counts or all together.</summary>
public enum ChallengeSuccessBehaviour { SingleRun, Sum }
