namespace MAVRO.Engine.Window;

/// <summary>Decides whether a machine without a graphics card has time to spare for smooth edges. It gives up for good where they cost the even pace.</summary>
internal sealed class SmoothEdges
{
    private const double Light = 0.0085, Heavy = 0.0145; // seconds a frame
    private const int Settling = 90;

    private double _pace = Heavy;
    private int _frames, _triesLeft = 3;

    public bool IsOn { get; private set; }

    /// <param name="seconds">What a frame took with all its drawing.</param>
    public void Tell(double seconds)
    {
        _pace += (Math.Min(seconds, 0.1) - _pace) * 0.03;
        if (++_frames < Settling) return;
        if (IsOn ? _pace < Heavy : _pace > Light || _triesLeft == 0) return;
        if (!IsOn) _triesLeft--;
        (IsOn, _frames) = (!IsOn, 0);
    }
}
