namespace MAVRO.App.Core;

/// <summary>The time of the present frame, as the game reads it. Written by <see cref="TimeBehavior"/> alone; it stands still for a moment after the player comes back.</summary>
public static class VantorTime
{
    /// <summary>Seconds of game time.</summary>
    public static float Time { get; internal set; }
    public static float DeltaTime { get; internal set; }
    public static float UnscaledTime { get; internal set; }
    public static float UnscaledDeltaTime { get; internal set; }
    public static float RealtimeSinceStartup { get; internal set; }
    public static float TimeScale { get; internal set; } = 1;
    public static int FrameCount { get; internal set; }
}
