/*
 * Holds a player's challenges by id and is the place where they are changed. Its methods set the
 * fields themselves or hand the change to ChallengeInstanceData, its elite challenge or its
 * requirements, and then call NotifyChanges. Where the callee reports whether anything changed,
 * NotifyIf sends the notice only in that case. The model doesn't check that an instance handed in
 * is one of its own.
 */
using MAVRO.Base.Json;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Profile;

namespace MAVRO.Challenges.Data;

/// <summary>The challenges as they stand for this player.</summary>
public sealed class ChallengeModel : ModelBase
{
    public const string StaticIdentifier = "genericChallenges", FilePath = "generic_challenges.json";

    [SerializedAs("challengeStates")] public Dictionary<string, ChallengeInstanceData> ChallengeInstances = [];

    /// <summary>Those that went last, should their time come back: a clock that is wrong for one start must not cost points, prizes and tickets.</summary>
    public Dictionary<string, ChallengeInstanceData> Before = [];

    /// <summary>Where the list of lines was left. -1: nobody has seen it yet.</summary>
    public float CityTourLastScrollPos = -1;
    public DateTime CityTourLastScrollTime;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void MarkAsSeen(ChallengeInstanceData challenge, bool seen)
    {
        challenge.MarkAsSeen = seen;
        NotifyChanges();
    }

    /// <summary>Only a higher score counts.</summary>
    public void SetScore(ChallengeInstanceData challenge, long score)
    {
        if (score > challenge.CurrentScore.Value) SetScoreOverride(challenge, score);
    }

    /// <summary>
    /// Takes any score, even a lower one, which SetScore would turn away.
    /// </summary>
    public void SetScoreOverride(ChallengeInstanceData challenge, long score)
    {
        if (challenge.EliteChallenge is { } elite)
        {
            // Or-ed in, so a lower score doesn't lock it again: with an UnlockingValue of 400, a
            // score of 500 unlocks it, and a later override to 300 leaves it unlocked.
            elite.Unlocked |= score >= elite.UnlockingValue;
            elite.UpdateEliteChallengeRewards(score);
        }
        challenge.CurrentScore = score;
        NotifyChanges();
    }

    public void UpdateLastSeenScore(ChallengeInstanceData challenge, long score)
    {
        // A lower score is taken too; only an equal one is skipped.
        if (challenge.LastSeenScore.Value == score) return;
        challenge.LastSeenScore = score;
        NotifyChanges();
    }

    public void UpdateLastSeenGroupId(ChallengeInstanceData challenge, int groupId)
    {
        challenge.LastSeenGroupId = groupId;
        NotifyChanges();
    }

    public bool MarkAdTiersAsSeen(ChallengeInstanceData challenge) => NotifyIf(challenge.MarkAdTiersAsSeen());
    /// <summary>
    /// Refused while EndAccessTs is above zero, so a second payment neither moves the end nor sends
    /// a notice.
    /// </summary>
    public bool SetChallengeAccess(ChallengeInstanceData challenge, Currency paid, double end) => NotifyIf(challenge.SetChallengeAccess(paid, end));
    public bool ResetAccessTransaction(ChallengeInstanceData challenge) => NotifyIf(challenge.ResetAccessTransaction());
    public void ResetPendingTransactions(ChallengeInstanceData challenge)
    {
        if (challenge.PendingAccessTransaction == null) return;
        challenge.ResetPendingTransactions();
        NotifyChanges();
    }

    public void SetRewardState(ChallengeInstanceData challenge, RewardTierData tier, RewardState state) => NotifyIf(challenge.SetRewardState(tier, state));

    /// <summary>Once. What was given is remembered with the tier.</summary>
    public void SetClaimedReward(ChallengeInstanceData challenge, RewardTierData tier, List<RewardItemData> granted)
    {
        // The state is the guard: a tier already claimed stops here, so a repeated call neither
        // records the items again nor sends a notice.
        if (!challenge.SetRewardState(tier, RewardState.Claimed)) return;
        // The result can be dropped, as the new state alone calls for the notice.
        challenge.SetClaimedReward(tier, granted);
        NotifyChanges();
    }

    public void UnlockEliteReward(ChallengeInstanceData challenge, int index) => NotifyIf(challenge.UnlockEliteReward(index));
    public void ResetCooldownItem(ChallengeInstanceData challenge, RequirementType kind, string id) => NotifyIf(challenge.Requirements?.ResetCooldownItem(kind, id) ?? false);

    public void PutItemOnCooldown(ChallengeInstanceData challenge, RequirementType kind, string id, DateTime start)
    {
        challenge.Requirements?.SetCooldownItem(kind, id, start);
        NotifyChanges();
    }

    public void RemoveChallenge(string id) => NotifyIf(ChallengeInstances.Remove(id));

    /// <returns>For the first time.</returns>
    public bool JoinEliteChallenges(ChallengeInstanceData challenge)
    {
        if (challenge.EliteChallenge is not { } elite) return false;
        // Read before the flag is set, or the answer would be false each time.
        var isFirst = !elite.Participating;
        elite.Participating = true;
        // Joining can come after points were made, so the score so far is passed on at once
        // instead of waiting for the next SetScoreOverride.
        elite.UpdateEliteChallengeRewards(challenge.CurrentScore.Value);
        NotifyChanges();
        return isFirst;
    }

    /// <summary>
    /// Stops at the highest GroupId among the tiers: with groups 0 to 2, a call at 2 changes
    /// nothing and returns false.
    /// </summary>
    public bool IncreaseGroup(ChallengeInstanceData challenge) => NotifyIf(challenge.IncreaseGroup());

    /// <returns>For the first time.</returns>
    public bool SetAccessed(ChallengeInstanceData? challenge)
    {
        if (challenge is null or { Accessed: true }) return false;
        challenge.Accessed = true;
        return NotifyIf(true);
    }

    public void SetRewardsScore(ChallengeInstanceData challenge, float multiplier, int rounding)
    {
        (challenge.RequirementsMultiplier, challenge.RoundingValue) = (multiplier, rounding);
        NotifyChanges();
    }

    private bool NotifyIf(bool hasChanged)
    {
        if (hasChanged) NotifyChanges();
        return hasChanged;
    }
}
