using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Wallet;
using MAVRO.UI.Widgets;

namespace MAVRO.Challenges.Data;

/// <summary>How far one is in a challenge, now or when a run began.</summary>
public interface IChallengeProgress : IRewardProgress
{
    bool IsComplete { get; }
}

public sealed partial class ChallengeInstanceData : IChallengeProgress
{
    /// <summary>Every tier was reached.</summary>
    public bool IsComplete => RewardTiers.TrueForAll(tier => tier.State != RewardState.Locked);
    public long AbsoluteProgress => CurrentScore.Value;
    public int PreviousRewardTarget => RewardTiers.TakeWhile(tier => tier.RequiredScore < CurrentScore.Value).LastOrDefault()?.RequiredScore ?? 0;
    public int NextRewardTarget => (RewardTiers.Find(tier => tier.RequiredScore > CurrentScore.Value) ?? RewardTiers.LastOrDefault())?.RequiredScore ?? 0;
    public bool HasUnclaimedReward => HasClaimableRewards();

    /// <summary>The challenge's own span of time. Made on demand: see <see cref="BuildTimeSlot"/>.</summary>
    public TimeSlotData? EntryTimeSlot { get; private set; }

    /// <summary>No other challenge has it, nor the same one at another time.</summary>
    public string NameOfRound => $"{ChallengeID} {StartDate:s}";

    public bool IsRunning(DateTime date) => StartDate <= date && date < EndDate;
    public void ForceExpire(DateTime now) => EndDate = now.AddHours(-1);
    public void BuildTimeSlot() => EntryTimeSlot = new() { ID = ChallengeID ?? "", StartTime = StartDate, EndTime = EndDate };

    /// <summary>Until that stage opens. Negative once it is open.</summary>
    public TimeSpan GetGroupRemainingTime(int groupId, DateTime now) =>
        groupId >= 0 && groupId < GroupRewardUnlockOffset?.Length ? StartDate.AddHours(GroupRewardUnlockOffset[groupId]) - now : TimeSpan.Zero;

    public TimeSpan GetNextGroupRemainingTime(DateTime now) => GetGroupRemainingTime(LastSeenGroupId, now);

    /// <summary>How far the end of paid access is, before it or after.</summary>
    public double GetTimeLeftSeconds(long unixMilliseconds) => Math.Abs(EndAccessTs - unixMilliseconds / 1000d);

    /// <summary>A run has counted, or a ticket was paid for.</summary>
    public bool HasBegun() => CurrentScore > 0 || EndAccessTs > 0;

    /// <returns>False if there is access already: it isn't paid twice.</returns>
    public bool SetChallengeAccess(Currency paid, double end)
    {
        if (EndAccessTs > 0) return false;
        (PendingAccessTransaction, EndAccessTs) = (paid, end);
        return true;
    }

    /// <summary>The player has arrived: nothing is given back any more.</summary>
    public void ResetPendingTransactions() => PendingAccessTransaction = null;

    /// <returns>False if nothing was paid that could be taken back.</returns>
    public bool ResetAccessTransaction()
    {
        if (PendingAccessTransaction == null) return false;
        (EndAccessTs, PendingAccessTransaction) = (-1, null);
        return true;
    }

    public bool AccessRequirementsMet() => RequirementsFactory.Validate(Requirements?.Access, defaultValue: true);
    public bool HasProgressRequirements() => Requirements?.Progress != null;
    public bool ProgressRequirementsMet() => RequirementsFactory.Validate(Requirements?.Progress, defaultValue: true);

    // Stages: tiers of a group open together, some hours after the start.
    public int GetHighestGroupId() => RewardTiers.Count == 0 ? 0 : Math.Max(0, RewardTiers.Max(tier => tier.GroupId));
    public bool IsStagedChallenge() => GetHighestGroupId() > 0 && GroupRewardUnlockOffset is { Length: > 0 };
    public bool IsLastStage() => LastSeenGroupId == GetHighestGroupId();

    public bool IncreaseGroup()
    {
        if (LastSeenGroupId >= GetHighestGroupId()) return false;
        LastSeenGroupId++;
        return true;
    }

    public List<RewardTierData> GetRewardTiersByGroup(int groupId) => RewardTiers.FindAll(tier => tier.GroupId == groupId);
    public List<RewardTierData> GetRewardTiers() => GetRewardTiersByGroup(LastSeenGroupId);

    /// <summary>Those of the stage, or all where there are no stages.</summary>
    public List<RewardTierData> GetCurrentRewards() => IsStagedChallenge() ? GetRewardTiers() : RewardTiers;
    public int GetTotalTiers() => GetCurrentRewards().Count;
    public int GetIndexOffsetByGroup(int groupId) => Math.Max(0, RewardTiers.FindIndex(tier => tier.GroupId == groupId));
    public int GetIndexOffset() => GetIndexOffsetByGroup(LastSeenGroupId);
    public int GetGroupHighestRequirement(int groupId) => RewardTiers.FindLast(tier => tier.GroupId == groupId)?.RequiredScore ?? 0;
    public int GetPrevGroupHighestRequirement(int groupId) => GetGroupHighestRequirement(groupId - 1);

