using MAVRO.Engine.Video;

namespace MAVRO.Ads.CrossPromotion.Render;

public abstract class VideoData : RendererData<VideoPlayer>;

public sealed class VideoDataClip(VideoClip clip) : VideoData
{
    public VideoClip? Clip { get; private set; } = clip;

    public override void Destroy() => Clip = null;

    protected override void PrepareInternal(VideoPlayer player)
    {
        player.Clip = Clip;
        OnPlayerPrepared();
    }
}

public sealed class VideoDataUrl(string url) : VideoData
{
    public string Url => url;

    protected override void PrepareInternal(VideoPlayer player)
    {
        player.Url = url;
        OnPlayerPrepared();
    }
}

public sealed class VideoDataKeyedAsset(string assetId) : RendererDataKeyedAsset<VideoPlayer, VideoClip>(assetId)
{
    protected override void OnKeyedAssetPrepared(VideoPlayer player, VideoClip asset) => player.Clip = asset;
}
