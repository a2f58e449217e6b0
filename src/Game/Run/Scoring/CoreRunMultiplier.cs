namespace MAVRO.Run.Scoring;

/// <summary>What multiplies the points of this run.</summary>
public class CoreRunMultiplier
{
    /// <summary>One of the parts changed.</summary>
    public event Action? OnApplied;

    /// <summary>Doubles all the rest.</summary>
    public bool DoubleScorePowerupActive { get; set { field = value; OnApplied?.Invoke(); } }

    /// <summary>Is added to the sum.</summary>
    public int MysteryPowerupMultiplier { get; set { field = value; OnApplied?.Invoke(); } }

    /// <summary>How many score boosters were bought for this run.</summary>
    public int ScoreBoosterTier { get; private set; }

    public virtual void UpdateScoreBoosterTier(int tier)
    {
        ScoreBoosterTier = tier;
        OnApplied?.Invoke();
    }
}
