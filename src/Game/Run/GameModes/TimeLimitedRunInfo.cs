using MAVRO.App.Scenes;
using MAVRO.Base.Numbers;

namespace MAVRO.Run.GameModes;

/// <summary>The clock of a run against time. All times are in seconds.</summary>
public sealed class TimeLimitedRunInfo : DefaultSceneInfo
{
    public SafeFloat TimeLeft { get; set; }

    /// <summary>By what lay on the track, in this run.</summary>
    public float TotalTimeGained { get; set; }
    public bool ExtraTimeReviveOffered { get; set; }

    /// <summary>The time at the start, and the most there can be.</summary>
    public float TimeLeftMax { get; set; }

    /// <summary>What one find on the track adds.</summary>
    public float PickupTimeValue { get; set; }
    public float ExtraTimeForAd { get; set; }

    /// <summary>How much rarer time becomes with what was gained already.</summary>
    public float SpawnDistanceMultiplier { get; set; }
    public bool IsPaused { get; set; }
    public bool BarInitialized { get; set; }
    public bool IsFlightActive { get; set; }
    public float ShowWarningUIThreshold { get; set; }

    /// <summary>From the end of the time to the offer of more.</summary>
    public float TimeOutDelay { get; set; }

    /// <summary>With less than this left the game slows down, towards <see cref="TimeScaleSlowdownTarget"/>.</summary>
    public float SlowdownTime { get; set; }
    public float TimeScaleSlowdownTarget { get; set; }
}
