/*
 * Drives achievements through the events and counters of a run and checks progress, announcements,
 * payment and merging with another device. The constructor writes its own trophy set and tiers
 * into the shared game data, raises OnGameDataProcessed so that they are taken in, and then sets
 * up the system that counts. The tests work through the static Manager on the profile of Household
 * and look up each achievement by its type. Game data, bus and managers outlive a test, so Dispose
 * takes this instance off the bus and puts in an empty profile.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Events;
using MAVRO.Game.Tests.Economy;
using MAVRO.Missions.Achievements;
using MAVRO.Missions.Sets;
using MAVRO.Runner.Powers;

namespace MAVRO.Game.Tests.Missions;

public sealed class AchievementTests : IDisposable
{
    /// <summary>
    /// Static because xUnit builds a new instance for each case while the manager lives on, so the
    /// first case calls Initialize and the later ones don't.
    /// </summary>
    private static bool _isListening;
    private readonly Household _household = new();
    private readonly SharedAchievementSystem _system = new();
    private readonly List<string> _announced = [];

    public AchievementTests()
    {
        if (!_isListening) Manager.Initialize();
        _isListening = true;
        // The Id is also the Type of the last achievement below, which ties the two trophies to
        // it. Both must be in place before the event is raised.
        GameDataManager.Instance.DataObject!.TrophySets = new() { Sets = [new() { Id = "TrophySet1", Targets = ["tape", "record"] }] };
        GameDataManager.Instance.DataObject!.Achievements = new()
        {
            Achievements =
            [
                .. new[] { "PickupKeys", "CompleteMissions", "ScoreNoCoinsSingleRun", "PickupCoinsSingleRun", "SpringShoesActive", "CoinsFromFriends", "Jackpots" }
                    .Select(type => new AchievementData { Type = type, Tiers = [Tier(10), Tier(20), Tier(40), Tier(80)] }),
                new() { Type = "TrophySet1", Tiers = [Tier(1), Tier(1), Tier(1), Tier(1)] }
            ]
        };
        GameDataManager.Instance.OnGameDataProcessed.Raise();
        EventProvider.Ui_AchievementComplete.AddListener(OnAnnounced);
        _system.Setup();
    }

    private static AchievementsManager Manager => AppManagers.Achievements;

    public void Dispose()
    {
        ((IGenericSystem)_system).Destroy();
        // The bus is static and the delegate holds this instance, so without this later tests
        // would still write into its list.
        EventProvider.Ui_AchievementComplete.RemoveListener(OnAnnounced);
        _household.Dispose();
        // The static managers go on reading the active profile, so the one this test has changed
        // is replaced.
        AppManagers.Profiles.SetActiveProfile(new());
    }

    /// <summary>
    /// Each tier pays 5 keys: one payment gives keys + 5, all four give keys + 20.
    /// </summary>
    private static AchievementTierData Tier(int goal) => new() { Goal = goal, Reward = new() { Type = RewardType.Currency, ID = "Keys", Value = 5 } };
    /// <summary>
    /// Looked up anew at each call, because raising OnGameDataProcessed replaces the objects. The
    /// type must be in the data, as null isn't handled.
    /// </summary>
    private static Achievement Get(string type) => Manager.GetAchievement(type)!;
    private static void Count(MissionTarget target, int amount) => MissionTargetHelper.Instance.TargetUpdate.Raise(target, amount);
    /// <summary>
    /// NotifiedTier counts from 0, so reaching the first goal is written as "PickupKeys 0".
    /// </summary>
    private void OnAnnounced(Achievement achievement) => _announced.Add($"{achievement.Definition.Type} {achievement.NotifiedTier}");

    /// <summary>In one run: what is counted, and how far the achievement is after its end.</summary>
    [Theory]
    [InlineData("PickupKeys", "key 4, key 6", 10, "PickupKeys 0")]
    [InlineData("PickupKeys", "key 9, key 2", 11, "")] // a goal that is passed over is told by its badge only
    [InlineData("ScoreNoCoinsSingleRun", "score 30, coin 1, score 12", 30, "")]
    [InlineData("ScoreNoCoinsSingleRun", "score 12, end, start, score 9", 12, "")]
    [InlineData("PickupCoinsSingleRun", "coin 10, end", 10, "")]
    [InlineData("PickupCoinsSingleRun", "coin 11, end", 0, "")]
    [InlineData("PickupCoinsSingleRun", "coin 10, news, end", 10, "")]
    [InlineData("SpringShoesActive", "shoes 10", 10, "SpringShoesActive 0")]
    public void A_run_counts_as_each_achievement_asks(string type, string acts, int progress, string announced)
    {
        EventProvider.State_GameStartedRun.DispatchEvent();
        foreach (var act in acts.Split(", "))
        {
            // An act without a number, such as "end", splits into one part and gets 0, while "key
            // 4" gets 4.
            var amount = act.Split(' ') is [_, var number] ? int.Parse(number) : 0;
            switch (act.Split(' ')[0])
            {
                case "key": Count(MissionTarget.PickupKeys, amount); break;
                case "coin": Count(MissionTarget.PickupCoins, amount); break;
                case "score": Count(MissionTarget.CollectScore, amount); break;
                case "shoes":
                    EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.SpringShoes, false)); // they were never on
                    EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.SpringShoes, true));
                    // Time has to move between on and off. The half second shows that only whole
                    // seconds count: 10.5 worn give a progress of 10.
                    VantorTime.time += amount + 0.5f;
                    EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.SpringShoes, false));
                    break;
                case "end": EventProvider.State_GameEndedRun.DispatchEvent(); break;
                // Processing game data in the middle of a run must not lose what the run has
                // counted: the 10 coins before it still count at the end.
                case "news": GameDataManager.Instance.OnGameDataProcessed.Raise(); break;
                case "start": EventProvider.State_GameStartedRun.DispatchEvent(); break;
            }
        }
        // Keys 4 and 6 land on the goal of 10, while 9 and 2 jump from 9 to 11. Score counts up to
        // the first coin, so 30 stays 30, and a second run with 9 doesn't replace a 12. Coins of a
        // single run have to hit the goal: 10 count, 11 leave 0.
        Assert.Equal(progress, Get(type).Progress);
        Assert.Equal(announced, string.Join(", ", _announced));
    }

    /// <summary>
    /// Both types stand at 12 when the first goal of 10 is paid. Keys then start again from 0
    /// towards 20, while jackpots keep their 12.
    /// </summary>
    [Theory]
    [InlineData("PickupKeys", 0)]
    [InlineData("Jackpots", 12)] // counts on
    public void Each_tier_pays_once_and_leads_to_the_next(string type, int progressLeft)
    {
        var wallet = Household.Profile.Wallet;
        var keys = wallet.GetCurrency(CurrencyType.Keys);
        Get(type).Progress = 12;
        // The rebuild below makes the achievements from the profile, so the progress has to be
        // saved there first.
        Manager.SaveState();
        // Kept across the rebuild on purpose, as a screen would hold it, so the claim comes with
        // an object that has since been replaced.
        var shown = Get(type);
        GameDataManager.Instance.OnGameDataProcessed.Raise(); // while it is shown
        // The second tap must pay nothing, or the wallet would hold keys + 10.
        for (var tap = 0; tap < 2; tap++) Manager.CollectAchievement(shown);
        Assert.Equal((1, 20, progressLeft, keys + 5), (Get(type).CurrentTier, Get(type).Goal, Get(type).Progress, wallet.GetCurrency(CurrencyType.Keys)));

        GameDataManager.Instance.OnGameDataProcessed.Raise(); // all are made anew from the profile
        Assert.Equal((1, false), (Get(type).CurrentTier, Get(type).IsTierCompleted));

        // Tier 0 is paid already, so this takes the other three. Get is called each time so that
        // the achievement in hand is the current one.
        for (var tier = 1; tier < Achievement.MaximumTiers; tier++) Manager.CollectAchievement(Get(type));
        GameDataManager.Instance.OnGameDataProcessed.Raise();
        Assert.True(Get(type).IsAchievementCompleted);
        // Nothing is left to pay after the last tier, so the sum stays at four times 5.
        Manager.CollectAchievement(Get(type));
        Assert.Equal(keys + 20, wallet.GetCurrency(CurrencyType.Keys));
        // In the jackpots case this lifts PickupKeys far past its goal, and the finished
        // achievement must still sort as the greatest.
        Count(MissionTarget.PickupKeys, 100);
        Manager.RefreshProgressRatios();
        Assert.Equal(Get(type), Manager.AllAchievements.Max());
    }

    /// <summary>Also if something is saved before anybody has heard of it.</summary>
    [Fact]
    public async Task A_tier_that_another_device_has_taken_pays_no_second_time()
    {
        // 12 is past the first goal of 10, so this device has tier 0 ready to collect.
        Get("PickupKeys").Progress = 12;
        Manager.SaveState();
        await Household.MergeFromElsewhere(static other => (other.Achievements.GetByType("PickupKeys")!.Tier, other.Achievements.GetByType("PickupKeys")!.Progress) = (1, 3));
        // The achievements in memory still stand at tier 0 with 12 here. Saving them must not
        // overwrite the merged tier 1 with 3, or the first tier could be paid twice.
        Manager.SaveState();
        AppManagers.Profiles.NotifyProfileMerged();
        Assert.Equal((1, 3), (Get("PickupKeys").CurrentTier, Get("PickupKeys").Progress));
    }

    /// <summary>But doesn't come back from a device that hasn't heard of it.</summary>
    [Fact]
    public async Task A_set_that_was_paid_for_can_be_earned_again()
    {
        var trophies = Household.Profile.Trophies;
        trophies.AddTrophy("tape");
        // One of the two trophies makes 1 / 2, and the tier is complete only with both.
        Assert.Equal(0.5f, Manager.GetProgressRatio(Get("TrophySet1")));
        Assert.False(Get("TrophySet1").IsTierCompleted);
        trophies.AddTrophy("record");
        Assert.True(Get("TrophySet1").IsTierCompleted);

        Manager.CollectAchievement(Get("TrophySet1"));
        // Collecting has used up the trophies here, but the other device still holds both. The
        // merge must not bring them back, or the next tier would be complete at once.
        await Household.MergeFromElsewhere(static other => other.Trophies = new() { TrophiesEarned = ["tape", "record"] });
        AppManagers.Profiles.NotifyProfileMerged();
        Assert.Empty(trophies.TrophiesEarned);
        Assert.Equal((1, false), (Get("TrophySet1").CurrentTier, Get("TrophySet1").IsTierCompleted));
    }

    [Fact]
    public void Friends_are_left_out_where_there_may_be_none()
    {
        Assert.NotNull(Manager.GetAchievement("CoinsFromFriends"));
        // The event after it builds the list again, now for this region, and the achievement is
        // left out altogether rather than shown as locked.
        Household.Profile.DataConsent.Region = "de";
        GameDataManager.Instance.OnGameDataProcessed.Raise();
        Assert.Null(Manager.GetAchievement("CoinsFromFriends"));
    }
}
