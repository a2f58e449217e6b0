/*
 * Checks the limits and prizes of adverts against the shipped game data, using a manager of its
 * own rather than the one in AppManagers. What has been watched and won is kept in
 * Household.Profile, so a new AdPlacementsManager can take over where another stopped. Tests
 * therefore set counters in the profile, move the clock and ask the manager again. The constructor
 * gives the profile 20 runs and 5 days played, enough to pass the limits for beginners, and then
 * resets the caps.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;

namespace MAVRO.Game.Tests.Ads;

/// <summary>How many films there are, and what they bring, with the game data that ships.</summary>
public sealed class FilmPlacementTests : IDisposable
{
    private readonly Household _house = new();
    private readonly AdStage _stage = new();
    /// <summary>
    /// Daily caps, waiting times and prizes depend on the date, so the clock stands still until a
    /// test moves it.
    /// </summary>
    private readonly WallClock _clock = new("2027-03-10T09:00:00");
    private readonly AdPlacementsManager _adverts = new();

    public FilmPlacementTests()
    {
        AppManagers.CoreRunner.StartRun(); // before the first one nothing comes by itself
        AppManagers.CoreRunner.FinishRun();
        (Household.Profile.Stats.TotalRuns, Household.Profile.Stats.DaysPlayed) = (20, 5);
        _adverts.ResetAdPlacementsCap();
    }

    public void Dispose()
    {
        _clock.Dispose();
        _stage.Dispose();
        _house.Dispose();
    }

    [Theory]
    [InlineData("freeCoins", 20, 2, 0, false)]
    [InlineData("freeCoins", 20, 3, 0, true)] // three a day
    [InlineData("freeCoins", 5, 0, 0, true)] // in the first five runs there is none
    [InlineData("freeCoins", 6, 0, 0, false)]
    [InlineData("rewardTripler", 20, 0, 0, true)] // never
    [InlineData("nowhere", 20, 0, 0, true)]
    [InlineData("ReturnToMain", 20, 0, 600, true)] // 20 minutes apart
    [InlineData("ReturnToMain", 20, 0, 1200, false)]
    public void Only_so_many_films_are_offered(string id, int runs, int watched, double secondsSince, bool isCapped)
    {
        // Replaces the 20 runs of the constructor; freeCoins is still capped at 5 and open at 6.
        Household.Profile.Stats.TotalRuns = runs;
        // Only the freeCoins rows have views to add, so the lookup is never used here for an id
        // without a rewarded placement.
        for (var i = 0; i < watched; i++) _adverts.NotifyRewardedAdShown(_adverts.GetAdPlacementData(id)!);

        // Looks for a rewarded placement first and for an interstitial second; "nowhere" must come
        // out as capped. The cast gives both kinds a common type. For ReturnToMain 600 seconds are
        // ten minutes and too few, while 1200 are exactly twenty and enough.
        Assert.Equal(isCapped, _adverts.IsAdPlacementCapped((BaseAdPlacementData?)_adverts.GetAdPlacementData(id) ?? _adverts.GetInterstitialPlacement(id), secondsSince));
    }

    [Fact]
    public void The_prizes_of_a_day_are_the_same_after_each_start_and_new_the_next_day()
    {
        var table = GameDataManager.Instance.LootTables!.GetLootTableData("daily_video")!;
        // Written as amount and id, just as Describe does it, so the fixed prizes of the table can
        // be compared with the rewards as text.
        var first = table.RewardOverrides!.Select(other => other.LootTable!.Entries[0]).Select(entry => $"{entry.Min} {entry.ID}").ToList();
        var rewards = _adverts.GetPreloadedDailyVideoRewards();
        var prizes = rewards.Select(Describe).ToList();
        Assert.Equal(first, prizes[..first.Count]);

        // The balance the player should end with: the keys owned now plus those among the day's
        // prizes. It has to be worked out before the loop pays them.
        var keys = Household.Profile.Wallet.GetCurrency(CurrencyType.Keys) + rewards.Where(prize => prize.ID == nameof(CurrencyType.Keys)).Sum(prize => prize.Value);
        var manager = _adverts;
        foreach (var prize in prizes)
        {
            // With a new manager for each prize, the order can't come from memory; it must follow
            // from the profile and the date.
            manager = new(); // the game was closed in between
            Assert.Equal(prize, Describe(manager.GetNextDailyVideoReward()!));
            manager.HandleDailyVideoWatchedSuccessfully(manager.GetNextDailyVideoReward()!);
        }
        Assert.Equal(keys, Household.Profile.Wallet.GetCurrency(CurrencyType.Keys));
        Assert.False(manager.HasDailyVideoFixedPrizeLeft);
        // Once the fixed prizes are used up, the list must not simply start again with the first
        // one.
        Assert.NotEqual(first[0], Describe(manager.GetNextDailyVideoReward()!));

        // The day and month stay the same, so a check that ignores the year would take this for
        // the same day and keep the used-up list.
        _clock.Now = _clock.Now.AddYears(1); // the same day of another year
        manager.ResetAdPlacementsCap();
        Assert.Equal(first[0], Describe(manager.GetNextDailyVideoReward()!));
    }

    [Fact]
    public void Five_films_are_a_parcel_once()
    {
        var (film, revive, wallet) = (_adverts.GetAdPlacementData("freeCoins")!, _adverts.GetAdPlacementData("reviveWithAds")!, Household.Profile.Wallet);
        _adverts.NotifyRewardedAdShown(revive); // the only one that doesn't count
        // Five films have been shown, but the meter stands at 4 because the revive is left out. A
        // claim at 4 must neither pay nor empty the meter.
        for (var i = 0; i < 4; i++) _adverts.NotifyRewardedAdShown(film);
        _adverts.ClaimAdMeterRewards("shopFilms");
        Assert.Equal(4, _adverts.GetCurrentMeterById("shopFilms"));

        // 4 and 3 would be 7, but the meter stops at 5, so films beyond a full meter don't count
        // towards another parcel.
        for (var i = 0; i < 3; i++) _adverts.NotifyRewardedAdShown(film);
        Assert.Equal(5, _adverts.GetCurrentMeterById("shopFilms"));
        // The first claim empties the meter and the second finds it at 0, so a single box is
        // waiting in the wallet.
        for (var i = 0; i < 2; i++) _adverts.ClaimAdMeterRewards("shopFilms");
        Assert.Equal(0, _adverts.GetCurrentMeterById("shopFilms"));
        Assert.Equal("mystery_box", wallet.DequeueLootBox()?.LootboxID);
        Assert.Null(wallet.DequeueLootBox());
    }

    [Fact]
    public void Films_that_nobody_asked_for_are_rare()
    {
        const string home = "ReturnToMain";
        Household.Profile.Stats.DaysPlayed = 2;
        Assert.False(_adverts.ShouldShowInterstitial(home));
        Household.Profile.Stats.DaysPlayed = 3;
        Assert.True(_adverts.ShouldShowInterstitial(home));
        _adverts.InterstitialShownAt(home, _clock.Now);
        Assert.False(_adverts.ShouldShowInterstitial(home)); // one each time the game is played

        // Setting the session count back stands for a new start of the game, and the hour that
        // follows is longer than the 20 minutes required between two films.
        Household.Profile.AdPlacement.InterstitialViews.SessionShowCount = 0;
        _clock.Now = _clock.Now.AddHours(1);
        Assert.True(_adverts.ShouldShowInterstitial(home));
        Household.Profile.Stats.TotalIAPs = 1; // who has paid is left in peace
        Assert.False(_adverts.ShouldShowInterstitial(home));
        Household.Profile.Stats.TotalIAPs = 0;

        _adverts.InterstitialShownAt(home, _clock.Now);
        // With a new session and four hours gone by, only the daily limit can still refuse. It is
        // 14:00 on the same day, and two films have been shown.
        Household.Profile.AdPlacement.InterstitialViews.SessionShowCount = 0;
        _clock.Now = _clock.Now.AddHours(4);
        Assert.False(_adverts.ShouldShowInterstitial(home)); // two a day
        Assert.False(_adverts.ShouldShowInterstitial("BeforeReRun"));
    }

    private static string Describe(RewardItemData prize) => $"{prize.Value} {prize.ID}";
}
