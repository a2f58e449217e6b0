using MAVRO.App;
using MAVRO.Challenges.Data;

namespace MAVRO.Challenges;

/// <summary>Whether a challenge can be played now.</summary>
public enum AccessState
{
    None,
    FreeAccess,
    PurchaseAccessAvailable,

    /// <summary>The player has too little for it.</summary>
    PurchaseAccessNotAvailable,

    /// <summary>It was paid for.</summary>
    TravelStarted,

    /// <summary>The player doesn't qualify, or a finished stage still has something to claim.</summary>
    Disabled,
    NotAvailable,

    /// <summary>The next stage isn't open yet.</summary>
    Gated
}

/// <summary>Who may play a challenge, and what it costs.</summary>
public sealed class ChallengeAccess
{
    public bool DoesPlayerQualify(ChallengeInstanceData challenge) => challenge.AccessRequirementsMet();

    public AccessState GetAccessState(ChallengeInstanceData challenge)
    {
        if (challenge.ParticipationCost is not { } cost) return GetStageState(challenge);
        if (!DoesPlayerQualify(challenge)) return AccessState.Disabled;
        if (cost.IsFreeAccess) return AccessState.FreeAccess;
        if (AppManagers.Challenges.IsAccessGranted(challenge)) return AccessState.TravelStarted;
        return AppManagers.Profiles.Current.Wallet.CanAfford(cost.Cost!) ? AccessState.PurchaseAccessAvailable : AccessState.PurchaseAccessNotAvailable;
    }

    private static AccessState GetStageState(ChallengeInstanceData challenge)
    {
        if (!challenge.IsStagedChallenge() || challenge.HasCurrentGroupLockedRewards()) return AccessState.FreeAccess;
        if (challenge.HasClaimableRewards(challenge.LastSeenGroupId)) return AccessState.Disabled;
        return challenge.IsCompleteAndClaimed() ? AccessState.FreeAccess : AccessState.Gated;
    }
}
