using System.Diagnostics;

namespace MAVRO.Base.Work;

/// <summary>Tells sliced work when its share of the frame is used up.</summary>
public sealed class FrameBudget
{
    /// <summary>The least that any work has of a frame then.</summary>
    private const float WhileLoading = 30;

    private readonly Stopwatch _stopwatch = new();
    private int _frame = -1, _steps;

    /// <summary>Scripted runs count steps instead of time, so that they go the same way on every machine. 0 means time.</summary>
    public static int StepsPerFrame { get; set; }

    /// <summary>Goes on counting if this frame has been worked in before.</summary>
    public void Start()
    {
        if (_frame != Stage.Current.Clock.Frame)
        {
            (_frame, _steps) = (Stage.Current.Clock.Frame, 0);
            _stopwatch.Reset();
        }
        _stopwatch.Start();
    }

    public void Stop() => _stopwatch.Stop();

    /// <summary>Ask once after every step.</summary>
    public bool IsUsedUp(float milliseconds)
    {
        _steps++;
        if (StepsPerFrame > 0) return _steps >= StepsPerFrame;
        var budget = Stage.Current.IsLoading ? Math.Max(milliseconds, WhileLoading) : milliseconds;
        return _stopwatch.Elapsed.TotalMilliseconds >= budget;
    }
}
