/*
 * Keeps one SeasonHunt in step with the schedule, the game data and the progress saved in the
 * profile. A loaded or merged profile and newly processed game data lead to RefreshAll, which
 * drops the hunt and builds it anew: FindSeason picks the season, then BuildLadder pairs its
 * rewards with the saved ones to make tiers. Refresh carries on from there: it hands out what an
 * ended season left, changes the season, or unlocks tiers whose tokens and day have come, and
 * raises OnSeasonHuntRefreshed if the season or its day changed. Progress lives in Model and the
 * hunt mirrors it, so both have to be changed together. Initialize hooks up the listeners, and
 * Model can be used only once a profile is there.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Upgrades;
using MAVRO.Economy.Wallet;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>Runs the seasons: which one is on, how far the player has come on its ladder, and what becomes of what was left behind.</summary>
public partial class SeasonHuntManager : ISeasonHuntManager
{
    private readonly Log _logger = new(LogChannels.Engine("SeasonHuntManager", LogLevel.Error | LogLevel.Info));

    public SeasonHuntManager()
    {
        // Available and owned are not plain opposites. If the schedule says that a season is on
        // but CurrentSeasonHunt is still null, both are false. Outside a season a token counts as
        // owned, and so it does once the ladder is complete.
        RewardKind.Add(RewardType.SeasonHuntToken, new()
        {
            Give = (reward, _) => AddSeasonTokens(reward.Value, isPurchase: false),
            IsAvailable = _ => IsWithinActiveSeason && CurrentSeasonHunt is { IsComplete: false },
            IsOwned = _ => !IsWithinActiveSeason || CurrentSeasonHunt is { IsComplete: true }
        });
        RequirementsFactory.Add<RequirementSeasonStarted>(RequirementType.SeasonStarted);
        RequirementsFactory.Add<RequirementHasActiveSeasonHunt>(RequirementType.HasActiveSeasonHunt);
        RequirementsFactory.Add(RequirementType.HoursFromSeasonEnd, static data => new RequirementHoursFromSeasonEnd(data));
        RequirementsFactory.Add(RequirementType.HasUnlockedHuntTierOlderThan, static data => new RequirementHasUnlockedHuntTierOlderThan(data));
        RequirementsFactory.Add(RequirementType.HoursSinceSeasonStartPopup, static data => new RequirementHoursSinceSeasonStartPopup(data));
    }

    /// <summary>
    /// Raised after CurrentTierIndex has moved on. The tier passed is the one that opened, while
    /// the hunt's CurrentTier is already the next.
    /// </summary>
    public ListenerList<Action<SeasonHuntTier>> OnSeasonHuntRewardUnlocked { get; } = new();

    /// <summary>By tokens that were found, not by paying.</summary>
    public ListenerList<Action<SeasonHuntTier>> OnSeasonHuntRewardNonPurchasedUnlocked { get; } = new();
    /// <summary>
    /// Raised by ClaimTierRewards, once for the whole tier. Rewards that Deliver hands out at the
    /// end of a season bypass it.
    /// </summary>
    public ListenerList<Action<SeasonHuntTier>> OnSeasonHuntRewardClaimed { get; } = new();
    /// <summary>
    /// Raised after the tokens were added, with the tier that was current before. The price covers
    /// all tokens that were missing, not one.
    /// </summary>
    public ListenerList<Action<(SeasonHuntTier Tier, Currency Price)>> OnCurrentTierSkipped { get; } = new();

    /// <summary>Another season, or another day of it.</summary>
    public ListenerList<Action> OnSeasonHuntRefreshed { get; } = new();

    /// <summary>None before the profile is there. Between two seasons, the last one.</summary>
    public SeasonHunt? CurrentSeasonHunt { get; private set; }

    /// <summary>The progress when the last run began.</summary>
    public SeasonHuntProgressSnapshot? LastSeasonHuntProgressSnapshot { get; private set; }

    /// <summary>Of the tier unlocked last, as they would be given now.</summary>
    public RewardItemData[] NewSeasonHuntRewards { get; private set; } = [];

    /// <summary>Tokens lie on the track. Until the season's gift was taken, they don't.</summary>
    public bool shouldSpawnTokens { get; private set; }
    /// <summary>
    /// shouldSpawnTokens is false for an ended season too, so the flag alone doesn't tell that a
    /// gift waits. The season must also be running and have a tier to claim.
    /// </summary>
    public bool IsGiftWaiting => !shouldSpawnTokens && CurrentSeasonHunt is { IsExpired: false, NextClaimableTier: not null };

    /// <summary>Loot may hold tokens.</summary>
    public bool AllowLootTableSeasonTokens => IsWithinActiveSeason && CurrentSeasonHunt is { IsComplete: false };
    /// <summary>
    /// Once a hunt exists, its own IsExpired decides, and that changes only when the hunt is
    /// refreshed. The schedule is asked directly only while there is no hunt.
    /// </summary>
    public bool IsWithinActiveSeason => CurrentSeasonHunt is { } hunt
        ? !hunt.IsExpired
        : Array.Exists(Seasons, season => AppManagers.Scheduler.GetTimeSlotStatus(season.TimeSlot).Happening);

    /// <summary>None between two seasons.</summary>
    public DateTime? SeasonEnd => CurrentSeasonHunt is { IsExpired: false, Data: not null } hunt ? hunt.TimeSlot.EndTime : null;

    /// <summary>
    /// Looked up on each use, so it follows a change of profile. It needs a current profile, which
    /// is why Refresh checks for one first.
    /// </summary>
    private static SeasonHuntModel Model => AppManagers.Profiles.Current.SeasonHunt;
    private static SeasonHuntData[] Seasons => GameDataManager.Instance.Hunts?.SeasonHunts ?? [];
    private static DateTime Now => AppCore.Time.ClientTime;

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        // The lambda reads CurrentSeasonHunt when it is called, so the look follows a later change
        // of season without being set again.
        SeasonLook.Current = () => (CurrentSeasonHunt?.TokenId, CurrentSeasonHunt?.Data?.CurrencyVisualsId, CurrentSeasonHunt?.Data?.ThemeId);
        AppManagers.Profiles.OnProfileLoaded.Add(_ => RefreshAll());
        AppManagers.Profiles.OnProfileMerged.Add(_ => RefreshAll());
        GameDataManager.Instance.OnGameDataProcessed.Add(RefreshAll);
    }

    /// <summary>Brings the season up to date. Whenever the player comes home.</summary>
    public void Refresh()
    {
        if (AppManagers.Profiles.Current == null) return;
        // No event from here: the change is remembered and raised once below, after the second
        // step has had its say.
        var hasChanged = InitializeIfNotSet(notify: false);
        // The step runs even if the hunt was built just now, because |= evaluates its right side
        // regardless. Without season data there is nothing to bring up to date.
        if (CurrentSeasonHunt is { Data: not null } hunt) hasChanged |= Refresh(hunt);
        if (hasChanged) OnSeasonHuntRefreshed.Raise();
    }

    /// <summary>Another profile, or other game data.</summary>
    public void ForceRefresh()
    {
        var hadSeason = CurrentSeasonHunt != null;
        // Without a hunt, Refresh has to build a new one from the present profile and game data.
        CurrentSeasonHunt = null;
        Refresh();
        // Only when a hunt is replaced do its open tiers count as seen. On the first load the
        // saved value stays, so tiers that the player hasn't seen can still be shown.
        if (hadSeason && CurrentSeasonHunt is { Data: not null } hunt) Model.SetLastUnlockedTierSeen(hunt.CurrentTierIndex);
    }

    /// <returns>Whether there was none.</returns>
    public bool InitializeIfNotSet(bool notify)
    {
        if (CurrentSeasonHunt != null) return false;
        InitializeSeasonHunt(notify);
        return true;
    }

    private void InitializeSeasonHunt(bool notify)
    {
        // Set before the ladder is built, because AddRepeatingTiersIfNeeded works on
        // CurrentSeasonHunt and not on a parameter.
        var hunt = CurrentSeasonHunt = new(Model);
        // Has to come before BuildLadder, which matches saved rewards to tiers by their position
        // in the list.
        Model.SortRewards();
        FindSeason(hunt);
        BuildLadder(hunt);
        hunt.RefreshCurrentPart(Now);
        hunt.Refresh();
        if (notify) OnSeasonHuntRefreshed.Raise();
    }

    /// <summary>None before the first season.</summary>
    public string? GetSeasonIdIfExists() => CurrentSeasonHunt?.ID;
    public static SeasonHuntData? GetPastSeasonData(string? timeSlotId) => Array.Find(Seasons, season => season.TimeSlotId == timeSlotId);

    /// <summary>
    /// In FindSeason the hunt's Data has just been cleared, so this falls through to the search.
    /// DateTime.MaxValue sets no limit on the end, whereas GetEndedSeason takes only seasons that
    /// are over by now.
    /// </summary>
    public SeasonHuntData? GetLastActiveSeasonHunt() => CurrentSeasonHunt?.Data ?? FindLastSeason(DateTime.MaxValue);

    /// <summary>Remembers how far the player is, to show after the run what it has added.</summary>
    public void TakeProgressSnapshot()
    {
        if (CurrentSeasonHunt is { Data: not null } hunt) LastSeasonHuntProgressSnapshot = new(hunt);
    }

    public bool ShouldShowNewSeasonHuntPopup() => CurrentSeasonHunt is { IsExpired: false } && !Model.ShownNewSeasonPopup;
    public void NewSeasonHuntPopupShown() => Model.SetNewSeasonPopupShown();

    /// <summary>The player hasn't been told yet where this season takes place.</summary>
    public bool ShouldShowNewFeaturedCityPopup() =>
        CurrentSeasonHunt is { ID: { Length: > 0 } id } && !id.Equals(AppManagers.Profiles.Current.UISeen.LastSeasonShownId, StringComparison.InvariantCultureIgnoreCase);

    public void FlagFeaturedCityPopupAsShown()
    {
        if (CurrentSeasonHunt is { } hunt) AppManagers.Profiles.Current.UISeen.SetLastSeenSeason(hunt.ID);
    }

    public int GetLastUnlockedSeasonTierSeen() => Model.LastUnlockedTierSeen;
    public void MarkUnlockedSeasonTierAsSeen(int tier) => Model.SetLastUnlockedTierSeen(tier);
    public static SeasonHuntData? GetEndedSeason() => FindLastSeason(Now);

    /// <summary>What is left of the event coins when the season is over, and what they become.</summary>
    public static (int EventCoins, int Coins) GetEventCoinsToExchange()
    {
        var left = AppManagers.Profiles.Current.Wallet.GetCurrency(CurrencyType.EventCoins);
        var rate = GameDataManager.Instance.Hunts?.SeasonHuntConfiguration?.EventCoinsToCoins;
        // Without a rate the result is (0, 0), just as if no coins were left. ExchangeEventCoins
        // then stops, and the event coins stay in the wallet.
        return left > 0 && rate != null ? (left, rate.Convert((double)left)) : default;
    }

    public void ExchangeEventCoins()
    {
        var (left, coins) = GetEventCoinsToExchange();
        if (left == 0) return;
        var wallet = AppManagers.Profiles.Current.Wallet;
        wallet.AddCurrency(CurrencyType.Coins, coins, RewardOrigin.CurrencyExchange);
        wallet.RemoveCurrency(CurrencyType.EventCoins, left);
    }

    /// <summary>When event coins end, in unix milliseconds. 0 between two seasons.</summary>
    public long GetEventCoinsExpirationValue() => SeasonEnd == null ? 0 : AppManagers.Scheduler.GetExpirationFromDuration(0, ModifierExpirationStrategy.CurrentSeason);

    /// <summary>The characters and boards that one can win.</summary>
    public void AddItemSources()
    {
        if (CurrentSeasonHunt is not { IsExpired: false } hunt) return;
        // Goes by what the player would be given now, which may be the fallback and not the reward
        // first named.
        foreach (var reward in hunt.Tiers.SelectMany(tier => tier.MainRewardData.TierRewards).Select(AppManagers.Rewards.GetAvailableReward))
        {
            if (reward.IsCharacter) AppManagers.Characters.AddSource(reward.ID!, ItemSource.SeasonHunt, hunt.ID);
            if (reward.IsBoard) AppManagers.Boards.AddSource(reward.ID!, ItemSource.SeasonHunt, hunt.ID);
        }
    }

    public RewardItemData? FindSeasonHuntItemReward(IItemSkinIdentifier item) => item switch
    {
        CharacterOutfitIdentifier character => FindSeasonHuntCharacterReward(character),
        BoardUpgradeIdentifier board => FindSeasonHuntBoardReward(board),
        _ => null
    };

    /// <summary>None if the season doesn't give it.</summary>
    public RewardItemData? FindSeasonHuntCharacterReward(CharacterOutfitIdentifier character) => FindReward(reward => reward.IsCharacter && reward.GetCharacterOutfitId().Equals(character));

    /// <inheritdoc cref="FindSeasonHuntCharacterReward"/>
    public RewardItemData? FindSeasonHuntBoardReward(BoardUpgradeIdentifier board) => FindReward(reward => reward.IsBoard && reward.GetBoardUpgradeId().Equals(board));

    /// <summary>
    /// Compares the reward named in the data, not the fallback, so an item is found even if the
    /// player has it. If tiers 2 and 7 both hold it, the reward of tier 7 is returned.
    /// </summary>
    private RewardItemData? FindReward(Predicate<RewardItemData> isMeant)
    {
        if (CurrentSeasonHunt is not { Data: not null, IsExpired: false } hunt) return null;
        return hunt.Tiers
            .Select(tier => Array.Find(tier.MainRewardData.TierRewards, reward => reward.Reward != null && isMeant(reward.Reward))?.Reward)
            .LastOrDefault(reward => reward != null);
    }

    /// <summary>The one that ends last, of those that end no later than this.</summary>
    private static SeasonHuntData? FindLastSeason(DateTime latest)
    {
        var (last, end) = ((SeasonHuntData?)null, DateTime.MinValue);
        foreach (var season in Seasons)
        {
            if (season.TimeSlot is not { } slot) continue;
            var itsEnd = AppManagers.Scheduler.GetLatestOccurrence(Now, slot).EndTime;
            // With seasons ending on days 10, 20 and 30 and a limit of day 25, the one of day 20
            // wins. An end exactly at the limit counts, and of two equal ends the first in the
            // list stays.
            if (itsEnd > end && itsEnd <= latest) (last, end) = (season, itsEnd);
        }
        return last;
    }

    private void RefreshAll()
    {
        // Comes first, since the item sources are read from the tiers of the new hunt.
        ForceRefresh();
        AddItemSources();
    }

    /// <returns>Whether it is another season, or another day of it.</returns>
    private bool Refresh(SeasonHunt hunt)
    {
        if (hunt is { IsExpired: true, HasUnclaimedReward: true }) ClaimPastUnclaimedRewards(skipConsumables: true);
        else
        {
            // A running season is replaced when its time slot is over or the hunt asks for a
            // reset. SetNewActiveSeason sets shouldSpawnTokens itself, so leaving early skips
            // nothing.
            if (!hunt.IsExpired && (!AppManagers.Scheduler.IsHappening(hunt.TimeSlot) || hunt.ShouldReset()))
            {
                SetNewActiveSeason(hunt);
                return true;
            }
            // ClaimPastUnclaimedRewards later finds the season by this id, so it has to be saved
            // before rewards are unlocked under it.
            if (!hunt.IsStateInitialized) Model.CurrentTimeSlotId = hunt.ID;
            // No new tokens are needed for this to open something: a tier may have had enough of
            // them and waited only for its day.
            TryToUnlockRewards(isPurchase: false);
            AddRepeatingTiersIfNeeded(isPurchase: false, unlock: true);
        }
        shouldSpawnTokens = !hunt.IsExpired && ShouldSpawnTokens(hunt);
        return RefreshCurrentSeasonPart(hunt);
    }

    private void FindSeason(SeasonHunt hunt)
    {
        // Old data would be handed straight back by GetLastActiveSeasonHunt, and the check after
        // the loop would take it for a season that was found.
        hunt.Data = null;
        foreach (var season in Seasons)
        {
            if (season.TimeSlot is not { } slot || AppManagers.Scheduler.GetTimeSlotStatus(slot) is not { Happening: true } status) continue;
            (hunt.Data, hunt.TimeSlot, hunt.IsExpired) = (season, status, false);
            AppManagers.Scheduler.ObserveTimeSlot(Now, slot, AppManagers.Profiles.Current);
            break;
        }
        // Also the normal case between two seasons. The last season is then shown as expired, and
        // Data stays null if there is none.
        if (hunt.Data == null)
        {
            _logger.Warning("Cannot find a current season hunt! Searching for last active");
            (hunt.Data, hunt.IsExpired) = (GetLastActiveSeasonHunt(), true);
        }
    }

    /// <summary>As long as the tokens in the profile ask for.</summary>
    private void BuildLadder(SeasonHunt hunt)
    {
        // SetNewActiveSeason builds again on the same hunt, so the tiers of the season before must
        // go.
        hunt.Tiers.Clear();
        if (hunt.Data == null) return;
        if (hunt.Data is { RepeatingTierData: not null, HasRepeatingTiers: false })
            _logger.Error($"The season {hunt.ID} ends with its last tier: those after it take no tokens");
        Model.EnsureRewardsConsistency();
        if (hunt is { IsExpired: false, HasSavedProgress: true }) Model.BringBackLostRewards();
        // One reward is saved for each unlocked tier, so their count is the index of the first
        // locked one. With three saved, tiers 0 to 2 are open and 3 is current.
        hunt.CurrentTierIndex = hunt.HasSavedProgress ? Model.RewardCount : 0;
        for (var part = 0; part < hunt.Data.SeasonParts.Length; part++)
        {
            foreach (var reward in hunt.Data.SeasonParts[part].Rewards)
            {
                // The day is the position of the part, counted from 0, and replaces whatever the
                // game data held. It is written into the shared reward object, so other readers of
                // the data see it too.
                reward.AvailableOnDay = part;
                // The number of tiers so far is the index of the next one across all days. If day
                // 0 has three rewards, the first of day 1 gets index 3. Tiers beyond the saved
                // rewards get no state.
                var state = hunt.HasSavedProgress ? Model.Rewards!.ElementAtOrDefault(hunt.Tiers.Count) : null;
                state?.ValidateRewardsStatus(reward.TierRewards.Length);
                state?.Repair();
                hunt.Tiers.Add(new(hunt.Tiers.Count, reward, isRepeatingTier: false, state));
            }
        }
        // Only makes the ladder longer. Unlocking is left to the callers, which do it once the
        // hunt is set up.
        AddRepeatingTiersIfNeeded(isPurchase: false, unlock: false);
    }

    /// <summary>A season has begun or ended.</summary>
    private void SetNewActiveSeason(SeasonHunt hunt)
    {
        // Must come first, while the profile still names the old season and holds its rewards.
        ClaimPastUnclaimedRewards(skipConsumables: true);
        FindSeason(hunt);
        hunt.RefreshCurrentPart(Now);
        // Kept in a variable, because the profile is moved to the new season in the next line and
        // the answer is needed again after the ladder is built.
        var isNew = hunt.ShouldReset();
        if (isNew) Model.SetNewActiveSeasonHunt(hunt.ID);
        BuildLadder(hunt);
        if (isNew)
        {
            TryToUnlockRewards(isPurchase: false); // its gifts
            // Gifts take 0 tokens, so they open at once with a balance of 0. With two of them the
            // index is now 2, and saving it keeps them from counting as unseen progress.
            Model.SetLastUnlockedTierSeen(hunt.CurrentTierIndex);
        }
        hunt.Refresh();
        shouldSpawnTokens = hunt is { Data: not null, IsExpired: false } && ShouldSpawnTokens(hunt);
    }

    private static bool RefreshCurrentSeasonPart(SeasonHunt hunt)
    {
        if (hunt.IsExpired || !hunt.IsCurrentPartExpired(Now)) return false;
        var before = hunt.CurrentPart;
        hunt.RefreshCurrentPart(Now);
        hunt.Refresh();
        // The end of a day may have passed without another part to follow. Only a real change of
        // part is reported, so listeners aren't called for nothing.
        return hunt.CurrentPart != before;
    }

    private static bool ShouldSpawnTokens(SeasonHunt hunt)
    {
        if (Model.HasClaimedFirstSeasonHuntReward) return true;
        // With nothing claimed yet, a gift on the ladder holds the tokens back. A season without
        // gifts has them from the start.
        if (!hunt.Tiers.Exists(tier => tier.IsMainRewardClaimed)) return !hunt.Tiers.Exists(tier => tier.IsGift);
        // A tier was claimed but the profile lacks the mark. It is set now, so the next call ends
        // at the first check.
        Model.SetRewardClaimed();
        return true;
    }
}
