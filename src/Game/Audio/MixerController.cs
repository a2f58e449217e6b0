/*
 * Turns a player's volume setting and a set of mute reasons into one dB value for each mixer
 * group. Initialize has to run first: it reads the authored volumes from the mixer and creates the
 * channels that the other methods look up. Each change of ratio or mute is stored in the group's
 * channel and then written to the mixer by UpdateVolume.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Sound;

namespace MAVRO.Audio;

public enum VantorMixerGroup { Effects = 1, Music = 2, UI = 4 }

/// <summary>Why a group is silent. It speaks again once no reason is left.</summary>
[Flags] public enum MuteReason { None, Settings = 1, AdPlaying = 2, GamePaused = 4, VideoPlaying = 8 }

/// <summary>The volumes of the mixer: what it was authored with, how loud the player wants it, and whether anything silences it.</summary>
public sealed class MixerController
{
    public const string EffectsVolumeParameter = "EffectsVolume", MusicVolumeParameter = "MusicVolume", UIVolumeParameter = "UIVolume";

    /// <summary>Volumes are in dB.</summary>
    public const float MuteVolume = -80, MinVolume = -40;

    private readonly Dictionary<VantorMixerGroup, Channel> _channels = [];
    private AudioMixer? _mixer;

    public void Initialize(AudioMixer mixer, AudioGroup? effectsGroup, AudioGroup? uiGroup, AudioGroup? musicGroup)
    {
        _mixer = mixer;
        Register(VantorMixerGroup.UI, uiGroup, UIVolumeParameter);
        Register(VantorMixerGroup.Music, musicGroup, MusicVolumeParameter);
        Register(VantorMixerGroup.Effects, effectsGroup, EffectsVolumeParameter);
    }

    public AudioGroup? GetAudioMixerGroup(VantorMixerGroup group)
    {
        // A group that was registered without an AudioGroup ends in the same error as one that was
        // never registered.
        if (_channels.GetValueOrDefault(group)?.Group is { } found) return found;
        EngineLog.Error($"Missing AudioGroup: {group}");
        return null;
    }

    /// <summary>
    /// Reasons are bits, not counters: asking twice for the same one is undone by a single
    /// UnregisterMute. With AdPlaying and GamePaused the value is 2 | 4 = 6; taking away AdPlaying
    /// leaves 4, and the group stays silent.
    /// </summary>
    public void RequestMute(VantorMixerGroup group, MuteReason reason) => SetMute(group, _channels[group].Mute | reason);
    public void UnregisterMute(VantorMixerGroup group, MuteReason reason) => SetMute(group, _channels[group].Mute & ~reason);

    /// <summary>Mutes all groups.</summary>
    public void RequestMute(MuteReason reason)
    {
        // Only the channel objects change here, not the dictionary, so its keys can be walked
        // meanwhile.
        foreach (var group in _channels.Keys) RequestMute(group, reason);
    }

    /// <summary>Lets all groups sound again, unless there is another reason.</summary>
    public void UnregisterMute(MuteReason reason)
    {
        foreach (var group in _channels.Keys) UnregisterMute(group, reason);
    }

    /// <param name="ratio">From 0 to 1, as the player set it.</param>
    public void SetCustomVolume(VantorMixerGroup group, float ratio)
    {
        _channels[group].Ratio = ratio;
        UpdateVolume(group);
    }

    private void Register(VantorMixerGroup group, AudioGroup? audioGroup, string parameter)
    {
        _mixer!.TryGet(parameter, out var initial);
        _channels[group] = new(audioGroup, parameter, initial);
    }

    private void SetMute(VantorMixerGroup group, MuteReason mute)
    {
        _channels[group].Mute = mute;
        UpdateVolume(group);
    }

    private void UpdateVolume(VantorMixerGroup group)
    {
        var channel = _channels[group];
        var volume = channel.Initial + (channel.Initial + MinVolume) * (1 - channel.Ratio);
        // At MinVolume or below, the group drops to MuteVolume. Authored at 0 dB, a ratio of 0.5
        // gives -20 and is heard; a ratio of 0 gives -40, which isn't above the limit, and becomes
        // -80.
        _mixer!.Set(channel.Parameter, channel.Mute == MuteReason.None && volume > MinVolume ? volume : MuteVolume);
    }

    private sealed class Channel(AudioGroup? group, string parameter, float initial)
    {
        public AudioGroup? Group => group;
        public string Parameter => parameter;
        public float Initial => initial;
        public float Ratio { get; set; } = 1;
        public MuteReason Mute { get; set; }
    }
}
