/*
 * Fills the popup from its state info and hands the film or picture to the presenter, which
 * reports back by events. Those events drive the rest: playing mutes the game's own sound and
 * counts the impression, loading counts it for a picture, and an error brings back the preview and
 * a message. A film takes precedence when both kinds of content are given. PrepareShow must set
 * _info before it calls Prepare, which reads it.
 */
using MAVRO.Ads.CrossPromotion;
using MAVRO.Ads.CrossPromotion.Render;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Screens.Videos;
using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Offers;

/// <summary>Offers another game, with a picture or a film. The game is quiet while a film plays.</summary>
public sealed class CrossPromoSlice : Slice
{
    private const string PlayKey = "ui.flow.play", ErrorHeadlineKey = "ui.video.errorHeadline", ErrorBodyKey = "ui.video.errorBodyKey";

    [Authored] private CrossPromoPresenter _presenter;
    [Authored] private VideoPlayerPlayButtonWidget _playButton;
    [Authored] private MAVROButton _closeButton, _actionButton;
    [Authored] private Label _actionButtonText, _headerText, _bodyText;
    [Authored] private SceneObject _videoContainer, _imageContainer;
    [Authored] private VideoXpRenderer? _videoRenderer;
    [Authored] private RawImage? _videoImage;

    /// <summary>
    /// Made once for each slice, so that its impression and its clicks can be matched in the
    /// analytics.
    /// </summary>
    private readonly string _impressionUuid = CrossPromotionDataEvent.GetImpressionUuid();
    private CrossPromoStateInfo? _info;
    private bool _wasImpressionTracked;

    /// <summary>
    /// Null when there is no audio manager, for instance while things are being torn down; muting
    /// and unmuting then do nothing.
    /// </summary>
    private static MixerController? Mixer => AudioManager.Instance.OrNull()?.MixerController;

