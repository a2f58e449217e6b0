/*
 * Fades run as coroutines that move the source's volume a step each frame, starting a silent
 * source and stopping one that has faded to zero.
 */
using MAVRO.Base.Clocks;
using MAVRO.Engine.Sound;

namespace MAVRO.Audio;

/// <summary>Lets content fade a sound.</summary>
public sealed class AudioFader : Component
{
    [Authored] private AudioSource _source;
    [Authored] private float _minValue, _maxValue = 1;

    /// <summary>Raises the volume in so many seconds.</summary>
    [Authored] public void FadeIn(float duration) => Run(Fade(_maxValue, duration));
    [Authored] public void FadeOut(float duration) => Run(Fade(_minValue, duration));

    private IEnumerator<Wait> Fade(float target, float duration)
    {
        if (target > 0 && !_source.IsPlaying)
        {
            _source.Volume = 0;
            _source.Play();
        }
        // Starts from the present volume, so a playing sound doesn't jump.
        var initial = _source.Volume;
        for (var t = 0f; t < duration; t += VantorTime.deltaTime)
        {
            _source.Volume = float.Lerp(initial, target, t / duration);
            yield return Wait.NextFrame;
        }
        // The loop ends short of the target; with a duration of 0 it is skipped altogether.
        _source.Volume = target;
        if (target <= 0) _source.Stop();
    }
}
