namespace MAVRO.Challenges.Data;

/// <summary>What counts in the runs of a challenge.</summary>
public enum ChallengeSuccessParameter { Score, Coins, ScoreOnBoard, ScoreRunning, CoinsOnBoard, CoinsRunning }
