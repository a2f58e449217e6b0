/*
 * Plays a set of clips, particle systems and sounds on one call. The sound sources are built on
 * the first trigger that needs them and reused afterwards, each paired by index with its entry in
 * the audio list. Creation runs the untrigger step, so that no particles are left showing before
 * the first trigger.
 */
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Engine.Sound;

namespace MAVRO.Presentation.ThemeEffects;

/// <summary>Clips, particles and sounds that start together when content says so.</summary>
public sealed class TriggeredThemeVisuals : Component
{
    [Authored] private ClipPlayer[] _animations = [];
    [Authored] private ParticleSystem[] _particles = [];
    [Authored] private AudioTriggerInfo[] _audio = [];
    private AudioSource[] _audioSources = [];

    [Authored]
    public void Trigger()
    {
        foreach (var animation in _animations) animation.Play();
        foreach (var particles in _particles) particles.Play();
        // The lengths differ only until the sources exist; without this check each trigger would
        // add another set of components to the scene object.
        if (_audioSources.Length != _audio.Length) _audioSources = Array.ConvertAll(_audio, MakeSource);
        for (var i = 0; i < _audio.Length; i++) _audioSources[i].Play(_audio[i].Delay);
    }

    [Authored]
    public void Untrigger()
    {
        foreach (var particles in _particles) particles.Clear();
    }

    protected override void OnCreated() => Untrigger();

    private AudioSource MakeSource(AudioTriggerInfo info)
    {
        var source = SceneObject.Add<AudioSource>();
        source.Clip = info.Audio.Clip;
        return source;
    }
}
