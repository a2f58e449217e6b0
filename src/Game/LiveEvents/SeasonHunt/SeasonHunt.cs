using MAVRO.App.Core;
using MAVRO.Economy.Schedule;
using MAVRO.UI.Widgets;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>The ladder of the season that is shown. It keeps nothing itself: how far the player is stands in the profile, what there is to win in the game data.</summary>
public sealed class SeasonHunt(SeasonHuntModel state) : ISeasonHuntProgress, IRewardProgress
{
    /// <summary>None if there has never been a season.</summary>
    public SeasonHuntData? Data { get; internal set; }

    /// <summary>An expired season keeps what it was.</summary>
    public TimeSlotStatus TimeSlot { get; internal set; }

    /// <summary>No season is on. This is the last one.</summary>
    public bool IsExpired { get; internal set; }

    /// <summary>The next one to unlock: so many are unlocked.</summary>
    public int CurrentTierIndex { get; internal set; }

    /// <summary>What today adds to the ladder.</summary>
    public SeasonPartData? CurrentPart { get; internal set; }

    /// <summary>All regular ones, then the repeating ones as far as the player has come, and one more.</summary>
    public List<SeasonHuntTier> Tiers { get; } = [];

    /// <summary>The first whose rewards wait.</summary>
    public SeasonHuntTier? NextClaimableTier { get; private set; }

    public string ID => Data?.TimeSlotId ?? "";
    public string TokenId => Data?.SeasonTokenId ?? "";
    public string TokenPreviewId => Data == null ? "" : $"hunt_token_{TokenId}_preview";
    public CrewBonusData? CrewBonus => Data?.CrewBonus;

    /// <summary>The progress in the profile is of this season.</summary>
    public bool HasSavedProgress => state.CurrentTimeSlotId == ID;
    public bool IsStateInitialized => !string.IsNullOrEmpty(state.CurrentTimeSlotId);
    public int CurrentTokens => IsExpired && !HasSavedProgress ? 0 : state.CollectedTokens;
    public long AbsoluteProgress => CurrentTokens;
    public bool IsComplete => Data != null && CurrentTierIndex >= Tiers.Count;

    /// <summary>The last one when all are unlocked.</summary>
    public SeasonHuntTier CurrentTier => Tiers[Math.Min(CurrentTierIndex, Tiers.Count - 1)];
    public bool CurrentTierRepeating => CurrentTier.IsRepeatingTier;
    public int LastUnlockedTierIndex => Data == null ? 0 : Math.Max(0, CurrentTierIndex - 1);
    public SeasonHuntTier LastUnlockedTier => Tiers[LastUnlockedTierIndex];
    public bool LastTierCompleted => state.CollectedTokens >= Tiers[^1].TokensRequired;
    public int CurrentPartIndex => CurrentPart == null ? -1 : Array.IndexOf(Data?.SeasonParts ?? [], CurrentPart);
    public DateTime CurrentPartEndTime => TimeSlot.StartTime.AddDays(CurrentPartIndex + 1);
    public bool IsOnLastPart => Data?.SeasonParts is [.., var last] && CurrentPart == last;

    /// <summary>Today's tokens are all found. It goes on tomorrow.</summary>
    public bool ReachedTimeGate => Data == null || CurrentPart == null
        || !IsOnLastPart && state.CollectedTokens >= CurrentPart.TotalTokens && AppCore.Time.ClientTime < CurrentPartEndTime;

    public int NextRewardTarget => CurrentTier.TokensRequired;
    public int MissingTokens => NextRewardTarget - CurrentTokens;
    public int PreviousRewardTarget => CurrentTierIndex == 0 ? 0 : Tiers[Math.Max(0, IsComplete ? CurrentTierIndex - 2 : CurrentTierIndex - 1)].TokensRequired;
    public int CurrentDisplayProgress => CurrentTokens - PreviousRewardTarget;

