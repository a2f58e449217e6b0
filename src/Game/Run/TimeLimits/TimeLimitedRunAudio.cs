/*
 * Plays the sounds of a timed run. Events start the single clips, while warning ticks are asked
 * for from outside, after SetRelativeAlarmTime has set how high they sound.
 */
using MAVRO.Events;

namespace MAVRO.Run.TimeLimits;

/// <summary>The clock is heard: each tick of the last seconds is higher than the one before.</summary>
public sealed class TimeLimitedRunAudio : AudioHandler
{
    [Authored] private AudioClipInfo? _timeBoosterPickedUp, _lowWarning, _jetpackPause, _timesUpAudio;
    [Authored] private KeyCurve? _alarmPitchCurve;
    private float _relativeAlarmTime;

    /// <summary>
    /// Kept between 0 and 1, the range in which the pitch curve is read.
    /// </summary>
    public void SetRelativeAlarmTime(float time) => _relativeAlarmTime = Math.Clamp(time, 0, 1);

    public void PlayWarningTick()
    {
        var source = PlayClip(_lowWarning);
        // Without a playing source or a curve, the pitch stays as it is.
        if (source == null || _alarmPitchCurve == null) return;
        // With pitches from 1 to 2, a curve value of 0.5 gives 1.5.
        source.Pitch = float.Lerp(_lowWarning!.MinPitch, _lowWarning.MaxPitch, _alarmPitchCurve.At(_relativeAlarmTime));
    }

    protected override void OnEnabled()
    {
        SetupAudioSources();
        Listen(EventProvider.Pickups_TimeBooster, OnTimeBooster);
        Listen(EventProvider.Pickups_Jetpack, OnJetpack);
        Listen(EventProvider.State_TLR_TimeRanOut, OnTimeRanOut);
    }

    private void OnTimeBooster() => PlayClip(_timeBoosterPickedUp);
    private void OnJetpack() => PlayClip(_jetpackPause);
    private void OnTimeRanOut() => PlayClip(_timesUpAudio);
}
