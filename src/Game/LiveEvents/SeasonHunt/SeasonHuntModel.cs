using MAVRO.Base.Clocks;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Base.Numbers;
using MAVRO.Profile;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>The player's progress in the season hunt.</summary>
public sealed class SeasonHuntModel : ModelBase
{
    public const string StaticIdentifier = "seasonHunt", FilePath = "season_hunt.json";
    private const int MostMissing = 10;

    /// <summary>A hundred times what a season asks for. Each further tier has to be built.</summary>
    internal const int MostTokens = 1_000_000;

    [MaximumValue(MostTokens)] public SafeInt CollectedTokens;

    /// <summary>The season that all of this belongs to.</summary>
    public string? CurrentTimeSlotId;

    /// <summary>One for each tier that has been unlocked, in their order.</summary>
    public List<SeasonHuntRewardState>? Rewards = [];
    public bool ShownNewSeasonPopup;
    public int LastUnlockedTierSeen;
    public bool HasClaimedFirstSeasonHuntReward;

    /// <summary>How far the player was in the season before, should it come back: a clock that is wrong for one start must not cost the ladder.</summary>
    public SeasonHuntProgress? Before;

    /// <summary>Since when a reward has been waiting. Unset when none is.</summary>
    public DateTime UnlockedRewardTime;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public int RewardCount => Rewards?.Count ?? 0;

    public void AddTokens(int count)
    {
        CollectedTokens = (int)Math.Clamp((long)CollectedTokens.Value + count, 0, MostTokens);
        NotifyChanges();
    }

    /// <summary>From the beginning. What the player has seen of the last ladder is for the manager to say.</summary>
    public void SetNewActiveSeasonHunt(string id)
    {
        var progress = Before?.TimeSlotId == id ? Before : new();
        Before = new() { TimeSlotId = CurrentTimeSlotId, CollectedTokens = CollectedTokens, Rewards = Rewards, HasClaimedFirstReward = HasClaimedFirstSeasonHuntReward };
        (CollectedTokens, Rewards, HasClaimedFirstSeasonHuntReward) = (progress.CollectedTokens, progress.Rewards, progress.HasClaimedFirstReward);
        (CurrentTimeSlotId, ShownNewSeasonPopup) = (id, progress.TimeSlotId != null);
        NotifyChanges();
    }

    public SeasonHuntRewardState? GetRewardForTier(int tier) => Rewards?.Find(reward => reward.TierIndex == tier);
    public bool HasRewardStateForTier(int tier) => GetRewardForTier(tier) != null;

    public void AddReward(int tier, SeasonRewardStatus status, int count)
    {
        (Rewards ??= []).Add(new() { TierIndex = tier, MainRewardsStatus = [.. Enumerable.Repeat(status, count)] });
        NotifyChanges();
    }

    public void ModifyReward(int tier, SeasonRewardStatus status)
    {
        if (tier >= RewardCount) return;
        foreach (var reward in Rewards!.Where(reward => reward.TierIndex == tier)) reward.SetStatus(status);
        NotifyChanges();
    }

    /// <summary>One of a tier's rewards.</summary>
    public void ModifyReward(int tier, int index, SeasonRewardStatus status)
    {
        if (GetRewardForTier(tier)?.MainRewardsStatus is not { } all || index >= all.Count) return;
        all[index] = status;
        NotifyChanges();
    }

    public void AddOrModifyReward(int tier, SeasonRewardStatus status, int count)
    {
        if (HasRewardStateForTier(tier)) ModifyReward(tier, status);
        else AddReward(tier, status, count);
    }

    /// <summary>The season is on after all: what was lost with its end waits again.</summary>
    public void BringBackLostRewards()
    {
        foreach (var reward in Rewards!.Where(static reward => reward.WasLost))
        {
            reward.WasLost = false;
            reward.SetStatus(SeasonRewardStatus.Unlocked);
        }
        NotifyChanges();
    }

    public void SortRewards() => Rewards?.Sort((one, other) => one.TierIndex.CompareTo(other.TierIndex));

