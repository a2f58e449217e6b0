using MAVRO.Challenges.Data;

namespace MAVRO.Challenges;

public enum EliteChallengeStatus { Ineligible, Eligible, Joined }

/// <summary>A second ladder for who has done well on the first. One joins it, holds the highest tier reached, and is paid when the challenge is over.</summary>
public partial class ChallengeManager
{
    public void JoinEliteChallenges(ChallengeInstanceData challenge)
    {
        if (Model.JoinEliteChallenges(challenge)) OnEliteChallengeJoined.Raise(new(challenge));
    }

    public void TryUnlockEliteReward(ChallengeInstanceData challenge)
    {
        if (challenge.EliteChallenge?.GetReachedTierIndex(challenge.CurrentScore.Value) is >= 0 and var reached) Model.UnlockEliteReward(challenge, reached);
    }

    public EliteChallengeStatus GetEliteChallengeStatus(ChallengeInstanceData challenge) =>
        challenge.HasJoinedEliteChallenge() ? EliteChallengeStatus.Joined : GetEliteChallengeEligibility(challenge);

    public EliteChallengeStatus GetEliteChallengeEligibility(ChallengeInstanceData challenge) =>
        challenge.EliteChallenge is { Unlocked: true } ? EliteChallengeStatus.Eligible : EliteChallengeStatus.Ineligible;

    /// <summary>-1 where there is no second ladder.</summary>
    public int GetRequiredEliteScore(ChallengeInstanceData challenge) => challenge.EliteChallenge?.UnlockingValue ?? -1;
}
