using MAVRO.App;
using MAVRO.Base.Numbers;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;

namespace MAVRO.Run;

/// <summary>What the run being played has come to. Its numbers stand masked in memory.</summary>
public sealed class RunSessionData
{
    private SafeFloat _distance;
    private SafeInt _availableKeysForUse;
    private long _prevPoints;

    public PendingLootboxes LootboxQueue { get; } = new();
    public RunVariableGroup Points { get; } = new();
    public RunVariableGroup Coins { get; } = new();

    /// <summary>The points as they stood when the run ended.</summary>
    public RunVariableGroup EndGamePoints { get; } = new();

    /// <summary>How far along the track the run has come.</summary>
    public float Distance { get => _distance; set => _distance = value; }

    /// <summary>Real seconds played.</summary>
    public float PlayTime { get; set; }

    /// <summary>Found in this run, and not yet spent.</summary>
    public int AvailableKeysForUse => _availableKeysForUse;

    /// <summary>Given on top, after the run.</summary>
    public int BonusCoins { get; private set; }
    public int TotalCoins => Coins.Current.Value + BonusCoins;

    /// <summary>The multiplier that the player ended the run with.</summary>
    public int MultiplierUsed { get; private set; }
    public bool IsNewHighScore { get; private set; }

    /// <summary>The same, also after that was celebrated.</summary>
    public bool IsBest { get; private set; }

    /// <summary>The best score before this run. 0: there was none.</summary>
    public long FormerHighScore { get; private set; }
    public bool PausedRunOnce { get; set; }

    /// <summary>The points before the last ones came in.</summary>
    public int PrevPointsEarned => (int)MathF.Floor(_prevPoints);

    public void Initialize()
    {
        Points.Reset();
        Coins.Reset();
        EndGamePoints.Reset();
    }

    public void Reset()
    {
        Coins.Reset();
        Points.Reset();
        EndGamePoints.Reset();
        BonusCoins = 0;
        _availableKeysForUse = 0;
        _prevPoints = 0;
        _distance = 0;
        PlayTime = 0;
        LootboxQueue.ClearAll();
    }

    public void AddCoins(int coins)
    {
        if (coins != 0) Coins.Add(coins);
    }

    public void AddPoints(float points)
    {
        if (points <= 0) return;
        _prevPoints = Points.Current.Value;
        Points.Add(points);
    }

    public void AddKeys(int keys)
    {
        if (keys != 0) _availableKeysForUse += keys;
    }

    /// <returns>What the run's own keys didn't cover. Zero or less: they sufficed.</returns>
    public int ConsumeKeysAndGetRemaining(int keys)
    {
        var left = _availableKeysForUse - keys;
        _availableKeysForUse = Math.Max(left, 0);
        return -left;
    }

    public void AddLootbox(string id, int priority) => LootboxQueue.AddPendingLootBox(id, RewardOrigin.Run, priority, addToFront: false);

    /// <summary>In place of any given before.</summary>
    public void AddBonusCoins(int coins) => BonusCoins = coins;

    public void SetHoverboardActive(bool active)
    {
        Coins.SetIsOnBoard(active);
        Points.SetIsOnBoard(active);
    }

    /// <summary>Freezes the score. May be called again: a run can be ended twice at once, by the clock and by the player.</summary>
    public void SetEndGameScore(int multiplier)
    {
        MultiplierUsed = multiplier;
        EndGamePoints.Reset();
        EndGamePoints.Current.Add(Points.Current.Value);
        EndGamePoints.OnBoard.Add(Points.OnBoard.Value);
        EndGamePoints.OnRunning.Add(Points.OnRunning.Value);
        FormerHighScore = AppManagers.Profiles.Current.Stats.Highscore;
        IsBest = IsNewHighScore = EndGamePoints.Current.Value > FormerHighScore;
    }

    public void ResetNewHighscore() => IsNewHighScore = false;
}
