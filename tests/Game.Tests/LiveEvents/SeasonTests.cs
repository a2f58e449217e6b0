/*
 * Checks the rules of the season ladder: tokens fill tiers, a daily gate holds them back, and one
 * season gives way to the next. The constructor sets up a household on the first day of a season
 * and forces a refresh, so a test starts with no tokens and with tier 0 waiting to be claimed. The
 * tests then move the clock, add tokens and read the outcome from the season, its saved model and
 * the wallet. The expected numbers hang together: tier 1 ends at 20 tokens, and a season lasts 21
 * days.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.Profile;
using MAVRO.LiveEvents.SeasonHunt;

namespace MAVRO.Game.Tests.LiveEvents;

public sealed class SeasonTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so the household and the first refresh
    /// already see this date.
    /// </summary>
    private readonly WallClock _clock = new("2026-12-28 09:00", "America/New_York");
    private readonly Household _household;

    public SeasonTests()
    {
        _household = new();
        Seasons.ForceRefresh();
    }

    /// <summary>
    /// These are looked up anew at each use, because the tests replace the active profile and let
    /// seasons change; a reference kept from before would show the old state.
    /// </summary>
    private static SeasonHuntManager Seasons => AppManagers.SeasonHunt;
    private static SeasonHunt Hunt => Seasons.CurrentSeasonHunt!;
    private static SeasonHuntModel Model => Household.Profile.SeasonHunt;

    public void Dispose()
    {
        _household.Dispose();
        _clock.Dispose();
    }

    [Fact]
    public void Tokens_lead_up_a_ladder_day_by_day()
    {
        // The index is 1 while tier 0 is still unclaimed: tier 0 costs no tokens, but none are to
        // be spawned until it has been taken.
        Assert.Equal(("season_2026_12_28", 1, false), (Hunt.ID, Hunt.CurrentTierIndex, Seasons.shouldSpawnTokens)); // the gift waits
        var rewards = Seasons.ClaimTierRewards(Hunt.NextClaimableTier!, skipConsumables: false)!;
        Assert.Equal((true, rewards[0]!.Value), (Seasons.shouldSpawnTokens, Household.Profile.Wallet.GetCurrency(CurrencyType.EventCoins)));
        // Claiming the same tier again must give null instead of paying twice.
        Assert.Null(Seasons.ClaimTierRewards(Hunt.Tiers[0], skipConsumables: false));

        // 100 tokens would lead further than tier 3, but the day's gate stops the index there.
        // Nothing is added before the next refresh, so the rise to 5 comes from these same tokens,
        // which must be kept beyond the gate.
        Seasons.SeasonTokenPickedUp(100);
        Assert.Equal((3, true), (Hunt.CurrentTierIndex, Hunt.ReachedTimeGate)); // tomorrow's are locked
        Assert.Null(Seasons.GetSkipTierPrice());
        _clock.Now = _clock.Now.AddDays(1);
        Seasons.Refresh();
        Assert.Equal((5, false), (Hunt.CurrentTierIndex, Hunt.IsCurrentPartExpired(_clock.Now)));
    }

    [Fact]
    public Task A_killed_game_pays_a_tier_once() => new LastSave().AssertPaidOnce(() =>
    {
        Seasons.ForceRefresh();
        // The deed takes a tier only if one is claimable, so repeating it after a claim that was
        // saved pays nothing.
        if (Hunt.NextClaimableTier is { } tier) Seasons.ClaimTierRewards(tier, skipConsumables: false);
        return Task.CompletedTask;
    }, () => Household.Profile.Wallet.GetCurrency(CurrencyType.EventCoins));

    /// <summary>The start merges before anybody has asked for the season.</summary>
    [Fact]
    public async Task A_new_device_takes_over_how_far_the_player_is()
    {
        Seasons.AddSeasonTokens(30, isPurchase: false);
        var (known, data) = (Household.Profile, GameDataManager.Instance.DataObject!);
        known.CloudSync.LastSync = "another device";
        AppManagers.Profiles.SetActiveProfile(new());
        // With the game data emptied, the refresh below has no ladder to build from. The data
        // returns before the merge but the season is refreshed only after it, so the merge has to
        // manage without a season made ready for it.
        GameDataManager.Instance.SetDataObject(new(), "", isRemote: false);
        Seasons.ForceRefresh();
        GameDataManager.Instance.SetDataObject(data, "", isRemote: false);
        Assert.True(await AppManagers.Profiles.TryToMerge(known));
        Seasons.ForceRefresh();
        Assert.Equal((30, 2), (Hunt.CurrentTokens, Hunt.CurrentTierIndex));
    }

    [Fact]
    public async Task Tokens_of_a_run_lead_up_the_ladder_from_where_another_device_is()
    {
        Seasons.SeasonTokenPickedUp(10);
        // The same 20 tokens arrive twice but may count once: 10 of this device and 20 of the
        // other make 30, not 50.
        for (var times = 0; times < 2; times++) await Household.MergeFromElsewhere(static other => other.SeasonHunt.CollectedTokens = 20);
        Seasons.ForceRefresh();
        Assert.Equal((30, 2), (Hunt.CurrentTokens, Hunt.CurrentTierIndex));
    }

    [Fact]
    public void Tokens_that_are_won_count_like_those_on_the_track()
    {
        var prize = new RewardItemData { Type = RewardType.SeasonHuntToken, Value = 25 };
        Assert.True(AppManagers.Rewards.IsRewardAvailable(prize));
        AppManagers.Rewards.AddReward(prize, RewardOrigin.Default);
        // 25 tokens pass the 20 of tier 1, so the prize moves the ladder as well as the count.
        Assert.Equal((25, 2), (Hunt.CurrentTokens, Hunt.CurrentTierIndex));
    }

    [Fact]
    public void What_is_missing_can_be_paid()
    {
        Seasons.AddSeasonTokens(15, isPurchase: false);
        var price = Seasons.GetSkipTierPrice()!;
        PurchaseEventData? result = null;
        // One unit short of the price: the purchase must fail, name exactly 1 as missing and leave
        // the tier alone. The result is read right after the call, so the callback has to run
        // before SkipCurrentTier returns.
        Household.Profile.Wallet.SetCurrency(price.CurrencyType, price.Value - 1);
        Seasons.SkipCurrentTier(data => result = data);
        Assert.Equal((PurchaseStatus.InsufficientFunds, 1, 1), (result!.Status, result.MissingCurrency!.Value, Hunt.CurrentTierIndex));
        Household.Profile.Wallet.SetCurrency(price.CurrencyType, price.Value);
        Seasons.SkipCurrentTier(data => result = data);
        // Paying fills up only what is missing: 15 tokens become 20, the end of tier 1, and the
        // exact price leaves a balance of 0.
        Assert.Equal((PurchaseStatus.Success, 0, 2, 20), (result.Status, Household.Profile.Wallet.GetCurrency(price.CurrencyType), Hunt.CurrentTierIndex, Hunt.CurrentTokens));
    }

    [Fact]
    public void The_ladder_never_ends()
    {
        // This is the 21st and last day of the season, so no later day's gate is left to hold the
        // tokens back.
        _clock.Now = _clock.Now.AddDays(20);
        Seasons.AddSeasonTokens(1250, isPurchase: false);
        Assert.Equal((48, 1300, true), (Hunt.CurrentTierIndex, Hunt.NextRewardTarget, Hunt.CurrentTierRepeating));
    }

    /// <summary>Characters and boards of a season that is over are given all the same, once, and told at home. Whoever was chosen goes on running. Coins are lost.</summary>
    [Fact]
    public void A_season_makes_way_for_the_next()
    {
        _clock.Now = _clock.Now.AddDays(20);
        // The tokens earn tiers that nobody claims, which is why the character isn't owned yet two
        // lines below.
        Seasons.AddSeasonTokens(300, isPurchase: false);
        var (coins, season) = (Household.Profile.Wallet.GetCurrency(CurrencyType.Coins), Hunt.ID);
        Assert.False(AppManagers.Characters.IsOwned("sorrel"));
        _clock.Now = _clock.Now.AddDays(1);
        Seasons.Refresh();
        // The character arrives without a claim, while the balance of coins must be just what it
        // was.
        Assert.Equal((true, coins), (Household.Profile.Characters.HasOutfit(new("sorrel", "default")), Household.Profile.Wallet.GetCurrency(CurrencyType.Coins)));
        Assert.NotEqual(season, Hunt.ID);
        // Assert.Single also proves that the delivery is told once and holds nothing else.
        Assert.Equal(("pellor.default", "sorrel.default"), (AppManagers.Characters.SelectedCharacter.ToString(), Assert.Single(Seasons.TakeDeliveredRewards()).ID));
        Assert.Equal((Hunt.ID, 0, 1), (Model.CurrentTimeSlotId, Hunt.CurrentTokens, Hunt.CurrentTierIndex));
    }

    /// <summary>It reaches one repeating tier beyond the last regular one, however far the player came in the season before.</summary>
    [Fact]
    public void A_new_ladder_is_as_long_as_any()
    {
        // Taken before any tokens are added, so it is the length of a fresh ladder to compare the
        // next season with.
        var length = Hunt.Tiers.Count;
        _clock.Now = _clock.Now.AddDays(20);
        Seasons.AddSeasonTokens(6000, isPurchase: false);
        _clock.Now = _clock.Now.AddDays(1);
        Seasons.Refresh();
        Assert.Equal((length, false), (Hunt.Tiers.Count, Hunt.Tiers[^2].IsRepeatingTier));
    }

    /// <summary>Midnight brings other game data, and the ladder may be open.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(21)]
    public void Whoever_shows_the_ladder_hears_what_a_new_day_brings(int days)
    {
        (SeasonHuntTier, int)? shown = null;
        // One day later the same season goes on; 21 days later it is January 18th and the next one
        // has begun. Both cases must reach the listener.
        Seasons.SeasonTokenPickedUp(100);
        Seasons.OnSeasonHuntRefreshed.Add(Look);
        _clock.Now = _clock.Now.AddDays(days);
        Seasons.ForceRefresh();
        Seasons.OnSeasonHuntRefreshed.Remove(Look);
        Assert.Equal((Hunt.Tiers[0], Hunt.CurrentTierIndex), shown);

        // The values are copied while the listener runs. If it were called before the tiers and
        // the index were renewed, or not at all, the comparison above would fail.
        void Look() => shown = (Hunt.Tiers[0], Hunt.CurrentTierIndex);
    }

    /// <summary>Tiers 0, 1 (twice, taken once) and 3, one of them half taken, as files or merges may bring them.</summary>
    [Fact]
    public void Broken_progress_is_put_in_order()
    {
        var (none, open, taken) = (SeasonRewardStatus.None, SeasonRewardStatus.Unlocked, SeasonRewardStatus.Claimed);
        // Out of order, with tier 1 doubled and tier 2 absent. Putting it right sorts by index,
        // fills the gap, lets the claimed copy of tier 1 win and counts the half taken tier 0 as
        // claimed.
        Model.Rewards = [State(3, none), State(1, open), State(0, taken, open), State(1, taken)];
        Model.EnsureRewardsConsistency();
        Assert.Equal([0, 1, 2, 3], Model.Rewards.Select(reward => reward.TierIndex));
        Assert.Equal([true, true, false, false], Model.Rewards.Select(reward => reward.IsClaimed));
        Assert.True(Model.Rewards[3].IsUnlocked);
        // Files the progress under the running season before the refresh. Tier 3 is unlocked, so
        // the player is at 4, and tier 2 is the first one not yet claimed.
        Model.CurrentTimeSlotId = Hunt.ID;
        Seasons.ForceRefresh();
        Assert.Equal((4, 2), (Hunt.CurrentTierIndex, Hunt.NextClaimableTier!.TierIndex));

        static SeasonHuntRewardState State(int tier, params SeasonRewardStatus[] status) => new() { TierIndex = tier, MainRewardsStatus = [.. status] };
    }

    [Fact]
    public void Event_coins_end_with_the_season_and_become_coins()
    {
        Assert.Equal(new DateTimeOffset(WallClock.At("2027-01-18")).ToUnixTimeMilliseconds(), Seasons.GetEventCoinsExpirationValue());
        Household.Profile.Wallet.SetCurrency(CurrencyType.EventCoins, 100);
        // Starting from 0 makes the final balance the yield of the exchange alone: at least 1, and
        // at most one coin for each event coin.
        Household.Profile.Wallet.SetCurrency(CurrencyType.Coins, 0);
        Seasons.ExchangeEventCoins();
        Assert.Equal(0, Household.Profile.Wallet.GetCurrency(CurrencyType.EventCoins));
        Assert.InRange(Household.Profile.Wallet.GetCurrency(CurrencyType.Coins), 1, 100);
    }
}
