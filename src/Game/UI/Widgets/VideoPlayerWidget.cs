/*
 * Plays a video into a render texture shown by a raw image, and mutes the game while the player
 * runs. Initialize gives the player to the data object together with PrepareVideo as callback; the
 * player's Prepared event then leads to OnPrepared, which sets the aspect ratio and may start
 * playback. PlayVideo does nothing before that point. Whatever ends playback must also lift the
 * mute.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.Engine.Video;
using MAVRO.UI.Controls;

namespace MAVRO.UI.Widgets;

/// <summary>A video on a screen. The game is silent while it plays.</summary>
public sealed class VideoPlayerWidget : Component
{
    [Authored] private VideoPlayer _videoPlayer;
    [Authored] private RawImage _videoRawImage;
    [Authored] private MAVROButton? _videoButton;
    [Authored] private AspectRatio? _aspectFitter;
    /// <summary>
    /// Both sides of the square texture. It is read only when the first video is prepared, since
    /// the texture is kept afterwards.
    /// </summary>
    [Authored] private int _renderTextureSize = 256;
    [Authored] private bool _autoPlay;
    private Texture? _loadedRenderTexture;
    private VideoPlayerData? _currentData;
    /// <summary>
    /// Whether the video was playing when focus was lost, so that a video paused before then stays
    /// paused.
    /// </summary>
    private bool _resumes;

    public event Action? OnVideoClick, OnVideoPrepared;

    /// <summary>Silences the game, or lets it be heard again. Whatever else silences it goes on doing so.</summary>
    public static void OverrideIsMuted(bool forceMuted)
    {
        if (AudioManager.Instance?.MixerController is not { } mixer) return;
        if (forceMuted) mixer.RequestMute(MuteReason.VideoPlaying);
        else mixer.UnregisterMute(MuteReason.VideoPlaying);
    }

    public void Initialize(VideoPlayerData data)
    {
        // Pausing comes first, so that the mute of the old video is lifted before its data is
        // destroyed.
        PauseVideo();
        _currentData?.Destroy();
        _currentData = data;
        data.PreparePlayer(_videoPlayer, PrepareVideo);
    }

    public void PlayVideo()
    {
        if (!_videoPlayer.IsPrepared) return;
        _videoPlayer.Play();
        // Asks the player instead of assuming success: if it didn't start, the game stays audible.
        OverrideIsMuted(_videoPlayer.IsPlaying);
    }

    public void PauseVideo()
    {
        if (!_videoPlayer.IsPlaying) return;
        _videoPlayer.Pause();
        OverrideIsMuted(false);
    }

    public void StopVideo()
    {
        if (!_videoPlayer.IsPlaying) return;
        _videoPlayer.Stop();
        OverrideIsMuted(false);
    }

    protected override void OnCreated()
    {
        if (_videoButton != null) _videoButton.OnClick.Add(() => OnVideoClick.Raise());
        _videoPlayer.Prepared += OnPrepared;
        _videoPlayer.ReachedEnd += OnReachedEnd;
    }

    protected override void OnFocus(bool focused)
    {
        if (!focused)
        {
            // Must be read before PauseVideo, after which the player no longer counts as playing.
            _resumes = _videoPlayer.IsPlaying;
            PauseVideo();
        }
        else if (_resumes && _videoPlayer.Frame > 0)
        {
            PlayVideo();
        }
    }

    /// <summary>A player that is switched off plays no more.</summary>
    protected override void OnDisabled() => OverrideIsMuted(false);

    protected override void OnDestroyed()
    {
        _currentData?.Destroy();
        (OnVideoClick, OnVideoPrepared) = (null, null);
        OverrideIsMuted(false);
    }

    private void PrepareVideo()
    {
        _videoPlayer.Frame = 0;
        // Assigned from right to left: the texture is made once, becomes the player's target and
        // is then shown by the image.
        _videoRawImage.Texture = _videoPlayer.Target = _loadedRenderTexture ??= new(_renderTextureSize, _renderTextureSize);
        _videoPlayer.Prepare();
    }

    private void OnPrepared()
    {
        // The cast comes before the division: 1920 by 1080 gives about 1.78, where whole numbers
        // would give 1.
        if (_aspectFitter != null) _aspectFitter.Ratio = (float)_videoPlayer.Width / _videoPlayer.Height;
        if (_autoPlay) PlayVideo();
        OnVideoPrepared.Raise();
    }

    private void OnReachedEnd()
    {
        // A player that is still running at the end, as when it loops, keeps the game muted.
        if (!_videoPlayer.IsPlaying) OverrideIsMuted(false);
    }
}
