namespace MAVRO.Analytics.Runs;

/// <summary>What is counted in one game, from its start to its last fall, with all revives between.</summary>
public sealed class RunStats
{
    /// <summary>How many lives the game has had so far.</summary>
    public int RunNumber { get; private set; } = 1;
    public int TotalKeyRevives { get; set; }
    public int TotalAdRevives { get; set; }
    public string? ChallengeSetsActive { get; set; }
    public RunStatsGroup CurrentRunStats { get; private set; } = new();
    public RunStatsGroup TotalRunStats { get; private set; } = new();

    public void Reset()
    {
        (RunNumber, TotalKeyRevives, TotalAdRevives) = (1, 0, 0);
        (CurrentRunStats, TotalRunStats) = (new(), new());
    }

    /// <summary>Each revive begins a new life.</summary>
    public void StartNewRun()
    {
        RunNumber++;
        CurrentRunStats = new();
    }
}

public sealed class RunStatsGroup
{
    public int HoverboardsUsed;
    public int HoverboardHits;
    public int HeadstartsUsed;
    public int ScoreBoostersUsed;
    public int TokensCollected;
    public int KeysCollected;
    public int CoinsCollected;
    public int BoxesCollected;
    public long Points;

    /// <summary>Seconds of the player's own time.</summary>
    public float RunTime;
    public int StumbleCount;
    public int LettersCollected;
    public int RunSpeed;
    public float AvgFps;
    public int TimeBoostersCollected;
}
