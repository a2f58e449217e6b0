/*
 * Checks how a run's points and the score multiplier are worked out, with no runner in play. The
 * tests raise pickup events, set the distance or add modifiers, then read the session record or
 * the multiplier sums. The constructor prepares things in order: clock, player, booster values,
 * power-ups, score object, pickup counting and last the start of the run. Player and the content
 * library are reached statically, so Dispose resets the power-ups and the run multiplier, which
 * would otherwise leak into later tests.
 */
using MAVRO.App;
using MAVRO.Base.Clocks;
using MAVRO.Content;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Upgrades;
using MAVRO.Events;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Run;
using MAVRO.Run.Entries;
using MAVRO.Run.GameModes;
using MAVRO.Run.Scoring;
using MAVRO.Runner.Powers;

namespace MAVRO.Game.Tests.Run;

/// <summary>A run without a runner: what is found counts, step by step.</summary>
public sealed class ScoringTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly RunControllerPickupsEntry _pickups = new();

    public ScoringTests()
    {
        _stage.Join(FrameStep.Clock, () => VantorTime.Read(_stage.Clock));
        Player.Begin(missionSets: 4);
        Player.Runs.RunMultiplier.AssignScoreBoosterMultipliers([1, 2, 3]);
        GameContent.Library.Get<ActivePowerups>("powers/active").Reset();
        GameContent.Library.Get<SceneObject>("run/score").Copy();
        _pickups.RunStarted();
        EventProvider.State_GameStartedRun.DispatchEvent();
    }

    private static RunSessionData Record => Player.Runs.RunSessionData;

    public void Dispose()
    {
        _pickups.End();
        _stage.Scene.Clear();
        _stage.RunFrame(0);
        _stage.Dispose();
        GameContent.Library.Get<ActivePowerups>("powers/active").Reset();
        Player.Runs.RunMultiplier.Reset();
    }

    [Fact]
    public void Powers_multiply_points_but_not_those_of_coins()
    {
        // Tier 2 picks the 2 from the booster values 1, 2, 3. Added to the 5 and the mystery 10 it
        // makes 17, which the double score turns into 34.
        GameContent.Library.Get<ActivePowerups>("powers/active").ScoreBoosterTier.Value = 2;
        (Player.Runs.RunMultiplier.MysteryPowerupMultiplier, Player.Runs.RunMultiplier.DoubleScorePowerupActive) = (10, true);
        Assert.Equal(2 * (5 + 2 + 10), Player.Runs.RunMultiplier.TotalValue);
        for (var i = 0; i < 10; i++) EventProvider.Pickups_Coin.DispatchEvent();
        // Coins take the doubling but neither the booster nor the mystery bonus: 10 x 2 x 5 = 100
        // points, where the full multiplier would give 340.
        Assert.Equal((10, 10 * 2 * 5), (Record.Coins.Current.Value, Record.Points.Current.Value));
        EventProvider.Pickups_Jetpack.DispatchEvent();
        EventProvider.Pickups_Key.DispatchEvent();
        // The two pickups are worth 30 together before the full multiplier: 100 + 30 x 34 = 1120.
        Assert.Equal(100 + 30 * 34, Record.Points.Current.Value);
    }

    [Fact]
    public void The_way_counts_and_head_starts_pay_once_for_all_of_them()
    {
        Record.Distance = 12.5f;
        _stage.RunFrame(1 / 60f);
        Assert.Equal(62, Record.Points.Current.Value); // 12.5 x 5
        var headstarts = GameContent.Library.Get<ActivePowerups>("powers/active").HeadstartTier;
        // The distance stands still here, so what is added comes from the head starts. The second
        // is raised 60 frames after the first, and both together pay 650 x 5 = 3250 once. The long
        // rest of the loop would expose a payment that goes on.
        for (var frame = 0; frame < 3000; frame++)
        {
            if (frame is 0 or 60) headstarts.Value++;
            _stage.RunFrame(1 / 60f);
        }
        Assert.Equal(62 + 650 * 5, Record.Points.Current.Value);
    }

    /// <summary>
    /// The rows fit a sum of factors and additions times the find: (1 + 1) x 1 = 2, and an addition
    /// of 3 alone gives 3, not 4. A result of 1.5 is cut to 1, and with no modifier for it the find
    /// keeps its worth.
    /// </summary>
    [Theory]
    [InlineData(new float[] { 2 }, new float[0], 2, 4)]
    [InlineData(new float[] { 1 }, new float[] { 1 }, 1, 2)]
    [InlineData(new float[0], new float[] { 3 }, 1, 3)]
    [InlineData(new float[] { 1.5f }, new float[0], 1, 1)]
    [InlineData(new float[0], new float[0], 2, 2)]
    public void Upgrades_change_what_a_find_is_worth(float[] factors, float[] additions, int found, int worth)
    {
        var modifiers = new ActiveGameModifiers();
        foreach (var factor in factors) modifiers.AddModifier(new() { Type = ModifierType.RunMultiplier, Value = factor });
        foreach (var addition in additions) modifiers.AddModifier(new() { Type = ModifierType.RunAdder, Value = addition });
        // Meant for keys, so it must leave the coin's worth alone in every row.
        modifiers.AddModifier(new() { SubType = ModifierSubType.Key, Value = 7 });
        Assert.Equal(worth, modifiers.GetModifiedValue(ModifierSubType.Coin, found));
    }

    [Fact]
    public void The_multiplier_adds_up_from_all_sources()
    {
        var season = new Season();
        Player.Profile.Missions.CurrentMissionSet = 40;
        Player.Profile.Upgrades.SetPermanentModifier(new() { ID = ScoreMultiplierManager.MultiplierTypePermanent, Value = 2.9f });
        AppManagers.Boards.AddSource("oar", ItemSource.Owned);
        season.AddEventScoreMultiplier("festival", new() { Type = TemporaryMultiplierType.Character, Id = "PELLOR", Value = 3 });
        season.RecalculateAllMultipliers();
        // Mission set 40 counts as 30 and the permanent 2.9 as 2; the event adds 3 and the owned
        // oar 2, which makes 37. Zerin's 9 stays out of the sum.
        Assert.Equal(30 + 2 + 3 + 2, season.BaseMultiplierSum); // no more mission sets than there are

        // With the tutorial open the sum is 37 - 3 = 34, yet the character's own value still
        // reports 3. Asking for "pellor" also shows that case does not matter.
        Player.Profile.Tutorial.RunTutorialCompleted = false;
        season.RecalculateAllMultipliers();
        Assert.Equal((34, 3, 2), (season.BaseMultiplierSum, season.GetCharacterTotalMultiplierValue("pellor"), season.GetBoardCrewMultiplier(new BoardUpgradeIdentifier("oar"))));
    }

    private sealed class Season : ScoreMultiplierManager
    {
        protected override CrewBonusData Crew => new() { CharacterCrew = [new() { CrewId = "zerin", Bonus = 9 }], BoardCrew = [new() { CrewId = "oar", Bonus = 2 }] };
    }
}
