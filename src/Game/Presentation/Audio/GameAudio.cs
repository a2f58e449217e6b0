/*
 * Plays authored sounds for events, runs the coin count-up and carries the player's sound settings
 * and the pause over to the mixer. While it lives, UISound plays through it as well. Sounds from
 * UISound, the mapping and the intro go through Play, which lets one solo replace another; the
 * count-ups use PlayClip directly. OnEnabled subscribes and applies the current profile, and
 * OnDisabled takes back the mapped listeners.
 */
using MAVRO.App;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Sound;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Profile;
using MAVRO.UI.Root;

namespace MAVRO.Presentation.Audio;

/// <summary>A sound for an event.</summary>
[Authored]
public sealed class EventAudioMapping
{
    public EventId EventId;
    public AudioClipInfo AudioClipInfo;

    /// <summary>
    /// Kept so that OnDisabled can remove the very delegate that was added; a new lambda would not
    /// match it.
    /// </summary>
    [NonSerialized] private VantorDelegate? _action;

    internal VantorDelegate? Action { get => _action; set => _action = value; }
}

/// <summary>The sounds of menus and of the game's course, and how loud the player wants everything.</summary>
public sealed class GameAudio : AudioHandler
{
    [Authored] private AudioClipInfo? _introGameStartAudio, _coinCountup, _keyCountup;

    /// <summary>Seconds from tick to tick.</summary>
    [Authored] private float _coinCountupSpacing = 0.0625f;
    [Authored] private EventAudioMapping[] _mapping = [];
    private readonly GlobalBool _isGamePaused = VariableProvider.Instance.GetBool(BoolVariableId.RunPaused)!;
    private Routine? _countup;
    private AudioSource? _soloist;
    /// <summary>
    /// The clip the soloist was given, to tell later whether that source still plays the solo.
    /// </summary>
    private AudioClip? _solo;

    public static GameAudio? Instance { get; private set; }

    public void PlayCoinCountup(float seconds)
    {
        // PlayClip sounds the first tick and gives the source that CountUp then repeats. Without a
        // source there is no count-up.
        if (PlayClip(_coinCountup) is { } tick) _countup = Run(CountUp(tick, seconds));
    }

    /// <summary>The tick that sounds ends by itself.</summary>
    public void StopCoinCountup()
    {
        _countup?.Stop();
        _countup = null;
    }

    protected override void OnCreated()
    {
        Instance = this;
        UISound.Player = Play;
    }

    protected override void OnEnabled()
    {
        SetupAudioSources();
        Listen(AppManagers.Profiles.OnProfileLoaded, FollowProfile);
        // A profile loaded before this point won't be announced again, so it is followed at once.
        if (AppManagers.Profiles.Current is { } profile) FollowProfile(profile);
        Listen(_isGamePaused, OnPauseChanged);
        Listen(EventProvider.State_PlayerStartedRun, PlayIntro);
        Listen(EventProvider.Audio_CoinCountup, PlayCoinCountup);
        Listen(EventProvider.Audio_StopCoinCountup, StopCoinCountup);
        Listen(EventProvider.Audio_KeyCountup, _ => PlayClip(_keyCountup)); // there are never many
        Listen(EventProvider.Audio_StopAll, StopAllSources);
        foreach (var pair in _mapping)
        {
            pair.Action = () => Play(pair.AudioClipInfo);
            EventProvider.Instance.TryAddListener(pair.EventId, pair.Action);
        }
    }

    protected override void OnDisabled()
    {
        // Action is null for a pair that was never subscribed.
        foreach (var pair in _mapping)
            if (pair.Action != null) EventProvider.Instance.TryRemoveListener(pair.EventId, pair.Action);
    }

    protected override void OnDestroyed()
    {
        // A newer instance may have taken over both by now, and its references must stay.
        if (Instance != this) return;
        (Instance, UISound.Player) = (null, null);
    }

    private void PlayIntro() => Play(_introGameStartAudio);

    /// <summary>Whoever played the last solo may have another sound by now.</summary>
    private void Play(AudioClipInfo? clip)
    {
        if (clip is not { IsSolo: true })
        {
            PlayClip(clip);
            return;
        }
        // Stops the old source only while it still holds the solo's clip. If it has since been
        // given another clip, that sound is left to play on.
        if (_soloist?.Clip == _solo) _soloist?.Stop();
        _soloist = PlayClip(clip);
        _solo = _soloist?.Clip;
    }

    private void OnPauseChanged(bool paused)
    {
        // The pause has a reason of its own, apart from Settings, so each is requested and
        // withdrawn separately. Music and UI aren't touched here.
        if (paused) Mixer?.RequestMute(VantorMixerGroup.Effects, MuteReason.GamePaused);
        else Mixer?.UnregisterMute(VantorMixerGroup.Effects, MuteReason.GamePaused);
    }

    private void FollowProfile(ProfileModel profile)
    {
        Listen(profile.Settings.OnSoundSettingsChanged, ApplySoundSettings);
        ApplySoundSettings();
    }

    private void ApplySoundSettings()
    {
        // Without a mixer there is nothing to apply the settings to.
        if (Mixer is not { } mixer) return;
        var settings = AppManagers.Profiles.Current.Settings;
        Switch(mixer, VantorMixerGroup.Music, settings.MusicEnabled);
        Switch(mixer, VantorMixerGroup.Effects, settings.SoundEnabled);
        // Menu sounds follow the same switch and volume as the effects; only music has its own.
        Switch(mixer, VantorMixerGroup.UI, settings.SoundEnabled);
        mixer.SetCustomVolume(VantorMixerGroup.Music, settings.MusicVolume);
        mixer.SetCustomVolume(VantorMixerGroup.Effects, settings.SoundVolume);
        mixer.SetCustomVolume(VantorMixerGroup.UI, settings.SoundVolume);
    }

    private static void Switch(MixerController mixer, VantorMixerGroup group, bool on)
    {
        if (on) mixer.UnregisterMute(group, MuteReason.Settings);
        else mixer.RequestMute(group, MuteReason.Settings);
    }

    /// <summary>Rises by an octave.</summary>
    private IEnumerator<Wait> CountUp(AudioSource tick, float seconds)
    {
        var start = VantorTime.time;
        // With zero seconds the loop never runs, so the division below is not reached.
        while (VantorTime.time < start + seconds)
        {
            // Over 2 seconds, the pitch is 1 at the start, 2^0.5 or about 1.41 after one second,
            // and nears 2 at the end. It is set before the wait, so the next tick sounds with the
            // pitch of the moment before it.
            tick.Pitch = MathF.Pow(2, (VantorTime.time - start) / seconds);
            yield return Wait.Seconds(_coinCountupSpacing);
            tick.Play();
        }
    }
}
