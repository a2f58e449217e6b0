/*
 * Holds the running counts of a game in two groups, one for the current life and one for the whole
 * game. AnalyticsEventController hooks the handlers to game events, calls Reset when a game starts
 * and HandleRevive when a new life begins, and reads Stats when it reports. The two flags record
 * which endings have been sent; the controller sets them and this class clears them.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Run;
using MAVRO.Run.Revive;
using MAVRO.Runner.Character;

namespace MAVRO.Analytics.Runs;

/// <summary>Keeps count while a game is played: for this life, and for all of them.</summary>
public sealed class AnalyticsHelper
{
    public static AnalyticsHelper Instance { get; } = new();

    public RunStats Stats { get; } = new();

    /// <summary>The end of this life has been told, with its first cause.</summary>
    public bool HasSentRunFinishedEvent { get; set; }

    /// <summary>There will be no other life.</summary>
    public bool HasSentGameEndedEvent { get; set; }

    /// <summary>
    /// Fetched from Stats at each use and not kept, so the counters follow whatever group Stats
    /// currently holds.
    /// </summary>
    private RunStatsGroup Life => Stats.CurrentRunStats;
    private RunStatsGroup Total => Stats.TotalRunStats;

    public void Reset()
    {
        // Stats are cleared before the challenge sets are stored, so the clearing cannot wipe the
        // new value.
        Stats.Reset();
        (Stats.ChallengeSetsActive, HasSentRunFinishedEvent, HasSentGameEndedEvent) = (AppManagers.Challenges.GetRunChallengeAnalyticsMap(), false, false);
    }

    public void HandleRevive(ReviveChoiceType choice)
    {
        // Other choices add to neither count but still start a new life.
        if (choice == ReviveChoiceType.Key) Stats.TotalKeyRevives++;
        else if (choice == ReviveChoiceType.Ad) Stats.TotalAdRevives++;
        Stats.StartNewRun();
        // Only the life flag is cleared. HasSentGameEndedEvent stays as it is until Reset.
        HasSentRunFinishedEvent = false;
    }

    public void UpdateRunEndStats()
    {
        // Without a character the earlier figures stay in place.
        if (SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull() is not { } character) return;
        // Speed is the latest value and not a sum, so both groups get the same number. The cast
        // drops the fraction: 23.9 becomes 23.
        Life.RunSpeed = Total.RunSpeed = (int)character.Motor.Velocity.Z;
        Life.AvgFps = RunPerformanceTracker.Instance.AverageFps;
    }

    /// <summary>Called every frame of a run.</summary>
    public void AddRunTime(float seconds)
    {
        Life.RunTime += seconds;
        Total.RunTime += seconds;
    }

    public void HandlePointsChanged()
    {
        var points = AppManagers.CoreRunner.RunSessionData.Points.Current.Value;
        // The session gives one score for the whole game, so a life gets only the growth since the
        // last call. With Total at 500 and a new value of 620, Life gains 120 and Total becomes
        // 620. Total must therefore be written last.
        Life.Points += points - Total.Points;
        Total.Points = points;
    }

    /// <summary>
    /// Here and below, both groups grow by the same step, so Total keeps the sum when a new life
    /// starts. A new counter needs both halves.
    /// </summary>
    public void HandleHoverboardUsed() => (Life.HoverboardsUsed, Total.HoverboardsUsed) = (Life.HoverboardsUsed + 1, Total.HoverboardsUsed + 1);
    public void HandleHoverboardHit() => (Life.HoverboardHits, Total.HoverboardHits) = (Life.HoverboardHits + 1, Total.HoverboardHits + 1);
    public void HandleHeadstartUsed() => (Life.HeadstartsUsed, Total.HeadstartsUsed) = (Life.HeadstartsUsed + 1, Total.HeadstartsUsed + 1);
    public void HandleScoreBoosterUsed() => (Life.ScoreBoostersUsed, Total.ScoreBoostersUsed) = (Life.ScoreBoostersUsed + 1, Total.ScoreBoostersUsed + 1);
    public void HandleTokenCollected(int amount) => (Life.TokensCollected, Total.TokensCollected) = (Life.TokensCollected + amount, Total.TokensCollected + amount);
    public void HandleKeyCollected(int amount) => (Life.KeysCollected, Total.KeysCollected) = (Life.KeysCollected + amount, Total.KeysCollected + amount);
    public void HandleCoinsCollected(int amount) => (Life.CoinsCollected, Total.CoinsCollected) = (Life.CoinsCollected + amount, Total.CoinsCollected + amount);
    public void HandleBoxCollected() => (Life.BoxesCollected, Total.BoxesCollected) = (Life.BoxesCollected + 1, Total.BoxesCollected + 1);
    public void HandleLetterCollected() => (Life.LettersCollected, Total.LettersCollected) = (Life.LettersCollected + 1, Total.LettersCollected + 1);
    public void HandleTimeBoosterCollected() => (Life.TimeBoostersCollected, Total.TimeBoostersCollected) = (Life.TimeBoostersCollected + 1, Total.TimeBoostersCollected + 1);
    public void HandleStumble() => (Life.StumbleCount, Total.StumbleCount) = (Life.StumbleCount + 1, Total.StumbleCount + 1);
}
