using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.Notices.Badges;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>Sells what is missing for the next reward.</summary>
public interface ISeasonHuntManager
{
    void SkipCurrentTier(Action<PurchaseEventData>? callback);
}

// Tokens, and what they lead to.
public partial class SeasonHuntManager
{
    private readonly List<RewardItemData> _deliveredRewards = [];

    /// <summary>What is given now comes by itself: whoever the player has chosen goes on running.</summary>
    public bool IsDelivering { get; private set; }

    public void SeasonTokenPickedUp(int amount)
    {
        if (CurrentSeasonHunt is not { IsExpired: false } hunt) return;
        Model.AddNewFromRuns(hunt.ID, amount);
        AddSeasonTokens(amount, isPurchase: false);
    }

    /// <summary>Tokens go on counting beyond the tier that they reach, so several may open at once.</summary>
    public void AddSeasonTokens(int count, bool isPurchase)
    {
        Model.AddTokens(count);
        TryToUnlockRewards(isPurchase);
        AddRepeatingTiersIfNeeded(isPurchase, unlock: true);
    }

    public SeasonHuntRewardData? GetNextUnlockableRewardData() => CurrentSeasonHunt is { IsExpired: false } hunt ? hunt.GetNextUnlockableRewardData() : null;

    /// <summary>Its day is still to come.</summary>
    public bool IsRewardTimeGated(SeasonHuntRewardData? reward) => reward == null || CurrentSeasonHunt == null || Now < CurrentSeasonHunt.GetOpeningTime(reward);

    /// <param name="tier">None for the current one.</param>
    public bool IsNextRewardTimeGated(SeasonHuntTier? tier)
    {
        if (CurrentSeasonHunt is not { } hunt) return false;
        var next = (tier?.TierIndex ?? hunt.CurrentTierIndex) + 1;
        return hunt.Tiers.ElementAtOrDefault(next) is { IsTimeGated: true };
    }

    /// <param name="isFallback">Tells for each whether the player has the real one already.</param>
    public RewardItemData[] GetActualSeasonHuntRewards(SeasonHuntRewardData data, out bool[] isFallback)
    {
        var (rewards, fallbacks) = (new RewardItemData[data.TierRewards.Length], new bool[data.TierRewards.Length]);
        for (var i = 0; i < rewards.Length; i++)
        {
            rewards[i] = AppManagers.Rewards.GetAvailableReward(data.TierRewards[i], out var wasAvailable);
            fallbacks[i] = !wasAvailable;
        }
        isFallback = fallbacks;
        return rewards;
    }

    /// <summary>Of a tier that was claimed, what the player got.</summary>
    public RewardItemData[] GetDisplayedTierRewards(int index)
    {
        var rewards = new List<RewardItemData>();
        GetDisplayedTierRewards(index, rewards);
        return [.. rewards];
    }

    /// <summary>The same for a list that scrolls: it brings its own room.</summary>
    public void GetDisplayedTierRewards(int index, List<RewardItemData> into)
    {
        into.Clear();
        if (CurrentSeasonHunt?.Tiers.ElementAtOrDefault(index) is not { } tier) return;
        if (tier.IsMainRewardClaimed) tier.AddClaimedRewards(into);
        else foreach (var reward in tier.MainRewardData.TierRewards) into.Add(AppManagers.Rewards.GetAvailableReward(reward));
    }

    /// <returns>None if there is nothing to claim. A reward that was passed over is none, too.</returns>
    public RewardItemData?[]? ClaimTierRewards(SeasonHuntTier tier, bool skipConsumables)
    {
        if (tier.MainRewardState is not { IsClaimed: false }) return null;
        var rewards = ClaimSeasonRewards(tier.TierIndex, tier.MainRewardData, skipConsumables, forcedSource: false);
        OnSeasonHuntRewardClaimed.Raise(tier);
        return rewards;
    }

    /// <summary>Closes the season that the profile has progress of.</summary>
    /// <param name="skipConsumables">Characters, boards and the like are given all the same. The rest is lost.</param>
    public void ClaimPastUnclaimedRewards(bool skipConsumables)
    {
        if (GetPastSeasonData(Model.CurrentTimeSlotId) is not { } season) return;
        IsDelivering = true;
        try { Deliver(season, skipConsumables); }
        finally { IsDelivering = false; }
        if (!Model.Rewards!.Exists(reward => reward.IsUnlocked)) Model.MarkAllRewardsAsClaimed();
    }

    /// <summary>What came by itself when a season ended. The player has it, but hasn't seen it yet.</summary>
    public List<RewardItemData> TakeDeliveredRewards()
    {
        List<RewardItemData> delivered = [.. _deliveredRewards];
        _deliveredRewards.Clear();
        return delivered;
    }

    /// <summary>For all tokens that are missing. None where nothing can be skipped: a tier may be waiting for its day, not for tokens.</summary>
    public Currency? GetSkipTierPrice()
    {
        if (CurrentSeasonHunt is not { Data: not null, IsExpired: false, IsComplete: false, MissingTokens: > 0 and var missing }) return null;
        if (GameDataManager.Instance.Hunts?.SeasonHuntConfiguration?.SkipPricePerToken?.Clone() is not { } price) return null;
        price.Value *= missing;
        return price;
    }

