/*
 * Shows one video with a preview picture and goes back when the close button is clicked.
 * PrepareShow takes the video and the picture from the state in the navigation context and hands
 * them to the renderer and the play button, which then does the playing and pausing.
 */
using MAVRO.Ads.CrossPromotion.Render;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Videos;

public sealed class GenericVideoPlayerStateInfo(VideoData videoData, string videoPreviewImage) : StateInfo
{
    public VideoData VideoData => videoData;

    /// <summary>The id of a picture.</summary>
    public string VideoPreviewImage => videoPreviewImage;
}

/// <summary>Shows one video, and closes by its button.</summary>
public sealed class GenericVideoPlayerSlice : Slice
{
    [Authored] private VideoPlayerPlayButtonWidget _playButton;
    [Authored] private MAVROButton _closeButton;
    [Authored] private VideoXpRenderer _renderer;

    public override void PrepareShow()
    {
        // Without such a state neither is initialized, but the close button still gets its
        // handler.
        if (NavigationContext != null && NavigationContext.TryGet<GenericVideoPlayerStateInfo>(out var info))
        {
            _renderer.Initialize(info.VideoData);
            _playButton.InitializeKeyedAssets(info.VideoPreviewImage, allowReplay: true);
        }
        ListenWhileShown(_closeButton.OnClick, Close);
        base.PrepareShow();
    }

    private static void Close() => UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
}
