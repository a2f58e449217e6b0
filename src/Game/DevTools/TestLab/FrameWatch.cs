using System.Diagnostics;

namespace MAVRO.DevTools.TestLab;

/// <summary>Counts frames, and those of the slowest and the fastest second.</summary>
public sealed class FrameWatch
{
    /// <summary>How much a single frame counts for <see cref="CurrentFPS"/>.</summary>
    private const float Share = 0.1f;

    private readonly Stopwatch _stopwatch = new();
    private int _totalFrames, _frameCount;
    private float _frameElapsedTime;

    public int MinFPS { get; private set; } = int.MaxValue;
    public int MaxFPS { get; private set; } = int.MinValue;

    /// <summary>That of the last frames: a short halt shows.</summary>
    public float CurrentFPS { get; private set; }
    public int AverageFPS => Average(_totalFrames, _stopwatch.ElapsedMilliseconds);

    /// <summary>Begun seconds count as whole ones.</summary>
    public static int Average(int frames, long milliseconds) => (int)MathF.Ceiling(frames / MathF.Max(1, MathF.Ceiling(milliseconds * 0.001f)));

    public void Start()
    {
        _stopwatch.Restart();
        _totalFrames = 0;
    }

    public void OnFrame(float seconds)
    {
        if (seconds > 0) CurrentFPS = CurrentFPS == 0 ? 1 / seconds : float.Lerp(CurrentFPS, 1 / seconds, Share);
        _totalFrames++;
        _frameCount++;
        _frameElapsedTime += seconds;
        if (_frameElapsedTime < 1) return;
        (MinFPS, MaxFPS) = (Math.Min(MinFPS, _frameCount), Math.Max(MaxFPS, _frameCount));
        (_frameElapsedTime, _frameCount) = (0, 0);
    }

    public void Stop() => _stopwatch.Stop();
}
