/*
 * Plays a film into a texture that a RawImage shows. Once the data has filled the player,
 * OnRendererPrepared starts the player's preparing; its Prepared event leads to OnReadyForPlay,
 * which may start the film. The playing state follows the player's Started and ReachedEnd events
 * and the pauses and stops made here.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Engine.Video;

namespace MAVRO.Ads.CrossPromotion.Render;

/// <summary>Shows an offer's video.</summary>
public sealed class VideoXpRenderer : XpRenderer<VideoPlayer>
{
    [Authored] private RawImage _rawImage;
    [Authored] private int _renderTextureSize = 256;
    private Texture? _renderTexture;
    private bool _soundsMuted, _paused, _resumes;

    public override bool SupportsPlaying() => true;

    public override void Play()
    {
        // Before the film is prepared this does nothing, and an earlier pause stays noted.
        if (!Player.IsPrepared) return;
        _paused = false;
        Player.Play();
    }

    public override void Pause()
    {
        // Noted even if nothing plays, so that OnFocus doesn't resume a film that was paused on
        // purpose.
        _paused = true;
        PauseInternal();
    }

    public void StopVideo()
    {
        if (!Player.IsPlaying) return;
        Player.Stop();
        OnPlayStateChanged(false);
    }

    /// <summary>Also counts for a video that is not ready yet.</summary>
    public override void SetRendererMuted(bool muted)
    {
        _soundsMuted = muted;
        for (var i = 0; i < Player.Tracks; i++) Player.SetMute(i, muted);
    }

    public override void Reset()
    {
        base.Reset();
        Player.Stop();
        if (IsPlaying) OnPlayStateChanged(false);
        if (_renderTexture != null)
        {
            // The texture is kept for the next film, so the last picture of this one must go.
            Array.Clear(_renderTexture.Pixels);
            _renderTexture.Touch();
        }
        _rawImage.Texture = null;
    }

    protected override void OnCreated()
    {
        Player.Prepared += OnPrepared;
        Player.Failed += OnErrorReceived;
        Player.ReachedEnd += OnReachedEnd;
        Player.Started += OnPlayStarted;
    }

    protected override void OnRendererPrepared()
    {
        Player.Frame = 0;
        // Made once and then reused. It is square whatever the film's shape; the ratio is set in
        // OnReadyForPlay.
        _rawImage.Texture = Player.Target = _renderTexture ??= new(_renderTextureSize, _renderTextureSize);
        Player.Prepare();
    }

    protected override void OnFocus(bool focused)
    {
        if (!focused)
        {
            // Read before PauseInternal, which ends the playing.
            _resumes = Player.IsPlaying;
            PauseInternal();
        }
        else if (_resumes && !_paused && Player.Frame > 0)
        {
            Play();
        }
    }

    private void PauseInternal()
    {
        if (!Player.IsPlaying) return;
        Player.Pause();
        OnPlayStateChanged(false);
    }

    private void OnPrepared()
    {
        // Applies a choice made before the tracks were known, and does so before OnReadyForPlay
        // can start the sound.
        SetRendererMuted(_soundsMuted);
        OnReadyForPlay((float)Player.Width / Player.Height);
    }

    private void OnPlayStarted() => OnPlayStateChanged(true);

    private void OnReachedEnd()
    {
        OnPlayStateChanged(false);
        OnFinishedPlaying();
    }
}
