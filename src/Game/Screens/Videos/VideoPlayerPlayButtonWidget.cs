/*
 * Turns clicks into play and pause of a video, with the play sign and the preview switched to
 * match. One of the Initialize methods sets whether replay is allowed and requests the preview;
 * ForcePlayClick then toggles the renderer, and OnReachedPlayEnd marks the film as over, so that
 * the next click starts at frame 0. If Play doesn't take effect at once, PlayWhenLoaded repeats it
 * when the renderer has loaded.
 */
using MAVRO.Ads.CrossPromotion.Render;
using MAVRO.Content.Assets;
using MAVRO.Engine.UI.Controls;

namespace MAVRO.Screens.Videos;

/// <summary>A picture with a play sign over a video. A click plays it, another pauses it.</summary>
public sealed class VideoPlayerPlayButtonWidget : Component
{
    [Authored] private VideoXpRenderer _renderer;
    [Authored] private Button _playButton;
    [Authored] private SceneObject _playIcon, _previewContainer;
    [Authored] private TextureLoader? _textureLoader;
    [Authored] private ImageLoader? _imageLoader;
    [Authored] private SceneObject? _textureLoaderContainer, _imageLoaderContainer;
    private bool _allowReplay, _hasEnded, _active = true;

    /// <summary>With a preview from the web.</summary>
    public void InitializeUrl(string id, string url, bool allowReplay)
    {
        _allowReplay = allowReplay;
        if (_textureLoaderContainer != null) _textureLoaderContainer.Active = true;
        if (url.Length > 0) _textureLoader.OrNull()?.RequestExternal(id, url); // else the film's first picture is seen
    }

    /// <summary>With a preview from the game's content.</summary>
    public void InitializeKeyedAssets(string assetId, bool allowReplay)
    {
        _allowReplay = allowReplay;
        if (_imageLoaderContainer != null) _imageLoaderContainer.Active = true;
        _imageLoader.OrNull()?.Request(assetId);
    }

    public void ForcePlayClick()
    {
        if (!_active) return;
        if (_hasEnded)
        {
            _hasEnded = false;
            _renderer.Player.Frame = 0;
        }
        if (_renderer.IsPlaying)
        {
            _playIcon.Active = true;
            // The preview comes back only if not a single frame has passed. Later on, the picture
            // at which the film stopped stays in view.
            _previewContainer.Active = _renderer.Player.Frame == 0;
            _renderer.Pause();
            // A start still waiting for the load would otherwise undo the pause.
            _renderer.OnLoaded -= PlayWhenLoaded;
            return;
        }
        _playIcon.Active = false;
        _previewContainer.Active = false;
        _renderer.Play();
        // Removed before it may be added, so that two clicks before loading leave one handler and
        // not two.
        _renderer.OnLoaded -= PlayWhenLoaded;
        if (!_renderer.IsPlaying) _renderer.OnLoaded += PlayWhenLoaded;
    }

    /// <summary>
    /// Off, clicks are ignored and the sign is hidden, but the renderer isn't touched: a film that
    /// plays goes on.
    /// </summary>
    public void SetButtonActiveState(bool newState)
    {
        _active = newState;
        _playIcon.Active = newState;
    }

    protected override void OnCreated()
    {
        _playButton.OnClick += ForcePlayClick;
        _renderer.OnReachedPlayEnd += OnReachedPlayEnd;
    }

    protected override void OnDestroyed()
    {
        _renderer.OnReachedPlayEnd -= OnReachedPlayEnd;
        _renderer.OnLoaded -= PlayWhenLoaded;
    }

    private void PlayWhenLoaded()
    {
        _renderer.OnLoaded -= PlayWhenLoaded;
        _renderer.Play();
    }

    private void OnReachedPlayEnd()
    {
        _hasEnded = true;
        _renderer.StopVideo();
        // Without replay the click handler goes and the sign stays hidden, so the film runs to its
        // end just once.
        if (_allowReplay) _playIcon.Active = true;
        else _playButton.OnClick -= ForcePlayClick;
    }
}
