namespace MAVRO.Run.TimeScales;

/// <summary>Whoever slows or stops the game owns one of these.</summary>
public enum TimeScaleKey { Default, Pause, TimeLimitedRun, HoverboardTutorial, Debug }

public readonly struct TimeScaleKeyComparer : IEqualityComparer<TimeScaleKey>
{
    public bool Equals(TimeScaleKey a, TimeScaleKey b) => a == b;
    public int GetHashCode(TimeScaleKey key) => (int)key;
}