    /// <summary>The score of the last tier.</summary>
    public int GetHighestRequirement() => RewardTiers.LastOrDefault()?.RequiredScore ?? 0;

    /// <summary>A run can't carry the player further than this.</summary>
    public long GetCurrentStageScore() => GetRewardTiers().Select(tier => (long)tier.RequiredScore).DefaultIfEmpty().Max();
    public bool IsGroupCompleted(int groupId) => GetRewardTiersByGroup(groupId).TrueForAll(tier => tier.IsClaimed());
    public bool IsCurrentGroupCompleted() => IsGroupCompleted(LastSeenGroupId);
    public bool IsAllRewardsClaimedInGroup(int groupId) => IsGroupCompleted(groupId);
    public bool HasGroupLockedRewards(int groupId) => RewardTiers.Exists(tier => tier.GroupId == groupId && tier.State == RewardState.Locked);
    public bool HasCurrentGroupLockedRewards() => HasGroupLockedRewards(LastSeenGroupId);

    public bool HasClaimableRewards(int groupId) => RewardTiers.Exists(tier => tier.GroupId == groupId && tier.IsUnclaimed());
    public bool HasClaimableRewards() => RewardTiers.Exists(tier => tier.IsUnclaimed());
    public bool HasNonAdsUnclaimedReward() => RewardTiers.Exists(tier => tier.IsNonAdsUnclaimed());
    public bool HasUnclaimedExclusiveReward() => GetCurrentRewards().Exists(tier => tier.IsUnclaimedExclusive());
    public bool HasUnclaimedEliteReward() => HasJoinedEliteChallenge() && EliteChallenge!.GetUnlockedTier() != null;
    public bool HasJoinedEliteChallenge() => EliteChallenge is { Participating: true };
    public int NumUnclaimedReward() => RewardTiers.Count(tier => tier.IsUnclaimed());
    public int NumClaimedReward() => RewardTiers.Count(tier => tier.IsClaimed());
    public bool IsCompleteAndClaimed() => RewardTiers.TrueForAll(tier => tier.IsClaimed());
    public RewardTierData? GetNextLockedRewardTier() => RewardTiers.Find(tier => tier.State == RewardState.Locked);
    public List<RewardTierData> GetLockedRewardTiers() => GetCurrentRewards().FindAll(tier => tier.State == RewardState.Locked);
    public List<int> GetUnclaimedTierIndex() => IndexesOf(RewardTiers, tier => tier.IsUnclaimed());

    /// <summary>Counted in <see cref="GetCurrentRewards"/>.</summary>
    public List<int> GetUnclaimedExclusiveTierIndex() => IndexesOf(GetCurrentRewards(), tier => tier.IsUnclaimedExclusive());

    /// <summary>Counted in <see cref="GetCurrentRewards"/>. The last one where none is locked.</summary>
    public int GetLockedTierIndex()
    {
        var tiers = GetCurrentRewards();
        var index = tiers.FindIndex(tier => tier.State == RewardState.Locked);
        return index >= 0 ? index : tiers.Count - 1;
    }

    public bool CanRewardTierBeClaimed(int index) => RewardTiers.ElementAtOrDefault(index) is { } tier && tier.IsUnclaimed();

    /// <returns>It was in another one.</returns>
    public bool SetRewardState(RewardTierData tier, RewardState state)
    {
        if (tier.State == state) return false;
        tier.State = state;
        return true;
    }

    public bool SetClaimedReward(RewardTierData tier, List<RewardItemData> granted) => RewardTierData.SetClaimedRewards(granted);

    public bool MarkAdTiersAsSeen()
    {
        var offered = RewardTiers.FindAll(tier => tier.MustWatchAdToClaim && tier.State == RewardState.Unclaimed);
        offered.ForEach(tier => tier.State = RewardState.Unclaimed_AdSeen);
        return offered.Count > 0;
    }

    public bool UnlockEliteReward(int index) => EliteChallenge?.UnlockEliteReward(index) ?? false;

    public void SetLastSeenScoreFromRewards()
    {
        foreach (var tier in RewardTiers)
            if (tier.IsClaimed() && tier.RequiredScore > LastSeenScore.Value) LastSeenScore = tier.RequiredScore;
    }

    public bool SetScore(long score)
    {
        if (score <= CurrentScore.Value) return false;
        CurrentScore = score;
        return true;
    }

    private static List<int> IndexesOf(List<RewardTierData> tiers, Predicate<RewardTierData> match) => [.. Enumerable.Range(0, tiers.Count).Where(i => match(tiers[i]))];
}
