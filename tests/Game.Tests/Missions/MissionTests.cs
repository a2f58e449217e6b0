/*
 * Plays missions by raising the events of a run and checks progress, completion, the change of
 * sets and the price of skipping. Play puts in one story set with a single mission and two
 * repeatable sets, makes the missions active and starts a run. Do then turns a line of words into
 * events, and the static manager brings the model in Household's profile on. Play has to come
 * before Do, since it clears the active missions and builds them again.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Events;
using MAVRO.Game.Tests.Economy;
using MAVRO.Missions.Sets;
using MAVRO.Runner.Powers;

namespace MAVRO.Game.Tests.Missions;

public sealed class MissionTests : IDisposable
{
    /// <summary>
    /// Static because each case gets a new instance of this class while the manager lives on, so
    /// Initialize is called once for them all.
    /// </summary>
    private static bool _isListening;
    private readonly Household _household = new();

    public MissionTests()
    {
        if (!_isListening) Missions.Initialize();
        _isListening = true;
        // Time is static and other tests move it, so each case starts from the same moment.
        VantorTime.time = 100;
    }

    private static MissionsManager Missions => AppManagers.Missions;
    private static MissionsModel Model => Household.Profile.Missions;

    public void Dispose()
    {
        _household.Dispose();
        AppManagers.Profiles.SetActiveProfile(new());
    }

    /// <summary>
    /// Makes a mission with this target, condition and goal the only one of the first set, and
    /// leaves a run started.
    /// </summary>
    private static void Play(MissionTarget target, MissionCondition condition, int goal)
    {
        // The story set has index 0, and the repeatable ones follow as 1 and 2 and then come round
        // again. Only the first of them has a reward, 2 keys.
        GameDataManager.Instance.DataObject!.Missions = new()
        {
            StorySets = [new() { Missions = [new() { Target = target, Condition = condition, Goal = goal }] }],
            RepeatableSets =
            [
                new() { Missions = [new() { Target = MissionTarget.Roll, Goal = 1 }], Reward = new() { Type = RewardType.Currency, ID = "Keys", Value = 2 } },
                new() { Missions = [new() { Target = MissionTarget.Jump, Goal = 1 }] }
            ],
            SkipPriceMin = 100,
            SkipInflation = 50,
            SkipPriceMax = 500
        };
        // Missions left from before would otherwise stay active instead of those just put in.
        Model.ActiveMissions.Clear();
        // The counting helper and the missions have to be ready before RunStarted, so that this
        // run already counts for them.
        MissionTargetHelper.Instance.Setup();
        Missions.InitializeMissions();
        EventProvider.RunStarted.DispatchEvent();
    }

    /// <summary>
    /// Raises the events for each word in turn. An empty line does nothing, and an unknown word
    /// throws, so that a misspelt case can't pass unnoticed.
    /// </summary>
    private static void Do(string acts)
    {
        foreach (var act in acts.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (act)
            {
                // A coin is told twice, as picked up and as gained, yet it brings PickupCoins on
                // by 1 only.
                case "coin": EventProvider.Pickups_Coin.DispatchEvent(); EventProvider.Gained_Coins.DispatchEvent(1); break;
                case "jump": EventProvider.Motor_JumpStarted.DispatchEvent(new(IsUserTriggeredJump: true)); break;
                // A jump that the player didn't make: it counts as being in the air, but neither
                // for a jump mission nor against WithoutJumps.
                case "ramp": EventProvider.Motor_JumpStarted.DispatchEvent(new(IsUserTriggeredJump: false)); break;
                case "land": EventProvider.Motor_Landed.DispatchEvent(); break;
                case "roll": EventProvider.Motor_RollStarted.DispatchEvent(); break;
                case "lane": EventProvider.Motor_LaneChangeStarted.DispatchEvent(1); break;
                // Picking up and being in force are separate events, and magnetEnds takes back the
                // second one only.
                case "magnet": EventProvider.Pickups_Magnet.DispatchEvent(); EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.Magnet, true)); break;
                case "magnetEnds": EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.Magnet, false)); break;
                // The clock and the helper's run time have to move together, one second each.
                case "second": VantorTime.time++; MissionTargetHelper.Instance.HandleRunTime(1); break;
                case "die": EventProvider.State_CharacterDied.DispatchEvent(); break;
                case "end": EventProvider.State_PlayerQuitRun.DispatchEvent(); break;
                case "reopen": AppManagers.Profiles.OnProfileLoaded.Raise(Household.Profile); break; // the window was closed in the run
                case "start": EventProvider.RunStarted.DispatchEvent(); break;
                default: throw new ArgumentException(act);
            }
        }
    }

    /// <summary>
    /// With None coins add up over runs: 2 and 1 make 3. SingleRun drops the 2 at the end and goes
    /// on with 1. Exactly is judged when the run is over: 2 of 2 finish it, 3 leave 0, and a coin
    /// from a run that never ended is dropped at the next start. Loading the profile in a run
    /// closes that run in the same way, but takes nothing from a mission without a condition.
    /// </summary>
    [Theory]
    [InlineData(MissionTarget.PickupCoins, MissionCondition.None, 3, "coin coin end start coin", 3, true)]
    [InlineData(MissionTarget.PickupCoins, MissionCondition.SingleRun, 3, "coin coin end start coin", 1, false)]
    [InlineData(MissionTarget.PickupCoins, MissionCondition.Exactly, 2, "coin coin", 2, false)] // the run goes on
    [InlineData(MissionTarget.PickupCoins, MissionCondition.Exactly, 2, "coin coin end", 2, true)]
    [InlineData(MissionTarget.PickupCoins, MissionCondition.Exactly, 2, "coin coin coin end", 0, false)]
    [InlineData(MissionTarget.PickupCoins, MissionCondition.Exactly, 2, "coin start coin coin end", 2, true)] // the program ended in the run before
    [InlineData(MissionTarget.PickupCoins, MissionCondition.Exactly, 2, "coin coin coin reopen", 0, false)]
    [InlineData(MissionTarget.PickupCoins, MissionCondition.Exactly, 2, "coin coin reopen", 2, true)]
    [InlineData(MissionTarget.PickupCoins, MissionCondition.None, 3, "coin coin reopen", 2, false)]
    [InlineData(MissionTarget.PickupCoins, MissionCondition.WithMagnet, 9, "coin magnet coin coin magnetEnds coin", 2, false)]
    [InlineData(MissionTarget.PickupCoins, MissionCondition.WhileInAir, 9, "coin ramp coin land coin", 1, false)]
    [InlineData(MissionTarget.Roll, MissionCondition.WithoutJumps, 9, "roll roll jump roll ramp", 1, false)]
    [InlineData(MissionTarget.Jump, MissionCondition.None, 2, "jump ramp", 1, false)]
    [InlineData(MissionTarget.PickupPowerups, MissionCondition.None, 1, "magnet", 1, true)]
    [InlineData(MissionTarget.StayInLane, MissionCondition.None, 4, "second second lane second second second", 3, false)]
    [InlineData(MissionTarget.LoseBefore, MissionCondition.None, 2, "second die", 2, true)]
    [InlineData(MissionTarget.LoseBefore, MissionCondition.None, 2, "second second die", 0, false)]
    public void Runs_bring_missions_on(MissionTarget target, MissionCondition condition, int goal, string acts, int progress, bool isCompleted)
    {
        Play(target, condition, goal);
        Do(acts);
        // Index 0 is the mission from Play. Changing lanes after 2 seconds starts again, so the
        // next 3 give 3. LoseBefore with goal 2 is filled up to 2 by dying after 1 second, but
        // dying after 2 is too late. WithoutJumps loses its 2 rolls at the jump and has 1 after
        // the next.
        Assert.Equal((progress, isCompleted), (Model.ActiveMissions[0].Progress, Model.ActiveMissions[0].Completed));
    }

    [Fact]
    public void A_finished_set_counts_once_it_has_been_shown()
    {
        Play(MissionTarget.PickupCoins, MissionCondition.None, 2);
        // Nothing is done yet, so the set stays.
        Assert.False(Missions.TryUpdateMissionSet());
        Do("coin coin");
        Assert.True(Missions.IsActiveSetClaimable);
        // A finished set still doesn't give way: it has to be claimed first, and only then does
        // the update bring the next one.
        Assert.False(Missions.TryUpdateMissionSet());
        Assert.True(Missions.TryClaimSetProgress(SharedFeaturePlacementType.Default));
        Assert.True(Missions.TryUpdateMissionSet());
        // The story set is behind, so index 1 is the first repeatable set. With a lowest price of
        // 100 and an inflation of 50, skipping costs 150 there.
        Assert.Equal((1, MissionTarget.Roll, 150), (Missions.CurrentMissionSetIndex, Model.ActiveMissions[0].Target, Missions.GetMissionSkipCost().Value));

        var keys = Household.Profile.Wallet.GetCurrency(CurrencyType.Keys);
        // A mission that was bought counts as finished, so its set can be claimed like any other
        // and pays its 2 keys.
        Missions.SetMissionAsPurchased(0);
        Missions.TryClaimSetProgress(SharedFeaturePlacementType.Default);
        Missions.TryUpdateMissionSet();
        Assert.Equal((MissionTarget.Jump, keys + 2), (Model.ActiveMissions[0].Target, Household.Profile.Wallet.GetCurrency(CurrencyType.Keys)));
        // One story set and two repeatable ones fill the indices 0 to 2, so 3 is the first
        // repeatable set again.
        Assert.Equal(MissionTarget.Roll, Missions.GetMissionSet(3)!.Missions[0].Target); // and round again
    }

    /// <summary>
    /// Coins spent in the shop count in full, 250 of 1000. Those paid to skip a mission don't, or
    /// buying a way past one mission would bring a spending mission on.
    /// </summary>
    [Theory]
    [InlineData(RewardOrigin.Shop, 250)]
    [InlineData(RewardOrigin.MissionSkip, 0)]
    public void Paying_for_a_mission_does_not_finish_it(RewardOrigin origin, int progress)
    {
        Play(MissionTarget.SpendCoins, MissionCondition.None, 1000);
        // The balance is set first so that it covers the 250.
        Household.Profile.Wallet.SetCurrency(CurrencyType.Coins, 500);
        Household.Profile.Wallet.RemoveCurrency(CurrencyType.Coins, 250, origin);
        Assert.Equal(progress, Model.ActiveMissions[0].Progress);
    }

    [Fact]
    public void Without_any_set_nothing_is_won()
    {
        Play(MissionTarget.Jump, MissionCondition.None, 1);
        // The sets are taken away after the mission was made active, so the next index has nothing
        // to point to.
        GameDataManager.Instance.DataObject!.Missions = new();
        // Moves the index from 0 to 1. With no set there, the update must return false and leave
        // it at 1 rather than count on.
        Model.CompleteSet();
        Missions.InitializeMissions();
        Assert.Equal((false, 1), (Missions.TryUpdateMissionSet(), Missions.CurrentMissionSetIndex));
    }
}
