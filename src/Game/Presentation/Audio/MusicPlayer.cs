/*
 * Chooses a piece of music, loads it and fades between pieces, and moves a high-pass filter as the
 * run starts, pauses and ends. A change of profile, selection or city leads to ChooseMusic, which
 * requests a clip from the loader, after a fade-out if another piece is held. OnMusicLoaded then
 * starts the clip and hands the source to the layers. Volume and filter each have one tween, and a
 * new one replaces the last.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content.Assets;
using MAVRO.Engine.Sound;
using MAVRO.Engine.Tweens;
using MAVRO.Events;
using MAVRO.Profile;
using MAVRO.Track.Themes;

namespace MAVRO.Presentation.Audio;

/// <summary>Plays the music that the player chose, else that of the city. In a pause it is heard as through a wall.</summary>
public sealed class MusicPlayer : Component
{
    /// <summary>
    /// Requested when the intended piece fails to load.
    /// </summary>
    private const string GenericMusic = "music_generic";
    private const float FadeTime = 0.5f, FilterTime = 1;

    /// <summary>In Hz: the filter engaged and released.</summary>
    private const float MaxFilterCutOff = 1800, MinFilterCutOff = 300;

    [Authored] private AudioSource _musicAudioSource;
    [Authored] private AudioHighPassFilter? _musicFilter;
    [Authored] private MusicLayers? _layers;
    private AbstractAssetLoader<AudioClip>? _musicLoader;
    private Tween? _volumeTween, _passFilterTween;
    private string _city = "", _intendedId = "";
    /// <summary>
    /// _volume is the level to fade in to, not the present one, and keeps its last value when the
    /// game data names none for a clip.
    /// </summary>
    private float _passFilterCutOff = MaxFilterCutOff, _volume = 0.7f;

    private float Volume
    {
        get => _layers.OrNull()?.Volume ?? _musicAudioSource.Volume;
        set
        {
            // MusicLayers sets the source's volume on each update, so a value written straight to
            // the source would be overwritten.
            if (_layers.IsAlive()) _layers.Volume = value;
            else _musicAudioSource.Volume = value;
        }
    }

    protected override void OnEnabled()
    {
        _musicAudioSource.Group = AudioManager.Instance.OrNull()?.MixerController.GetAudioMixerGroup(VantorMixerGroup.Music);
        _passFilterCutOff = MaxFilterCutOff;
        // Music begins filtered, with the filter and the stored cutoff in agreement, until a run
        // starts or the main menu shows.
        if (_musicFilter.IsAlive()) (_musicFilter.Enabled, _musicFilter.CutOff) = (true, MaxFilterCutOff);
        Listen(AppManagers.Profiles.OnProfileLoaded, FollowProfile);
        if (AppManagers.Profiles.Current is { } profile) FollowProfile(profile);
        Listen(ThemeSystem.Instance.OnSequenceStarted, OnCityChanged);
        Listen(EventProvider.State_PlayerStartedRun, ReleaseFilter);
        Listen(EventProvider.Ui_MainMenuShown, ReleaseFilter);
        Listen(EventProvider.State_PlayerUnpausedRun, ReleaseFilter);
        Listen(EventProvider.State_PlayerPausedRun, EngageFilter);
        Listen(EventProvider.State_GameEndedRun, EngageFilter);
    }

    private void FollowProfile(ProfileModel profile)
    {
        Listen(profile.Settings.OnSelectedMusicChanged, ChooseMusic);
        ChooseMusic();
    }

    private void OnCityChanged(string city)
    {
        _city = city;
        ChooseMusic();
    }

    private void ChooseMusic()
    {
        // Needs both a profile and a city. They may arrive in either order, and the later one gets
        // past this check.
        if (AppManagers.Profiles.Current is not { } profile || _city.Length == 0) return;
        // The player's choice comes first, then a non-empty key from the city's data, then a name
        // built from the city: "abc" gives "music_abc".
        _intendedId = !string.IsNullOrEmpty(profile.Settings.SelectedMusic) ? profile.Settings.SelectedMusic
            : GameDataManager.Instance.Cities?.Cities.GetValueOrDefault(_city)?.MusicKey is { Length: > 0 } own ? own
            : $"music_{_city}";
        if (_musicLoader == null)
        {
            _musicLoader = new(this, true);
            _musicLoader.OnRequestSuccess += OnMusicLoaded;
            _musicLoader.OnRequestError += OnMusicFailed;
        }
        // The id is read when the fade ends, not when it begins, so a choice changed during the
        // half second requests the latest piece.
        if (_musicLoader.HasRequest && !_musicLoader.HasAssetId(_intendedId)) FadeTo(0).OnComplete(() => _musicLoader.Request(_intendedId));
        else
        {
            _musicLoader.Request(_intendedId);
            if (_musicAudioSource.IsPlaying) FadeTo(_volume); // it may have been on its way out
        }
    }

    private void OnMusicLoaded(AudioClip clip)
    {
        _volume = GameDataManager.Instance.General?.GetMusicVolume(clip.Name) ?? _volume;
        FadeTo(_volume);
        (_musicAudioSource.Clip, _musicAudioSource.Time) = (clip, 0);
        // A source that already plays isn't started again here.
        if (!_musicAudioSource.IsPlaying) _musicAudioSource.Play();
        // Comes after the clip is set, because the layers are looked up by its name.
        _layers.OrNull()?.Follow(_musicAudioSource);
    }

    private void OnMusicFailed() => _musicLoader!.Request(GenericMusic);

    private Tween FadeTo(float volume)
    {
        // Two fades at once would both write the volume.
        _volumeTween?.Kill();
        // Unscaled, so that it also runs while game time stands still.
        _volumeTween = Tween.To(this, static player => player.Volume, static (player, value) => player.Volume = value, volume, FadeTime).Unscaled();
        return _volumeTween;
    }

    private void EngageFilter() => SetMusicFilters(MaxFilterCutOff);
    /// <summary>
    /// The filter is switched off only when the cutoff has come down, so the change isn't abrupt.
    /// With no filter there is no tween and the callback is never attached.
    /// </summary>
    private void ReleaseFilter() => SetMusicFilters(MinFilterCutOff)?.OnComplete(() => _musicFilter!.Enabled = false);

    private Tween? SetMusicFilters(float cutOff)
    {
        if (!_musicFilter.IsAlive()) return null;
        _passFilterTween?.Kill();
        (_musicFilter.Enabled, _musicFilter.CutOff) = (true, _passFilterCutOff);
        _passFilterTween = Tween.To(this, static player => player._passFilterCutOff, static (player, value) => player.SetCutOff(value), cutOff, FilterTime).Unscaled();
        return _passFilterTween;
    }

    private void SetCutOff(float value)
    {
        _passFilterCutOff = value;
        _musicFilter!.CutOff = value;
    }
}
