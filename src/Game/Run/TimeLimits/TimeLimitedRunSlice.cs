/*
 * Reads the shared TimeLimitedRunInfo on each update and passes it on to the warning, the bar and
 * the audio. It changes nothing in the info; the clock itself runs in
 * TimeLimitedRunStateExtension. Texts change only with the whole second, while icon, colours and
 * fill follow each update.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Run.GameModes;
using MAVRO.Runner.Powers;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Run.TimeLimits;

/// <summary>The clock over the display of a run.</summary>
public sealed class TimeLimitedRunSlice : Slice
{
    [Authored] private TimeLimitedRunWarning _timeWarning;
    [Authored] private TimeLimitedRunBar _timeBar;
    [Authored] private TimeLimitedRunAudio _timeLimitedRunAudio;
    private TimeLimitedRunInfo _info = null!;
    private PowerSystem? _powerSystem;
    /// <summary>
    /// The last whole second shown. It starts at -1, which no remaining time rounds up to, so the
    /// first update differs from it.
    /// </summary>
    private float _previousTimeLeft = -1;

    protected override void OnCreated()
    {
        base.OnCreated();
        (_info, _powerSystem) = (AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>() ?? new(), SystemProvider.Instance.GetSystem<PowerSystem>());
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        float left = _info.TimeLeft;
        var isLow = left > 0 && left < _info.ShowWarningUIThreshold;
        // Rises from 0 at the threshold towards 1 at the end: with a threshold of 10 and 2.5
        // seconds left it is 0.75. During a flight power the alarm is not moved on.
        if (isLow && _powerSystem is not { IsFlightPowerActive: true }) _timeLimitedRunAudio.SetRelativeAlarmTime(1 - left / _info.ShowWarningUIThreshold);
        var begun = MathF.Ceiling(left); // at zero the run is over, not in the second before
        if (UIHelper.TryFormatTimeMinutesSeconds(_previousTimeLeft, begun, out var text, 2))
        {
            _previousTimeLeft = begun;
            _timeWarning.UpdateWarning(isLow, text);
            _timeBar.UpdateBarText(text);
            // Ticks only when the second has just begun: 4.95 ticks, but a jump of the clock to
            // 4.5 changes the text without a sound.
            if (isLow && left % 1 > 0.9f) _timeLimitedRunAudio.PlayWarningTick();
        }
        if (_timeWarning.SceneObject.Active != isLow) _timeWarning.SceneObject.Active = isLow;
        _timeWarning.UpdateIcon();
        _timeBar.UpdateBarColors(isLow);
        if (_timeBar.SceneObject.ActiveInHierarchy) _timeBar.UpdateFill();
    }
}
