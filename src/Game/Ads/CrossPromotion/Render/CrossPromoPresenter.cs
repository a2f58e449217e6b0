/*
 * Runs the showing of an offer from content to click. Present picks the renderer for the content's
 * type, hooks up its events, fills the text and reward layers, and then starts the renderer. What
 * the renderer reports goes to the manager, if there is one, and on to this component's own
 * events. Release undoes the hooks, both before the next offer and when the component is disabled.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Device;

namespace MAVRO.Ads.CrossPromotion.Render;

/// <summary>Shows one offer at a time, with whichever renderer below it can.</summary>
public sealed class CrossPromoPresenter : Component
{
    [Authored] private StringReceiver? _titleLayer, _descriptionLayer, _actionButtonLayer, _errorLayer;
    [Authored] private RewardsReceiver? _rewardsLayer;
    private Log _logger = Log.Null;
    private XPRendererBase? _renderer;
    private CrossPromoData? _data;
    private CrossPromoManager? _manager;
    private Impression _impression = new();
    private string _deepLinkUrl = "";

    /// <summary>Brings whether it is something that can play.</summary>
    public event Action<bool>? OnXPromoLoaded;
    public event Action<bool>? OnXPromoPlaying;
    public event Action? OnXPromoClosed, OnReachedPlayEnd;

    /// <summary>Says why there is nothing to see.</summary>
    public event Action<string>? OnRendererError;

    public bool IsCurrentRenderPlaying => _renderer is { IsPlaying: true };

    public void Present<T>(Log logger, RendererData<T> content, CrossPromoData data, CrossPromoManager? manager) where T : Component
    {
        // Comes first, while _renderer still points to the previous one; otherwise its events
        // would reach the new offer.
        Release();
        _logger = logger;
        _data = data;
        _manager = manager;
        _impression = new(data.ImpressionData);
        // Emptied so that the next click builds a link with the new impression's id.
        _deepLinkUrl = "";
        // The type argument decides: ImageLoader content finds ImageXpRenderer, VideoPlayer
        // content finds VideoXpRenderer. Inactive objects are searched too.
        var renderer = SceneObject.GetBelow<XpRenderer<T>>(inactive: true)
            ?? throw new RenderNotFoundException($"Could not find a renderer for this data type: {content.GetType().Name}");
        _renderer = renderer;
        renderer.OnLoaded += TellLoaded;
        renderer.OnPlaying += TellPlaying;
        renderer.OnError += TellError;
        renderer.OnReachedPlayEnd += TellEnd;
        _titleLayer.OrNull()?.InitWith(this, data.TitleText);
        _descriptionLayer.OrNull()?.InitWith(this, data.DescriptionText);
        _actionButtonLayer.OrNull()?.InitWith(this, data.ActionButtonText);
        _rewardsLayer.OrNull()?.InitWith(this, data.Rewards);
        // Stays last, because content that is at hand can report success or an error within this
        // call, and the handlers must be listening by then.
        renderer.Initialize(content);
    }

    /// <summary>Follows the offer out of the game. However often that is done, it counts as one showing.</summary>
    [Authored]
    public void OnActionButtonClicked()
    {
        if (_data is not { StoreURL.Length: > 0 }) return;
        // Built at the first click and kept, so later clicks open the same link with the same
        // impression id. Without a manager the plain store link is used.
        if (_deepLinkUrl.Length == 0) _deepLinkUrl = _manager?.EmbedImpressionInUrl(_data.StoreURL, _impression) ?? _data.StoreURL;
        _manager?.OnCrossPromoClick(_impression);
        _logger.Info("OpenURl " + _deepLinkUrl);
        Stage.Current.Part<WebLinks>().Open(_deepLinkUrl);
    }

    [Authored] public void TryPlayRenderer() => _renderer?.Play();
    [Authored] public void TryPauseRenderer() => _renderer?.Pause();
    [Authored] public void MuteRenderer(bool isMuted) => _renderer?.SetRendererMuted(isMuted);

    protected override void OnDisabled()
    {
        Release();
        _manager?.OnCrossPromoClosed();
        OnXPromoClosed.Raise();
    }

    private void Release()
    {
        if (_renderer == null) return;
        _renderer.OnLoaded -= TellLoaded;
        _renderer.OnPlaying -= TellPlaying;
        _renderer.OnError -= TellError;
        _renderer.OnReachedPlayEnd -= TellEnd;
        // Runs after the handlers are gone, so the "not playing" that a film reports while it
        // resets doesn't reach listeners as news of the offer.
        _renderer.Reset();
        _renderer = null;
    }

    private void TellLoaded()
    {
        // The impression counts when the content is ready, not when Present is called. _data is
        // set by then, as Present fills it before it hooks this up.
        _manager?.OnCrossPromoImpression(_impression, _data!.ViewAttributionURL);
        OnXPromoLoaded.Raise(_renderer!.SupportsPlaying());
    }

    private void TellPlaying(bool isPlaying)
    {
        _manager?.OnXPRendererPlaying(isPlaying);
        OnXPromoPlaying.Raise(isPlaying);
    }

    private void TellError(string error)
    {
        _errorLayer.OrNull()?.InitWith(this, error);
        OnRendererError.Raise(error);
    }

    private void TellEnd() => OnReachedPlayEnd.Raise();
}

public sealed class RenderNotFoundException(string message) : Exception(message);
