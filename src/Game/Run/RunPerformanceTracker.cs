/*
 * Counts the calls of Update as frames, turns each stretch of just over a second into one rate and
 * keeps the rates in a ring that AverageFps reads.
 */
namespace MAVRO.Run;

/// <summary>How smoothly the run is drawn: one sample a second, over the last two minutes.</summary>
public sealed class RunPerformanceTracker
{
    private readonly int _samplesCapacity = 120;
    private readonly float _fpsUpdateRate = 1;
    private readonly float[] _averageFpsSamples;
    private int _frameCount, _indexSample, _samplesCount;
    private float _elapsedTime;

    private RunPerformanceTracker() => _averageFpsSamples = new float[_samplesCapacity];

    public static RunPerformanceTracker Instance { get; } = new();

    /// <summary>Zero before the first second is over.</summary>
    public float AverageFps
    {
        get
        {
            // While the ring fills, the samples lie at the front, from 0 to _samplesCount - 1.
            // Once it is full, their order makes no difference to the sum.
            var sum = 0f;
            for (var i = 0; i < _samplesCount; i++) sum += _averageFpsSamples[i];
            return _samplesCount == 0 ? 0 : sum / _samplesCount;
        }
    }

    public void Start() => Reset();
    public void Stop() => Reset();
    public void Reset()
    {
        _samplesCount = 0;
        _frameCount = 0;
        _elapsedTime = 0;
        _indexSample = 0;
    }

    public void Update(float unscaledDeltaTime)
    {
        _frameCount++;
        _elapsedTime += unscaledDeltaTime;
        if (_elapsedTime <= _fpsUpdateRate) return;
        // 61 frames in 1.01 seconds give about 60.4. After index 119 the next sample goes to 0,
        // over the oldest one.
        _averageFpsSamples[_indexSample] = _frameCount / _elapsedTime;
        _indexSample = (_indexSample + 1) % _samplesCapacity;
        _samplesCount = Math.Min(_samplesCount + 1, _samplesCapacity);
        (_frameCount, _elapsedTime) = (0, 0);
    }
}
