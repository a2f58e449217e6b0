/*
 * Gives a video player its source: a clip, a URL or an asset loaded by its path. PreparePlayer
 * keeps the callback and lets the subclass set the source, and the subclass reports back through
 * OnPlayerPrepared. Clip and URL do so within the same call, the asset when its load has
 * succeeded.
 */
using MAVRO.Content.Assets;
using MAVRO.Engine.Video;

namespace MAVRO.UI.Widgets;

/// <summary>Where a video comes from.</summary>
public abstract class VideoPlayerData
{
    private Action? _callback;

    /// <param name="callback">The player knows its video, and can prepare it.</param>
    public void PreparePlayer(VideoPlayer player, Action callback)
    {
        // Kept first, because a subclass may report back before OnPreparePlayer returns.
        _callback = callback;
        OnPreparePlayer(player);
    }

    public virtual void Destroy() { }

    protected abstract void OnPreparePlayer(VideoPlayer player);

    protected void OnPlayerPrepared() => _callback?.Invoke();
}

public sealed class VideoPlayerDataClip(VideoClip clip) : VideoPlayerData
{
    public VideoClip? Clip { get; private set; } = clip;

    /// <summary>
    /// Preparing a player after this would give it no clip.
    /// </summary>
    public override void Destroy() => Clip = null;

    protected override void OnPreparePlayer(VideoPlayer player)
    {
        player.Clip = Clip;
        OnPlayerPrepared();
    }
}

public sealed class VideoPlayerDataUrl(string url) : VideoPlayerData
{
    public string Url => url;

    protected override void OnPreparePlayer(VideoPlayer player)
    {
        player.Url = url;
        OnPlayerPrepared();
    }
}

public sealed class VideoPlayerDataKeyedAsset(string assetPath) : VideoPlayerData
{
    private AbstractAssetLoader<VideoClip>? _loader;
    private VideoPlayer? _player;

    public string AssetPath => assetPath;

    public override void Destroy()
    {
        // Does nothing if no load was begun or it was already destroyed.
        _loader?.ClearRequest();
        _loader = null;
    }

    protected override void OnPreparePlayer(VideoPlayer player)
    {
        // Kept for OnLoaded, which is given only the clip.
        _player = player;
        _loader = new(this, isReady: true);
        // Subscribed before the request, so that an answer given at once is not missed.
        _loader.OnRequestSuccess += OnLoaded;
        _loader.Request(assetPath);
    }

    private void OnLoaded(VideoClip clip)
    {
        _player!.Clip = clip;
        OnPlayerPrepared();
    }
}
