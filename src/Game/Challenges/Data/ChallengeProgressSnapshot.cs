namespace MAVRO.Challenges.Data;

/// <summary>How far a challenge was when the run began, to show afterwards what the run has added.</summary>
public sealed class ChallengeProgressSnapshot(ChallengeInstanceData challenge) : IChallengeProgress
{
    public bool HasUnclaimedReward { get; } = challenge.HasUnclaimedReward;
    public bool IsComplete { get; } = challenge.IsComplete;
    public long CurrentScore { get; } = challenge.CurrentScore.Value;
    public int PreviousRewardTarget { get; } = challenge.PreviousRewardTarget;
    public int NextRewardTarget { get; } = challenge.NextRewardTarget;
    public long AbsoluteProgress => CurrentScore;
}
