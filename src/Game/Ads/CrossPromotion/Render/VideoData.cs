/*
 * Film sources for a VideoPlayer. Clips and addresses wrap a VideoPlayerData, which does the
 * preparing and the cleaning up; a keyed asset is loaded through RendererDataKeyedAsset instead.
 */
using MAVRO.Engine.Video;
using MAVRO.UI.Widgets;

namespace MAVRO.Ads.CrossPromotion.Render;

/// <summary>A film of an offer: one of the sources that all films of the game come from.</summary>
public abstract class VideoData(VideoPlayerData source) : RendererData<VideoPlayer>
{
    public override void Destroy() => source.Destroy();

    /// <summary>
    /// Passes on success alone; the renderer hears of playback failures from the player's own
    /// Failed event.
    /// </summary>
    protected override void PrepareInternal(VideoPlayer player) => source.PreparePlayer(player, OnPlayerPrepared);
}

public sealed class VideoDataClip(VideoPlayerDataClip source) : VideoData(source)
{
    public VideoDataClip(VideoClip clip) : this(new VideoPlayerDataClip(clip)) { }

    public VideoClip? Clip => source.Clip;
}

public sealed class VideoDataUrl(string url) : VideoData(new VideoPlayerDataUrl(url))
{
    public string Url => url;
}

public sealed class VideoDataKeyedAsset(string assetId) : RendererDataKeyedAsset<VideoPlayer, VideoClip>(assetId)
{
    /// <summary>
    /// Set before success is reported, as the renderer then calls Prepare on the player.
    /// </summary>
    protected override void OnKeyedAssetPrepared(VideoPlayer player, VideoClip asset) => player.Clip = asset;
}
