/*
 * Adds points for distance and head starts in every update, and for pickups and coins as their
 * events arrive. AddScore multiplies by the run's total multiplier of that moment, so a later
 * change doesn't touch points already given; coins go past it with the base sum. The last counted
 * distance and the head start must be cleared together with the record when a run starts.
 */
using MAVRO.App;
using MAVRO.Base.Numbers;
using MAVRO.Events;
using MAVRO.Runner.Powers;

namespace MAVRO.Run.Scoring;

/// <summary>Turns what happens in a run into points and coins.</summary>
public sealed class PlayerScoreController : Component
{
    private const float HeadStartAwardDuration = 5;

    [Authored] private int _pointsPerPickup = 30;
    [Authored] private int _pointsPerCoin = 2;
    [Authored] private float _pointsPerDistance = 1;

    /// <summary>For one head start, two, three: in all, not each.</summary>
    [Authored] private int[] _headstartTierPoints = [250, 650, 1650];
    [Authored] private ActivePowerups _activePowerups;
    private readonly SmoothInt _headStartPoints = new() { Duration = HeadStartAwardDuration };
    private float _lastDistanceAdded;

    private static RunSessionData Record => AppManagers.CoreRunner.RunSessionData;

    protected override void OnEnabled()
    {
        Listen(EventProvider.State_GameStartedRun, OnRunStarted);
        Listen(EventProvider.Gained_Coins, OnCoinsGained);
        Listen(EventProvider.Pickups_MysteryBox, OnPickup);
        Listen(EventProvider.Pickups_SuperMysteryBox, OnPickup);
        Listen(EventProvider.Pickups_Jetpack, OnPickup);
        Listen(EventProvider.Pickups_Magnet, OnPickup);
        Listen(EventProvider.Pickups_DoubleScore, OnPickup);
        Listen(EventProvider.Pickups_SpringShoes, OnPickup);
        Listen(EventProvider.State_PlayerRevived, ResetHeadStart);
        Listen(EventProvider.State_PlayerQuitRun, FreezeScore);
        Listen(EventProvider.State_TLR_RunEndedDueToTime, FreezeScore);
        Listen(_activePowerups.HeadstartTier, OnHeadstartTierChanged);
    }

    protected override void OnUpdate()
    {
        var distance = Record.Distance;
        var run = distance - _lastDistanceAdded;
        // A distance below the last one counted gives nothing and leaves the mark where it is.
        // Zero goes on, so head start points also arrive while the player stands still.
        if (run < 0) return;
        _lastDistanceAdded = distance;
        // With 3 more units at 1 point each, no head start and a multiplier of 10, this adds 30.
        AddScore(run * _pointsPerDistance + _headStartPoints.Update());
    }

    private static void AddScore(float points) => Record.AddPoints(AppManagers.CoreRunner.RunMultiplier.TotalValue * points);
    /// <summary>
    /// Hands over the base sum, without what boosters and powerups added during the run.
    /// </summary>
    private static void FreezeScore() => Record.SetEndGameScore(AppManagers.ScoreMultiplier.BaseMultiplierSum);

    private void OnRunStarted()
    {
        Record.Reset();
        // With the old mark, a new run would earn nothing for distance until it had passed the
        // last one.
        _lastDistanceAdded = 0;
        ResetHeadStart();
    }

    /// <summary>
    /// Value and target go to zero together, so no difference is left to count.
    /// </summary>
    private void ResetHeadStart() => (_headStartPoints.Value, _headStartPoints.Target) = (0, 0);
    private void OnPickup() => AddScore(_pointsPerPickup);

    /// <summary>What powers add to the multiplier doesn't count for coins.</summary>
    private void OnCoinsGained(int coins)
    {
        Record.AddCoins(coins);
        // With 2 points per coin and a base sum of 5, 10 coins bring 100 points.
        Record.AddPoints(coins * _pointsPerCoin * AppManagers.ScoreMultiplier.BaseMultiplierSum);
    }

    private void OnHeadstartTierChanged(int tier)
    {
        // The target is replaced, not raised: going from tier 1 to tier 2 makes it 650, not 900. A
        // tier outside the list leaves it as it was.
        if (tier >= 1 && tier <= _headstartTierPoints.Length) _headStartPoints.Target = _headstartTierPoints[tier - 1];
    }
}
