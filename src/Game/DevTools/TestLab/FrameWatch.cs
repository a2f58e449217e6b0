using System.Diagnostics;

namespace MAVRO.DevTools.TestLab;

/// <summary>Counts frames, and those of the slowest and the fastest second.</summary>
public sealed class FrameWatch
{
    private readonly Stopwatch _stopwatch = new();
    private int _totalFrames, _frameCount;
    private float _frameElapsedTime;

    public int MinFPS { get; private set; } = int.MaxValue;
    public int MaxFPS { get; private set; } = int.MinValue;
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
        _totalFrames++;
        _frameCount++;
        _frameElapsedTime += seconds;
        if (_frameElapsedTime < 1) return;
        (MinFPS, MaxFPS) = (Math.Min(MinFPS, _frameCount), Math.Max(MaxFPS, _frameCount));
        (_frameElapsedTime, _frameCount) = (0, 0);
    }

    public void Stop() => _stopwatch.Stop();
}
