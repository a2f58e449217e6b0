/*
 * Joins what the game data asks and pays for a tier with the player's stored state for it, and
 * keeps a fixed picture of the hunt's progress for screens. A tier holds no progress of its own:
 * the state comes from SeasonHuntModel through RefreshRewardState, the gate and the turn to claim
 * from SeasonHunt through Refresh. Both are copied in, so they stay as they were until those
 * methods run again.
 */
using MAVRO.App;
using MAVRO.Economy.Rewards;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>A rung of the season's ladder, with one reward or more.</summary>
public sealed class SeasonHuntTier(int tierIndex, SeasonHuntRewardData mainRewardData, bool isRepeatingTier, SeasonHuntRewardState? mainRewardState)
{
    public int TierIndex { get; } = tierIndex;
    public SeasonHuntRewardData MainRewardData { get; } = mainRewardData;
    public bool IsRepeatingTier { get; } = isRepeatingTier;

    /// <summary>None while it is locked.</summary>
    public SeasonHuntRewardState? MainRewardState { get; private set; } = mainRewardState;

    /// <summary>Its day is still to come.</summary>
    public bool IsTimeGated { get; private set; }

    /// <summary>The next to take: they are taken in order.</summary>
    public bool IsClaimable { get; private set; }

    public bool HasSpecialVisuals => MainRewardData.HasSpecialVisuals;
    public int TokensRequired => MainRewardData.TokensRequired;
    public bool IsGift => TokensRequired == 0;
    public bool HasBeenUnlocked => MainRewardState != null;
    public bool IsMainRewardClaimed => MainRewardState is { IsClaimed: true };
    /// <summary>
    /// Two rewards that stand at Unlocked and Claimed are neither all unlocked nor all claimed, so
    /// this is false until the state's Repair has evened them out.
    /// </summary>
    public bool IsMainRewardUnlockedOrClaimed => MainRewardState is { IsUnlocked: true } or { IsClaimed: true };

    /// <summary>
    /// Compares by reference, so the hunt has to name this very object, not an equal tier built
    /// anew.
    /// </summary>
    public void Refresh(SeasonHunt hunt) => (IsTimeGated, IsClaimable) = (hunt.ReachedTimeGate && !IsRepeatingTier, hunt.NextClaimableTier == this);
    /// <summary>
    /// Where the model has no state for the tier, the one already held stays, so a refresh never
    /// locks a tier again.
    /// </summary>
    public void RefreshRewardState(SeasonHuntModel model) => MainRewardState = model.GetRewardForTier(TierIndex) ?? MainRewardState;
    /// <summary>
    /// For an unlocked tier this is the state's own list, and writing to it changes the progress
    /// without notifying the model.
    /// </summary>
    public List<SeasonRewardStatus> GetMainRewardStatus() => MainRewardState?.MainRewardsStatus ?? [SeasonRewardStatus.None];

    /// <summary>What the player got, or would have got.</summary>
    public void AddClaimedRewards(List<RewardItemData> into)
    {
        // The shorter list sets the end: with one status and three rewards only the first is
        // added. A locked tier reports a single None, so it too adds its first reward.
        var (states, rewards) = (GetMainRewardStatus(), MainRewardData.TierRewards);
        for (var i = 0; i < Math.Min(states.Count, rewards.Length); i++)
            into.Add(states[i] == SeasonRewardStatus.ClaimedAsFallback ? AppManagers.Rewards.GetFallbackRewardFrom(rewards[i]) : rewards[i].Reward!);
    }
}

/// <summary>The progress at one moment: screens move from it to the present.</summary>
public sealed record SeasonHuntProgressSnapshot(SeasonHunt Hunt) : ISeasonHuntProgress, UI.Widgets.IRewardProgress
{
    /// <summary>
    /// Copied once at construction; written as a computed property it would follow the live hunt,
    /// and there would be no earlier value to move from.
    /// </summary>
    public bool HasUnclaimedReward { get; } = Hunt.HasUnclaimedReward;
    public bool IsComplete { get; } = Hunt.IsComplete;
    public bool IsExpired { get; } = Hunt.IsExpired;
    public bool ReachedTimeGate { get; } = Hunt.ReachedTimeGate;
    public int CurrentTokens { get; } = Hunt.CurrentTokens;
    public int PreviousRewardTarget { get; } = Hunt.PreviousRewardTarget;
    public int NextRewardTarget { get; } = Hunt.NextRewardTarget;
    public int CurrentTierIndex { get; } = Hunt.CurrentTierIndex;
    public bool CurrentTierRepeating { get; } = Hunt.CurrentTierRepeating;
    public long AbsoluteProgress => CurrentTokens;
}
