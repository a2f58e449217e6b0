namespace MAVRO.Base.Work;

/// <summary>Says yes at most so many times a second, by the clock on the wall.</summary>
public sealed class DelayedTickTimer(float targetFPS)
{
    private long _ticksLast = DateTime.Now.Ticks;

    public float TargetFPS { get; set; } = targetFPS;

    /// <summary>Seconds from the last yes to the last question.</summary>
    public float DeltaTime { get; set; }

    public bool Tick()
    {
        var now = DateTime.Now.Ticks;
        DeltaTime = (float)TimeSpan.FromTicks(now - _ticksLast).TotalSeconds;
        if (1 / TargetFPS > DeltaTime) return false;
        _ticksLast = now;
        return true;
    }
}