    public override void PrepareShow()
    {
        base.PrepareShow();
        // The handlers are in place before Present is called further down, so an answer that comes
        // at once is not missed.
        _presenter.OnRendererError += HandleRendererError;
        _presenter.OnXPromoPlaying += HandlePlaying;
        _presenter.OnXPromoClosed += Unmute;
        _presenter.OnXPromoLoaded += HandleLoaded;
        if (_videoRenderer != null)
        {
            _videoRenderer.Player.Failed += HandlePlayerError;
            _videoRenderer.Player.Prepared += ShowVideo;
        }
        ListenWhileShown(_closeButton.OnClick, HandleCloseClick);
        ListenWhileShown(_actionButton.OnClick, HandleActionClick);
        // Without info the close button still works, while HandleActionClick and TrackImpression
        // stop at their null checks.
        if (NavigationContext == null || !NavigationContext.TryGet<CrossPromoStateInfo>(out var info)) return;
        _info = info;
        ShowTexts(info.Entry);
        if (info.VideoData != null)
        {
            // Hidden until the player reports Prepared and ShowVideo turns it on, so no image
            // without a film is seen.
            if (_videoImage != null) _videoImage.Enabled = false;
            ShowPreview(); // first: a film that plays by itself takes it away
            Prepare(_videoContainer, info.VideoData);
            var settings = AppManagers.Profiles.Current.Settings;
            // Silent only when both settings are off: with music off and sound on, the film is
            // heard.
            _videoRenderer.OrNull()?.SetRendererMuted(!settings.SoundEnabled && !settings.MusicEnabled);
        }
        else if (info.ImageData != null)
        {
            Prepare(_imageContainer, info.ImageData);
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // A slice destroyed in the middle of a film may get no further playing event, and the mute
        // would outlast it.
        Unmute();
    }

    /// <summary>
    /// An empty id counts as not installed, and the platform is not asked.
    /// </summary>
    private static bool IsInstalled(string schemaId) => schemaId.Length > 0 && AppCore.Instance.UserAttribution.CanOpenUrl(schemaId);
    private static void HandleCloseClick() => UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
    /// <summary>
    /// A key without a translation is shown as it stands, so an entry may carry plain text instead
    /// of a key. Null and empty both give an empty text.
    /// </summary>
    private static string GetText(string? key) => string.IsNullOrEmpty(key) ? "" : AppManagers.Localization.GetOrDefault(key, key);
    private static void Unmute() => Mixer?.UnregisterMute(MuteReason.VideoPlaying);

    private void ShowTexts(CrossPromotionPopupEntry entry)
    {
        _actionButtonText.Text = GetText(IsInstalled(entry.LinkData.SchemaId) ? PlayKey : entry.ButtonTextKey);
        _headerText.Text = GetText(entry.HeadlineKey);
        _bodyText.Text = GetText(entry.BodyTextKey);
    }

    /// <summary>
    /// Works for film and picture alike through T. The container is switched on before its content
    /// is presented, and a film or picture set to AutoPlay is started by a forced click only after
    /// Present.
    /// </summary>
    private void Prepare<T>(SceneObject container, RendererData<T> content) where T : Component
    {
        container.Active = true;
        _presenter.Present(Log.Null, content, _info!.ToCrossPromoData(), CrossPromoManager.Instance);
        if (_info.AutoPlay) _playButton.ForcePlayClick();
    }

    private void ShowPreview()
    {
        // Lets HandleRendererError call this for a picture too, where there is no preview to bring
        // back.
        if (_info is not { IsVideo: true }) return;
        if (_info.IsKeyedAssetVideoPreview) _playButton.InitializeKeyedAssets(_info.VideoPreviewImageKey!, _info.AllowReplay);
        else _playButton.InitializeUrl(_info.Entry.Id, _info.VideoPreviewImageUrl ?? "", _info.AllowReplay);
    }

    private void HandleActionClick()
    {
        if (_info == null) return;
        // The click is logged before the presenter acts on it, so it is counted whatever comes of
        // that. Nothing here waits for the other game to open: the way back is queued and the
        // reward asked for in the same press.
        AppManagers.Analytics.LogEvent(CrossPromotionDataEvent.AsClick(_info.Entry, _impressionUuid));
        _presenter.OnActionButtonClicked();
        HandleCloseClick();
        AppManagers.CrossPromotions.GiveRewardIfApplicable(_info.Entry);
    }

    private void HandlePlaying(bool isPlaying)
    {
        // May come more than once for one film, after a pause for example; TrackImpression keeps
        // the count at one.
        if (isPlaying) TrackImpression();
        if (isPlaying) Mixer?.RequestMute(MuteReason.VideoPlaying);
        else Unmute();
    }

    /// <summary>A film has been seen only when it plays.</summary>
    private void HandleLoaded(bool canPlay)
    {
        // A picture has no playing event, so being loaded is what counts for it.
        if (!canPlay) TrackImpression();
    }

    private void TrackImpression()
    {
        if (_wasImpressionTracked || _info == null) return;
        // Never set back, so one slice logs at most one impression.
        _wasImpressionTracked = true;
        AppManagers.Analytics.LogEvent(CrossPromotionDataEvent.AsImpression(_info.Entry, _impressionUuid));
    }

    /// <summary>
    /// The preview replaces the failed content, and the play button goes, as there is nothing left
    /// to start. The player is told by a dialog, unlike in HandlePlayerError, which only logs and
    /// reports.
    /// </summary>
    private void HandleRendererError(string error)
    {
        AppManagers.Analytics.LogEvent(WarningDataEvent.AsCrossPromoFailedToLoad());
        ShowPreview();
        _playButton.SetButtonActiveState(false);
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsMessage(
            GetText(ErrorHeadlineKey), GetText(ErrorBodyKey), UIDialogWindowHelper.DefaultOKText, showCornerButton: false, UIDialogWindowResult.Positive, null));
    }

    private static void HandlePlayerError(string error)
    {
        AppManagers.Analytics.LogEvent(WarningDataEvent.AsCrossPromoFailedToRender());
        CrashReportWrapper.LogVantorException($"Error showing xpromo video: {error}");
    }

    private void ShowVideo()
    {
        if (_videoImage != null) _videoImage.Enabled = true;
    }
}