    /// <summary>How long the bar is that the run shows. One that was just filled stays for a moment.</summary>
    public int RelativeDisplayTarget
    {
        get
        {
            var (index, wasJustReached) = (CurrentTierIndex, CurrentTokens == PreviousRewardTarget);
            if (IsComplete) return CurrentTokens - PreviousRewardTarget;
            return index switch
            {
                0 => 0,
                1 => Tiers[wasJustReached ? 0 : 1].TokensRequired,
                _ => GetIncrementalTokensRequired(Tiers[wasJustReached ? index - 1 : index])
            };
        }
    }

    public bool HasUnclaimedReward => state.Rewards?.Exists(reward => reward.IsUnlocked) == true;

    /// <summary>How many it takes beyond the tier before.</summary>
    public int GetIncrementalTokensRequired(SeasonHuntTier tier) => tier.TokensRequired - (tier.TierIndex > 0 && Tiers.Count > 0 ? Tiers[tier.TierIndex - 1].TokensRequired : 0);

    public DateTime GetOpeningTime(SeasonHuntRewardData reward) => TimeSlot.StartTime.AddDays(reward.AvailableOnDay);

    public bool HasEnoughTokensFor(SeasonHuntTier tier) => CurrentTokens >= tier.TokensRequired;

    /// <summary>Not for the first one.</summary>
    public SeasonHuntTier? GetTierByIndex(int index) => index >= 1 && index < Tiers.Count ? Tiers[index] : null;

    /// <summary>The profile has still the progress of an older season.</summary>
    public bool ShouldReset() => IsStateInitialized && !IsExpired && !HasSavedProgress;
    public bool IsCurrentPartExpired(DateTime now) => IsExpired || CurrentPartEndTime < now;
    public SeasonPartData? RefreshCurrentPart(DateTime now) => CurrentPart = GetCurrentPart(now);

    public void Refresh()
    {
        NextClaimableTier = !IsExpired && state.Rewards?.Find(reward => reward.IsUnlocked) is { } waiting ? Tiers.ElementAtOrDefault(waiting.TierIndex) : null;
        foreach (var tier in Tiers) tier.Refresh(this);
    }

    public void AddRepeatingTier()
    {
        if (Data?.GetRewardDataForRepeatingTier(Tiers.Count) is { } data) Tiers.Add(new(Tiers.Count, data, isRepeatingTier: true, state.GetRewardForTier(Tiers.Count)));
    }

    /// <summary>The first one that is earned but not taken, or else the last.</summary>
    public SeasonHuntTier GetRepeatingTierToDisplay() => Tiers.Find(tier => tier.IsRepeatingTier && HasEnoughTokensFor(tier) && !tier.IsMainRewardClaimed) ?? Tiers[^1];

    public bool TryGetVisualStateForRepeatingTier(int index, out SeasonHuntTierVisualState visualState)
    {
        visualState = SeasonHuntTierVisualState.Default;
        if (Tiers.ElementAtOrDefault(index) is not { IsRepeatingTier: true } tier) return false;
        visualState = tier.IsClaimable ? SeasonHuntTierVisualState.Claimable : SeasonHuntTierVisualState.ClaimableBlocked;
        return true;
    }

    /// <summary>None when all are unlocked.</summary>
    public SeasonHuntRewardData? GetNextUnlockableRewardData() => CurrentTierIndex < Tiers.Count ? Tiers[CurrentTierIndex].MainRewardData : null;

    private SeasonPartData? GetCurrentPart(DateTime now) =>
        Data?.SeasonParts is { Length: > 0 } parts ? parts[Math.Clamp((int)Math.Floor((now - TimeSlot.StartTime).TotalDays), 0, parts.Length - 1)] : null;
}

/// <summary>How a tier looks.</summary>
public enum SeasonHuntTierVisualState { Default, Claimable, Unlocked, Claimed, Locked, TimeGated, ClaimableBlocked }
