using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Engine.Sound;

namespace MAVRO.Audio;

/// <summary>The base of all that plays sounds: some sources, used again and again.</summary>
public abstract class AudioHandler : Component
{
    [Authored] private int _numberOfAudioSources = 10;
    private List<AudioSource>? _audioSources;

    /// <summary>None in a scene without sound.</summary>
    protected MixerController? Mixer => AudioManager.Instance.OrNull()?.MixerController;

    /// <summary>None if it isn't heard now. Keep it to stop the sound, or to bend its pitch.</summary>
    public AudioSource? PlayClip(AudioClipInfo? clip, bool loop = false)
    {
        if (clip == null || clip.OverrideMute is { Value: true } || Mixer is not { } mixer) return null;
        if (mixer.GetAudioMixerGroup(clip.MixerGroup) is not { } group)
        {
            EngineLog.Error($"No mixer group found for clip {clip.Name}");
            return null;
        }
        var source = GetAvailableSource();
        source.Clip = clip.Clip;
        source.Rolloff = clip.Rolloff;
        source.Group = group;
        source.Loop = loop;
        source.Volume = EngineRandomGen.DefaultRandom.Range(clip.MinVolume, clip.MaxVolume);
        source.Pitch = EngineRandomGen.DefaultRandom.Range(clip.MinPitch, clip.MaxPitch);
        source.Play();
        return source;
    }

    public void StopAllSources()
    {
        foreach (var source in _audioSources ?? [])
            if (source.IsPlaying) source.Stop();
    }

    /// <summary>Makes the sources ahead of need.</summary>
    protected void SetupAudioSources()
    {
        if (_audioSources != null) return;
        _audioSources = [];
        for (var i = 0; i < _numberOfAudioSources; i++) CreateAudioSource();
    }

    /// <summary>A source of its own for a sound that never shares one.</summary>
    protected AudioSource? AddSource(AudioClipInfo? clip, VantorMixerGroup group, bool loop)
    {
        if (clip == null) return null;
        var source = SceneObject.Add<AudioSource>();
        source.Clip = clip.Clip;
        source.Volume = clip.MaxVolume;
        source.Loop = loop;
        source.Group = Mixer?.GetAudioMixerGroup(group);
        return source;
    }

    /// <summary>Who finds all busy gets a new one.</summary>
    private AudioSource GetAvailableSource()
    {
        SetupAudioSources();
        foreach (var source in _audioSources!)
            if (!source.IsPlaying) return source;
        return CreateAudioSource();
    }

    private AudioSource CreateAudioSource()
    {
        var source = new SceneObject($"{Name} - AudioSource", SceneObject).Add<AudioSource>();
        _audioSources!.Add(source);
        return source;
    }
}