    /// <summary>Afterwards there is one state for each tier up to the last, in order. Of two, what was taken counts; where one is missing, its rewards wait. One far beyond the others was never reached.</summary>
    public void EnsureRewardsConsistency()
    {
        var known = new Dictionary<int, SeasonHuntRewardState>();
        Rewards = Rewards?.FindAll(reward => reward.TierIndex < Rewards.Count + MostMissing) ?? [];
        foreach (var reward in Rewards)
        {
            reward.Repair();
            if (known.TryAdd(reward.TierIndex, reward)) continue;
            var first = known[reward.TierIndex];
            if (reward.IsClaimed && !first.IsClaimed) first.MainRewardsStatus = reward.MainRewardsStatus;
        }
        var last = known.Keys.DefaultIfEmpty(-1).Max();
        Rewards = [.. Enumerable.Range(0, last + 1).Select(tier =>
            known.GetValueOrDefault(tier) ?? new() { TierIndex = tier, MainRewardsStatus = [SeasonRewardStatus.Unlocked] })];
        NotifyChanges();
    }

    /// <summary>-1 without a list, the smallest int where none is like this.</summary>
    public int GetLastRewardIndexWith(SeasonRewardStatus status) =>
        Rewards == null ? -1 : Rewards.FindLastIndex(reward => reward.StatusEqual(status)) is >= 0 and var index ? index : int.MinValue;

    /// <summary>Since when prizes wait. Of several, the oldest counts.</summary>
    public void MarkRewardsAsUnlocked(DateTime time)
    {
        if (!UnlockedRewardTime.IsNever()) return;
        UnlockedRewardTime = time;
        NotifyChanges();
    }

    public void MarkAllRewardsAsClaimed()
    {
        if (UnlockedRewardTime.IsNever()) return;
        UnlockedRewardTime = DateTime.MinValue;
        NotifyChanges();
    }

    public void SetNewSeasonPopupShown()
    {
        ShownNewSeasonPopup = true;
        NotifyChanges();
    }

    public void SetLastUnlockedTierSeen(int tier)
    {
        LastUnlockedTierSeen = tier;
        NotifyChanges();
    }

    public void SetRewardClaimed()
    {
        if (HasClaimedFirstSeasonHuntReward) return;
        HasClaimedFirstSeasonHuntReward = true;
        NotifyChanges();
    }
}

/// <summary>What is kept of a season that isn't on.</summary>
public sealed class SeasonHuntProgress
{
    public string? TimeSlotId;
    [MaximumValue(SeasonHuntModel.MostTokens)] public SafeInt CollectedTokens;
    public List<SeasonHuntRewardState>? Rewards = [];
    public bool HasClaimedFirstReward;
}

/// <summary>Files keep the numbers.</summary>
public enum SeasonRewardStatus { None, Unlocked, Claimed, ClaimedAsFallback }

public sealed class SeasonHuntRewardState
{
    public int TierIndex;

    /// <summary>One for each reward of the tier.</summary>
    public List<SeasonRewardStatus>? MainRewardsStatus = [];

    /// <summary>Counts as claimed, but the season ended before.</summary>
    [IgnoreIfDefault] public bool WasLost;

    public bool IsUnlocked => StatusEqual(SeasonRewardStatus.Unlocked);
    public bool IsClaimed => MainRewardsStatus?.TrueForAll(IsClaimedStatus) ?? true;

    /// <summary>The player has got it.</summary>
    public bool IsTaken => IsClaimed && !WasLost;

    public bool StatusEqual(SeasonRewardStatus status) => MainRewardsStatus?.TrueForAll(one => one == status) ?? true;
    public bool StatusEqual(SeasonRewardStatus[] statuses) => (MainRewardsStatus ?? []).SequenceEqual(statuses);

    public void SetStatus(SeasonRewardStatus status)
    {
        for (var i = 0; i < MainRewardsStatus?.Count; i++) MainRewardsStatus[i] = status;
    }

    /// <summary>The tier may have got more rewards since.</summary>
    public void ValidateRewardsStatus(int count)
    {
        var all = MainRewardsStatus ??= [];
        while (all.Count < count) all.Add(all.FirstOrDefault());
    }

    /// <summary>A state there is means that the tier was unlocked, and its rewards are taken together: half a claim would wait for ever.</summary>
    internal void Repair()
    {
        if (MainRewardsStatus is not { Count: > 0 } all || IsUnlocked || IsClaimed) return;
        var wasClaimed = all.Exists(IsClaimedStatus);
        for (var i = 0; i < all.Count; i++)
            if (!IsClaimedStatus(all[i])) all[i] = wasClaimed ? SeasonRewardStatus.Claimed : SeasonRewardStatus.Unlocked;
    }

    private static bool IsClaimedStatus(SeasonRewardStatus status) => status is SeasonRewardStatus.Claimed or SeasonRewardStatus.ClaimedAsFallback;
}
