/*
 * The sources an offer's picture can come from, each filling an ImageLoader in its own way: a
 * sprite at hand, an address or name, or a key in the game's content. The first two report within
 * the call, the last when its load ends.
 */
using MAVRO.Content.Assets;
using MAVRO.Engine.Device;
using MAVRO.Engine.Drawing;

namespace MAVRO.Ads.CrossPromotion.Render;

/// <summary>A picture of an offer.</summary>
public abstract class ImageData : RendererData<ImageLoader>;

public sealed class ImageDataTexture(Sprite texture) : ImageData
{
    protected override void PrepareInternal(ImageLoader player)
    {
        player.ShowLoaded(texture);
        OnPlayerPrepared();
    }
}

/// <summary>From the web, of those who may send pictures; or one that ships with the game.</summary>
public sealed class ImageDataUrl(string? url) : ImageData
{
    public string? Url => url;

    protected override void PrepareInternal(ImageLoader player)
    {
        if (string.IsNullOrEmpty(url))
        {
            OnPrepareError("Both texture and url members are null, can't prepare the player.");
            return;
        }
        // An address that MakeSafe accepts is requested from the web; anything else is taken as
        // the name of a picture in the game.
        if (WebLinks.MakeSafe(url) != null) player.RequestExternal(url, url);
        else player.Request(url);
        // Means that the request is made, not that the picture is there. ImageXpRenderer waits for
        // the loader's Loaded event for that.
        OnPlayerPrepared();
    }
}

public sealed class ImageDataKeyedAsset(string assetId) : RendererDataKeyedAsset<ImageLoader, Sprite>(assetId)
{
    protected override void OnKeyedAssetPrepared(ImageLoader player, Sprite asset) => player.ShowLoaded(asset);
}