    public virtual void SkipCurrentTier(Action<PurchaseEventData>? callback) => callback?.Invoke(Skip());

    private PurchaseEventData Skip()
    {
        if (GetSkipTierPrice() is not { } price) return PurchaseEventData.BuildFailure(null, PurchaseError.ProductNotFound);
        var wallet = AppManagers.Profiles.Current.Wallet;
        if (!wallet.CanAfford(price)) return new(PurchaseStatus.InsufficientFunds, null, PurchaseError.InsuffientFunds, wallet.GetMissingCurrency(price));
        wallet.RemoveCurrency(price);
        SkipTier(CurrentSeasonHunt!.CurrentTier, price);
        return new(PurchaseStatus.Success, null, PurchaseError.None);
    }

    private void SkipTier(SeasonHuntTier tier, Currency price)
    {
        AddSeasonTokens(CurrentSeasonHunt!.MissingTokens, isPurchase: true);
        OnCurrentTierSkipped.Raise((tier, price));
    }

    private void TryToUnlockRewards(bool isPurchase)
    {
        var wasUnlocked = false;
        while (GetNextUnlockableRewardData() is { } next && CurrentSeasonHunt!.CurrentTokens >= next.TokensRequired && !IsRewardTimeGated(next))
        {
            UnlockNextReward(next, isPurchase);
            wasUnlocked = true;
        }
        if (wasUnlocked) Model.MarkRewardsAsUnlocked(Now);
    }

    private void UnlockNextReward(SeasonHuntRewardData data, bool isPurchase)
    {
        var (hunt, tier) = (CurrentSeasonHunt!, CurrentSeasonHunt!.CurrentTier);
        Model.AddOrModifyReward(tier.TierIndex, SeasonRewardStatus.Unlocked, data.TierRewards.Length);
        tier.RefreshRewardState(Model);
        var notification = InGameNotificationsHelper.SeasonHuntRewardNotification(tier.TierIndex);
        AppManagers.InGameNotifications.AddOrUpdateNotification(notification, UINotificationType.Generic, hunt.CurrentPartEndTime, canBeSeen: false);
        hunt.CurrentTierIndex++;
        hunt.Refresh();
        NewSeasonHuntRewards = GetActualSeasonHuntRewards(data, out _);
        OnSeasonHuntRewardUnlocked.Raise(tier);
        if (!isPurchase) OnSeasonHuntRewardNonPurchasedUnlocked.Raise(tier);
    }

    private void Deliver(SeasonHuntData season, bool skipConsumables)
    {
        foreach (var reward in Model.Rewards!.FindAll(reward => reward is { IsUnlocked: true, IsClaimed: false }))
        {
            if (season.GetRewardDataForTier(reward.TierIndex) is not { } data) continue;
            List<RewardItemData> given = [.. ClaimSeasonRewards(reward.TierIndex, data, skipConsumables, forcedSource: true).OfType<RewardItemData>()];
            reward.WasLost = given.Count == 0;
            _deliveredRewards.AddRange(given);
        }
    }

    /// <summary>The last tier is always one that the player hasn't reached.</summary>
    private void AddRepeatingTiersIfNeeded(bool isPurchase, bool unlock)
    {
        if (CurrentSeasonHunt is not { Data.HasRepeatingTiers: true, Tiers.Count: > 0 } hunt) return;
        while (hunt.LastTierCompleted || !hunt.Tiers[^1].IsRepeatingTier) hunt.AddRepeatingTier();
        if (unlock) TryToUnlockRewards(isPurchase);
    }

    private RewardItemData?[] ClaimSeasonRewards(int tier, SeasonHuntRewardData data, bool skipConsumables, bool forcedSource)
    {
        var rewards = GetActualSeasonHuntRewards(data, out var isFallback);
        return [.. rewards.Select((reward, index) => ClaimSeasonReward(tier, index, reward, skipConsumables, isFallback[index], forcedSource))];
    }

    private RewardItemData? ClaimSeasonReward(int tier, int index, RewardItemData reward, bool skipConsumables, bool isFallback, bool forcedSource)
    {
        reward.RewardOrigin = RewardOrigin.SeasonHunt;
        Model.ModifyReward(tier, index, isFallback ? SeasonRewardStatus.ClaimedAsFallback : SeasonRewardStatus.Claimed);
        AppManagers.InGameNotifications.RemoveNotification(InGameNotificationsHelper.SeasonHuntRewardNotification(tier), UINotificationType.Generic);
        if (skipConsumables && reward.IsConsumable) return null;
        if (forcedSource && reward.IsBoard)
        {
            var board = reward.GetBoardUpgradeId();
            AppManagers.Boards.AddAvailableBoard(board.Board!, board.Upgrade!, ItemSource.SeasonHunt, "");
        }
        if (forcedSource && reward.IsCharacter)
        {
            var character = reward.GetCharacterOutfitId();
            AppManagers.Characters.AddAvailableCharacter(character.Character!, character.Outfit!, ItemSource.SeasonHunt, "");
        }
        AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.SeasonHunt, forceQueue: false);
        shouldSpawnTokens = true;
        Model.SetRewardClaimed();
        if (CurrentSeasonHunt is not { HasUnclaimedReward: true }) Model.MarkAllRewardsAsClaimed();
        CurrentSeasonHunt?.Refresh();
        return reward;
    }
}
