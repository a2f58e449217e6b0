using MAVRO.Challenges.Data;

namespace MAVRO.Challenges;

/// <summary>A reward of a challenge was reached, or taken.</summary>
/// <param name="Index">Of the tier, in its list.</param>
public sealed record ChallengeAnalyticsEvent(ChallengeInstanceData Instance, RewardTierData Tier, int Index);

public sealed record EliteChallengeJoinedAnalyticsEvent(ChallengeInstanceData Instance);

/// <inheritdoc cref="ChallengeAnalyticsEvent"/>
public sealed record EliteChallengeClaimedAnalyticsEvent(ChallengeInstanceData Instance, EliteRewardTierData? Tier, int Index);
