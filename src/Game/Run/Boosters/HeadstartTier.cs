namespace MAVRO.Run.Boosters;

/// <summary>A flight at the start of a run.</summary>
[Authored]
public sealed class HeadstartTier
{
    /// <summary>Seconds, from the very start.</summary>
    public float Duration;

    /// <summary>Units a second.</summary>
    public float FlightSpeed;
    public float LandSpeed;

    /// <summary>By so much of the whole way to the last speed the run is faster after the landing.</summary>
    public float LandSpeedOffset;
    public float Height;
}
