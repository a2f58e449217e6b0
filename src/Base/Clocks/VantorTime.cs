namespace MAVRO.Base.Clocks;

/// <summary>The time that the game plays by: written once a frame, before all others are updated. It may stand still for a moment after the player comes back to the window.</summary>
public static class VantorTime
{
    /// <summary>Seconds since the start, slowed and stopped with the game.</summary>
    public static float time { get; internal set; }
    public static float deltaTime { get; internal set; }
    public static float unscaledTime { get; internal set; }
    public static float unscaledDeltaTime { get; internal set; }
    public static float realtimeSinceStartup { get; internal set; }
    public static float timeScale { get; set; } = 1;
    public static int frameCount { get; internal set; }

    public static void Read(Clock clock)
    {
        (time, deltaTime) = ((float)clock.Time, clock.Delta);
        (unscaledTime, unscaledDeltaTime) = ((float)clock.UnscaledTime, clock.UnscaledDelta);
        realtimeSinceStartup = (float)clock.UnscaledTime;
        timeScale = clock.Scale;
        frameCount = clock.Frame;
    }
}
