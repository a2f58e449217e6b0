/*
 * Loads an asset by its key and hands it to the player, unless the data was destroyed meanwhile.
 */
using MAVRO.Base.Work;
using MAVRO.Content.Assets;

namespace MAVRO.Ads.CrossPromotion.Render;

/// <summary>An asset of the game's content.</summary>
public abstract class RendererDataKeyedAsset<T, U>(string assetId) : RendererData<T> where U : EngineObject
{
    private bool _isDestroyed;

    public string AssetId => assetId;

    /// <summary>
    /// Doesn't stop a running load, but its result or error is dropped. The mark stays, so
    /// destroyed data can't fill a player again; make a new one.
    /// </summary>
    public override void Destroy() => _isDestroyed = true;

    /// <summary>
    /// Not awaited: Load reports its own failures through OnPrepareError.
    /// </summary>
    protected override void PrepareInternal(T player) => Load(player).LetGo();

    protected abstract void OnKeyedAssetPrepared(T player, U asset);

    private async Task Load(T player)
    {
        try
        {
            var asset = await AssetManager.Instance.Content.Load<U>(assetId);
            if (_isDestroyed) return; // the player shows something else by now
            OnKeyedAssetPrepared(player, asset);
            OnPlayerPrepared();
        }
        catch (Exception e)
        {
            if (!_isDestroyed) OnPrepareError($"KeyedAsset load exception: {e.Message} for asset: {assetId}");
        }
    }
}
