/*
 * Simulates 31 days of race play for each seed and checks again and again that the wallet holds
 * the opening amounts plus what the claimed tiers account for. Each round moves the clock, lets
 * the scheduler renew races, plays some, then perhaps saves and perhaps restores the last save.
 * The ledger in _paid is rebuilt from the live races, and its saved copy has to be taken and put
 * back together with the save itself. Managers and profile are reached through statics, so Dispose
 * has to put them back.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.Profile;
using MAVRO.Run;

namespace MAVRO.Game.Tests.Challenges;

/// <summary>A month of the shipped races with somebody who comes at all hours, leaves prizes lying and breaks films off, and whose game is killed now and then.</summary>
public sealed class RaceMonthTests : IDisposable
{
    private readonly WallClock _clock = new("2026-12-28 09:00", "Europe/Berlin");
    private readonly Household _household = new();
    private readonly LastSave _save = new();

    /// <summary>What each race has paid, by its name and its start.</summary>
    private Dictionary<(string, DateTime), Dictionary<string, int>> _paid = [], _paidWhenSaved = [];
    private Dictionary<string, int> _ownedAtFirst = [];

    private static ChallengeManager Manager => AppManagers.Challenges;
    private static WalletModel Wallet => Household.Profile.Wallet;

    public void Dispose()
    {
        AppManagers.ScoreMultiplier.RecalculateMissionMultiplier();
        _household.Dispose();
        AppManagers.Profiles.SetActiveProfile(new());
        _clock.Dispose();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Every_prize_that_was_reached_is_paid_once(int seed)
    {
        // A fixed seed makes a failing month repeatable. The end is worked out once, before the
        // clock starts to move.
        var (random, end) = (new Random(seed), _clock.Now.AddDays(31));
        AppManagers.ScoreMultiplier.MissionSetMultiplier = 15;
        AppManagers.SeasonHunt.ForceRefresh();
        ChallengeTests.Start();
        Wallet.SetCurrency(CurrencyType.Tickets, 10);
        // Taken after the ten tickets are set and before any race is played, so they count as
        // opening amounts and not as a prize.
        _ownedAtFirst = Owned();
        // A first save is needed because the very first round may kill the game without having
        // saved.
        Save();
        for (; _clock.Now < end; _clock.Now = _clock.Now.AddMinutes(random.Next(5, 500)))
        {
            AppManagers.SeasonHunt.Refresh();
            // A copy is needed, as Update may take races out. Those in the copy that the manager
            // no longer has must have had no prize waiting.
            var before = Manager.ChallengeInstances.Values.ToList();
            AppManagers.Scheduler.Update();
            Assert.All(before.Except(Manager.ChallengeInstances.Values), gone => Assert.False(IsWaiting(gone), $"{gone.ChallengeID} went with a prize at {_clock.Now}"));
            foreach (var race in Manager.ChallengeInstances.Values.Where(race => race.Default || random.Next(2) == 0).ToList())
            {
                // An earlier Play in the same round may have removed or replaced this race, so
                // only the instance the manager still holds is played.
                if (Manager.GetChallenge(race.ChallengeID) == race) Play(race, random);
                CheckBooks();
            }
            if (random.Next(3) == 0) Save();
            if (random.Next(8) == 0) Kill();
            CheckBooks();
        }
        // Guards against a month in which nothing happened: each configured race must have paid a
        // non-zero amount at least once. Sum drops zeros, so a race without payment has an empty
        // entry.
        var payers = _paid.Where(race => race.Value.Count > 0).Select(race => race.Key.Item1).Distinct();
        Assert.Equal(GameDataManager.Instance.Challenges!.Challenges.Length, payers.Count());
    }

    /// <summary>
    /// A sunset of 0 sets no time limit. With 3600, a race that ended at 10:00 keeps its prize
    /// waiting until just before 11:00.
    /// </summary>
    private bool IsWaiting(ChallengeInstanceData race) =>
        (race.HasNonAdsUnclaimedReward() || race.HasUnclaimedEliteReward())
        && (race.SunsetPeriodInSeconds == 0 || _clock.Now < race.EndDate.AddSeconds(race.SunsetPeriodInSeconds));

    /// <summary>As its screen does it: a run, and some of what it brought.</summary>
    private void Play(ChallengeInstanceData race, Random random)
    {
        if (!Manager.IsRunning(race))
        {
            if (random.Next(3) == 0) return; // looks later
            Manager.TryUnlockEliteReward(race);
            Manager.GetClaimAllRewards(race);
            // Has to come before the removal: CheckBooks reads only races the manager holds, and a
            // removed race keeps the entry written last.
            CheckBooks();
            Manager.RemoveIfNeeded(race);
            return;
        }
        if (Manager.Access.GetAccessState(race) == AccessState.PurchaseAccessAvailable)
        {
            Wallet.AddCurrency(race.ParticipationCost!.Cost!.CurrencyType, race.ParticipationCost.Cost.Value, RewardOrigin.Default); // so the books stay simple
            Manager.PurchaseChallengeAccess(race, race.ParticipationCost.Cost, race.ParticipationCost.Duration);
        }
        race.Requirements!.Progress = null; // there is no city here
        var run = new RunSessionData();
        run.Initialize();
        run.EndGamePoints.SetIsOnBoard(random.Next(2) == 0);
        run.Coins.SetIsOnBoard(random.Next(2) == 0);
        run.EndGamePoints.Add(random.Next(1_500_000));
        run.Coins.Add(random.Next(2000));
        Manager.UpdateChallengeInstanceProgress(race, run);
        if (random.Next(2) == 0 && Manager.GetEliteChallengeStatus(race) == EliteChallengeStatus.Eligible) Manager.JoinEliteChallenges(race);
        for (var i = 0; i < race.RewardTiers.Count; i++)
        {
            var tier = race.RewardTiers[i];
            // One time in three an unclaimed prize is left lying, which gives the later rounds
            // something to lose or to pay.
            if (!tier.IsUnclaimed() || random.Next(3) == 0) continue;
            // The draw is made only for tiers with a film: 0 claims without it, 1 breaks it off
            // and leaves the tier, 2 watches it and claims with the multiplier.
            if (tier.HasOptionalAd && random.Next(3) is var film && film > 0)
            {
                if (film == 1) continue; // broken off
                tier.ClaimedWithOptionalMultiplier = true;
                Manager.TestForOptionalMultiplier(tier);
            }
            // The second touch must pay nothing. If it did, the wallet would grow while the tier
            // is still counted once, and CheckBooks would fail.
            for (var touch = 0; touch < 2; touch++) Manager.ClaimReward(race, tier, i, eliteTiers: false);
        }
        if (race.IsStagedChallenge() && race.IsCurrentGroupCompleted() && race.GetNextGroupRemainingTime(AppCore.Time.ClientLocalTime) <= TimeSpan.Zero)
            Manager.IncreaseChallengeGroup(race);
    }

    private void Save()
    {
        _save.Write();
        // A shallow copy is enough, because CheckBooks replaces the inner dictionaries and does
        // not change them.
        _paidWhenSaved = new(_paid);
    }

    private void Kill()
    {
        _save.Restore();
        // Copied again, so that a second kill without a save in between finds the same snapshot.
        _paid = new(_paidWhenSaved);
        AppManagers.ScoreMultiplier.MissionSetMultiplier = 15;
    }

    /// <summary>The purse holds what it held at first, and what the races say they have paid.</summary>
    private void CheckBooks()
    {
        foreach (var race in Manager.ChallengeInstances.Values)
        {
            var tiers = race.RewardTiers.Concat(race.EliteChallenge?.RewardTiers ?? []).Where(tier => tier.IsClaimed());
            // A reward not marked as claimed inside a claimed tier is counted as its fallback.
            var given = tiers.SelectMany(tier => tier.Rewards).Select(reward => reward.Reward!.Claimed ? reward.Reward : AppManagers.Rewards.GetFallbackRewardFrom(reward));
            var counted = given.Where(reward => reward.Type is RewardType.Currency or RewardType.LootBox);
            // Overwrites and does not add, so checking twice changes nothing. The start date in
            // the key keeps a returning race apart from its earlier round. A loot box with value 0
            // counts as one box.
            _paid[(race.ChallengeID!, race.StartDate)] = Sum(counted.Select(reward => (reward.ID!, reward.Type == RewardType.LootBox ? Math.Max(1, reward.Value) : reward.Value)));
        }
        var promised = Sum(_ownedAtFirst.Concat(_paid.Values.SelectMany(race => race)).Select(entry => (entry.Key, entry.Value)));
        Assert.Equal(promised.OrderBy(entry => entry.Key), Owned().OrderBy(entry => entry.Key));
    }

    private static Dictionary<string, int> Owned() => Sum(
        [.. Wallet.Currencies.Select(entry => (entry.Key.ToString(), entry.Value.Value.Value)), .. Wallet.LootboxQueue.UnopenedLootBoxes.Select(box => (box.LootboxID!, 1))]);

    /// <summary>
    /// Adds up amounts by id and drops zeros, so a currency at 0 equals one that is missing: Coins
    /// 5, Coins 3 and Tickets 0 give only Coins 8.
    /// </summary>
    private static Dictionary<string, int> Sum(IEnumerable<(string Id, int Amount)> entries)
    {
        var sums = entries.GroupBy(entry => entry.Id).Select(entries => (entries.Key, Amount: entries.Sum(entry => entry.Amount)));
        return sums.Where(entry => entry.Amount != 0).ToDictionary(entry => entry.Key, entry => entry.Amount);
    }
}
