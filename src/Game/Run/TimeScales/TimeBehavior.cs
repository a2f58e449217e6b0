using MAVRO.App.Core;
using MAVRO.Base.Clocks;
using MAVRO.Events;

namespace MAVRO.Run.TimeScales;

/// <summary>The frame clock: before anything else is updated, it brings the pace of the game to the engine and the engine's time to <see cref="VantorTime"/>.</summary>
[Order(-1000)]
public sealed class TimeBehavior : Component
{
    /// <summary>The first frames after a return measure the absence, so they don't count.</summary>
    [Authored] private int _framesToSkips = 2;
    private int _frameSkips;
    private bool _skippingFrames;
    private AppLifeCycle? _lifeCycle;

    protected override void OnStarted() => Listen(EventProvider.BootstrapCompleted, OnBootstrapCompleted);

    protected override void OnUpdate()
    {
        if (_skippingFrames)
        {
            _frameSkips--;
            _skippingFrames = _frameSkips > 0;
            return;
        }
        var clock = Stage.Current.Clock;
        TimeScaleController.Update(clock.UnscaledDelta);
        VantorTime.Read(clock);
        clock.Scale = VantorTime.timeScale = TimeScaleController.TimeScale;
    }

    public void ResetFrameSkips(bool reset)
    {
        if (reset) (_skippingFrames, _frameSkips) = (true, _framesToSkips);
    }

    private void OnBootstrapCompleted()
    {
        if (_lifeCycle != null || AppCore.Instance.LifeCycle is not { } lifeCycle) return;
        _lifeCycle = lifeCycle;
        Listen(lifeCycle.OnApplicationPauseEvent, OnAppPause);
        Listen(lifeCycle.OnApplicationFocusEvent, ResetFrameSkips);
    }

    private void OnAppPause(bool paused) => ResetFrameSkips(!paused);
}
