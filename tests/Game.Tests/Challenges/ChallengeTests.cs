/*
 * Checks challenges from their game data to the wallet: scoring, stages, claiming, merging with
 * another device, tickets, cooldowns and the calendar. Most tests call Begin, which replaces the
 * game data with one challenge and lets the manager build its instance, then feed in runs through
 * Count and look at tiers, access state or coins. The clock is under the test's control, and
 * raising OnGameDataProcessed makes the manager look at data and date anew. Manager, game data and
 * profile are reached through statics, so the set-up and Dispose have to leave them fit for the
 * next test.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Content;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Authoring;
using MAVRO.Game.Tests.Economy;
using MAVRO.Run;
using MAVRO.Screens.Challenges;
using MAVRO.UI.Navigation;

namespace MAVRO.Game.Tests.Challenges;

public sealed class ChallengeTests : IDisposable
{
    /// <summary>
    /// Static because xUnit makes a new object for every case; an instance field would let
    /// Initialize run each time.
    /// </summary>
    private static bool _isListening;
    /// <summary>
    /// Field initializers run before the constructor, so clock and household are in place when
    /// Start raises the event.
    /// </summary>
    private readonly WallClock _clock = new("2027-03-10 12:00"); // a Wednesday
    private readonly Household _household = new();

    public ChallengeTests() => Start();

    private static ChallengeManager Manager => AppManagers.Challenges;
    private static WalletModel Wallet => Household.Profile.Wallet;

    public void Dispose()
    {
        // Takes back the multiplier that a test may have set by hand.
        AppManagers.ScoreMultiplier.RecalculateMissionMultiplier();
        _household.Dispose();
        AppManagers.Profiles.SetActiveProfile(new());
        _clock.Dispose();
    }

    /// <summary>Those of the day.</summary>
    internal static void Start()
    {
        if (!_isListening) Manager.Initialize();
        _isListening = true;
        GameDataManager.Instance.OnGameDataProcessed.Raise();
    }

    internal static void Count(ChallengeInstanceData challenge, int score)
    {
        // The points must be added after Initialize, as they go into what it prepares.
        var run = new RunSessionData();
        run.Initialize();
        run.EndGamePoints.Add(score);
        Manager.UpdateChallengeInstanceProgress(challenge, run);
    }

    private static RewardTier Tier(int score, int coins = 100, int group = 0) => new()
    {
        RequiredScore = score,
        GroupId = group,
        Rewards = [new() { Reward = new() { Type = RewardType.Currency, ID = "Coins", Value = coins } }],
    };

    /// <summary>The only one, always on.</summary>
    private static ChallengeInstanceData Begin(ChallengeSetEntry entry, Action<ChallengeData>? change = null)
    {
        // Sets the entry's ID on the way, so that the fallback list of the challenge points to
        // this entry.
        var data = new ChallengeData { Id = "test", ChallengeEnabled = true, FallbackChallengesIds = [entry.ID = "entry"] };
        // Changes must come before the references are registered and the instance is built from
        // the data.
        change?.Invoke(data);
        var all = GameDataManager.Instance.Challenges!;
        (all.Challenges, all.ChallengeDefinitions) = ([data], [entry]);
        all.RegisterReferences();
        // Without this the old instance called test could stay, and the new data wouldn't be seen.
        Manager.ChallengeInstances.Clear();
        GameDataManager.Instance.OnGameDataProcessed.Raise();
        return Manager.GetChallenge("test")!;
    }

    /// <summary>
    /// The runs 400 and 300 count as 400 alone, which reaches the tier at 350, or as 700 together,
    /// which also reaches 500. A score of 0 reaches nothing.
    /// </summary>
    [Theory]
    [InlineData(ChallengeSuccessBehaviour.SingleRun, "400 300", 400, 1)]
    [InlineData(ChallengeSuccessBehaviour.Sum, "400 300", 700, 2)]
    [InlineData(ChallengeSuccessBehaviour.Sum, "0", 0, 0)]
    public void Runs_count_alone_or_together(ChallengeSuccessBehaviour behaviour, string runs, long score, int reached)
    {
        var challenge = Begin(new() { SuccessBehaviour = behaviour, RewardTiers = [Tier(350), Tier(500), Tier(900)] });
        foreach (var run in runs.Split(' ')) Count(challenge, int.Parse(run));
        Assert.Equal((score, reached), (challenge.CurrentScore.Value, challenge.NumUnclaimedReward()));
    }

    /// <summary>And unlock what they reach together, but no run leads past its stage.</summary>
    [Theory]
    [InlineData(ChallengeSuccessBehaviour.SingleRun, 400, 400, 1)]
    [InlineData(ChallengeSuccessBehaviour.Sum, 400, 700, 2)]
    [InlineData(ChallengeSuccessBehaviour.Sum, 800, 900, 3)]
    public async Task Points_of_a_run_add_up_with_those_of_another_device(ChallengeSuccessBehaviour behaviour, int theirs, long score, int reached)
    {
        // Here the player has 300. With 400 from elsewhere the best run is 400 and the sum 700.
        // With 800 the sum would be 1100, but it stops at 900, the last tier of the open group, so
        // the one at 950 stays shut.
        var challenge = Begin(new() { SuccessBehaviour = behaviour, RewardTiers = [Tier(350), Tier(500), Tier(900), Tier(950, group: 1)], GroupRewardUnlockOffset = [24] });
        Count(challenge, 300);
        // Merging the same figure a second time must not add it again.
        for (var times = 0; times < 2; times++) await Household.MergeFromElsewhere(other => other.Challenge.ChallengeInstances["test"].CurrentScore = theirs);
        AppManagers.Profiles.NotifyProfileMerged();
        Assert.Equal((score, reached), (challenge.CurrentScore.Value, challenge.NumUnclaimedReward()));
    }

    /// <summary>Where its last prize was taken it has gone.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task What_a_line_gave_on_one_device_it_gives_on_no_other(bool isGoneHere)
    {
        var challenge = Begin(new() { RewardTiers = [Tier(350), Tier(500)] });
        Count(challenge, 400);
        var model = Household.Profile.Challenge;
        // Either this device has finished the line and the other still has it, or the other way
        // round. In both cases the merged line keeps its 400 points and the prize counts as taken.
        await Household.MergeFromElsewhere(other => Finish(isGoneHere ? model : other.Challenge));
        Assert.Equal((400, 0), (model.ChallengeInstances["test"].CurrentScore.Value, model.ChallengeInstances["test"].NumUnclaimedReward()));

        static void Finish(ChallengeModel model)
        {
            // Does what a finished line goes through: out of the running ones, first tier claimed,
            // and kept in Before, where a merge can find it.
            model.ChallengeInstances.Remove("test", out var over);
            model.SetRewardState(over!, over!.RewardTiers[0], RewardState.Claimed);
            model.Before["test"] = over;
        }
    }

    [Fact]
    public void A_run_ends_at_its_stage_and_the_next_one_opens_in_time()
    {
        var challenge = Begin(new()
        {
            SuccessBehaviour = ChallengeSuccessBehaviour.Sum,
            DurationHours = 72,
            RewardTiers = [Tier(500), Tier(1000), Tier(1500, group: 1)],
            GroupRewardUnlockOffset = [24, 48],
        });
        // 800 reaches the first tier. The next 5000 are cut off at 1000, the last tier of the open
        // group, so they don't count towards 1500.
        Count(challenge, 800);
        Count(challenge, 5000);
        Assert.Equal((1000, 2), (challenge.CurrentScore.Value, challenge.NumUnclaimedReward()));
        Assert.Equal(AccessState.Disabled, Manager.Access.GetAccessState(challenge));

        // As long as prizes wait the challenge is Disabled; once they are claimed it is Gated
        // until the next group opens, 24 hours after the start.
        Manager.GetClaimAllRewards(challenge);
        Assert.Equal(AccessState.Gated, Manager.Access.GetAccessState(challenge));
        Assert.Equal(challenge.StartDate.AddHours(24) - AppCore.Time.ClientLocalTime, challenge.GetNextGroupRemainingTime(AppCore.Time.ClientLocalTime));
        Assert.True(Manager.IncreaseChallengeGroup(challenge));
        // There are two groups, so a second step finds nothing to open.
        Assert.False(Manager.IncreaseChallengeGroup(challenge));
        // In the last group there is no further stage to stop at: 1000 and 600 make 1600, past the
        // tier at 1500.
        Count(challenge, 600);
        Assert.Equal((1600, 1), (challenge.CurrentScore.Value, challenge.NumUnclaimedReward()));
    }

    /// <summary>Goals are fitted to the player, who may have come farther than the next ones ask.</summary>
    [Theory]
    [InlineData(ChallengeSuccessBehaviour.Sum)]
    [InlineData(ChallengeSuccessBehaviour.SingleRun)]
    public void What_a_new_stage_asks_and_the_player_has_is_reached(ChallengeSuccessBehaviour behaviour)
    {
        var challenge = Begin(new()
        {
            SuccessBehaviour = behaviour,
            DurationHours = 72,
            RewardTiers = [Tier(1000), Tier(800, group: 1), Tier(1200, group: 1)],
            GroupRewardUnlockOffset = [24, 48],
        });
        Count(challenge, 1000);
        Manager.GetClaimAllRewards(challenge);
        // The player's 1000 points already cover the 800 of the new group, so that tier must open
        // without another run, while 1200 stays locked.
        Assert.True(Manager.IncreaseChallengeGroup(challenge));
        Assert.Equal(1, challenge.NumUnclaimedReward());
    }

    [Fact]
    public void Each_tier_pays_once_and_the_game_data_stays_as_it_is()
    {
        var entry = new ChallengeSetEntry { SuccessBehaviour = ChallengeSuccessBehaviour.Sum, RewardTiers = [Tier(10), Tier(20, coins: 50), Tier(30), Tier(40)] };
        (entry.RewardTiers[1].AdRequired, entry.RewardTiers[1].OptionalMultiplier, entry.RewardTiers[2].AdRequired) = (true, 3, true);
        var challenge = Begin(entry);
        // 35 points reach the tiers at 10, 20 and 30 but not the one at 40.
        Count(challenge, 35);
        var coins = Wallet.GetCurrency(CurrencyType.Coins);

        var tripled = challenge.RewardTiers[1];
        tripled.ClaimedWithOptionalMultiplier = true;
        Manager.TestForOptionalMultiplier(tripled);
        Manager.ClaimReward(challenge, tripled, 1, eliteTiers: false);
        // The second claim must pay nothing. Claiming all then takes the first tier alone, as the
        // third still needs its film: 150 and 100 make the 250 below.
        Manager.ClaimReward(challenge, tripled, 1, eliteTiers: false);
        Assert.Equal([100], Manager.GetClaimAllRewards(challenge).Select(reward => reward.Value));
        Assert.Equal(coins + 250, Wallet.GetCurrency(CurrencyType.Coins));
        Assert.Equal([RewardState.Claimed, RewardState.Claimed, RewardState.Unclaimed, RewardState.Locked], challenge.RewardTiers.Select(tier => tier.State));
        // The tripled value belongs to the instance's own copy. If it were shared with the entry,
        // the next challenge built from it would start with 150.
        Assert.Equal((50, false), (entry.RewardTiers[1].Rewards[0].Reward!.Value, entry.RewardTiers[1].Rewards[0].Reward!.Claimed));
    }

    /// <summary>
    /// The doubler's placement pays the tier's own multiplier, three times 50, and the plain one
    /// pays the bare 50.
    /// </summary>
    [Theory]
    [InlineData("challengeRewardDoubler", 3, 150)]
    [InlineData("challengeReward", 0, 50)]
    public void A_film_that_was_seen_pays_even_if_the_game_was_killed_before_it_closed(string placement, int multiplier, int coins)
    {
        var tier = Tier(20, coins: 50);
        (tier.AdRequired, tier.OptionalMultiplier) = (true, multiplier);
        var challenge = Begin(new() { RewardTiers = [Tier(10), tier] });
        Count(challenge, 35);
        var (before, films) = (Wallet.GetCurrency(CurrencyType.Coins), new AdPlacementsManager());
        // Notes the film as earned without paying, which is the state a game killed at that moment
        // leaves behind.
        films.NoteEarned(films.GetAdPlacementData(placement)!, [], ChallengeManager.DescribeFilm(challenge, challenge.RewardTiers[1]));

        // Two new managers stand for two starts: the first pays what was noted and the second must
        // find nothing left to pay.
        for (var start = 0; start < 2; start++) new AdPlacementsManager().PayEarned();
        Assert.Equal((before + coins, true, false), (Wallet.GetCurrency(CurrencyType.Coins), challenge.RewardTiers[1].IsClaimed(), challenge.RewardTiers[0].IsClaimed()));
    }

    /// <summary>What waits to be claimed keeps a challenge that is over.</summary>
    [Theory]
    [InlineData(0, 0, 30, false)]
    [InlineData(50, 0, 300, true)]
    [InlineData(50, 3600, 24.5, true)]
    [InlineData(50, 3600, 26, false)]
    public void A_finished_challenge_stays_while_there_is_something_to_claim(int score, int sunset, double hours, bool stays)
    {
        var first = Begin(new() { RewardTiers = [Tier(50)] }, data => data.SunsetPeriodInSeconds = sunset);
        Count(first, score);
        _clock.Now = first.StartDate.AddHours(hours);
        GameDataManager.Instance.OnGameDataProcessed.Raise();
        Assert.Equal(stays, Manager.GetChallenge("test") == first);

        // In the rows where the line has gone already this must do no harm.
        Manager.GetClaimAllRewards(first);
        Manager.RemoveIfNeeded(first);
        var next = Manager.GetChallenge("test")!;
        Assert.True(Manager.IsRunning(next));
        // The old instance has the same id as the new one, so removal has to go by the instance
        // and not by the id alone.
        Manager.RemoveIfNeeded(first); // late
        Assert.Same(next, Manager.GetChallenge("test"));
    }

    /// <summary>A week early it hasn't begun; a year ahead its prizes are long past.</summary>
    [Theory]
    [InlineData(-7)]
    [InlineData(365)]
    public void A_start_with_a_wrong_clock_costs_no_line(int days)
    {
        var ticket = new ParticipationCost { Duration = 24, Cost = new() { CurrencyType = CurrencyType.Keys, Value = 5 } };
        // A line that has something to lose: a paid ticket and, with 80 points, a prize that
        // waits.
        var challenge = Begin(new() { RewardTiers = [Tier(50)], ParticipationCost = ticket }, data => data.SunsetPeriodInSeconds = 3600);
        Household.Profile.Challenge.SetChallengeAccess(challenge, ticket.Cost, 1);
        Count(challenge, 80);
        // The steps add up: with -7 they are -7, 1 and 6, which lead back to the first day. Under
        // both wrong dates the line must be out of sight, and on the right day the very same
        // instance must be back.
        foreach (var wrong in (int[])[days, 1, -days - 1])
        {
            _clock.Now = _clock.Now.AddDays(wrong);
            GameDataManager.Instance.OnGameDataProcessed.Raise();
            Assert.Equal(wrong == -days - 1, Manager.GetChallenge("test") == challenge);
        }
    }

    [Fact]
    public void A_book_opens_at_the_races_while_there_are_any()
    {
        var library = new ContentLibrary(GameContent.Code);
        library.Add("book", () => """<ChallengeNavigationContext ChallengeIndex="1" EventIndex="2" />""");
        // Builds the page anew at each call, so the second call sees that the challenges have been
        // cleared: it opens at EventIndex instead of ChallengeIndex.
        int OpenPage() => ((TabbedSliceStateInfo)library.Get<ChallengeNavigationContext>("book").GetStateInfo()).SelectedIndex;
        Assert.Equal(1, OpenPage());
        Manager.ChallengeInstances.Clear();
        Assert.Equal(2, OpenPage());
    }

    [Fact]
    public void Goals_grow_with_the_multiplier_and_who_does_well_holds_the_highest_medal()
    {
        // 7 lies between the steps at 5 and 10, so the factor is 1.5, rounded down to hundreds:
        // 500 becomes 750 and then 700, 1050 becomes 1575 and then 1500.
        AppManagers.ScoreMultiplier.MissionSetMultiplier = 7;
        var elite = new EliteChallenge
        {
            Id = "elite",
            UnlockingType = EliteChallengeUnlockType.Tier,
            UnlockingValue = 1,
            RequiredScoreMultiplierMin = 1,
            RequiredScoreMultiplierMax = 1,
            Tiers = [.. new[] { 2000, 3000, 4000 }.Select(score => new EliteRewardTier { RequiredScore = score, Rewards = Tier(1).Rewards })],
        };
        // Must be set before Begin, which registers the references and leaves this list alone.
        GameDataManager.Instance.Challenges!.EliteChallenges = new() { ["elite"] = elite };
        var challenge = Begin(new() { RewardTiers = [Tier(500), Tier(1050)], EliteChallengeId = "elite" }, data => data.MultiplierMapping =
        [
            new() { ScoreMultiplierMinimum = 1, RequirementsMultiplier = 1 },
            new() { ScoreMultiplierMinimum = 5, RequirementsMultiplier = 1.5f, MultiplierRounding = 100 },
            new() { ScoreMultiplierMinimum = 10, RequirementsMultiplier = 9 },
        ]);
        Assert.Equal([700, 1500], challenge.RewardTiers.Select(tier => tier.RequiredScore));

        // One point short of the last tier, so the elite challenge stays out of reach.
        Count(challenge, 1499);
        Assert.Equal(EliteChallengeStatus.Ineligible, Manager.GetEliteChallengeStatus(challenge));
        Count(challenge, 3100);
        Assert.Equal((EliteChallengeStatus.Eligible, false), (Manager.GetEliteChallengeStatus(challenge), challenge.HasUnclaimedEliteReward()));
        // Being eligible gives no prize yet; joining does. Index 1 is the medal at 3000, reached
        // by the run of 3100 alone, since the sum of both runs would have passed 4000.
        Manager.JoinEliteChallenges(challenge);
        Assert.Equal(1, challenge.EliteChallenge!.GetUnlockedTierIndex());
        Count(challenge, 4500);
        // Only the highest medal can be claimed; the lower ones go back to Locked instead of
        // paying as well.
        Assert.Equal([RewardState.Locked, RewardState.Locked, RewardState.Unclaimed], challenge.EliteChallenge.RewardTiers.Select(tier => tier.State));
    }

    [Fact]
    public void A_ticket_is_paid_once_and_given_back_once()
    {
        var ticket = new ParticipationCost { Duration = 24, Cost = new() { CurrencyType = CurrencyType.Keys, Value = 5 } };
        var challenge = Begin(new() { RewardTiers = [Tier(10)], ParticipationCost = ticket }, data => data.GameMode = "closed");
        var cost = challenge.ParticipationCost!.Cost!;
        // Empties the purse of keys, so the purchase below is tried with nothing to pay from and
        // must leave the access as it was.
        Wallet.RemoveCurrency(new Currency { CurrencyType = CurrencyType.Keys, Value = Wallet.GetCurrency(CurrencyType.Keys) });
        Manager.PurchaseChallengeAccess(challenge, cost, 24); // its price still stood on the screen
        Assert.Equal(AccessState.PurchaseAccessNotAvailable, Manager.Access.GetAccessState(challenge));
        Wallet.AddCurrency(CurrencyType.Keys, 12, RewardOrigin.Default);
        Assert.Equal(AccessState.PurchaseAccessAvailable, Manager.Access.GetAccessState(challenge));

        Manager.PurchaseChallengeAccess(challenge, cost, 24);
        // A second tap must not charge again: 12 less 5 is 7, not 2.
        Manager.PurchaseChallengeAccess(challenge, cost, 24);
        Assert.Equal((7, AccessState.TravelStarted), (Wallet.GetCurrency(CurrencyType.Keys), Manager.Access.GetAccessState(challenge)));
        SceneLoadingChallenge.LoadChallenge(challenge, null);
        // After the loading and this refund together the five keys are back once: 12, not 17.
        Manager.RefundAccessTransaction(challenge, cost);
        Assert.Equal((12, AccessState.PurchaseAccessAvailable), (Wallet.GetCurrency(CurrencyType.Keys), Manager.Access.GetAccessState(challenge)));
    }

    [Fact]
    public void Whoever_ran_rests_and_each_rest_that_is_skipped_costs_more()
    {
        var meta = new JsonDict { ["items"] = JsonApi.DeserializeDom("""[{"id":"pellor","cooldown":3600,"skipCostKeys":[1,2,4]}]""") };
        // With the common configuration gone, the prices have to come from the item's own list in
        // the meta data.
        GameDataManager.Instance.Challenges!.Common.SkipCooldownConfiguration = null;
        var challenge = Begin(new()
        {
            RewardTiers = [Tier(10)],
            ParticipationRequirement = new() { Data = [new() { Type = RequirementType.SelectedCharacter, Value = "pellor", Meta = meta }] },
        });
        var prices = new List<int>();
        for (var i = 0; i < 4; i++)
        {
            // Every round puts the character to rest, reads the price and skips the rest. The
            // fourth price stays at 4, as the list ends there.
            Household.Profile.Challenge.PutItemOnCooldown(challenge, RequirementType.SelectedCharacter, "pellor", AppCore.Time.ClientLocalTime);
            prices.Add(challenge.Requirements!.GetItemSkipCost(RequirementType.SelectedCharacter, "pellor", AppCore.Time.ClientLocalTime, alternative: false)!.Value);
            Manager.SkipCooldown("test", RequirementType.SelectedCharacter, "pellor", null, alternativeCost: false);
            Assert.False(challenge.Requirements.IsInCooldown("pellor", AppCore.Time.ClientLocalTime));
        }
        Assert.Equal([1, 2, 4, 4], prices);

        _clock.Now = new(2028, 1, 1, 9, 0, 0, DateTimeKind.Local); // a new year is a new day
        // The count of skips belongs to the day, so the price is back at the first step.
        Household.Profile.Challenge.PutItemOnCooldown(challenge, RequirementType.SelectedCharacter, "pellor", _clock.Now);
        Assert.Equal(1, challenge.Requirements!.GetItemSkipCost(RequirementType.SelectedCharacter, "pellor", _clock.Now, alternative: false)!.Value);
    }

    /// <summary>The shipped year, day by day.</summary>
    [Fact]
    public void Every_day_has_its_post_and_city_lines_follow_each_other()
    {
        var lines = new HashSet<string?>();
        // Begin isn't called, as it would replace the shipped list. The days run from 10 March
        // 2027 to 8 March 2028 and take in a leap day.
        for (var day = 0; day < 365; day++)
        {
            // Lets the manager drop what has ended and start what is due on the new date.
            GameDataManager.Instance.OnGameDataProcessed.Raise();
            var running = Manager.GetActiveChallenges();
            Assert.Contains(running, challenge => challenge.ChallengeID == ChallengeManager.DailyChallengeId);
            Assert.All(running, challenge => Assert.NotEmpty(challenge.RewardTiers));
            var open = running.FindAll(challenge => challenge.Kind == ChallengeKind.City && challenge.ParticipationCost != null);
            Assert.InRange(open.Count, 0, 2);
            // Gathers what ran on any day, so the check at the end asks that each expected line
            // came up at least once, not when.
            lines.UnionWith(running.Select(challenge => challenge.CurrentSetEntryID));
            _clock.Now = _clock.Now.AddDays(1);
        }
        string[] expected =
        [
            "postround", "grandround", "harbourMile_galewick", "bellRun_hollowpine", "nightPost_lumenquay",
            "marketDash_saffran", "longLine_galewick", "minutePost_galewick", "minutePost_saffran",
        ];
        Assert.Empty(expected.Except(lines));
    }
}
